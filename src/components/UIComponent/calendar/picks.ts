import { clamp } from '@/common/clamp';
import { FISCAL_DATE_OFFSET, formatDateLocal, formatFiscalDate } from '@/common/dates';
import type { CalendarOptions } from './calendarOptions';

/** A calendar date as "YYYY-MM-DD". Such texts sort like the days they name. */
export type Day = string;

export interface DayRange {
  first?: Day;
  last?: Day;
}

export interface DatetimePick {
  day: Day;
  hour: string;
  minute: string;
}

const twoDigits = (number: number) => String(number).padStart(2, '0');
const countFrom = (first: number, length: number) => Array.from({ length }, (_, index) => twoDigits(first + index));

export const HOURS = countFrom(0, 24);
export const MINUTES = countFrom(0, 60);
export const MONTHS = countFrom(1, 12);
export const YEARS = countFrom(1970, 201);

/** The document day (UTC+8) that holds a time; none for 0 or no time. */
export const fiscalDayOf = (time: unknown): Day | undefined => formatFiscalDate(Number(time) || 0) || undefined;

/** The day on the phone's own clock that holds a time; none for 0 or no time. */
export const localDayOf = (time: unknown): Day | undefined => formatDateLocal(Number(time) || 0) || undefined;

export const fiscalStartOf = (day: Day): number => Date.parse(day) - FISCAL_DATE_OFFSET;

export function isWithin(day: Day, { min, max }: { min?: Day; max?: Day }): boolean {
  return (!min || day >= min) && (!max || day <= max);
}

/** Reads a stored "first,last". A range that runs backwards counts as none. */
export function storedRange(selected: CalendarOptions['selected']): DayRange {
  const halves = typeof selected === 'string' ? selected.split(',') : [];
  if (halves.length !== 2) return {};
  const [first, last] = halves.map(fiscalDayOf);
  return first && last && last < first ? {} : { first, last };
}

export function rangeAfterTap({ first, last }: DayRange, day: Day): DayRange {
  return first && !last && day >= first ? { first, last: day } : { first: day };
}

/** Undefined without a pick: "Done" then leaves everything as it is. */
export function rangeAnswer({ first, last }: DayRange): string | undefined {
  return first && `${fiscalStartOf(first)},${last ? fiscalStartOf(last) : ''}`;
}

export interface DayMarking {
  startingDay: boolean;
  endingDay: boolean;
}

/** How a day lies in a range. Half a range marks the one day that it names. */
export function markingOf(day: Day, range: DayRange): DayMarking | undefined {
  const first = range.first ?? range.last;
  const last = range.last ?? range.first;
  if (!first || !last || day < first || day > last) return undefined;
  return { startingDay: day === first, endingDay: day === last };
}

export function initialDatetime(selected: CalendarOptions['selected']): DatetimePick {
  const time = new Date(Number(selected) || Date.now());
  return {
    day: formatDateLocal(time.getTime()),
    hour: twoDigits(time.getHours()),
    minute: twoDigits(time.getMinutes()),
  };
}

/** A time without a zone is read on the phone's clock as it stands on that day, summer time included. */
export function datetimeAnswer({ day, hour, minute }: DatetimePick): number {
  return new Date(`${day}T${hour}:${minute}:00`).getTime();
}

export function initialMonth({ year, month }: CalendarOptions) {
  const now = new Date();
  return { year: year || String(now.getFullYear()), month: month || twoDigits(now.getMonth() + 1) };
}

export const TILE_HEIGHT = 86;
const MOST_OF_WINDOW = 0.65;

/** The height of the tile area. When not all rows fit, half a row more shows that it scrolls. */
export function tileArea(tileCount: number, windowHeight: number) {
  const rows = Math.ceil(tileCount / 2);
  const shown = clamp(rows, 2, Math.round((MOST_OF_WINDOW * windowHeight) / TILE_HEIGHT));
  const scrolls = shown < rows;
  return { height: TILE_HEIGHT * (scrolls ? shown + 0.5 : shown), scrolls };
}
