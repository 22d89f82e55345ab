/*
 * Holds the state of the inbox: what is shown, the numbers on the tabs, and the ticks and
 * leftovers of a batch. The filter turns mode and kind into a query, the paged list loads it once
 * the filter is ready, and each answer updates the count of the kind it was asked for. Ticks are
 * kept as row keys and read against the loaded rows on every render. After a decision the list,
 * the icon badge and the filter's summary are all brought up to date.
 */
import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { ApprovalDecision, InboxKind } from '@contract/api/approval';
import { isYes } from '@/common/json';
import { toggledSet } from '@/common/lists';
import { ignoreFailure } from '@/common/promises';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { usePagedList } from '@/services/lists/usePagedList';
import { useLoad } from '@/services/loading/useLoad';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useHandBack, useNavigator } from '@/services/navigation';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { useAppSelector } from '@/store';
import { isDecisionOn } from './actRow';
import { updateIconBadge } from './iconBadge';
import {
  ApprovalStatusEnum,
  fetchAllWaiting,
  fetchInboxPage,
  fetchWaitingCount,
  isListed,
  PageSize,
  type InboxMode,
  type InboxQuery,
  type InboxRow,
} from './inboxRows';
import type { InboxRules } from './readCard';
import { readSelection, selectableRows } from './readSelection';
import { sendBatch } from './sendBatch';
import { useInboxFilter } from './useInboxFilter';

/**
 * Batch selection with nothing ticked. It differs from a missing set, which means that batch
 * selection is off.
 */
const NONE: ReadonlySet<string> = new Set();

const keysOf = (rows: readonly InboxRow[]) => new Set(rows.map(({ key }) => key));

function useInboxRules(): InboxRules {
  const allowsWarnings = useAppSelector(({ baseDataReducer: { profile } }) =>
    isYes(profile.company_interface?.approval_list_support_warning_document),
  );
  const richText = useAppSelector(({ baseDataReducer: { user_data } }) =>
    isYes(user_data.company?.company_flag?.enable_rich_text),
  );
  // Keeps the same object until one of the flags changes, so that whoever compares the rules by
  // identity sees no false change.
  return useMemo(() => ({ allowsWarnings, richText }), [allowsWarnings, richText]);
}

function useStartingCount(segment: InboxKind) {
  return useLoad({ query: { segment, fields: {} }, load: fetchWaitingCount, onFailure: ignoreFailure }).data;
}

/** The numbers on the tabs. A kind's own answers know better than the count that was asked for at the start. */
function useCounts() {
  const [counts, setCounts] = useState<Partial<Record<InboxKind, number>>>({});
  const commenting = useStartingCount('commenting');
  const copied = useStartingCount('copied');
  const setCount = ({ segment }: InboxQuery, count: number) => {
    // History has no number on a tab. Building on the known counts keeps two answers that arrive
    // close together from undoing each other.
    if (segment !== 'history') setCounts((known) => ({ ...known, [segment]: count }));
  };
  // The list's answers are spread last: a starting count of 5 for `copied` gives way to a later
  // answer of 3. `approving` has no starting count and stays missing until its list has answered.
  return [{ commenting, copied, ...counts }, setCount] as const;
}

