/*
 * Defines a trip as it is stored and works out its start, end and distance from the points
 * whenever a summary is asked for, so these cannot fall out of step. That relies on the points
 * being in time order.
 */
import type { CheckInPoint, TripRecordItem } from '@contract/travel';
import type { Position } from '../company/landmarks';
import { metresBetween } from '../company/landmarks';

export interface StoredTrip {
  id: number;
  user_id: number;
  trip_status: 'IN_PROGRESS' | 'FINISHED';
  creation_date: number;
  remark?: string;
  /** In the order of their times. */
  points: (CheckInPoint & { business_time: number })[];
}

const hasPosition = <Point extends CheckInPoint>(point: Point): point is Point & Position =>
  typeof point.longitude === 'number' && typeof point.latitude === 'number';

/** As the crow flies, from check-in to check-in. */
function kilometresOf({ points }: StoredTrip): number {
  // A point without a position is skipped, and the distance runs straight between its neighbours.
  const stops = points.filter(hasPosition);
  // The first stop is measured against itself and adds nothing.
  const metres = stops.reduce((total, stop, index) => total + metresBetween(stops[index - 1] ?? stop, stop), 0);
  // Rounds to tenths: 12,345 metres become 12.3.
  return Math.round(metres / 100) / 10;
}

/** The trip without its points, and with what follows from them. */
export function summaryOf(trip: StoredTrip) {
  const { points, ...facts } = trip;
  const [first, last] = [points[0], points.at(-1)];
  return {
    ...facts,
    trip_code: `TR${trip.id}`,
    start_time: first?.business_time,
    end_time: last?.business_time,
    start_place_name: first?.place_name,
    end_place_name: last?.place_name,
    reference_distance_km: kilometresOf(trip),
  } satisfies TripRecordItem;
}
