/** How trips come about, change and go. */
import type { Asker } from '../documents/access';
import { isBinding } from '../documents/document';
import { heldBy } from '../expenses/evidence';
import type { Fields } from '../http/input';
import { fieldsOf, numberOf, textOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import type { State } from '../state';
import { usersOfTrips } from './lists';
import type { StoredTrip } from './trip';

/** A phone's clock may run a little ahead. */
const CLOCK_TOLERANCE_MS = 60_000;

/**
 * Does not ask whose trip it is; callers have to check that themselves, as `changeableTrip` does.
 */
export function tripById({ evidence }: State, id: unknown): StoredTrip {
  const trip = evidence.trips.find((known) => known.id === numberOf(id));
  if (!trip) throw notFound();
  return trip;
}

/**
 * There is at most one for each person, because `startTrip` refuses a second.
 */
export const runningTrip = (asker: Asker) =>
  heldBy(asker, asker.state.evidence.trips).find(({ trip_status }) => trip_status === 'IN_PROGRESS');

/**
 * The gate for every change to an existing trip: it must exist, belong to the asker and not be in
 * a binding document. A mere draft does not block changes.
 */
function changeableTrip({ state, userId }: Asker, id: unknown): StoredTrip {
  const trip = tripById(state, id);
  if (trip.user_id !== userId) throw forbidden();
  const document = usersOfTrips(state).get(trip.id);
  if (document && isBinding(document)) throw badRequest('This trip has been claimed.', '该行程已报销。');
  return trip;
}

function readPoint(sent: Fields, now: number): StoredTrip['points'][number] {
  const [longitude = NaN, latitude = NaN] = [numberOf(sent['longitude']), numberOf(sent['latitude'])];
  // Written as a negation so that NaN, which stands for a missing coordinate, fails too: every
  // comparison with it is false.
  if (!(Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90)) {
    throw badRequest('Please pick the place of the check-in.', '请选择打卡地点。');
  }
  const isManual = sent['point_source'] === 'SUPPLEMENT';
  // The sender's time counts for a check-in added by hand; for others the server's clock decides.
  const business_time = isManual ? numberOf(sent['business_time']) : now;
  // A missing time and zero are refused as well. A time 45 seconds ahead passes, one 61 seconds
  // ahead does not.
  if (!business_time || business_time > now + CLOCK_TOLERANCE_MS) {
    throw badRequest('A check-in needs a time that is not in the future.', '打卡时间不能晚于当前时间。');
  }
  return {
    point_source: isManual ? 'SUPPLEMENT' : 'REALTIME',
    coordinate_system: 'GCJ02',
    longitude,
    latitude,
    business_time,
    address: textOf(sent['address']),
    place_name: textOf(sent['place_name']),
    remark: textOf(sent['remark']),
  };
}

function startTrip(asker: Asker, now: number): StoredTrip {
  if (runningTrip(asker)) throw badRequest('Another trip is still in progress.', '已有进行中的行程。');
  const { state, userId: user_id } = asker;
  const trip: StoredTrip = {
    id: state.newId('other'),
    user_id,
    trip_status: 'IN_PROGRESS',
    creation_date: now,
    points: [],
  };
  state.evidence.trips.push(trip);
  return trip;
}

/** Only a check-in that is added by hand may join a trip that has ended. Its remark becomes the trip's. */
export function checkIn(asker: Asker, { point: sent, flag, trip_id }: Fields, now = Date.now()): StoredTrip {
  if (flag !== 'START' && flag !== 'NORMAL' && flag !== 'END') throw badRequest('The check-in has no valid flag.');
  // Read before `startTrip` stores anything, so a refused point leaves no trip without check-ins
  // behind.
  const point = readPoint(fieldsOf(sent), now);
  const trip = flag === 'START' ? startTrip(asker, now) : changeableTrip(asker, trip_id);
  if (trip.trip_status === 'FINISHED' && point.point_source === 'REALTIME') {
    throw badRequest('This trip has ended already.', '该行程已结束。');
  }
  const id = asker.state.newId('other');
  trip.points.push({ ...point, id, trip_id: trip.id, point_code: `P${id}` });
  // A check-in added by hand may lie before the others, and `summaryOf` takes the first and last
  // points as start and end.
  trip.points.sort((a, b) => a.business_time - b.business_time);
  if (point.remark) trip.remark = point.remark;
  if (flag === 'END') trip.trip_status = 'FINISHED';
  return trip;
}

export function deletePoint(asker: Asker, tripId: unknown, pointId: unknown): void {
  const { points } = changeableTrip(asker, tripId);
  const index = points.findIndex(({ id }) => id === numberOf(pointId));
  if (index < 0) throw notFound();
  // Keeps every trip with a start, an end and a time to sort by.
  if (points.length === 1) throw badRequest('A trip keeps its last check-in.', '行程至少需要保留一个打卡点。');
  points.splice(index, 1);
}

export function deleteTrip(asker: Asker, id: unknown): void {
  const trip = changeableTrip(asker, id);
  const { trips } = asker.state.evidence;
  // Stricter than `changeableTrip`: a draft that names the trip blocks this too, or its line would
  // point to nothing. Cancelled documents do not count.
  if (usersOfTrips(asker.state).has(trip.id)) throw badRequest('A document uses this trip.', '该行程已被单据引用。');
  trips.splice(trips.indexOf(trip), 1);
}
