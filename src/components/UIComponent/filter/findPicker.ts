import { withBusy } from '@/services/host/hud';
import { loadMissingList } from './columns/loadSelections';
import type { SelectionItem } from './conditions/SelectionItem';
import type { SelectionRouteParam } from './selectionRoute';

const LOADED_WITH_THE_BAR = ['header_type', 'header_group'];

/** The picker of a condition that is being opened. A list that couldn't be loaded with the bar is asked for again. */
export async function findPicker(
  condition: SelectionItem,
  routeOf: (condition: SelectionItem) => SelectionRouteParam | undefined,
): Promise<SelectionRouteParam | undefined> {
  const route = routeOf(condition);
  const type = condition.column_info?.column_type ?? '';
  if (route?.target !== 'BasicItemPicker' || route.items?.length || !LOADED_WITH_THE_BAR.includes(type)) return route;
  Object.assign(condition, await withBusy(loadMissingList(type)));
  return routeOf(condition);
}
