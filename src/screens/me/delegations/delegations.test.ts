/*
 * Checks which delegations count as current, how one is ended, and how a period is picked. Times
 * are built with a fixed +08:00 offset and the clock is passed in as NOW, so results depend
 * neither on the machine's zone nor on the day of the run.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { delegationsIn, ended } from './delegations';
import { endOf, endOptions, startOptions, withStart } from './period';

/**
 * The extra 400 milliseconds show the rounding: an end set five seconds ahead is expected at
 * exactly 12:00:05.
 */
const NOW = Date.parse('2030-05-10T12:00:00.400+08:00');
const at = (time: string) => Date.parse(`2030-05-${time}+08:00`);

it('a delegation is history from five seconds before its end, and the latest end comes first', () => {
  // The log_id is the index, so 0 has no end and 3 ends in three seconds, which is inside the
  // five-second margin and makes it history.
  const all = [null, NOW + 10_000, NOW - 1000, NOW + 3000, NOW + 20_000].map((end_datetime, log_id) => ({
    log_id,
    end_datetime,
  }));
  expect(delegationsIn('current', all, NOW).map(({ log_id }) => log_id)).toEqual([4, 1, 0]);
  expect(delegationsIn('history', all, NOW).map(({ log_id }) => log_id)).toEqual([3, 2]);
});

it('ending one that has not begun moves its start too', () => {
  const end_datetime = at('10T12:00:05');
  // A start of 5 is five milliseconds after the epoch, so it has long begun and stays.
  expect(ended({ log_id: 1, start_datetime: 5 }, NOW)).toEqual({ log_id: 1, start_datetime: 5, end_datetime });
  expect(ended({ start_datetime: at('11T00:00') }, NOW)).toEqual({ start_datetime: end_datetime, end_datetime });
});

describe('the period', () => {
  afterEach(() => vi.unstubAllEnvs());
  const days = { wholeDays: true, endRequired: false };
  const times = { ...days, wholeDays: false };

  // With an end on the 12th at 23:59, a start on the 10th at midnight is past and becomes NOW, the
  // 11th keeps the end, and the 13th takes it away.
  it.each([
    ['10T00:00', { start_datetime: NOW }],
    ['11T00:00', { start_datetime: at('11T00:00') }],
    ['13T00:00', { start_datetime: at('13T00:00'), end_datetime: null }],
  ])('may start on %s', (day, changes) => {
    expect(withStart({ end_datetime: at('12T23:59') }, at(day), days, NOW)).toEqual(changes);
  });

  it('ends with the last minute of a whole day, and opens at that day again', () => {
    const end_datetime = endOf(at('12T00:00'), days);
    expect(end_datetime).toBe(at('12T23:59'));
    expect(endOptions({ end_datetime }, days).selected).toBe(at('12T00:00'));
  });

  it.each(['Asia/Shanghai', 'America/New_York'])('is picked as the company’s wall time on a phone in %s', (zone) => {
    vi.stubEnv('TZ', zone);
    // Without an offset the string is read in the stubbed zone. For New York that moment lies
    // twelve hours after 09:30 in UTC+8, and the conversion has to bridge this both ways.
    const onPhone = new Date('2030-05-12T09:30').getTime();
    expect(startOptions({ start_datetime: at('12T09:30') }, times, NOW).selected).toBe(onPhone);
    expect(endOf(onPhone, times)).toBe(at('12T09:30'));
  });
});
