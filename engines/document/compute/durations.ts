/*
 * Fills the duration columns of a line from the start and end of its period. The columns of the
 * line type decide which steps are built, and each step writes one measure, or null when the
 * period makes no sense.
 */
import type { DocumentColumn } from '@contract/documentTypes';
import { daysSpanned, HOUR, MINUTE } from '../days';
import { divide } from '../decimal';
import type { Step } from '../model/steps';
import { readNumber } from '../values';

const HOUR_PLACES = 2;

/**
 * Each key is both the column looked for and the field written. From 23:00 to 01:00 is 2 hours but
 * 2 days, since days are counted on the calendar.
 */
const MEASURES = new Map<string, (start: number, end: number) => number>([
  ['duration_day', daysSpanned],
  ['duration_hour', (start, end) => divide(end - start, HOUR, HOUR_PLACES)],
  ['duration_minute', (start, end) => divide(end - start, MINUTE, 0)],
]);

/** One step for each duration column of a line that has a period. */
export function durationSteps(columns: readonly DocumentColumn[]): Step[] {
  const names = columns.map((column) => column.application_column_name);
  if (!names.includes('start_datetime') || !names.includes('end_datetime')) return [];
  return [...MEASURES]
    .filter(([name]) => names.includes(name))
    .map(([name, measure]) => ({
      reads: ['start_datetime', 'end_datetime'],
      writes: [name],
      run({ record }) {
        const start = readNumber(record.start_datetime);
        const end = readNumber(record.end_datetime);
        // An end equal to the start is valid: 0 hours, yet 1 day.
        record[name] = start === undefined || end === undefined || end < start ? null : measure(start, end);
      },
    }));
}
