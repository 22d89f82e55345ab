/** The rows of the plain item picker, and its answers. */
import type { Id } from '@contract/base';
import { joinTexts } from '@/common/format';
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

/** The items of `values`, in that order. A value that isn't among the items has none. */
export function itemsOf({ items = [] }: BasicItemPickerParams, values: readonly Id[]) {
  return values.flatMap((chosen) => items.find(({ value }) => value === chosen) ?? []);
}

export function filterAnswer(params: BasicItemPickerParams, selected: readonly Id[]): FilterAnswer {
  const titles = itemsOf(params, selected).map(({ title }) => title);
  return { refreshConditionFlag: true, selected, force_display: joinTexts(titles, ', ') };
}

/** In a filter, a press on the chosen item clears the condition. */
export function filterAnswerOfPress(params: BasicItemPickerParams, value: Id): FilterAnswer {
  return filterAnswer(params, value && !params.selected?.includes(value) ? [value] : []);
}
