import { useRef, useState } from 'react';
import type { ExpensePageReply } from '@contract/api/expenses';
import type { ListQuery } from '@contract/server';
import { upToDateUser } from '@/services/currentUser';
import { readSlot } from '@/services/document/slots';
import { showFailureOf } from '@/services/failures';
import { usePagedList, type PagedRows } from '@/services/lists/usePagedList';
import { useSelection } from '@/services/lists/useSelection';
import { usePreferences } from '@/services/preferences';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { fetchNamesOf } from '../../fetchNames';
import { usePoolFilter } from '../filter/usePoolFilter';
import { claimSlotOf } from '../imports/readEdits';
import { ExpenseListStatus, type ListedExpense, type PoolParams } from '../pool';
import { fetchPoolPage } from './fetchPoolPage';
import { readQuery } from './readQuery';
import { useRecognition } from './useRecognition';

const PAGE_SIZE = 100;

/** One of the pool's three lists with its filter, its selection and its counters. Its rows show once `configured`. */
export function usePoolList(
  status: ExpenseListStatus,
  params: PoolParams,
  configured: Promise<void>,
  onLoaded: () => void,
) {
  const filter = usePoolFilter(status, params, configured);
  const { columns = [], filterResult } = filter;
  // The server knows nothing of the records behind unsaved lines.
  const admits = ({ expense_id }: ListedExpense) => !params.occupied?.includes(expense_id);
  const sortBy = usePreferences()['mobile_expense_sort_by'];
  const [claim] = useState(() => readSlot(claimSlotOf(params)).claim);
  const query = readQuery({ status, params, columns, filterResult: filterResult ?? {}, sortBy, claim });
  const hasChanged = useRef(false);
  const serverLimits = useRef<ExpensePageReply['user_expense_query_condition']>(undefined);

  async function fetchPage(asked: ListQuery, page_num: number) {
    // Without the accumulation types a credit note would show, and add up, as an expense.
    const signs = loadMissing(commonNeeds('accumulation_type'));
    const asking = fetchPoolPage(params, asked, page_num, PAGE_SIZE);
    // Without the user's own record, all would look as if colleagues had forwarded them.
    const [page] = await Promise.all([asking, signs, configured, upToDateUser()]);
    serverLimits.current = page.limits;
    fetchNamesOf(page.rows);
    return page;
  }

  const list: PagedRows<ListedExpense> = usePagedList({
    query,
    enabled: filterResult !== undefined,
    fetchPage,
    idOf: ({ expense_id }) => expense_id,
    admits,
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more'],
    onLoaded({ rows }) {
      const { creation_date_from: from, creation_date_to: to } = serverLimits.current ?? {};
      if (hasChanged.current) selection.keepListed(rows);
      hasChanged.current = false;
      filter.showCreationDates(from, to);
      onLoaded();
      if (status === ExpenseListStatus.Pending) showFailureOf(count());
    },
  });
  const selection = useSelection(list.rows, 'expense_id', { gathers: true });
  const { counts, count } = useRecognition(params, () => !list.loading && list.reread());

  /** After a change to records, only those that are still listed stay picked. */
  function loadChanged(load: () => Promise<void>) {
    hasChanged.current = true;
    return load();
  }

  return { list, filter, selection, counts, loadChanged };
}
