import { getFiscalDateEndTime, getFiscalDateStartTime } from '@/common/dates';
import { Listeners } from '@/common/Listeners';
import { validateDecimalNumber } from '@/common/typedNumber';
import {
  FILTER_CODE,
  SORT_CODE,
  defaultRangeOf,
  type FilterColumn,
  type SelectionValue,
} from '../columns/filterColumn';
import { isLongWebConfigFilterColumn } from '../columns/filterTypes';
import { AmountItem } from '../conditions/AmountItem';
import { isSet, plainAmounts } from '../conditions/bounds';
import { DateItem } from '../conditions/DateItem';
import type { FilterConditionValue, FilterItem, FilterResult } from '../conditions/FilterItem';
import { conditionOf, valueOf } from '../conditions/fromColumns';
import { toggled } from '../conditions/selection';
import { SelectionItem } from '../conditions/SelectionItem';
import { readConditions } from './readConditions';

/** What the owner of a filter bar may ask of it. */
export interface FilterHandle {
  /** Takes a condition back after a picker changed it. A chip takes effect at once, an advanced one on "Done". */
  forceUpdateCondition(condition: FilterItem): void;
  /** Shows the owner's value without telling it back. What the user has changed and not yet confirmed stays. */
  forceUpdateColumn(code: string, value: FilterConditionValue): void;
  /** Forgets the values of every segment and closes the panel, without telling the owner. */
  reset(): void;
  getFilterResult(): FilterResult;
}

export interface FilterPanelInput {
  columns: readonly FilterColumn[];
  segment: string;
  /** The order stored in the user's profile. */
  profileSort?: FilterConditionValue;
  defaultConditions?: FilterResult;
  onFilter?: (result: FilterResult) => void;
  onPressHeader?: (condition: FilterItem) => void;
  onInternalEdit?: () => void;
}

interface Snapshot {
  bySegment: Record<string, FilterResult | undefined>;
  /** Code of the condition that is open in the panel. */
  openCode?: string;
}

/** The values of a filter bar, segment by segment, and the rules for when its owner hears of them. */
export class FilterPanelState implements FilterHandle {
  private snapshot: Snapshot = { bySegment: {} };
  private readonly listeners = new Listeners();
  /** For each segment, the order that the owner was last told. */
  private readonly toldSorts = new Map<string, string>();
  /** What the owner knows of the current segment. A value that differs is still being picked. */
  private known: FilterResult = {};
  private input: FilterPanelInput;

  constructor(input: FilterPanelInput) {
    this.input = input;
  }

  getSnapshot = () => this.snapshot;

  subscribe = this.listeners.subscribe;

  setInput(input: FilterPanelInput): void {
    this.input = input;
  }

  getFilterResult(): FilterResult {
    return this.snapshot.bySegment[this.input.segment] ?? {};
  }

  /** Lays the defaults over the segment's values and tells the owner. Due for new columns or another segment. */
  initialise(): void {
    const { columns, defaultConditions = {}, profileSort } = this.input;
    if (columns.length === 0) return;
    const values = { ...this.getFilterResult() };
    for (const column of columns) {
      const value = defaultValueOf(column);
      // An empty default replaces nothing.
      if (value && Object.values(value).flat().some(isSet)) values[column.code] = value;
    }
    for (const [code, fields] of Object.entries(defaultConditions)) values[code] = { ...values[code], ...fields };
    this.emit(this.isSortable() ? withSort(values, profileSort) : values);
  }

  /** Follows the order stored in the profile. */
  syncSort(): void {
    if (this.isSortable()) this.takeSort(this.input.profileSort);
  }

  forceUpdateCondition(condition: FilterItem): void {
    const code = condition.application_column_name;
    const value = valueOf(condition);
    if (code === SORT_CODE) return this.takeSort(value);
    this.store(code, condition instanceof DateItem ? wholeDays(value) : value);
    if (this.columnOf(code)?.base_flag) this.tellOwner();
  }

  forceUpdateColumn(code: string, value: FilterConditionValue): void {
    if (this.getFilterResult()[code] !== this.known[code]) return;
    this.store(code, value);
    this.known = { ...this.known, [code]: this.getFilterResult()[code] };
  }

  reset(): void {
    this.toldSorts.clear();
    this.known = {};
    this.change({ bySegment: {}, openCode: undefined });
  }

  pressCondition(condition: FilterItem): void {
    const code = condition.application_column_name;
    const { onPressHeader, onInternalEdit } = this.input;
    const { openCode } = this.snapshot;
    // Left for another condition, an editor takes effect too: its chip already shows what was chosen.
    if (openCode) this.confirm();
    if (code === openCode) return;
    if (onPressHeader && needsPicker(condition)) {
      this.change({ openCode: undefined });
      return onPressHeader(condition);
    }
    onInternalEdit?.();
    this.change({ openCode: code });
  }

