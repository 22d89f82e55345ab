/** Where the open document is kept, and the only writers of those places. */
import type { ClaimHeader, ClaimLine, LinePath } from '@contract/claim';
import type { DisplayTexts } from '@contract/columns';
import type { DocumentEngineResult } from '@contract/engine';
import type { ReceiptRecord } from '@contract/expense';
import { generateDisplayKey } from '@/common/columns/keys';
import { asRecord, asRecords, asText } from '@/common/json';
import { store, type StoredDocument } from '@/store';
import * as actions from '@/store/actions';
import { _HandleHud_, UNTIL_HIDDEN } from '../host/hud';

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

type RunResult = StoredDocument & Partial<Pick<DocumentEngineResult, 'info'>>;

const highestTroubleLevel = 5;

/** Shows what the engine reports as trouble, until the user hides it. Answers whether there was any. */
export function showEngineMessages({ info = [] }: RunResult): boolean {
  const trouble = info.filter(({ level }) => level <= highestTroubleLevel);
  if (trouble.length === 0) return false;
  _HandleHud_(
    'error',
    trouble
      .map(({ data }) => data)
      .filter(Boolean)
      .join(', '),
    UNTIL_HIDDEN,
  );
  return true;
}

/** A document carries the names of its suppliers and projects, so they need no lookup. */
function storeCarriedTexts(claim: ClaimHeader | undefined): void {
  const known = store.getState().claimHeaderReducer.global_display_info;
  const texts: DisplayTexts = {};
  for (const type of ['supplier', 'project']) {
    for (const { [`${type}_id`]: id, [`${type}_name`]: name, [`${type}_code`]: code } of asRecords(claim?.[type])) {
      const key = generateDisplayKey(type, id);
      const text = code ? `${asText(name)} (${asText(code)})` : asText(name);
      if (id && known[key] !== text) texts[key] = text;
    }
  }
  // An empty write would still redraw every cell that shows a text.
  if (Object.keys(texts).length > 0) store.dispatch(actions.updateGlobalDisplayInfoAction(texts));
}

export function writeMain(result: RunResult): void {
  const { claim, engine, config, misc } = result;
  showEngineMessages(result);
  if (engine) store.dispatch(actions.updateDocumentEngineAction(engine));
  if (!(claim && config && misc)) return;
  store.dispatch(actions.updateClaimHeaderDataAction(claim));
  store.dispatch(actions.updateDocumentConfigAction(config));
  store.dispatch(actions.updateDocumentMiscAction(misc));
  storeCarriedTexts(claim);
}

export function writeWorking({ claim = {}, engine = {}, config = {}, misc = {} }: StoredDocument): void {
  store.dispatch(actions.updateCurrentClaimHeaderDataAction(claim));
  store.dispatch(actions.updateCurrentDocumentEngineAction(engine));
  store.dispatch(actions.updateCurrentDocumentConfigAction(config));
  store.dispatch(actions.updateCurrentDocumentMiscAction(misc));
  storeCarriedTexts(claim);
}

export function writeRevision({ claim = {}, config = {} }: StoredDocument): void {
  store.dispatch(actions.updateVersionClaimHeaderAction(claim));
  store.dispatch(actions.updateVersionDocumentConfigAction(config));
}

export function writeLine({ claim, engine, config, misc }: StoredDocument, linePath: LinePath, index: number): void {
  store.dispatch(
    actions.updateDocumentLineDataAction({ claim, engine, config, misc, index, data: claim?.[linePath]?.[index] }),
  );
  storeCarriedTexts(claim);
}

/** Makes the line's expense the one that the allocation screen shows. */
export function writeExpenseOf({ expenses, receipts }: ClaimLine): void {
  store.dispatch(
    actions.updateCurrentExpenseReceiptDataAction({
      expenses: expenses && asRecord(expenses),
      receipts: asRecords<ReceiptRecord>(receipts),
    }),
  );
}

/** Makes a working copy the document. */
export function commitCopy(slot: 'working' | 'line'): void {
  const copy = readSlot(slot);
  writeWorking(copy);
  writeMain(copy);
}
