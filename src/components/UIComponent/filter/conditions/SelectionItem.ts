/*
 * Restricts a list to records whose field is among the chosen values. `list` gives the values on
 * offer, `hash` their texts and `selected` the choice, which starts from the column's default.
 * Comparisons go through `holds` and `toggled`, so 1 and '1' count as the same id.
 */
import type { FilterDefault, SelectionTexts, SelectionValue } from '../columns/filterColumn';
import { FilterItem, FilterTypeEnum, type ConditionColumn, type FilterOption } from './FilterItem';
import { holds, toggled } from './selection';

/** What the button of a pseudo-condition shows. */
export interface ExtraInfo {
  title?: string;
  icon?: string;
  /** Conditions behind the button are in force. */
  editing?: boolean;
}

/** One or several values out of a list. */
export class SelectionItem extends FilterItem {
  multiple: boolean;
  list: SelectionValue[];
  hash: SelectionTexts;
  extra_info: ExtraInfo;
  selected: SelectionValue[];
  /** Describes a selection whose values are not in `hash`; pickers hand it back with the values. */
  force_display?: string;

  constructor(
    code: string,
    title?: string,
    multiple = false,
    list?: SelectionValue[],
    hash?: SelectionTexts,
    extra_flag = false,
    extra_info: ExtraInfo = {},
    column_info?: ConditionColumn,
  ) {
    super(code, title);
    this.multiple = multiple;
    this.list = list ?? [];
    this.hash = hash ?? {};
    this.extra_flag = extra_flag;
    this.extra_info = extra_info;
    this.column_info = column_info;
    this.selected = defaultSelection(column_info?.default_value);
  }

  type() {
    return FilterTypeEnum.Selection;
  }

  header(): string {
    // Several values show as a count, such as "Kind (2)"; a single one shows its text, or the
    // title when no text is known.
    if (this.selected.length > 1) return `${this.title} (${this.selected.length})`;
    return (this.isActive() && this.value_display()) || this.title;
  }

  value_display(): string {
    // Values without a text are left out; force_display steps in when none has one.
    const texts = this.selected.map((value) => this.hash[value]).filter(Boolean);
    return texts.join(', ') || this.force_display || '';
  }

  isActive(): boolean {
    return this.selected.length > 0;
  }

  validate(value: unknown): boolean {
    return !this.isActive() || holds(this.selected, value);
  }

  options(): FilterOption[] {
    return this.list.map((value) => ({
      value,
      display: this.hash[value] ?? '',
      selected: holds(this.selected, value),
    }));
  }

  pressOption(value: SelectionValue): void {
    // A single choice replaces what is held, except that pressing the held value goes through
    // `toggled` and leaves [].
    this.selected = this.multiple || holds(this.selected, value) ? toggled(this.selected, value) : [value];
  }

  reset(): void {
    this.selected = [];
    this.force_display = undefined;
  }

  copy(): SelectionItem {
    const { application_column_name: code, title, multiple, list, hash, extra_flag, extra_info } = this;
    // column_info stays behind because the constructor would select its default_value again, and a
    // copy must have no value.
    return new SelectionItem(code, title, multiple, list, hash, extra_flag, extra_info);
  }
}

/**
 * The number 0 is a real default and gives [0], while '' gives no selection. An array is copied,
 * so the column keeps its own.
 */
function defaultSelection(value: FilterDefault | undefined): SelectionValue[] {
  if (Array.isArray(value)) return [...value];
  return typeof value === 'number' || (typeof value === 'string' && value !== '') ? [value] : [];
}
