/*
 * Describes the filters of the trip list and turns their result, with the sort preference, into
 * query fields, leaving those without a value undefined.
 */
import dayjs from 'dayjs';
import { formatFiscalDate } from '@/common/dates';
import { TripRecordSortBy } from '@/common/enums';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import { filterColumn, type FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';

export function tripFilterColumns(): FilterColumn[] {
  const columns = [
    filterColumn('place_keyword', 'CheckInMap.filter.place', 'text', 'like'),
    filterColumn('start_date', 'CheckInMap.filter.recordDate', 'date', 'scope'),
    filterColumn('creation_date', 'CheckInMap.filter.creationDate', 'date', 'scope'),
  ];
  return generateFilterColums(columns, true);
}

/** The bar names a picked day by a moment of that day in UTC+8; a trip's days are the phone's own. */
function localMidnight(bound: number | undefined, daysLater = 0): number | undefined {
  // The bound becomes a day, which is then read as midnight in the phone's zone. Adding a calendar
  // day, not 24 hours, lands on the next midnight even when the clocks change.
  const day = formatFiscalDate(bound);
  return day ? dayjs(day).add(daysLater, 'day').valueOf() : undefined;
}

function sortFields(preference: unknown) {
  // A preference outside the enum gives no sort fields. The first group is greedy, so
  // reference_distance_km_asc splits at its last underscore into reference_distance_km and ASC.
  const known = Object.values(TripRecordSortBy).find((value) => value === preference);
  const [, sort_by, order] = /^(.+)_(asc|desc)$/.exec(known ?? '') ?? [];
  return { sort_by, sort_order: order?.toUpperCase() };
}

export function buildTripRecordQuery({ place_keyword, start_date, creation_date }: FilterResult, sort: unknown) {
  // Both ranges cover the whole last day, but start_date_to is inclusive and so stops 1 ms before
  // the next midnight, while creation_date_to_exclusive is that midnight itself.
  const afterLastDay = localMidnight(start_date?.end, 1);
  return {
    place_keyword: place_keyword?.search_text?.trim() || undefined,
    start_date_from: localMidnight(start_date?.start),
    start_date_to: afterLastDay && afterLastDay - 1,
    creation_date_from: localMidnight(creation_date?.start),
    creation_date_to_exclusive: localMidnight(creation_date?.end, 1),
    ...sortFields(sort),
  };
}
