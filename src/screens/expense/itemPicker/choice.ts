/** The rows of the plain item picker, and its answers. */
import type { Id } from '@contract/base';
import { joinTexts } from '@/common/format';
import type { PickerSelectedEntry } from '@/components/UIComponent/kit/PickerBottomAction';
import type { FilterAnswer } from '@/services/navigation';
import type { BasicItemPickerParams } from '@/services/navigation/params/expense';

/** What was chosen on opening comes first, and stays there: rows don't move under the finger. */
export function readRows({ items = [], selected = [] }: BasicItemPickerParams, search: string) {
  const found = items.filter(({ title }) => (title ?? '').includes(search));
  return [
    ...found.filter(({ value }) => selected.includes(value)),
    ...found.filter(({ value }) => !selected.includes(value)),
  ];
}

/** What the bottom bar holds. A value that isn't among the items has no name, and so no chip. */
export function heldEntries({ items = [] }: BasicItemPickerParams, values: readonly Id[]): PickerSelectedEntry<Id>[] {
  return values.map((value) => {
    const item = items.find((one) => one.value === value);
    return { value, display: item?.title ?? '', editable: true, hidden: !item };
  });
}

export function filterAnswer(params: BasicItemPickerParams, selected: readonly Id[]): FilterAnswer {
  const titles = heldEntries(params, selected).map(({ display }) => display);
  return { refreshConditionFlag: true, selected, force_display: joinTexts(titles, ', ') };
}

/** In a filter, a press on the chosen item clears the condition. */
export function filterAnswerOfPress(params: BasicItemPickerParams, value: Id): FilterAnswer {
  return filterAnswer(params, value && !params.selected?.includes(value) ? [value] : []);
}
