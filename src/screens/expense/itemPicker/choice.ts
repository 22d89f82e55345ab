/** The rows of the plain item picker, and its answers. */
import type { Id } from '@contract/base';
import { LongWebConfigEditTypeEnum } from '@/common/enums';
import { joinTexts } from '@/common/format';
import type { HandBack } from '@/services/navigation';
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

function displayOf(params: BasicItemPickerParams, values: readonly Id[]): string {
  const titles = itemsOf(params, values).map(({ title }) => title);
  return joinTexts(titles, ', ');
}

const isFilter = ({ edit_type }: BasicItemPickerParams) => edit_type === LongWebConfigEditTypeEnum.Filter;

/** In a filter, a press on the chosen item clears the condition. */
export function answerOfPress(params: BasicItemPickerParams, value: Id): HandBack {
  if (!isFilter(params)) return { BasicItemPicker: value, application_column_name: params.application_column_name };
  const selected = value && !params.selected?.includes(value) ? [value] : [];
  return { refreshConditionFlag: true, selected, force_display: displayOf(params, selected) || null };
}

export function answerOfConfirm(params: BasicItemPickerParams, selected: readonly Id[]): HandBack {
  const { type, application_column_name } = params;
  return isFilter(params)
    ? { refreshConditionFlag: true, selected, force_display: displayOf(params, selected) }
    : { type, selected, application_column_name };
}
