/*
 * Checks how the raw days of an itinerary become ordered bookings, a short selection, day labels
 * and ride times. The time cases matter most: they pin down that results follow the zone of the
 * dates and not that of the phone, and that the length of a ride comes from its seconds.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { t } from '@/i18n';
import { bookingsOf, dayLabel, readRideTimes, shortSelection } from './readItinerary';

it('ends the short selection with the day that brings it to five bookings', () => {
  // The counts add up as 2, 4, 5, so the third day reaches five and is kept whole, while the
  // fourth is left out.
  const days = [2, 2, 1, 3].map((length, date) => ({ date, meal_itineraries: Array.from({ length }, () => ({})) }));
  expect(shortSelection(days)).toEqual(days.slice(0, 3));
});

it('puts rides first, each kind by its departure', () => {
  // The hotel is given first and still comes last. The ride without a departure counts as time 0
  // and so goes before the early one.
  const bookings = bookingsOf({
    date: 0,
    hotel_itineraries: [{ order_id: 'hotel' }],
    meal_itineraries: [{ order_id: 'meal' }],
    taxi_itineraries: [
      { order_id: 'late', dep_date_time: '2026-03-01 18:00' },
      { order_id: 'early', dep_date_time: '2026-03-01 06:00' },
      { order_id: 'untimed' },
    ],
  });
  expect(bookings.map(({ item }) => item.order_id)).toEqual(['untimed', 'early', 'late', 'meal', 'hotel']);
});

it.each(['Asia/Shanghai', 'America/Los_Angeles'])('on a phone in %s, labels and times go with the date', (zone) => {
  vi.stubEnv('TZ', zone);
  onTestFinished(() => void vi.unstubAllEnvs());
  // One moment in three forms: a number, a text that names UTC, and a text without a zone. 01:00
  // in UTC is 09:00 in the zone of the dates, eight hours ahead.
  for (const dep_date_time of [Date.parse('2026-02-01T01:00Z'), '2026-02-01T01:00:00Z', '2026-02-01 09:00:00']) {
    expect(readRideTimes({ dep_date_time }, 0).start).toBe('09:00');
  }
  // Late evening on 31 January by the phone's own clock, whichever zone is stubbed. 1 February is
  // then tomorrow, and 2 February, a Monday, gets its weekday name.
  const now = new Date(2026, 0, 31, 23).getTime();
  expect(dayLabel(Date.parse('2026-02-01T00:00+08:00'), now)).toBe(t('Day.tomorrow'));
  expect(dayLabel(Date.parse('2026-02-02T00:00+08:00'), now)).toBe(t('Week.1'));
});

it('counts the days of a ride by its duration', () => {
  const ride = { dep_date_time: '2026-03-01 22:00', arr_date_time: '2026-03-02 23:00' };
  const duration = expect.stringMatching(/^25\D+$/);
  // 90,000 seconds are 25 hours, shown as hours beyond 24 and counted as one day. The next check
  // keeps the same two dates with 2,700 seconds and expects 45 minutes.
  expect(readRideTimes(ride, 90_000)).toEqual({ start: '22:00', end: '23:00', days: 1, duration });
  expect(readRideTimes(ride, 2700).duration).toMatch(/^45\D+$/);
  expect(readRideTimes({ dep_date_time: ride.dep_date_time }, 7200)).toMatchObject({ end: '', days: 0 });
});
