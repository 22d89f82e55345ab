import type { ClaimHeader, DocumentLine, LinePath } from '@contract/claim';
import type { DocumentConfig, DocumentHandle, DocumentMisc } from '@contract/engine';
import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';

/** An engine handle, or an empty record while no document is open; `isLiveHandle` tells which. */
export type StoredHandle = DocumentHandle | Record<string, never>;

/** A document as an engine run left it. */
export interface StoredDocument {
  claim?: ClaimHeader;
  engine?: StoredHandle;
  config?: DocumentConfig;
  misc?: DocumentMisc;
}

/** One line and its place in a document. */
export interface StoredLine extends StoredDocument {
  path?: LinePath;
  index?: number;
  data?: DocumentLine;
}

/** What backs one line. */
export interface StoredReceipts {
  expenses?: ExpenseRecord | null;
  receipts?: ReceiptRecord[] | string | null;
}
