/** The dates in the header of a module card, with their placeholders. */
import type { EpochMs, Maybe } from '@contract/base';
import { formatCalendarDateLocal, formatCalendarTimeLocal, formatDateLocal, formatFiscalDate } from '@/common/dates';
import type { ModuleLineProps } from './moduleLineProps';

/**
 * Expands to six keys, `startYear` to `endDay`. They are strings so that leading zeros and
 * placeholders survive.
 */
export type PeriodValues = Record<`${'start' | 'end'}${'Year' | 'Month' | 'Day'}`, string>;

/**
 * A text without three parts is treated as missing altogether: "2024-12" gives an empty year and
 * "--" twice, not a half-filled date.
 */
function splitDay(text: Maybe<string>) {
  const [year = '', month = '', day] = (text ?? '').split('-');
  return day === undefined ? { year: '', month: '--', day: '--' } : { year, month, day };
}

/** Both days as "YYYY-MM-DD". */
export function getPeriodValues(startDate: Maybe<string>, endDate: Maybe<string>): PeriodValues {
  const { year: startYear, month: startMonth, day: startDay } = splitDay(startDate);
  const { year: endYear, month: endMonth, day: endDay } = splitDay(endDate);
  return { startYear, startMonth, startDay, endYear, endMonth, endDay };
}

export function getDatetimeValues(value: ModuleLineProps['datetime']): { datetime: string; year: string } {
  // Missing and negative values become 0, which the formatters below show as placeholders.
  const time = Math.max(value?.datetimeValue ?? 0, 0);
  const hasClock = value?.columnType === 'datetime';
  // A value with a clock is read in the device's time zone, to match the time printed beside it; a
  // plain date goes through the fiscal formatter, so the day doesn't shift with the device.
  const { year, month, day } = splitDay(hasClock ? formatDateLocal(time) : formatFiscalDate(time));
  const date = `${month} / ${day}`;
  return { datetime: hasClock ? `${date} ${formatCalendarTimeLocal(time)}` : date, year };
}

/** One end of a duration: its big line and its small one. */
export function getDurationEnd(time: Maybe<EpochMs>, durationType?: string): { big: string; small: string } {
  const date = formatCalendarDateLocal(time) || '--/--';
  const clock = formatCalendarTimeLocal(time);
  return durationType === 'time' ? { big: clock, small: date } : { big: date, small: clock };
}

/**
 * Gives '' when there is no full date, so the header's year column stays blank.
 */
export function getLocalYear(time: Maybe<EpochMs>): string {
  return splitDay(formatDateLocal(time)).year;
}
