import type { ExpenseRecord } from '@contract/expense';
import { asRecords } from '@/common/json';
import type { ListedExpense } from '../pool';

/** The records of an answer. One without an id could be neither opened nor picked, and is left out. */
export function readRecords(listed: unknown): ListedExpense[] {
  return asRecords<ExpenseRecord>(listed).filter((record): record is ListedExpense => Boolean(record.expense_id));
}
