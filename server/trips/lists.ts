/** A person's trips, and what documents have made of them. */
import type { Asker } from '../documents/access';
import type { StoredDocument } from '../documents/document';
import { isBinding } from '../documents/document';
import { heldBy } from '../expenses/evidence';
import type { Fields } from '../http/input';
import { idsOf, numberOf, textOf } from '../http/input';
import type { Filters } from '../http/search';
import { between, filtered, like, oneOf, sorted } from '../http/search';
import type { State } from '../state';
import type { StoredTrip } from './trip';
import { summaryOf } from './trip';

/** By trip id, the document whose line names it. One that has been submitted goes before a draft. */
export function usersOfTrips(state: State): Map<unknown, StoredDocument> {
  const documents = [...state.documents.values()].filter(({ status }) => status !== 'cancelled');
  return new Map(
    documents
      .toSorted((a, b) => Number(isBinding(a)) - Number(isBinding(b)))
      .flatMap((document) =>
        (document.content.claim_line ?? []).map((line) => [line.trip_record_id, document] as const),
      ),
  );
}

/** A trip in a draft is still pending, but bears the draft's number. */
export const presentTrip = (trip: StoredTrip, document: StoredDocument | undefined) => ({
  ...summaryOf(trip),
  status: document && isBinding(document) ? 1 : 0,
  document_num: document?.document_num,
});

type Row = ReturnType<typeof presentTrip>;

const FILTERS: Filters<Row> = {
  status: oneOf((row) => row.status),
  place_keyword: like((row) => [row.start_place_name, row.end_place_name]),
  start_date: between((row) => row.start_time),
  creation_date: between((row) => row.creation_date),
  creation_date_to_exclusive: (query, code) => (row) => row.creation_date < (numberOf(query[code]) ?? Infinity),
};

const SORTS = {
  start_time: (row: Row) => row.start_time ?? 0,
  reference_distance_km: (row: Row) => row.reference_distance_km,
  creation_date: (row: Row) => row.creation_date,
};

/** The latest first, unless the query sorts. */
export function listTrips(asker: Asker, query: Fields): readonly Row[] {
  const users = usersOfTrips(asker.state);
  const rows = heldBy(asker, asker.state.evidence.trips).map((trip) => presentTrip(trip, users.get(trip.id)));
  const sort = { field: query['sort_by'] ?? 'start_time', order: textOf(query['sort_order']).toLowerCase() };
  return sorted(filtered(rows, query, FILTERS), [sort], SORTS);
}

/** The ended trips that no other document names, and no line of this one as it stands on the phone. */
export function tripsForClaim(asker: Asker, query: Fields): Row[] {
  const users = usersOfTrips(asker.state);
  const occupied = idsOf(query['occupied_trip_ids']);
  const isFree = (id: number) => !users.has(id) || users.get(id)?.header_id === numberOf(query['header_id']);
  return listTrips(asker, query).filter(
    ({ id, trip_status }) => trip_status === 'FINISHED' && isFree(id) && !occupied.includes(id),
  );
}
