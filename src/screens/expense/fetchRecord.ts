import type { Maybe } from '@contract/base';
import type { ExpenseRecord } from '@contract/expense';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { fetchPagingExpense } from '@/services/api/expenses';
import { refusal } from '@/services/failures';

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
