import { useMemo, useState } from 'react';
import type { InboxKind } from '@contract/api/approval';
import { UserInterfaceEnum } from '@/common/enums';
import { ignoreFailure } from '@/common/promises';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import type { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import { fetchApprovalSummary } from '@/services/api/approval';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack } from '@/services/navigation';
import { refreshPreferences, usePreferences } from '@/services/preferences';
import { loadHistoryColumns, loadWaitingColumns, pickerOf, rememberHeaderTypes } from './filterColumns';
import { readInboxQuery, type InboxSegment } from './inboxRows';

const NO_COLUMNS: FilterColumn[] = [];

function useColumns() {
  const preferences = useLoad({ load: refreshPreferences, busy: true });
  const enabled = preferences.status !== 'loading';
  const waiting = useLoad({ load: loadWaitingColumns, enabled, busy: true });
  const history = useLoad({ load: loadHistoryColumns, enabled });
  useHandBack<'ApprovalList'>(({ PreferenceRefreshFlag, ProfileRefreshFlag }) => {
    if (!PreferenceRefreshFlag && !ProfileRefreshFlag) return;
    refreshPreferences().then(() => Promise.all([waiting.reload(), history.reload()]), _NetworkError_);
  });
  return { waiting: waiting.data, history: history.data ?? NO_COLUMNS };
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

  const summary = useLoad({
    enabled: segment !== 'history',
    load: async () => (await fetchApprovalSummary()).data?.data,
    onFailure: ignoreFailure,
  });

  function onFilter(result: FilterResult) {
    setReported({ segment, result });
    const types = result['header_type_id']?.selected;
    if (types?.length) rememberHeaderTypes(types, waiting?.stored ?? {});
  }

  return {
    query,
    /** The bar keeps values for each segment and reports them after a switch; asking before that would ask twice. */
    ready: reported?.segment === segment,
    refreshSummary: () => showFailureOf(summary.reload()),
    bar: {
      segment,
      columns,
      onFilter,
      getSelectionRouteParamOverride: (condition: SelectionItem) => pickerOf(condition, summary.data?.[kind]),
    },
  };
}
