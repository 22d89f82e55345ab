/** Choosing a delegation's start and end. Both are shown as UTC+8 wall times, wherever the phone is. */
import type { AgentLogRecord } from '@contract/api/delegations';
import { DAY_TIME, FISCAL_DATE_OFFSET, getFiscalDateStartTime } from '@/common/dates';
import type { CalendarOptions } from '@/components/UIComponent/calendar/calendarOptions';
import { toWholeSeconds } from './delegations';

type Period = Pick<AgentLogRecord, 'start_datetime' | 'end_datetime'>;

export interface PeriodRules {
  wholeDays: boolean;
  endRequired: boolean;
}

type Options = CalendarOptions<'date' | 'datetime'>;

const MINUTE = 60_000;
const LAST_MINUTE = DAY_TIME - MINUTE;

/** The calendar shows times on the phone's clock, and days in UTC+8. */
const shiftAt = (time: number) => FISCAL_DATE_OFFSET + new Date(time).getTimezoneOffset() * MINUTE;

function toCalendar(time: number | null | undefined, { wholeDays }: PeriodRules): number | undefined {
  if (!time) return undefined;
  return wholeDays ? time : time + shiftAt(time + shiftAt(time));
}

const fromCalendar = (answer: number, { wholeDays }: PeriodRules) => (wholeDays ? answer : answer - shiftAt(answer));

const kindOf = ({ wholeDays }: PeriodRules) => (wholeDays ? 'date' : 'datetime');

export function firstStart({ wholeDays }: PeriodRules, now = Date.now()): number {
  return wholeDays ? getFiscalDateStartTime(now) : toWholeSeconds(now);
}

export function startOptions({ start_datetime }: Period, rules: PeriodRules, now: number): Options {
  return {
    type: kindOf(rules),
    required: 'Y',
    selected: toCalendar(start_datetime, rules),
    min: toCalendar(now, rules),
  };
}

/** Nothing starts before `now`, and a start beyond the end takes the end away. */
export function withStart({ end_datetime }: Period, answer: number, rules: PeriodRules, now: number): Period {
  const start_datetime = fromCalendar(answer, rules);
  if (start_datetime < now) return { start_datetime: now };
  return end_datetime && end_datetime <= start_datetime ? { start_datetime, end_datetime: null } : { start_datetime };
}

export function endOptions({ start_datetime, end_datetime }: Period, rules: PeriodRules): Options {
  return {
    type: kindOf(rules),
    required: rules.endRequired ? 'Y' : 'N',
    selected: toCalendar(end_datetime ? end_datetime - (rules.wholeDays ? LAST_MINUTE : 0) : start_datetime, rules),
    min: toCalendar(start_datetime, rules),
  };
}

/** A whole day ends with its last minute. */
export const endOf = (answer: number, rules: PeriodRules) =>
  fromCalendar(answer, rules) + (rules.wholeDays ? LAST_MINUTE : 0);

export const endsTooEarly = ({ start_datetime, end_datetime }: Period) =>
  !!end_datetime && end_datetime <= (start_datetime ?? 0);
