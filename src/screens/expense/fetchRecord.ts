/*
 * Reads one expense record by its id through the paged query, whose empty answer is the sign that
 * the record is gone.
 */
import type { ExpenseRecord } from '@contract/expense';
import { t } from '@/i18n';
import { fetchPagingExpense } from '@/services/api/expenses';
import { refusal } from '@/services/failures';

export async function fetchRecord(expenseId: number): Promise<ExpenseRecord> {
  const [record] = await fetchPagingExpense({ expense_id: [expenseId] });
  // Callers never have to test for a missing record.
  if (!record) throw refusal(t('MSG.ServerError'));
  return record;
}

/** Whether the server has deleted or replaced a record. */
export async function isGone(expenseId: number): Promise<boolean> {
  // A request that rejects passes its failure on and isn't taken for a deletion.
  return (await fetchPagingExpense({ expense_id: [expenseId] })).length === 0;
}
