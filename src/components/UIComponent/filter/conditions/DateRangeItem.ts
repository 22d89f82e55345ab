/*
 * Filters a list by one chosen date preset, held as an index into DateOptions, with null for no
 * choice. The texts, the check of a record and the request fields are all derived from that index.
 * Bounds are worked out from the clock at each call, so a chosen range moves along as days pass.
 */
import { dateToString, getFormatEndDateTime, getFormatStartDateTime } from '@/common/dates';
import { t } from '@/i18n';
import type { SelectionValue } from '../columns/filterColumn';
import { DateOptions } from './DateItem';
import { FilterItem, FilterTypeEnum, type FilterOption } from './FilterItem';

/** One of four ranges that count back from today, in the phone's time zone. */
export class DateRangeItem extends FilterItem {
  selected_range: number | null = null;
  private readonly texts = DateOptions.map(({ label }) => t(label));

  type() {
    return FilterTypeEnum.DateRange;
  }

  header(): string {
    return this.value_display() || this.title;
  }

  value_display(): string {
    return this.texts[this.selected_range ?? -1] ?? '';
  }

  isActive(): boolean {
    return this.selected_range !== null;
  }

  validate(value: unknown): boolean {
    const time = Number.parseInt(String(value), 10);
    // A missing bound becomes infinite, so a preset with just a start has no upper limit. A value
    // that parses to NaN or 0 passes whatever the range.
    const { start = -Infinity, end = Infinity } = this.bounds();
    return !time || (start <= time && time <= end);
  }

  getFilterFetchData(): { start_date?: string; end_date?: string } {
    const { start, end } = this.bounds();
    // One bound at most is sent; a start wins over an end.
    if (start !== undefined) return { start_date: dateToString(start) };
    return end === undefined ? {} : { end_date: dateToString(end) };
  }

  options(): FilterOption[] {
    return this.texts.map((display, index) => ({
      value: String(index),
      display,
      selected: index === this.selected_range,
    }));
  }

  pressOption(value: SelectionValue): void {
    const index = Number.parseInt(String(value), 10);
    // Pressing the held option again clears it: with 2 held, '2' gives null and '0' gives 0.
    this.selected_range = index === this.selected_range ? null : index;
  }

  reset(): void {
    this.selected_range = null;
  }

  copy(): DateRangeItem {
    return new DateRangeItem(this.application_column_name, this.title);
  }

  private bounds(): { start?: number; end?: number } {
    // No array has an element at -1, so without a choice both bounds come out undefined.
    const { start, end } = DateOptions[this.selected_range ?? -1] ?? {};
    return {
      start: start && getFormatStartDateTime(Date.now() - start),
      end: end && getFormatEndDateTime(Date.now() - end),
    };
  }
}
