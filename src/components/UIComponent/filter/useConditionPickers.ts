import { useRef, type RefObject } from 'react';
import { asList, asText, isRecord } from '@/common/json';
import { showFailureOf } from '@/services/failures';
import { useHandBack, useNavigator, type FilterAnswer, type ReceiverName } from '@/services/navigation';
import { useCalendarSheet } from '../calendar/CalendarProvider';
import type { SelectionValue } from './columns/filterColumn';
import { DateItem } from './conditions/DateItem';
import type { FilterItem } from './conditions/FilterItem';
import { SelectionItem } from './conditions/SelectionItem';
import { findPicker } from './findPicker';
import type { FilterHandle } from './panel/FilterPanelState';
import type { SelectionRouteParam } from './selectionRoute';

/**
 * Edits conditions outside the filter bar: a date in the calendar sheet, a selection on the picker screen that
 * `routeOf` names. The answer goes back into the bar. The result serves as `onPressContent` and, for a bar without
 * inline pickers, as `onPressHeader` too.
 */
export function useConditionPickers(
  filter: RefObject<FilterHandle | null>,
  routeOf: (condition: SelectionItem) => SelectionRouteParam | undefined,
): (condition: FilterItem, isStart?: boolean) => void {
  const navigator = useNavigator();
  const { showCalendarWithOptions } = useCalendarSheet();
  const asked = useRef<SelectionItem>(undefined);

  useHandBack<ReceiverName<FilterAnswer>>(({ refreshConditionFlag, selected, force_display, condition_hash }) => {
    const condition = asked.current;
    if (!refreshConditionFlag || !condition) return;
    asked.current = undefined;
    condition.selected = asList<SelectionValue>(selected);
    condition.force_display = asText(force_display) || undefined;
    if (isRecord(condition_hash)) {
      condition.hash = Object.fromEntries(Object.entries(condition_hash).map(([value, text]) => [value, asText(text)]));
      // The bar keeps values, not texts by value, so the texts travel as the display.
      condition.force_display ??= condition.value_display();
    }
    filter.current?.forceUpdateCondition(condition);
  });

  function pickDay(condition: DateItem, isStart: boolean) {
    const { start, end } = condition;
    showCalendarWithOptions(
      { type: 'date', selected: isStart ? start : end, min: isStart ? undefined : start },
      (day) => {
        condition.setBound(isStart, day ?? undefined);
        filter.current?.forceUpdateCondition(condition);
      },
    );
  }

  async function pushPicker(condition: SelectionItem) {
    asked.current = condition;
    const route = await findPicker(condition, routeOf);
    // Another press may have come meanwhile.
    if (route && asked.current === condition) navigator.push(route.target, route);
  }

  return (condition, isStart = false) => {
    if (condition instanceof DateItem) pickDay(condition, isStart);
    else if (condition instanceof SelectionItem) showFailureOf(pushPicker(condition));
  };
}
