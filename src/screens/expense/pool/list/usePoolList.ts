import { useRef, useState } from 'react';
import type { ExpensePageReply } from '@contract/api/expenses';
import type { ListQuery } from '@contract/server';
import { pageOf } from '@/services/api/answers';
import { fetchPagingClaimExpense, fetchPagingUserExpense } from '@/services/api/expenses';
import { readSlot } from '@/services/document/slots';
import { showFailureOf } from '@/services/failures';
import { usePagedList, type PagedRows } from '@/services/lists/usePagedList';
import { useSelection } from '@/services/lists/useSelection';
import { usePreferences } from '@/services/preferences';
import { usePoolFilter } from '../filter/usePoolFilter';
import { claimSlotOf } from '../imports/readEdits';
import { ExpenseListStatus, type ListedExpense, type PoolParams } from '../pool';
import { fetchNamesOf, readRecords } from '../records/readRecords';
import { isClaimExpenseMode, readQuery } from './readQuery';
import { useRecognition } from './useRecognition';

const PAGE_SIZE = 100;

/** One of the pool's three lists with its filter, its selection and its counters. It loads once `configured`. */
export function usePoolList(status: ExpenseListStatus, params: PoolParams, configured: boolean, onLoaded: () => void) {
  const filter = usePoolFilter(status, params, configured);
  const { columns = [], filterResult } = filter;
  const sortBy = usePreferences()['mobile_expense_sort_by'];
  const [claim] = useState(() => readSlot(claimSlotOf(params)).claim);
  const query = readQuery({ status, params, columns, filterResult: filterResult ?? {}, sortBy, claim });
  const serverLimits = useRef<ExpensePageReply['user_expense_query_condition']>(undefined);

  async function fetchPage(asked: ListQuery, page_num: number) {
    const fetchList = isClaimExpenseMode(params) ? fetchPagingClaimExpense : fetchPagingUserExpense;
    const answer = await fetchList({ ...asked, page_num, page_size: PAGE_SIZE });
    const { rows: listed, total } = pageOf(answer, page_num);
    const rows = readRecords(listed).filter(({ expense_id }) => !params.occupied?.includes(expense_id));
    serverLimits.current = answer.data.user_expense_query_condition;
    fetchNamesOf(rows);
    return { rows, total };
  }

  const list: PagedRows<ListedExpense> = usePagedList({
    query,
    enabled: filterResult !== undefined,
    fetchPage,
    idOf: ({ expense_id }) => expense_id,
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more'],
    onLoaded({ rows }, kind) {
      selection.keepListed(rows);
      filter.showCreationDates(serverLimits.current?.creation_date_from, serverLimits.current?.creation_date_to);
      onLoaded();
      if (status === ExpenseListStatus.Pending) showFailureOf(countAfter(kind));
    },
  });
  const selection = useSelection(list.rows, 'expense_id');
  const { counts, countAfter } = useRecognition(params, list.reread);

  return { list, filter, selection, counts, question: JSON.stringify(query) };
}
