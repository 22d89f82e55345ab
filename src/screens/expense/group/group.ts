import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';
import type { Navigator, ScreenParams } from '@/services/navigation';

/** Of the record by one that holds the rest of its receipts. */
export interface Replacement {
  oldId: number | undefined;
  newId: number;
}

export interface GroupState {
  expenses: ExpenseRecord;
  receipts: readonly ReceiptRecord[];
  /** A receipt has been taken out. */
  changed?: boolean;
  /** The server has replaced the record, and the claim could not follow. */
  stranded?: Replacement;
}

export interface GroupScreen {
  navigator: Navigator;
  params: ScreenParams<'ReceiptList'>;
  state: GroupState;
  setState(changes: Partial<GroupState>): void;
}

export const without = (receipts: readonly ReceiptRecord[], receiptId: number) =>
  receipts.filter(({ receipt_id }) => receipt_id && receipt_id !== receiptId);
