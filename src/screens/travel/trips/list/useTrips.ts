/*
 * Feeds the trip list: it joins filter, sort preference and route parameters into one query, and
 * uses that for the paged rows of the shown tab and for the counts of both tabs. The two loads are
 * enabled while the screen has focus. The returned reload and pull run the list's own function
 * together with a recount, so rows and badges are refreshed in one call.
 */
import { useIsFocused } from '@react-navigation/native';
import type { TripRecordItem } from '@contract/travel';
import { UserInterfaceEnum } from '@/common/enums';
import { isPresent } from '@/common/json';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { pageOf, totalOf } from '@/services/api/answers';
import { findUserTripRecords, getTripRecords } from '@/services/api/trips';
import { _NetworkError_ } from '@/services/failures';
import type { Page } from '@/services/lists/Pager';
import { usePagedList } from '@/services/lists/usePagedList';
import { useLoad } from '@/services/loading/useLoad';
import type { ScreenParams } from '@/services/navigation';
import { useSortPreference } from '../../useSortPreference';
import { buildTripRecordQuery } from './readQuery';

/**
 * The values are sent as the status of a request and the keys name the tabs, so a new entry here
 * widens TripTab as well.
 */
export const TRIP_STATUS = { pending: 0, used: 1 } as const;

export type TripTab = keyof typeof TRIP_STATUS;

export type ListedTrip = TripRecordItem & { id: number };

const PAGE_SIZE = 50;

/** The trips of a tab and the counts of both, loaded afresh whenever the screen comes into sight. */
export function useTrips(params: ScreenParams<'TripRecord'>, tab: TripTab, filter: FilterResult) {
  const { ClaimImportFlag, occupied_trip_ids, header_id } = params;
  const sort = useSortPreference(UserInterfaceEnum.TripRecordSortBy, _NetworkError_);
  const query = { ...buildTripRecordQuery(filter, sort), ...(ClaimImportFlag && { occupied_trip_ids, header_id }) };

  const fetchTrips = ClaimImportFlag ? findUserTripRecords : getTripRecords;

  const enabled = useIsFocused();
  const { data: counted, reload: recount } = useLoad({
    query,
    enabled,
    async load(asked) {
      // A single row is asked for, as just the total is read from the answer. If either request
      // fails, Promise.all rejects and this load yields neither count.
      const count = (status: number) => fetchTrips({ page_num: 1, page_size: 1, status, ...asked }).then(totalOf);
      const [pending, used] = await Promise.all([count(TRIP_STATUS.pending), count(TRIP_STATUS.used)]);
      return { pending, used };
    },
  });

  const list = usePagedList({
    query: { tab, fields: query },
    enabled,
    pageSize: PAGE_SIZE,
    busyFor: ['reload'],
    idOf: (trip: ListedTrip) => trip.id,
    // Accepts rows that have an id, the one thing ListedTrip demands beyond TripRecordItem;
    // fetchPage casts its rows without checking that.
    admits: ({ id }) => isPresent(id),
    async fetchPage(asked, page_num) {
      const body = { page_num, page_size: PAGE_SIZE, status: TRIP_STATUS[asked.tab], ...asked.fields };
      return pageOf(await fetchTrips(body), page_num) as Page<ListedTrip>;
    },
  });

  // A count that isn't known gets no badge.
  const counts: Partial<Record<TripTab, number>> = { ...counted, ...(list.loaded && { [tab]: list.total }) };

  const withCounts = (load: () => Promise<void>) => async () => {
    await Promise.all([recount(), load()]);
  };
  return { counts, list: { ...list, reload: withCounts(list.reload), pull: withCounts(list.pull) } };
}
