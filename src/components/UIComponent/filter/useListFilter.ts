import { useRef, useState } from 'react';
import { ignoreFailure } from '@/common/promises';
import type { FilterColumn } from './columns/filterColumn';
import { getSelectionUpdatedColumns } from './columns/loadSelections';
import type { FilterResult } from './conditions/FilterItem';
import type { FilterHandle } from './panel/FilterPanelState';
import { getFilterRequestFields } from './requestFields';
import { useConditionPickers } from './useConditionPickers';
import { useDebounced } from '@/services/lists/useDebounced';
import { useLoad } from '@/services/loading/useLoad';

interface Reported {
  bySegment: Partial<Record<string, FilterResult>>;
  isTyping?: boolean;
}

/** A list's filter bar: the props of its `PageFilterContainer`, and the request fields that it stands for. */
export function useListFilter(
  arrangeColumns: () => FilterColumn[],
  routeOf: Parameters<typeof useConditionPickers>[1],
  segment = 'list',
) {
  const [arranged] = useState(arrangeColumns);
  // The bar works without its value lists.
  const { data: columns = arranged } = useLoad({
    load: () => getSelectionUpdatedColumns(arranged),
    onFailure: ignoreFailure,
  });
  const bar = useRef<FilterHandle>(null);
  const edit = useConditionPickers(bar, routeOf);
  const [reported, setReported] = useState<Reported>({ bySegment: {} });
  const settled = useDebounced(reported);
  const { bySegment } = reported.isTyping ? settled : reported;

  function onFilter(result: FilterResult) {
    const searched = (values?: FilterResult) =>
      values?.[columns.find((column) => column.search_flag)?.code ?? '']?.search_text;
    setReported(({ bySegment: before }) => ({
      bySegment: { ...before, [segment]: result },
      isTyping: searched(result) !== searched(before[segment]),
    }));
  }

  return {
    fields: getFilterRequestFields(bySegment[segment] ?? {}, columns),
    barProps: { ref: bar, segment, columns, onFilter, onPressHeader: edit, onPressContent: edit },
  };
}
