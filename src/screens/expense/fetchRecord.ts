import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';
import { sameId } from '@/common/json';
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
