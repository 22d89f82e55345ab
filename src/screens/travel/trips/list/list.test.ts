/*
 * Checks the pure functions behind the trip list: how a filter and a sort become a query, and
 * which lines an import changes.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { tripEdits } from './actImport';
import { buildTripRecordQuery } from './readQuery';

afterEach(() => vi.unstubAllEnvs());

it.each([
  ['Asia/Shanghai', '2025-03-09T00:00+08:00', '2025-03-10T00:00+08:00'],
  ['Asia/Tokyo', '2025-03-09T00:00+09:00', '2025-03-10T00:00+09:00'],
  // The clocks go forward on this day.
  ['America/New_York', '2025-03-09T00:00-05:00', '2025-03-10T00:00-04:00'],
])('a picked day is that whole day on a phone in %s', (zone, midnight, nextMidnight) => {
  vi.stubEnv('TZ', zone);
  // The picked day is given in UTC+8. Its start is 11:00 on 8 March in New York, so reading it in
  // the phone's zone would yield the day before.
  const day = { start: Date.parse('2025-03-09T00:00+08:00'), end: Date.parse('2025-03-09T23:59:59.999+08:00') };
  expect(buildTripRecordQuery({ start_date: day, creation_date: day }, undefined)).toEqual({
    start_date_from: Date.parse(midnight),
    start_date_to: Date.parse(nextMidnight) - 1,
    creation_date_from: Date.parse(midnight),
    creation_date_to_exclusive: Date.parse(nextMidnight),
  });
});

// A blank search text, an empty date and a sort outside the enum leave their fields undefined,
// which toEqual treats as absent.
it.each([
  ['  ', 'default', {}],
  ['', 'id_asc', {}],
  [
    ' Pier ',
    'reference_distance_km_asc',
    { place_keyword: 'Pier', sort_by: 'reference_distance_km', sort_order: 'ASC' },
  ],
])('asks for "%s" in the order %s', (search_text, sort, query) => {
  expect(buildTripRecordQuery({ place_keyword: { search_text }, start_date: {} }, sort)).toEqual(query);
});

it.each([
  [7, 2, [0, 2]],
  [8, 1, [1]],
  [null, 3, [3]],
])('a line with the trip %s passes the new one on to the lines that shared it', (former, index, changed) => {
  const claim_line = [7, 8, 7, null, null].map((trip_record_id) => ({ trip_record_id }));
  expect(tripEdits({ claim_line }, index, former, 9)).toEqual(
    changed.map((at) => ({ path: `claim_line/${at}/trip_record_id`, value: 9 })),
  );
});
