/** The header's periods, and the time lines that follow from them. */
import { DAY, daysSpanned, dayText, isWeekend, startOfDay } from '../days';
import { DocumentError } from '../DocumentError';
import type { Draft } from '../Draft';
import { readNumber, textOf } from '../values';
import { newLine } from './lineTypes';

const MAX_TIME_LINES = 366;

/** A "pair_date" column holds as "start,end" what two fields hold apart. */
const PERIODS = ['', 'plan_'].map((prefix) => ({
  pair: `${prefix}start_end_datetime`,
  start: `${prefix}start_datetime`,
  end: `${prefix}end_datetime`,
}));

/** Sets a header field, and whatever else stands for the same period. */
export function setHeaderValue(draft: Draft, name: string, value: unknown): void {
  const { claim } = draft;
  claim[name] = value;
  const period = PERIODS.find(({ pair, start, end }) => name === pair || name === start || name === end);
  if (!period) return;
  if (name === period.pair) {
    const [start, end] = textOf(value).split(',').map(readNumber);
    claim[period.start] = start ?? null;
    claim[period.end] = end ?? null;
  }
  showPeriods(draft);
  if (period === PERIODS[0]) planTimeLines(draft);
}

/** Brings the "pair_date" columns in step with their two fields. */
export function showPeriods({ claim, model }: Draft): void {
  for (const { pair, start, end } of PERIODS.filter((period) => model.header.columns.has(period.pair))) {
    if (claim[start] === undefined && claim[end] === undefined) continue;
    claim[pair] = claim[start] || claim[end] ? `${textOf(claim[start])},${textOf(claim[end])}` : null;
  }
}

/**
 * One time line for each day of the period. Days that stay in it keep their lines, and a period that
 * is only half entered changes nothing.
 */
function planTimeLines(draft: Draft): void {
  const block = draft.model.blockOf('time_line');
  const start = readNumber(draft.claim.start_datetime);
  const end = readNumber(draft.claim.end_datetime);
  if (!block || start === undefined || end === undefined || end < start) return;
  const length = daysSpanned(start, end);
  if (length > MAX_TIME_LINES) throw new DocumentError(draft.model.say('periodTooLong'));

  const known = new Map(draft.lines('time_line').map((line) => [line.line_date, line]));
  const lines = Array.from({ length }, (_, offset) => startOfDay(start) + offset * DAY)
    .filter((day) => block.working_days_only !== 'Y' || !isWeekend(day))
    .map(dayText)
    .map((line_date) => known.get(line_date) ?? newLine(draft, 'time_line', { line_date }));
  draft.replaceLines('time_line', lines);
}
