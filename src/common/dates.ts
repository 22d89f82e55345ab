/**
 * Document dates ("fiscal") are days in UTC+8 on every phone, stored as the moment at which the day
 * starts. What belongs to the phone ("local") is read in the phone's own zone.
 */
import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { findText, t } from '@/i18n';
import { asNumber } from './json';

dayjs.extend(utc);

export const FISCAL_DATE_OFFSET = 28_800_000;
export const DAY_TIME = 86_400_000;

/** Epoch milliseconds, as a number or a text of digits, or a date. */
export type Time = number | string | Date | null | undefined;

const DATE = 'YYYY-MM-DD';
const CLOCK = 'HH:mm';
const DATETIME = `${DATE} ${CLOCK}`;

function toEpochMs(time: unknown): number | undefined {
  return asNumber(time instanceof Date ? time.getTime() : time);
}

function orNow(time: Time): number {
  return toEpochMs(time) ?? Date.now();
}

const inFiscalZone = (epochMs: number) => dayjs.utc(epochMs + FISCAL_DATE_OFFSET);
const inUtc = (epochMs: number) => dayjs.utc(epochMs);
const inLocalZone = (epochMs: number) => dayjs(epochMs);

/** The empty text for no time. The server writes 0 for "none", so 0 is no time either. */
function timeText(time: unknown, inZone: (epochMs: number) => dayjs.Dayjs, pattern: string): string {
  const epochMs = toEpochMs(time);
  const moment = epochMs ? inZone(epochMs) : undefined;
  return moment?.isValid() ? moment.format(pattern) : '';
}

export function getFiscalDateStartTime(time?: Time): number {
  return inFiscalZone(orNow(time)).startOf('day').valueOf() - FISCAL_DATE_OFFSET;
}

export function getFiscalDateEndTime(time?: Time): number {
  return getFiscalDateStartTime(time) + DAY_TIME - 1;
}

export function formatFiscalDate(time: unknown): string {
  return timeText(time, inFiscalZone, DATE);
}

export function formatFiscalDatetime(time: unknown): string {
  return timeText(time, inFiscalZone, DATETIME);
}

export function formatFiscalTime(time: unknown): string {
  return timeText(time, inFiscalZone, CLOCK);
}

/** The document day of a moment, as a calendar names it. */
export function dateToString(time: number): string {
  return formatFiscalDate(time);
}

export function formatUTCDate(time: unknown): string {
  return timeText(time, inUtc, DATE);
}

/** An itinerary's day: month name and day, and the year unless it is the current one. */
export function formatTravelDate(time: unknown): string {
  const [year, monthDigits, day] = formatFiscalDate(time).split('-');
  if (!year || !monthDigits || !day) return '';
  const month = findText(`Day.Month.${Number(monthDigits)}`) ?? monthDigits;
  const isThisYear = Number(year) === new Date().getFullYear();
  return t(isThisYear ? 'Day.date' : 'Day.fullDate', { month, day, year });
}

export function formatDateLocal(time: unknown): string {
  return timeText(time, inLocalZone, DATE);
}

export function formatDatetimeLocal(time: unknown): string {
  return timeText(time, inLocalZone, DATETIME);
}

/** To the second, and the same in every language: "2024/3/7 09:05:00". */
export function formatRecordTimeLocal(time: unknown): string {
  return timeText(time, inLocalZone, 'YYYY/M/D HH:mm:ss');
}

export function formatShortDatetimeLocal(time: unknown): string {
  return timeText(time, inLocalZone, `MM-DD ${CLOCK}`);
}

export function formatCalendarDateLocal(time: unknown): string {
  return timeText(time, inLocalZone, 'MM / DD');
}

export function formatCalendarTimeLocal(time: unknown): string {
  return timeText(time, inLocalZone, CLOCK) || '--:--';
}

/** The local time of day; of the current moment when there is no time. */
export function formatTime(time?: Time): string {
  return timeText(time || Date.now(), inLocalZone, CLOCK);
}

export function getFormatStartDateTime(time: Time): number {
  return inLocalZone(orNow(time)).startOf('day').valueOf();
}

/** The last millisecond of the local day, which is not 24 hours long when the clocks change. */
export function getFormatEndDateTime(time: Time): number {
  const day = new Date(orNow(time));
  return new Date(day.getFullYear(), day.getMonth(), day.getDate() + 1).getTime() - 1;
}

/** 00:00 UTC of the local calendar day that holds the time. */
export function clearTimezoneDatetime(time: Time): Date {
  return new Date(inLocalZone(orNow(time)).format(DATE));
}

/** A duration in milliseconds as whole days, hours and minutes. */
export function formatTimestamp(duration: number): { days: number; hours: number; minutes: number } {
  const minutes = Math.floor(duration / 60_000);
  const hours = Math.floor(minutes / 60);
  return { days: Math.floor(hours / 24), hours: hours % 24, minutes: minutes % 60 };
}
