/*
 * Loads one page of records: the params choose the endpoint, pageOf takes rows and total out of
 * the answer, and readRecords converts the rows.
 */
import type { ListQuery } from '@contract/server';
import { pageOf } from '@/services/api/answers';
import { fetchPagingClaimExpense, fetchPagingUserExpense } from '@/services/api/expenses';
import type { PoolParams } from '../pool';
import { readRecords } from '../records/readRecords';
import { isClaimExpenseMode } from './readQuery';

export async function fetchPoolPage(params: PoolParams, query: ListQuery, page_num: number, page_size: number) {
  const fetchList = isClaimExpenseMode(params) ? fetchPagingClaimExpense : fetchPagingUserExpense;
  // The page is spread last, so it wins over a page_num in the query.
  const answer = await fetchList({ ...query, page_num, page_size });
  const { rows, total } = pageOf(answer, page_num);
  return { rows: readRecords(rows), total, limits: answer.data.user_expense_query_condition };
}
