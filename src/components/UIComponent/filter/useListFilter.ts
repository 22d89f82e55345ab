/*
 * Holds what a filter bar reports and gives it out as a result, at once for a choice but only
 * after a pause for typed search text. The bar calls `onFilter`, which stores the result under the
 * current segment; `useListFilter` adds value lists to the columns and turns the result into
 * request fields.
 */
import { useRef, useState } from 'react';
import type { FilterColumn } from './columns/filterColumn';
import type { FilterResult } from './conditions/FilterItem';
import type { FilterHandle } from './panel/FilterPanelState';
import { getFilterRequestFields } from './requestFields';
import { useConditionPickers } from './useConditionPickers';
import { useDebounced } from '@/services/lists/useDebounced';
import { useValueLists } from './useValueLists';

interface Reported {
  /**
   * Kept apart by segment, so a report for one leaves the others' results as they were.
   */
  bySegment: Partial<Record<string, FilterResult>>;
  isTyping?: boolean;
}

type RouteOf = Parameters<typeof useConditionPickers>[1];

/** A filter bar: the props of its `PageFilterContainer`, and its result, which waits for a pause in typing. */
export function useFilterBar(columns: FilterColumn[], routeOf: RouteOf, segment = 'list') {
  const bar = useRef<FilterHandle>(null);
  const edit = useConditionPickers(bar, routeOf);
  const [reported, setReported] = useState<Reported>({ bySegment: {} });
  const settled = useDebounced(reported);
  // While the last report changed the search text, the debounced copy is read. Once typing pauses,
  // that copy has caught up and both are the same.
  const { bySegment } = reported.isTyping ? settled : reported;

  function onFilter(result: FilterResult) {
    // Compared with the segment's previous result: going from "ab" to "abc" counts as typing,
    // picking an option with "abc" unchanged doesn't.
    const searched = (values?: FilterResult) =>
      values?.[columns.find((column) => column.search_flag)?.code ?? '']?.search_text;
    setReported(({ bySegment: before }) => ({
      bySegment: { ...before, [segment]: result },
      isTyping: searched(result) !== searched(before[segment]),
    }));
  }

  return {
    result: bySegment[segment] ?? {},
    barProps: { ref: bar, segment, columns, onFilter, onPressHeader: edit, onPressContent: edit },
  };
}

/** A filter bar with its value lists, and the usual request fields that it stands for. */
export function useListFilter(arrangeColumns: () => FilterColumn[], routeOf: RouteOf, segment?: string) {
  // `arrangeColumns` runs for the first render only; a different function passed later has no
  // effect.
  const [arranged] = useState(arrangeColumns);
  const columns = useValueLists(arranged);
  const { result, barProps } = useFilterBar(columns, routeOf, segment);
  return { fields: getFilterRequestFields(result, columns), barProps };
}
