/*
 * Checks the sort order put into a request and the filtering and sorting done on the device for
 * shared documents.
 */
import { expect, it } from 'vitest';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { filterShared, readFilter } from './readFilter';

it('sorts by the chosen order, else by the preferred one', () => {
  expect(readFilter({}, 'date_asc')).toEqual({ sorts: [{ order: 'asc', field: 'submit_date', alias: 'ech' }] });
  // 'default' counts as a choice, so the preferred order is not used. The undefined fields do not
  // matter to toEqual.
  expect(readFilter({ sort: { selected: ['default'] }, header_type_id: { selected: [] } }, 'date_asc')).toEqual({});
});

/**
 * Ids 0 to 3 have the dates 20, none, 30 and 10, and the types 0, 1, 0 and 1.
 */
const shared = [20, undefined, 30, 10].map((submit_date, id) => ({
  header_id: id,
  document_id: id,
  header_type_id: id % 2,
  submit_date,
}));

it.each<[FilterResult, number[]]>([
  [{}, [0, 1, 2, 3]],
  [{ header_type_id: { selected: ['1'] } }, [1, 3]],
  [{ submit_date: { start: 10, end: 30 } }, [0]],
  [{ submit_date: { end: 30 } }, [0, 3]],
  [{ sort: { selected: ['date_desc'] } }, [2, 0, 3, 1]],
])('shared documents filtered by %j', (result, ids) => {
  expect(filterShared(shared, readFilter(result, undefined)).map(({ header_id }) => header_id)).toEqual(ids);
});
