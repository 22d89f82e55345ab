/*
 * Checks the date helpers under different phone zones, set through the TZ variable. Document days
 * must come out the same in each zone, while local times must follow it. Zone and clock are put
 * back after each test, so that none inherits another's.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { translations } from '@/i18n';
import * as dates from './dates';

/**
 * In UTC+8 this is 06:13 on the 15th, so the document day differs from the UTC day and a mix-up of
 * the two would show.
 */
const MOMENT = Date.parse('2023-11-14T22:13:20Z');

afterEach(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

test.each(['UTC', 'Asia/Shanghai', 'America/Los_Angeles', 'Pacific/Auckland'])(
  'document days are days in UTC+8 on a phone in %s',
  (zone) => {
    vi.stubEnv('TZ', zone);
    // The current year decides whether a travel date names its year. With the clock in 2023, 15
    // November goes without it, while 16:00 UTC on 31 December is already 1 January 2024 in UTC+8
    // and carries it.
    vi.setSystemTime('2023-06-01T00:00:00Z');
    translations.setLanguage('zh_CN');
    const start = dates.getFiscalDateStartTime(MOMENT);
    const end = dates.getFiscalDateEndTime(new Date(MOMENT));

    expect([start, end]).toEqual([Date.parse('2023-11-14T16:00:00Z'), Date.parse('2023-11-15T15:59:59.999Z')]);
    expect(dates.formatFiscalDatetime(String(MOMENT))).toBe('2023-11-15 06:13');
    expect(dates.formatUTCDate(MOMENT)).toBe('2023-11-14');
    expect([start, end].map(dates.formatFiscalDate)).toEqual(['2023-11-15', '2023-11-15']);
    expect(dates.formatTravelDate(start)).toMatch(/^[^年]+月15日$/);
    expect(dates.formatTravelDate(end)).toBe(dates.formatTravelDate(start));
    expect(dates.formatTravelDate(Date.parse('2023-12-31T16:00:00Z'))).toMatch(/^2024年.+01日$/);
  },
);

test("local times follow the phone's zone", () => {
  vi.stubEnv('TZ', 'Asia/Tokyo');
  expect(dates.formatDatetimeLocal(MOMENT)).toBe('2023-11-15 07:13');
  expect(dates.formatCalendarDateLocal(MOMENT)).toBe('11 / 15');
  expect(dates.clearTimezoneDatetime(MOMENT).toISOString()).toBe('2023-11-15T00:00:00.000Z');
});

test.each([
  ['2024-03-31', 23],
  ['2024-10-27', 25],
])('in Madrid %s has %i hours', (day, hours) => {
  vi.stubEnv('TZ', 'Europe/Madrid');
  const noon = new Date(`${day}T12:00:00Z`);
  // The end is the day's last millisecond, so 1 is added to get the full length: 23 hours when the
  // clocks go forward, 25 when they go back.
  expect(dates.getFormatEndDateTime(noon) + 1 - dates.getFormatStartDateTime(noon)).toBe(hours * 3_600_000);
});

test('no time, or an unreadable one, gives no text', () => {
  // 1e20 is a number, but lies beyond the range of a Date, so it must be caught as an invalid
  // moment.
  for (const time of [0, '', null, 'soon', 1e20, new Date(NaN)]) {
    expect([dates.formatFiscalDate(time), dates.formatTravelDate(time), dates.formatCalendarTimeLocal(time)]).toEqual([
      '',
      '',
      '--:--',
    ]);
  }
});

test('a duration is cut to whole minutes', () => {
  // 299,999 ms are one short of five minutes, and count as four.
  expect(dates.formatTimestamp(2 * dates.DAY_TIME + 3 * 3_600_000 + 299_999)).toEqual({
    days: 2,
    hours: 3,
    minutes: 4,
  });
});
