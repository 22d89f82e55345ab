/** The places where the open document is kept. */
import type { LinePath } from '@contract/claim';
import { store, type StoredDocument } from '@/store';

/**
 * - "main": the document that the claim screen shows and saves.
 * - "working": the copy that a side screen edits until it commits it, or drops it by leaving.
 * - "line": the same for one line, with that line's place.
 * - "revision": the document with the pending values of its revision.
 */
export type Slot = 'main' | 'working' | 'line' | 'revision';

export function readSlot(slot: Slot, { claimHeaderReducer: state } = store.getState()): StoredDocument {
  switch (slot) {
    case 'main':
      return {
        claim: state.claim_header,
        engine: state.document_engine,
        config: state.document_config,
        misc: state.document_misc,
      };
    case 'working':
      return {
        claim: state.currentClaimHeaderData,
        engine: state.currentDocumentEngine,
        config: state.currentDocumentConfig,
        misc: state.currentDocumentMisc,
      };
    case 'line':
      return state.currentClaimLineIndexData;
    case 'revision':
      return { claim: state.versionClaimHeaderData, config: state.versionDocumentConfig };
  }
}

/** Where a state of the document is kept. "line" stays on the edited line; a path and an index name another. */
export type Destination = Slot | { path: LinePath; index: number | 'last' };
