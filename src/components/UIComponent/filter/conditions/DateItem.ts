/*
 * Filters by a range of days, held as two optional times in milliseconds. Presets are stored as
 * distances from today and turned into real times by `getOptionRange` on each use, both when one
 * is pressed and when the current range is compared with them. A range therefore isn't tied to the
 * preset that set it: `spans` recognises it by its bounds, and a range that matches none is shown
 * as custom.
 */
import { DAY_TIME, getFiscalDateEndTime, getFiscalDateStartTime } from '@/common/dates';
import { t, type TextKey } from '@/i18n';
import type { DateRange, SelectionValue } from '../columns/filterColumn';
import { isSet, liesWithin } from './bounds';
import { FilterItem, FilterTypeEnum, type FilterOption } from './FilterItem';

/** Offsets count back from the first millisecond of today. */
interface DatePreset extends DateRange {
  label: TextKey;
}

/**
 * The position is the option's value, shared by `options` and `pressOption`. A preset with `start`
 * reaches from that day on with no end; the one with `end` covers all that lies before.
 */
export const DateOptions: readonly DatePreset[] = [
  { start: 3 * DAY_TIME, label: 'Filter.In3days' },
  { start: 7 * DAY_TIME, label: 'Filter.InAWeek' },
  { start: 30 * DAY_TIME, label: 'Filter.InAMonth' },
  { end: 30 * DAY_TIME, label: 'Filter.MoreThanAMonth' },
];

/** A range of whole document days (UTC+8), open at either end. */
export class DateItem extends FilterItem {
  start?: number;
  end?: number;

  constructor(code: string, title?: string, start?: number, end?: number) {
    super(code, title);
    this.start = start;
    this.end = end;
    this.column_info = { column_type: 'date' };
  }

  type() {
    return FilterTypeEnum.Date;
  }

  getOptionRange(preset: DatePreset): DateRange {
    // Three days give a start of today's first millisecond minus three days, so today and the
    // three days before it are included. An end is moved to the close of its day, so that day
    // counts in full.
    const today = getFiscalDateStartTime();
    return {
      start: preset.start === undefined ? undefined : today - preset.start,
      end: preset.end === undefined ? undefined : getFiscalDateEndTime(today - preset.end),
    };
  }

  getOptionsDisplay(start?: number, end?: number): string {
    // Two missing bounds match no preset and would also read as custom, which is why
    // `value_display` asks `isActive` first.
    return t(DateOptions.find((preset) => this.spans(preset, start, end))?.label ?? 'Filter.Custom');
  }

  getDateRange(): string {
    return this.getOptionsDisplay(this.start, this.end);
  }

  getFilterFetchData() {
    return { start_date: this.start, end_date: this.end };
  }

  header(): string {
    return this.value_display() || this.title;
  }

  value_display(): string {
    return this.isActive() ? this.getDateRange() : '';
  }

  isActive(): boolean {
    return isSet(this.start) || isSet(this.end);
  }

  validate(value: unknown): boolean {
    return liesWithin(value, this.start, this.end);
  }

  options(): FilterOption[] {
    return DateOptions.map((preset, index) => ({
      value: String(index),
      display: t(preset.label),
      selected: this.spans(preset, this.start, this.end),
    }));
  }

  pressOption(value: SelectionValue): void {
    const preset = DateOptions[Number.parseInt(String(value), 10)];
    // The range has both keys even when one is undefined, so `Object.assign` also clears the bound
    // that the preset leaves open.
    if (preset) Object.assign(this, this.getOptionRange(preset));
  }

  /** Sets or clears one bound. A start after the end clears the end. */
  setBound(isStart: boolean, time: number | undefined): void {
    if (!isStart) {
      this.end = time;
      return;
    }
    this.start = time;
    // Compares only when both bounds are set. An end equal to the start stays; an earlier one is
    // dropped, which leaves the range open rather than empty.
    if (isSet(time) && isSet(this.end) && this.end < time) this.end = undefined;
  }

  reset(): void {
    this.start = undefined;
    this.end = undefined;
  }

  copy(): DateItem {
    // The bounds aren't passed on, so the copy starts inactive.
    return new DateItem(this.application_column_name, this.title);
  }

  private spans(preset: DatePreset, start?: number, end?: number): boolean {
    // Worked out from the current day, so a range chosen as "3 days" yesterday no longer equals
    // that preset today and reads as custom. Both sides must match exactly, including an undefined
    // one.
    const range = this.getOptionRange(preset);
    return range.start === start && range.end === end;
  }
}
