/*
 * Checks which source answers for each kind of value list: fixed codes, the engine's search or the
 * server's full search. The mocks return values named after their source, so an expected `engine`
 * or `server` shows the path that `loadValues` took.
 */
import { expect, it, vi } from 'vitest';
import { searchLongWebConfig } from '@/services/api/lookups';
import { searchWebConfig } from '@/services/engine';
import { loadValues, lookUpValues, type ValueList } from './source';

vi.mock('@/services/engine', () => ({
  searchWebConfig: vi.fn(async () => [{ value: 'engine', value_code: 'engine' }]),
  // Whatever ids are asked for, only B is found, which makes A the value that has left its list.
  getWebConfigByIds: async () => [{ value_code: 'B' }],
  stringifyColumns: async () => ['Beta'],
}));
vi.mock('@/services/api/lookups', () => ({ searchLongWebConfig: vi.fn(async () => [{ value_code: 'server' }]) }));

// `yesno` has fixed codes, but the document list has no texts for it and so searches, while
// `trip_type` has both. `dic:kind` is not a type for the full search, and a document list ignores
// `FullDataFlag`.
it.each<[Partial<ValueList>, string[]]>([
  [{ type: 'yesno' }, ['Y', 'N']],
  [{ type: 'yesno', picker: 'documentList' }, ['engine']],
  [{ type: 'trip_type', picker: 'documentList' }, ['1', '2']],
  [{ type: 'pay_object' }, ['U', 'S']],
  [{ type: 'pay_object', scope: { pay_object_type: ['C'] } }, ['C']],
  [{ type: 'lov:Kind', FullDataFlag: true }, ['server']],
  [{ type: 'dic:kind', FullDataFlag: true }, ['engine']],
  [{ type: 'lov:Kind', FullDataFlag: true, picker: 'documentList' }, ['engine']],
])('finds the values of %j', async (list, values) => {
  const rows = await loadValues({ picker: 'valueList', type: '', scope: {}, ...list }, 'x');
  expect(rows.map(({ value }) => value)).toEqual(values);
});

it('names the list in a full search', async () => {
  await loadValues({ picker: 'valueList', type: 'lov:Kind', scope: { enabled_flag: 'Y' }, FullDataFlag: true }, 'x');
  const query = { type: 'lov', lov_name: 'Kind', enabled_flag: 'Y', search_text: 'x', page_num: 1, page_size: 100 };
  expect(searchLongWebConfig).toHaveBeenCalledWith(query);
  // The table above calls the engine's search too, so this relies on calls being cleared between
  // tests.
  expect(searchWebConfig).not.toHaveBeenCalled();
});

it('names every held value, one that has left its list too', async () => {
  const named = await lookUpValues({ picker: 'valueList', type: 'lov:Kind', scope: {} }, ['A', 'B']);
  expect(named.map(({ value, display }) => [value, display])).toEqual([
    ['A', 'A'],
    ['B', 'Beta'],
  ]);
});
