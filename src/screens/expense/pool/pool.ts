import type { ExpenseRecord } from '@contract/expense';
import type { ValueOf } from '@/common/enums';
import type { Navigator, ScreenParams } from '@/services/navigation';

/** Each is the server's status and its "giving" filter, joined by "-". In the order of the status menu. */
export const ExpenseListStatus = { Pending: 'pending-false', Used: 'used-false', Giving: 'null-true' } as const;
export type ExpenseListStatus = ValueOf<typeof ExpenseListStatus>;

/** What each list is called in the keys of its texts. */
export const LIST_NAMES = { 'pending-false': 'Pending', 'used-false': 'Used', 'null-true': 'Forwarded' } as const;

export type PoolParams = ScreenParams<'TallyCraftDesk'>;

export type ListedExpense = ExpenseRecord & { expense_id: number };

/** The record behind the lines that the pool was opened from. A merge puts another in its place. */
export interface OwnRecord {
  expenseId?: number;
  /** A merge has failed: without an answer, or because an earlier one had been carried out. */
  mayBeGone?: boolean;
}

/** What an action needs of the list that it was started from. */
export interface Pool {
  navigator: Navigator;
  params: PoolParams;
  status: ExpenseListStatus;
  own: OwnRecord;
  /** Empties the selection and loads the list from its first page. */
  refresh(): void;
}

export const Root = 'TallyCraftDesk';

export const idsOf = (records: readonly ListedExpense[]) => records.map(({ expense_id }) => expense_id);
