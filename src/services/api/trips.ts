/** Trips that the user records by checking in along the way. */
import type { Id } from '@contract/base';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import type { CheckInRequest, TripRecordItem } from '@contract/travel';
import { encodedPath } from '../addresses';
import { parsed, productService, type Json } from './request';

export function getCurrentTripRecord() {
  return productService.get<ServerReply<TripRecordItem | null>>('tripRecords/current');
}

export function getTripRecords(query: Json<ListQuery>) {
  return productService.post<PagedReply<TripRecordItem>>('tripRecords/page', parsed(query));
}

/** The trips that one claim may use. */
export function findUserTripRecords(query: Json<ListQuery>) {
  return productService.post<PagedReply<TripRecordItem>>('tripRecords/find/user', parsed(query));
}

export function getTripDetail(trip_id: Id) {
  return productService.get<ServerReply<TripRecordItem>>('tripRecords/detail', { trip_id });
}

export function tripRecord(checkIn: Json<CheckInRequest>) {
  return productService.post<ServerReply<{ trip_id?: number }>>('tripRecords/points', parsed(checkIn));
}

export function deleteOneTrip(tripId: Id) {
  return productService.unread.delete(encodedPath`tripRecords/${tripId}`);
}

export function deleteOneTripPoint(tripId: Id, pointId: Id) {
  return productService.unread.delete(encodedPath`tripRecords/${tripId}/points/${pointId}`);
}
