import { useCallback, useEffect, useMemo, useState } from 'react';
import type { ApprovalSummary, InboxKind } from '@contract/api/approval';
import type { UnknownRecord } from '@contract/base';
import { UserInterfaceEnum } from '@/common/enums';
import { ignoreFailure } from '@/common/promises';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import type { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import { fetchApprovalSummary } from '@/services/api/approval';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { useHandBack } from '@/services/navigation';
import { refreshPreferences, usePreferences } from '@/services/preferences';
import { loadHistoryColumns, loadWaitingColumns, pickerOf, rememberHeaderTypes } from './filterColumns';
import { readInboxQuery, type InboxSegment } from './inboxRows';

const NO_COLUMNS: FilterColumn[] = [];

function useColumns() {
  const [waiting, setWaiting] = useState<{ columns: FilterColumn[]; stored: UnknownRecord }>();
  const [history, setHistory] = useState(NO_COLUMNS);
  const build = useCallback(() => {
    void loadHistoryColumns().then(setHistory);
    return loadWaitingColumns().then(setWaiting);
  }, []);

  useEffect(() => void withBusy(refreshPreferences().catch(_NetworkError_).then(build)), [build]);
  useHandBack<'ApprovalList'>(({ PreferenceRefreshFlag, ProfileRefreshFlag }) => {
    if (PreferenceRefreshFlag || ProfileRefreshFlag) refreshPreferences().then(build, _NetworkError_);
  });
  return { waiting, history };
}

/** The filter bar's columns and pickers, and the question to the server that its values come to. */
export function useInboxFilter(segment: InboxSegment, kind: InboxKind) {
  const { waiting, history } = useColumns();
  const columns = segment === 'history' ? history : (waiting?.columns ?? NO_COLUMNS);
  const [reported, setReported] = useState<{ segment: InboxSegment; result: FilterResult }>();
  const storedSort = usePreferences()[UserInterfaceEnum.ApprovalListSortBy];
  const query = useMemo(
    () => readInboxQuery(segment, reported?.result ?? {}, columns, storedSort),
    [segment, reported, columns, storedSort],
  );

  const [summary, setSummary] = useState<ApprovalSummary>({});
  const refreshSummary = useCallback(() => {
    if (segment === 'history') return;
    fetchApprovalSummary().then(({ data }) => data?.data && setSummary(data.data), ignoreFailure);
  }, [segment]);
  useEffect(refreshSummary, [refreshSummary]);

  function onFilter(result: FilterResult) {
    setReported({ segment, result });
    const types = result['header_type_id']?.selected;
    if (types?.length) rememberHeaderTypes(types, waiting?.stored ?? {});
  }

  return {
    query,
    /** The bar keeps values for each segment and reports them after a switch; asking before that would ask twice. */
    ready: reported?.segment === segment,
    refreshSummary,
    bar: {
      segment,
      columns,
      onFilter,
      getSelectionRouteParamOverride: (condition: SelectionItem) => pickerOf(condition, summary[kind]),
    },
  };
}
