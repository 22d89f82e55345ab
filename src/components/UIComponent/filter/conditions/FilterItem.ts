import type { AmountRange, DateRange, FilterColumn, SelectionValue } from '../columns/filterColumn';

/** The numbers appear in test identifiers, so they stay as they are. */
export enum FilterTypeEnum {
  /** @public */
  SectionSelection = 0,
  Selection = 1,
  Amount = 2,
  Date = 3,
  DateRange = 4,
  SearchText = 5,
}

export interface FilterOption {
  value: SelectionValue;
  display: string;
  selected: boolean;
}

/** The value of one condition. Each kind uses its own fields; the empty record is "no value". */
export interface FilterConditionValue extends DateRange, AmountRange {
  selected?: SelectionValue[];
  force_display?: string;
  search_text?: string;
}

/** Condition code to value; the chosen order stands under "sort". */
export type FilterResult = Record<string, FilterConditionValue | undefined>;

export type ConditionColumn = Partial<FilterColumn> & { column_type: string };

/** The object behind one filter control. Whoever builds or is handed a condition owns it and may change it. */
export abstract class FilterItem {
  /** Open for editing: its chip is highlighted. */
  in_editing = false;
  /** One of the pseudo-conditions "filter" and "sort", drawn as an icon button. */
  extra_flag = false;
  column_info?: ConditionColumn;
  application_column_name: string;
  title: string;

  constructor(code = '', title = '') {
    this.application_column_name = code;
    this.title = title;
  }

  setEditing(editing: boolean): void {
    this.in_editing = editing;
  }

  abstract type(): FilterTypeEnum;
  /** What the chip shows. */
  abstract header(): string;
  /** The value as one line of a list row. */
  abstract value_display(): string;
  /** Whether the condition restricts the list. */
  abstract isActive(): boolean;
  /** Whether a record's field passes; everything passes an inactive condition. */
  abstract validate(value: unknown): boolean;
  abstract options(): FilterOption[];
  abstract pressOption(value: SelectionValue): void;
  abstract reset(): void;
  /** A condition of the same class, code and title, without a value. */
  abstract copy(): FilterItem;
}
