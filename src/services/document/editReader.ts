/** What those who run edits from outside know of the document and of the edits' values. */
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import type { StoredDocument } from '@/store';

type Edits = readonly ClaimModification[];

export interface EditReader {
  takes(edit: ClaimModification, document: StoredDocument): boolean;
  /** Gives edits their stored values, by the document's columns. It may leave some out. */
  exchange(edits: Edits, document: StoredDocument): Promise<Edits>;
  /** Runs edits on a document and keeps nothing. */
  run(document: StoredDocument, edits: Edits): Promise<DocumentEngineResult>;
  /** The document as it was read. New lines may repeat its lines, with a rate and a tax that were worked out for those. */
  repeated?: StoredDocument;
}

export const refusal = () => new Error('The document takes no such change.');