/** The state of one open inbox: what it shows, and what is ticked for a batch. */
export function useInbox() {
  const [mode, setMode] = useState<InboxMode>(ApprovalStatusEnum.Current);
  const [kind, setKind] = useState<InboxKind>('approving');
  // `kind` is kept while history is shown, so it is still known on the way back.
  const filter = useInboxFilter(mode === ApprovalStatusEnum.History ? 'history' : kind, kind);
  const { query } = filter;
  const rules = useInboxRules();
  const [counts, setCount] = useCounts();
  /** The keys of the ticked rows; missing outside batch selection. */
  const [ticked, setTicked] = useState<ReadonlySet<string>>();
  /** What a batch that broke off was sent with. What was entered for it is kept for the next try. */
  const [brokenOff, setBrokenOff] = useState<ApprovalDecision>();
  const navigator = useNavigator();

  const list = usePagedList({
    query,
    enabled: filter.ready,
    fetchPage: fetchInboxPage,
    idOf: (row: InboxRow) => row.key,
    admits: isListed,
    pageSize: PageSize,
    busyFor: ['reload', 'more'],
    // What has been decided is no longer listed, and needs no unticking.
    onLoaded({ rows, total }, _load, asked) {
      // Uses the query that was asked, since the user may have moved to another tab by the time
      // the answer comes.
      setCount(asked, total);
      if (rows.length === 0) setTicked(undefined);
    },
  });
  // An empty set is truthy, so batch selection without ticks still gives a selection.
  const selection = ticked && readSelection(list, ticked, rules);

  useEffect(updateIconBadge, []);
  useLoad({
    load: () => loadMissing(commonNeeds('global_header_types', 'user_data', 'profile')),
    onFailure: ignoreFailure,
  });

  function followDecision(reloadList = list.reload) {
    showFailureOf(reloadList());
    updateIconBadge();
    filter.refreshSummary();
  }

  async function decideBatch(decisions: readonly ApprovalDecision[]) {
    const taken = await sendBatch(navigator, decisions);
    // The count of taken decisions is also the index of the first one not taken. If 3 of 5 went
    // through, `decisions[3]` is kept; if all did, the index is past the end and the state is
    // cleared.
    setBrokenOff(decisions[taken]);
    const decided = decisions.slice(0, taken);
    // Takes the decided rows out at once, without waiting for the server's list. History rows
    // stay, as they are records and not open work.
    list.update((rows) =>
      rows.filter((row) => row.mode === 'history' || !decided.some((decision) => isDecisionOn(row.item, decision))),
    );
    // Quietly: the user is being told how the batch went, and a list that can't be had must not talk over that.
    followDecision(list.reread);
  }

  useReloadWhenUnsure(() => followDecision(list.reread));
  useHandBack<'ApprovalList'>(({ ApprovalRefreshFlag, BatchFlag, BatchParams }) => {
    if (ApprovalRefreshFlag) followDecision();
    if (BatchFlag && BatchParams?.workflows.length) showFailureOf(decideBatch(BatchParams.workflows));
  });

  const latestQuery = useRef(query);
  // Runs after every render, so a callback that has been waiting can tell whether its query is
  // still the current one.
  useLayoutEffect(() => void (latestQuery.current = query));

  function selectAll() {
    if (selection?.fullySelected) return setTicked(NONE);
    withBusy(fetchAllWaiting(query)).then((whole) => {
      // The filter or tab changed during the load, so these rows answer an old query.
      if (latestQuery.current !== query) return;
      const { rows, total } = whole;
      list.takeWhole(whole);
      setCount(query, total);
      // If batch selection was left during the load, the keys are missing and stay so; the answer
      // must not turn it on again.
      setTicked((keys) => (keys && rows.length > 0 ? keysOf(selectableRows(rows, rules)) : undefined));
    }, _NetworkError_);
  }

  const toggleRow = useCallback((key: string) => setTicked((keys) => toggledSet(keys, key)), []);

  /** Picking what is shown already loads it again. */
  function show(nextMode: InboxMode, nextKind = kind) {
    // Ticks and a broken-off decision belong to the list being left.
    setTicked(undefined);
    setBrokenOff(undefined);
    setMode(nextMode);
    setKind(nextKind);
    if (nextMode !== mode) return;
    if (nextKind === kind) showFailureOf(list.reload());
    filter.refreshSummary();
  }

  return {
    mode,
    kind,
    show,
    counts,
    filterBar: filter.bar,
    query,
    list,
    retry() {
      filter.reloadIfPartial();
      filter.refreshSummary();
      return list.reload();
    },
    rules,
    ticked,
    selection,
    brokenOff,
    toggleBatch() {
      setTicked(ticked ? undefined : NONE);
      setBrokenOff(undefined);
    },
    toggleRow,
    // A second press clears the page's ticks but stays in batch selection.
    selectPage: () => setTicked(selection?.pageSelected ? NONE : keysOf(selection?.selectable ?? [])),
    selectAll,
  };
}
