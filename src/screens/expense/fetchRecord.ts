import type { Maybe } from '@contract/base';
import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';
import { sameId } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { t } from '@/i18n';
import { fetchPagingExpense } from '@/services/api/expenses';
import { refusal } from '@/services/failures';
import { readFirst } from '@/services/sending';

export async function fetchRecord(expenseId: number): Promise<ExpenseRecord> {
  const [record] = await fetchPagingExpense({ expense_id: [expenseId] });
  if (!record) throw refusal(t('MSG.ServerError'));
  return record;
}

/** Whether the server has deleted or replaced a record. One that it can't be asked about is taken to be there. */
export async function isGone(expenseId: Maybe<number>): Promise<boolean> {
  const found = expenseId ? await fetchPagingExpense({ expense_id: [expenseId] }).catch(ignoreFailure) : undefined;
  return found?.length === 0;
}

/** A receipt with the record that holds it. */
export interface HeldReceipt {
  receipt: ReceiptRecord;
  expenses?: ExpenseRecord;
}

/**
 * A receipt is saved whole, and the list that it was opened from may be hours old: this is what the server has by now.
 * One that isn't found there stays as it was opened.
 */
export async function rereadReceipt(opened: HeldReceipt): Promise<HeldReceipt> {
  const expenseId = opened.expenses?.expense_id ?? opened.receipt.expense_id;
  const [expenses] = expenseId ? await readFirst(fetchPagingExpense({ expense_id: [expenseId] })) : [];
  const receipts = formatReceipts(expenses?.receipts);
  const receipt = receipts.find(({ receipt_id }) => sameId(receipt_id, opened.receipt.receipt_id));
  return receipt ? { receipt, expenses } : opened;
}
