import { useMemo, useRef, useState } from 'react';
import { ignoreFailure } from '@/common/promises';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import type { FilterHandle } from '@/components/UIComponent/filter/panel/FilterPanelState';
import { getSelectionRouteParam } from '@/components/UIComponent/filter/selectionRoute';
import { useConditionPickers } from '@/components/UIComponent/filter/useConditionPickers';
import { fetchAssetFilterColumns } from '@/services/api/lookups';
import { useDebounced } from '@/services/lists/useDebounced';
import { useLoad } from '@/services/loading/useLoad';
import { generateFetchData, readAssetColumns, type AssetColumns } from './assetColumns';

const NO_COLUMNS: AssetColumns = { columns: [], displayColumns: [] };

/** The filter bar's props, and the conditions that it stands for. Only assets have any. */
export function useAssetFilter(type: string) {
  const enabled = type === 'asset';
  const { data: configured } = useLoad({ enabled, load: fetchAssetFilterColumns, onFailure: ignoreFailure });
  const { columns, displayColumns } = useMemo(
    () => (enabled ? readAssetColumns(configured ?? []) : NO_COLUMNS),
    [enabled, configured],
  );

  const ref = useRef<FilterHandle>(null);
  const [result, onFilter] = useState<FilterResult>({});
  const openPicker = useConditionPickers(ref, (condition) => getSelectionRouteParam(condition, 'CustomBatchPicker'));
  const code = { search_text: useDebounced(result['code']?.search_text) };
  return {
    bar: { ref, columns, onFilter, onPressHeader: openPicker, onPressContent: openPicker },
    conditions: generateFetchData(columns, { ...result, code }),
    displayColumns,
  };
}
