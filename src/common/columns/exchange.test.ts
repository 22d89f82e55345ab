/*
 * Runs edits through getPendingExchangeList against a small in-memory search and a configuration
 * with some header columns and one claim line. A table row gives a path, the incoming value and
 * the value expected back: a key, a list, a timestamp or the input unchanged. The last test puts a
 * failing edit before a good one to show that their promises settle apart.
 */
import { expect, test } from 'vitest';
import { column, columnHash } from '../testSupport';
import { getPendingExchangeList, type SearchValues } from './exchange';

const RECORDS: Record<string, Record<string, object>> = {
  city: { Paris: { city_id: 7 } },
  department: { Sales: { department_id: 3 } },
  'lov:Flight Class': { Economy: { value_code: 'Y' } },
};

const search: SearchValues = async (type, text) => {
  if (text === 'offline') throw new Error(text);
  // An empty text is contained in every name, so a search for '' would find Paris. The row with an
  // empty 'to' thus proves that no search is made for it.
  return Object.entries(RECORDS[type] ?? {}).flatMap(([name, record]) => (name.includes(text) ? [record] : []));
};

const header = columnHash(
  column('to', 'city'),
  column('stops', 'cities'),
  column('units', 'departments'),
  column('day', 'date'),
);
const config = {
  columns: { list: [], hash: header },
  claim_line: [{ columns: { list: [], hash: columnHash(column('seat', 'flight_class')) } }],
};

test.each<[string, unknown, unknown]>([
  ['to', 'Paris', 7],
  ['to', 'Atlantis', 'Atlantis'],
  ['to', '', ''],
  ['stops', ['Paris', 'Atlantis'], [{ city_id: 7 }]],
  ['units', ['Sales', 'Magic'], [3]],
  ['day', '2024-03-01T08:00:00Z', 1709280000000],
  ['day', '1709280000000', 1709280000000],
  ['day', 'someday', 'someday'],
  ['day', '', null],
  ['claim_line/0/seat', 'Economy', 'Y'],
  ['claim_line/__NEXT__/to', 'Paris', 'Paris'],
])('%s: %j becomes %j', async (path, given, value) => {
  expect(await Promise.all(getPendingExchangeList([{ path, value: given }], config, search))).toEqual([
    { path, value },
  ]);
});

test('a failed search costs only its own edit', async () => {
  const edits = ['offline', 'Paris'].map((value) => ({ path: 'to', value }));
  const results = await Promise.allSettled(getPendingExchangeList(edits, config, search));
  expect(results).toMatchObject([{ status: 'rejected' }, { value: { value: 7 } }]);
});
