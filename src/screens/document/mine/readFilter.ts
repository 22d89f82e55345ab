/*
 * Turns the result of the filter bar into the fields of a list request, and applies such fields on
 * the device to shared documents. Both functions speak in terms of DocumentFilter, so a filter
 * read once can serve either way.
 */
import type { DocumentListItem } from '@contract/api/documents';
import type { ListQuery } from '@contract/server';
import { sameId } from '@/common/json';
import { sortedBy } from '@/common/lists';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';

export interface DocumentFilter extends ListQuery {
  submit_date_from?: number;
  submit_date_to?: number;
  header_type_id?: unknown[];
}

/** The fields of a list request. The order chosen in the bar goes before the preferred one. */
export function readFilter(
  { submit_date, header_type_id, sort }: FilterResult,
  preferredOrder: unknown,
): DocumentFilter {
  // Only a missing choice gives way to the preference; 'default' is a choice, and means no sorts.
  const order = sort?.selected?.[0] ?? preferredOrder;
  const isOrdered = Boolean(order) && order !== 'default';
  return {
    submit_date_from: submit_date?.start ?? undefined,
    submit_date_to: submit_date?.end ?? undefined,
    header_type_id: header_type_id?.selected?.length ? header_type_id.selected : undefined,
    sorts: isOrdered
      ? [{ order: order === 'date_asc' ? 'asc' : 'desc', field: 'submit_date', alias: 'ech' }]
      : undefined,
  };
}

/** The server neither filters nor sorts shared documents. */
export function filterShared(rows: readonly DocumentListItem[], filter: DocumentFilter): DocumentListItem[] {
  const { header_type_id: types, submit_date_from: from, submit_date_to: to, sorts } = filter;
  // Both bounds are exclusive: from 10 to 30 keeps 20 but neither end. A row without a date drops
  // out once either bound is set.
  const kept = rows.filter(
    ({ header_type_id, submit_date: date }) =>
      (!types || types.some((id) => sameId(id, header_type_id))) &&
      (!from || (date && date > from)) &&
      (!to || (date && date < to)),
  );
  if (!sorts) return kept;
  // A negated date turns the order round: 20, none, 30 and 10 become -20, 0, -30 and -10, which
  // puts 30 first and the undated row last.
  const direction = sorts[0]?.order === 'asc' ? 1 : -1;
  return sortedBy(kept, ({ submit_date }) => direction * (submit_date ?? 0));
}
