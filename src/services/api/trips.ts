/** Trips that the user records by checking in along the way. */
import type { Id, UnknownRecord } from '@contract/base';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import { encodedPath } from '../addresses';
import { parsed, productService, type Json } from './request';

export function getCurrentTripRecord() {
  return productService.get<ServerReply<UnknownRecord | null>>('tripRecords/current');
}

export function getTripRecords(query: Json<ListQuery>) {
  return productService.post<PagedReply<UnknownRecord>>('tripRecords/page', parsed(query));
}

/** The trips that one claim may use. */
export function findUserTripRecords(query: Json<ListQuery>) {
  return productService.post<PagedReply<UnknownRecord>>('tripRecords/find/user', parsed(query));
}

export function getTripDetail(trip_id: Id) {
  return productService.get<ServerReply<UnknownRecord>>('tripRecords/detail', { trip_id });
}

/** Checks in at one point; "START" opens a trip and "END" closes it. */
export function tripRecord(checkIn: Json<{ point: object; flag: 'START' | 'NORMAL' | 'END'; trip_id?: Id }>) {
  return productService.post<ServerReply<{ trip_id?: number }>>('tripRecords/points', parsed(checkIn));
}

export function deleteOneTrip(tripId: Id) {
  return productService.unread.delete(encodedPath`tripRecords/${tripId}`);
}

export function deleteOneTripPoint(tripId: Id, pointId: Id) {
  return productService.unread.delete(encodedPath`tripRecords/${tripId}/points/${pointId}`);
}
