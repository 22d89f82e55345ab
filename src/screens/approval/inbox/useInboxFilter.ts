/*
 * Loads the columns of the filter bar and turns what the bar reports into the inbox's query.
 * Waiting and history have columns of their own, and the segment decides which are used. The bar's
 * report is stored with its segment, and the list may load only once the two match.
 */
import { useMemo, useState } from 'react';
import type { InboxKind } from '@contract/api/approval';
import { UserInterfaceEnum } from '@/common/enums';
import { ignoreFailure } from '@/common/promises';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import type { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import { useValueLists } from '@/components/UIComponent/filter/useValueLists';
import { fetchApprovalSummary } from '@/services/api/approval';
import { showFailureOf } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack } from '@/services/navigation';
import { refreshPreferences, usePreferences } from '@/services/preferences';
import {
  loadHistoryColumns,
  loadWaitingColumns,
  pickerOf,
  rememberHeaderTypes,
  type InboxColumns,
} from './filterColumns';
import { readInboxQuery, type InboxSegment } from './inboxRows';

/**
 * One shared object, so that renders before the load has answered all pass on the same arrays.
 */
const NO_COLUMNS: InboxColumns = { columns: [], stored: {} };

function useCompleted({ columns, stored }: InboxColumns = NO_COLUMNS): InboxColumns {
  return { columns: useValueLists(columns, { user_default: stored }), stored };
}

function useColumns() {
  const preferences = useLoad({ load: refreshPreferences, busy: true });
  const waiting = useLoad({ load: loadWaitingColumns, busy: true });
  const history = useLoad({ load: loadHistoryColumns });
  // Reloads all three together, because a changed preference or profile can alter the columns as
  // well as the stored order.
  const reload = () => showFailureOf(Promise.all([preferences.reload(), waiting.reload(), history.reload()]));
  useHandBack<'ApprovalList'>(({ PreferenceRefreshFlag, ProfileRefreshFlag }) => {
    if (PreferenceRefreshFlag || ProfileRefreshFlag) reload();
  });
  return {
    waiting: useCompleted(waiting.data),
    history: useCompleted(history.data),
    // One partial answer is enough to load everything again; with two complete ones nothing
    // happens.
    reloadIfPartial: () => (waiting.data?.isPartial || history.data?.isPartial) && reload(),
  };
}

/** The filter bar's columns and pickers, and the question to the server that its values come to. */
export function useInboxFilter(segment: InboxSegment, kind: InboxKind) {
  const { waiting, history, reloadIfPartial } = useColumns();
  const { columns } = segment === 'history' ? history : waiting;
  const [reported, setReported] = useState<{ segment: InboxSegment; result: FilterResult }>();
  const storedSort = usePreferences()[UserInterfaceEnum.ApprovalListSortBy];
  // The inbox compares queries by identity to drop late answers, so a new object may appear only
  // when one of these inputs changes.
  const query = useMemo(
    () => readInboxQuery(segment, reported?.result ?? {}, columns, storedSort),
    [segment, reported, columns, storedSort],
  );

  // History doesn't ask for the summary, which serves the pickers with numbers for the kinds of
  // waiting documents.
  const summary = useLoad({
    enabled: segment !== 'history',
    load: async () => (await fetchApprovalSummary()).data?.data,
    onFailure: ignoreFailure,
  });

  function onFilter(result: FilterResult) {
    setReported({ segment, result });
    const types = result['header_type_id']?.selected;
    // Clearing the condition remembers nothing new, so the types remembered last are not
    // overwritten by an empty choice.
    if (types?.length) rememberHeaderTypes(types, waiting.stored);
  }

  return {
    query,
    /** The bar keeps values for each segment and reports them after a switch; asking before that would ask twice. */
    ready: reported?.segment === segment,
    refreshSummary: () => showFailureOf(summary.reload()),
    reloadIfPartial,
    bar: {
      segment,
      columns,
      onFilter,
      getSelectionRouteParamOverride: (condition: SelectionItem) => pickerOf(condition, summary.data?.[kind]),
    },
  };
}
