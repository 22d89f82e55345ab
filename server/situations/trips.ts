/** Drives that were recorded by check-ins. */
import Big from 'big.js';
import { landmarks } from '../company/landmarks';
import type { Asker } from '../documents/access';
import { inTurn, times } from '../lists';
import type { State } from '../state';
import { checkIn } from '../trips/checkIns';
import type { StoredTrip } from '../trips/trip';
import { summaryOf } from '../trips/trip';
import { daysAgo, HOUR, toCents } from '../values';
import type { Situations } from './situation';
import { as, draft, line, submitted } from './stage';

/**
 * Serves both as the price on the line and as the factor of its amount, so the two agree.
 */
const RATE_PER_KILOMETRE = 1.2;

/** From nine in the morning, an hour from each landmark to the next. */
export function drive(driver: Asker, days: number, [start, ...stops]: string[], ends = true): StoredTrip {
  // The past time is passed as the `now` of `checkIn`. These points are not marked as added by
  // hand, so that becomes their time.
  function checkInAt(stop: string | undefined, hour: number, flag: string, trip_id?: number) {
    // A name that is no landmark yields no coordinates, and `checkIn` then refuses the point.
    const place = landmarks.en.find(({ name }) => name === stop);
    return checkIn(driver, { point: { ...place, place_name: stop }, flag, trip_id }, daysAgo(days) + hour * HOUR);
  }
  const trip = checkInAt(start, 9, 'START');
  for (const [index, stop] of stops.entries()) {
    // Three stops are reached at 10, 11 and 12 o'clock, and the last one ends the trip. With
    // `ends` false it stays in progress, and the same driver cannot start another.
    checkInAt(stop, 10 + index, ends && index === stops.length - 1 ? 'END' : 'NORMAL', trip.id);
  }
  return trip;
}

export function driveLine(trip: StoredTrip) {
  const { id: trip_record_id, reference_distance_km: quantity } = summaryOf(trip);
  // The distance comes in tenths of a kilometre: 12.3 km at 1.2 make 14.76.
  const amount = toCents(Big(quantity).times(RATE_PER_KILOMETRE));
  return line('drive', amount, { trip_record_id, quantity, price: RATE_PER_KILOMETRE });
}

function driveDaily(state: State, count: number): void {
  const destinations = landmarks.en.slice(1).map(({ name }) => name);
  // Starts five days back, behind the drives of days one to four below.
  times(count, (index) => drive(as(state, 'alice'), 5 + index, ['Office', inTurn(destinations, index)]));
}

export const tripSituations: Situations = {
  trips: {
    description: 'Sixty pending trips, one in a draft and one with a point that has no position; two claimed',
    user: 'alice',
    arrange(state) {
      const alice = as(state, 'alice');
      const round = drive(alice, 1, ['Office', 'Riverside Hotel', 'Blue Peak Retail', 'Warehouse']);
      round.remark = 'Samples for the dealers';
      // Cleared after the fact, because `checkIn` accepts no point without a position.
      Object.assign(inTurn(round.points, 1), { longitude: null, latitude: null });
      draft(alice, 'Drive to the fair', [driveLine(drive(alice, 2, ['Warehouse', 'Exhibition Centre']))]);
      const there = drive(alice, 4, ['Office', 'Airport']);
      const back = drive(alice, 3, ['Airport', 'Office']);
      submitted(alice, 'Airport runs', [there, back].map(driveLine));
      // With the round trip and the drafted one, these 58 make the sixty pending trips.
      driveDaily(state, 58);
    },
  },
};
