/*
 * Loads the configured asset columns, feeds them to the filter bar and turns the bar's result into
 * query conditions. For other types nothing is fetched and the conditions stay empty.
 */
import { useMemo } from 'react';
import { getSelectionRouteParam } from '@/components/UIComponent/filter/selectionRoute';
import { useFilterBar } from '@/components/UIComponent/filter/useListFilter';
import { fetchAssetFilterColumns } from '@/services/api/lookups';
import { useLoad } from '@/services/loading/useLoad';
import { generateFetchData, readAssetColumns, type AssetColumns } from './assetColumns';

/**
 * One shared object, so memos that depend on its columns do not run again at each render.
 */
const NO_COLUMNS: AssetColumns = { columns: [], displayColumns: [] };

/** The filter bar's props, and the conditions that it stands for. Only assets have any. */
export function useAssetFilter(type: string) {
  const enabled = type === 'asset';
  const { data: configured } = useLoad({ enabled, load: fetchAssetFilterColumns });
  // Until the configuration arrives, the fixed columns serve alone.
  const { columns, displayColumns } = useMemo(
    () => (enabled ? readAssetColumns(configured ?? []) : NO_COLUMNS),
    [enabled, configured],
  );

  const { result, barProps } = useFilterBar(columns, (condition) =>
    getSelectionRouteParam(condition, 'CustomBatchPicker'),
  );
  return { bar: barProps, conditions: generateFetchData(columns, result), displayColumns };
}
