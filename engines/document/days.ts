/** Document dates are days of the company's calendar (UTC+8), wherever the phone is. */
import type { EpochMs } from '@contract/base';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
const CALENDAR_OFFSET = 8 * HOUR;

export const startOfDay = (time: EpochMs): EpochMs =>
  Math.floor((time + CALENDAR_OFFSET) / DAY) * DAY - CALENDAR_OFFSET;

/** The calendar days from one time to another, both counted. */
export const daysSpanned = (start: EpochMs, end: EpochMs): number =>
  Math.max(0, (startOfDay(end) - startOfDay(start)) / DAY + 1);

const onCalendar = (time: EpochMs) => new Date(time + CALENDAR_OFFSET);

export const isWeekend = (time: EpochMs): boolean => [0, 6].includes(onCalendar(time).getUTCDay());

/** "YYYY-MM-DD HH:mm"; empty for a time that no calendar holds. */
export const minuteText = (time: EpochMs): string => (onCalendar(time).toJSON() ?? '').slice(0, 16).replace('T', ' ');

/** "YYYY-MM-DD" */
export const dayText = (time: EpochMs): string => minuteText(time).slice(0, 10);
