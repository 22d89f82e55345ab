/** Trips, check-ins and orders. */
import type { Id, Maybe } from '@contract/base';
import type { FilterBarResults, ProfileRefresh } from '../results';

/**
 * Merges into the interfaces of `../declared`, so that the types there know these screens. A key
 * in both, such as `TripRecord`, ties what a screen is opened with to what it receives back.
 */
declare module '../declared' {
  interface Takes {
    TripRecord: {
      GoBackFlag?: boolean;
      ClaimImportFlag?: boolean;
      header_id?: Maybe<number>;
      lineTripRecordId?: Maybe<Id>;
      occupied_trip_ids?: readonly number[];
    };
    /**
     * `trip_id` must be written out even when it is undefined.
     */
    TripRecordDetail: { trip_id: number | undefined; read_only?: boolean };
    ManualCheckIn: { trip_id?: number };
    OrderMain: { type: 'common' | 'repayment'; title?: string };
  }

  interface Receives {
    TripRecord: ProfileRefresh;
    TripRecordDetail: { RefreshTripFlag?: boolean };
    OrderMain: FilterBarResults;
  }
}