  pressOption(option: SelectionValue): void {
    const open = this.conditions().all.find((condition) => condition.in_editing);
    if (!open) return;
    if (open instanceof SelectionItem) {
      // Unlike a condition on its own, the panel keeps a single choice that is pressed again.
      this.store(open.application_column_name, { selected: open.multiple ? toggled(open.selected, option) : [option] });
    } else {
      open.pressOption(option);
      this.store(open.application_column_name, valueOf(open));
    }
  }

  /** The search field filters with every keystroke. */
  search(code: string, text: string): void {
    this.typeText(code, text);
    this.tellOwner();
  }

  typeText(code: string, text: string): void {
    this.store(code, { search_text: text });
  }

  typeAmount(code: string, bound: 'min' | 'max', text: string): void {
    const { min, max } = this.getFilterResult()[code] ?? {};
    this.store(code, { min, max, [bound]: validateDecimalNumber(text, Infinity).value });
  }

  removeSelection(code: string): void {
    this.store(code, {});
  }

  /** Empties what the panel shows. The owner hears of it on confirm. */
  resetOpen(): void {
    const { all, advanced } = this.conditions();
    const shown = this.snapshot.openCode === FILTER_CODE ? advanced : all.filter((condition) => condition.in_editing);
    const emptied = shown.map((condition) => [condition.application_column_name, {}]);
    this.keep({ ...this.getFilterResult(), ...Object.fromEntries(emptied) });
  }

  confirm(): void {
    if (!this.input.onFilter) return;
    const values = { ...this.getFilterResult() };
    for (const condition of this.conditions().all) {
      const code = condition.application_column_name;
      if (condition instanceof AmountItem && values[code]) values[code] = plainAmounts(condition);
    }
    this.change({ openCode: undefined });
    this.keep(values);
    this.tellOwner();
  }

  /** A new order arrives twice, from its picker and through the profile. Whichever comes first tells the owner. */
  private takeSort(sort: FilterConditionValue | undefined): void {
    if (signatureOf(sort) === (this.toldSorts.get(this.input.segment) ?? '')) return;
    this.emit(withSort(this.getFilterResult(), sort));
  }

  private emit(values: FilterResult): void {
    this.toldSorts.set(this.input.segment, signatureOf(values[SORT_CODE]));
    this.keep(values);
    this.tellOwner();
  }

  private store(code: string, value: FilterConditionValue): void {
    const column = this.columnOf(code);
    const isDate = (column?.column_type || column?.type) === 'date';
    this.keep({ ...this.getFilterResult(), [code]: isDate ? wholeDays(value) : value });
  }

  private keep(values: FilterResult): void {
    this.change({ bySegment: { ...this.snapshot.bySegment, [this.input.segment]: values } });
  }

  private change(changes: Partial<Snapshot>): void {
    this.snapshot = { ...this.snapshot, ...changes };
    this.listeners.notify();
  }

  private tellOwner(): void {
    this.known = this.getFilterResult();
    this.input.onFilter?.(this.known);
  }

  private conditions() {
    return readConditions(this.input.columns, this.getFilterResult(), [this.snapshot.openCode]);
  }

  private columnOf(code: string): FilterColumn | undefined {
    return this.input.columns.find((column) => column.code === code);
  }

  private isSortable(): boolean {
    return this.input.columns.some(({ code, type }) => code === SORT_CODE || type === SORT_CODE);
  }
}

function needsPicker(condition: FilterItem): boolean {
  if (condition.extra_flag) return condition.application_column_name !== FILTER_CODE;
  return isLongWebConfigFilterColumn(condition.column_info?.column_type ?? '');
}

function defaultValueOf(column: FilterColumn): FilterConditionValue | undefined {
  const { default_value } = column;
  if (!isSet(default_value)) return undefined;
  const condition = conditionOf(column);
  if (condition instanceof SelectionItem) {
    return { selected: condition.multiple || !Array.isArray(default_value) ? condition.selected : [] };
  }
  if (condition instanceof DateItem) return defaultRangeOf(column);
  return condition instanceof AmountItem ? plainAmounts(condition) : undefined;
}

function wholeDays({ start, end }: FilterConditionValue): FilterConditionValue {
  return {
    start: isSet(start) ? getFiscalDateStartTime(start) : undefined,
    end: isSet(end) ? getFiscalDateEndTime(end) : undefined,
  };
}

function withSort(values: FilterResult, sort: FilterConditionValue | undefined): FilterResult {
  const { [SORT_CODE]: _replaced, ...others } = values;
  return sort?.selected?.length ? { ...others, [SORT_CODE]: sort } : others;
}

function signatureOf(sort: FilterConditionValue | undefined): string {
  return sort?.selected?.length ? `${sort.selected.join('|')}::${sort.force_display ?? ''}` : '';
}
