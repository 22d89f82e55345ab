/** Trips that the user records by checking in along the way. */
import type { Id } from '@contract/base';
import type { HttpAnswer, ListQuery, PagedReply, ServerReply } from '@contract/server';
import type { CheckInRequest, TripRecordItem } from '@contract/travel';
import { encodedPath } from '../addresses';
import { listIn, payloadRecord } from './answers';
import { parsed, productService, type Json } from './request';

/**
 * `points` has to come after the spread, or the trip's own value would replace the one from
 * `listIn`. The current trip and the detail both pass through here.
 */
function tripOf(answer: HttpAnswer<ServerReply<TripRecordItem | null>>) {
  const trip = payloadRecord(answer);
  return { ...trip, points: listIn(trip.points) };
}

/** Without a running trip, it has no status. */
export function getCurrentTripRecord() {
  return productService.get<ServerReply<TripRecordItem | null>>('tripRecords/current').then(tripOf);
}

export function getTripRecords(query: Json<ListQuery>) {
  // Rows of a page don't pass through `tripOf`, so their `points` are as the server sent them.
  return productService.post<PagedReply<TripRecordItem>>('tripRecords/page', parsed(query));
}

/** The trips that one claim may use. */
export function findUserTripRecords(query: Json<ListQuery>) {
  return productService.post<PagedReply<TripRecordItem>>('tripRecords/find/user', parsed(query));
}

export function getTripDetail(trip_id: Id) {
  return productService.get<ServerReply<TripRecordItem>>('tripRecords/detail', { trip_id }).then(tripOf);
}

export function tripRecord(checkIn: Json<CheckInRequest>) {
  // `trip_id` is optional in the reply, so a caller has to allow for its absence.
  return productService.post<ServerReply<{ trip_id?: number }>>('tripRecords/points', parsed(checkIn));
}

export function deleteOneTrip(tripId: Id) {
  // The identifier belongs to the path here and not to the parameters, hence the `encodedPath`
  // tag. No body is sent.
  return productService.unread.delete(encodedPath`tripRecords/${tripId}`);
}

export function deleteOneTripPoint(tripId: Id, pointId: Id) {
  return productService.unread.delete(encodedPath`tripRecords/${tripId}/points/${pointId}`);
}
