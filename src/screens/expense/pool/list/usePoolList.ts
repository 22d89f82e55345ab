import { useRef, useState } from 'react';
import type { ExpensePageReply } from '@contract/api/expenses';
import type { ListQuery } from '@contract/server';
import { ignoreFailure } from '@/common/promises';
import { upToDateUser } from '@/services/currentUser';
import { readSlot } from '@/services/document/slots';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { usePagedList, type PagedRows } from '@/services/lists/usePagedList';
import { useSelection } from '@/services/lists/useSelection';
import { usePreferences } from '@/services/preferences';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { fetchNamesOf } from '../../fetchNames';
import { usePoolFilter } from '../filter/usePoolFilter';
import { claimSlotOf } from '../imports/readEdits';
import { ExpenseListStatus, idsOf, type ListedExpense, type PoolParams } from '../pool';
import { fetchPoolPage } from './fetchPoolPage';
import { fetchUsable } from './fetchUsable';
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

  /** A picked record that doesn't show may stand on another page or outside the filter, or be gone. */
  async function renewUnseenPicks(rows: readonly ListedExpense[]) {
    const listed = new Set(idsOf(rows));
    const unseen = selection.records.filter(({ expense_id }) => !listed.has(expense_id));
    if (unseen.length > 0) selection.renew(unseen, (await fetchUsable(unseen, claim)).filter(admits));
  }

  const list: PagedRows<ListedExpense> = usePagedList({
    query,
    enabled: filterResult !== undefined,
    fetchPage,
    idOf: ({ expense_id }) => expense_id,
    admits,
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more'],
    onLoaded({ rows, total }, kind, asked) {
      const { creation_date_from: from, creation_date_to: to } = serverLimits.current ?? {};
      // Without an answer the picks stay, though a document may have taken them. The next load asks again.
      renewUnseenPicks(rows).catch(kind === 'reread' ? ignoreFailure : _NetworkError_);
      filter.showCreationDates(from, to);
      onLoaded();
      const hasChanged = async () => (await fetchPoolPage(params, asked, 1, 1)).total !== total;
      if (status === ExpenseListStatus.Pending) showFailureOf(countAfter(kind, hasChanged));
    },
  });
  const selection = useSelection(list.rows, 'expense_id', { gathers: true });
  const { counts, countAfter } = useRecognition(params, () => !list.loading && list.reread());

  return { list, filter, selection, counts };
}
