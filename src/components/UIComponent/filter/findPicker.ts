import { withBusy } from '@/services/host/hud';
import { loadMissingList } from './columns/loadSelections';
import type { SelectionItem } from './conditions/SelectionItem';
import type { SelectionRouteParam } from './selectionRoute';

/** The picker of a condition that is being opened. A list that couldn't be loaded with the bar is asked for again. */
export async function findPicker(
  condition: SelectionItem,
  routeOf: (condition: SelectionItem) => SelectionRouteParam | undefined,
): Promise<SelectionRouteParam | undefined> {
  const route = routeOf(condition);
  if (route?.target !== 'BasicItemPicker' || route.items?.length) return route;
  Object.assign(condition, await withBusy(loadMissingList(condition.column_info?.column_type ?? '')));
  return routeOf(condition);
}
