import { ignoreFailure } from '@/common/promises';
import { useLoad } from '@/services/loading/useLoad';
import type { FilterColumn } from './columns/filterColumn';
import { getSelectionUpdatedColumns, type SelectionContext } from './columns/loadSelections';

/** The columns, with their value lists once those have come. The bar works without them, and `findPicker` asks again. */
export function useValueLists(columns: FilterColumn[], context?: SelectionContext): FilterColumn[] {
  const { data } = useLoad({
    query: { columns, context },
    load: (asked) => getSelectionUpdatedColumns(asked.columns, asked.context),
    onFailure: ignoreFailure,
  });
  return data ?? columns;
}
