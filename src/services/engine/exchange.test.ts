/*
 * Checks that values written as people write them become what the columns store. The mocked data
 * engine answers searches and reads by id from LISTS, and `config` ties each path to a kind of
 * column. The first table lists what must resolve, the second what must reject with
 * UnknownValueError. The last two tests cover keys that go before names, and a failed lookup as
 * opposed to an unknown name.
 */
import { expect, it, vi } from 'vitest';
import { column, columnHash } from '@/common/testSupport';
import { getPendingExchangeList, UnknownValueError } from '.';

/**
 * The overlaps carry the cases: two users are called Li Na, user 9 has the employee number 8, and
 * Beijing is both a city and Daxing's province. A new record that contains a searched text can
 * change what a case finds.
 */
const LISTS: Record<string, Record<string, unknown>[]> = {
  project: [
    { project_id: 31, name: 'Apollo 2', code: 'P-2', description: 'Apollo' },
    { project_id: 32, name: 'Apollo', code: 'P' },
    { project_id: 2, name: 'Gemini', project_code: 'G' },
  ],
  user: [
    { user_id: 7, name: 'Li Na', code: 'E7' },
    { user_id: 8, name: 'Li Na', code: 'E8' },
    { user_id: 9, full_name: 'Bo Ek', employee_number: '8', department_name: 'Sales', email_address: 'bo@a.test' },
    { user_id: 10, full_name: '陈爱丽', user_name: 'boris', department_name: 'Sales', manager_name: 'Ada' },
  ],
  city: [
    { city_id: 51, city_name: 'Daxing', province_name: 'Beijing' },
    { city_id: 52, city_name: 'Beijing', province_name: 'Beijing' },
    { city_id: 53, city_name: 'Albany', province_name: 'New York' },
    { city_id: 54, city_name: 'New York', show_name: 'New York, USA' },
    { city_id: 55, city_name: 'Tokyo', show_name: 'Tokyo, Japan', country_name: 'Japan' },
  ],
  line_type: [{ type_id: 12, name: 'Taxi', code: 'T' }],
  'lov:Flight Class': [
    { value_code: 'W', name: 'Any', enabled_flag: 'Y' },
    { value_code: 'Y', name: 'Economy', enabled_flag: 'Y' },
    { value_code: 'C', name: 'Business', enabled_flag: 'Y' },
  ],
};

// Vitest lifts this call above the imports, so the factory may run before LISTS is assigned. That
// works because only the inner functions read LISTS, once a test calls them.
vi.mock('@engines/data', () => ({
  dataEngine: {
    searchWebConfig: async (type: string, wanted: string) => {
      if (wanted === 'offline') throw new Error(wanted);
      // Stands for a search by sound: no record contains "Chen Aili", so user 10 can be found only
      // through the search's answer.
      const sounds = wanted === 'Chen Aili' ? '陈爱丽' : wanted.toLowerCase();
      // Matches anywhere in the record, member names included, so it finds too much: "beijing"
      // gives Daxing first, and the case still expects 52.
      const matches = (record: object) => JSON.stringify(record).toLowerCase().includes(sounds);
      return { data: LISTS[type]?.filter(matches) };
    },
    // Line types give nothing by id, so "12" can be confirmed only by a search. Ids are compared
    // as text, so 2 and "2" find the same record.
    getWebConfigByIds: async (type: string, ids: unknown[]) =>
      (type === 'line_type' ? [] : LISTS[type])?.filter((record) =>
        ['project_id', 'value_code', 'user_id', 'city_id'].some((key) => ids.map(String).includes(String(record[key]))),
      ),
  },
}));

/**
 * Date.UTC counts months from 0, so 5 is June. Date.parse also reads a bare "2025-06-05" as
 * midnight UTC.
 */
const [JUNE_2, JUNE_5] = [Date.UTC(2025, 5, 2), Date.UTC(2025, 5, 5)];
const PERIOD = 'plan_start_end_datetime';
const config = {
  columns: {
    list: [],
    hash: columnHash(
      column('project_id', 'project'),
      column('charge_user', 'user'),
      column('members', 'users'),
      column('city', 'city'),
      column('line', 'line_type'),
      column(PERIOD, 'pair_date'),
      column('due', 'date'),
      column('agreed', 'checkbox'),
      column('way', 'trip_type'),
      column('paid', 'pay_object'),
      column('discount', 'percentage'),
      column('price', 'amount'),
      column('month', 'month_string'),
      column('route', 'route'),
      column('projects', 'multi_project'),
      column('remark', 'text'),
    ),
  },
  claim_line: [{ columns: { list: [], hash: columnHash(column('seat', 'flight_class')) } }],
};

// A period is two moments joined by a comma. One day alone is expected to fill both halves, while
// a moment with a trailing comma keeps its end open.
it.each([
  ['project_id', 'apollo', 32],
  ['project_id', 'Gem', 2],
  ['project_id', 'p-2', 31],
  ['project_id', 'Gemini (G)', 2],
  ['project_id', 2, 2],
  ['project_id', '2', 2],
  ['charge_user', 'E8', 8],
  ['charge_user', 8, 8],
  ['charge_user', '9', 9],
  ['charge_user', 'bo@a.test', 9],
  ['charge_user', 'Chen Aili', 10],
  ['members', 'Bo Ek, E7', [9, 7]],
  ['city', 'beijing', 52],
  ['city', 'New York', 54],
  ['city', 'tokyo, japan', 55],
  ['line', 'Taxi', 12],
  ['line', '12', 12],
  ['claim_line/__LAST__/seat', 'Business', 'C'],
  ['claim_line/0/seat', 'Y', 'Y'],
  ['claim_line/0/seat', 'C', 'C'],
  [PERIOD, `${JUNE_2},${JUNE_5}`, `${JUNE_2},${JUNE_5}`],
  [PERIOD, '2025-06-02, 2025-06-05', `${JUNE_2},${JUNE_5}`],
  [PERIOD, '2025/6/2/2025/6/5', `${JUNE_2},${JUNE_5}`],
  [PERIOD, ['2025-06-02', JUNE_5], `${JUNE_2},${JUNE_5}`],
  [PERIOD, '2025-06-02', `${JUNE_2},${JUNE_2}`],
  [PERIOD, `${JUNE_2},`, `${JUNE_2},`],
  [PERIOD, [], null],
  ['plan_end_datetime', '2025-06-05', JUNE_5],
  ['agreed', true, 'Y'],
  ['agreed', false, 'N'],
  ['agreed', 'Yes', 'Y'],
  ['agreed', '否', 'N'],
  ['way', '往返', '2'],
  ['paid', '供应商', 'S'],
  ['discount', '12.5%', 0.125],
  ['discount', 0.1, 0.1],
  ['price', '1,234.50', 1234.5],
  ['month', '2026/3', '2026-03'],
  ['route', '{"startPointData":{}}', '{"startPointData":{}}'],
  ['projects', 'Apollo, Gemini', [32, 2]],
  ['remark', '10%', '10%'],
  ['remark', '', ''],
])('%s: %j stands for %j', async (path, given, value) => {
  expect(await Promise.all(getPendingExchangeList([{ path, value: given }], config))).toEqual([{ path, value }]);
});

// Several of these come close to a real value: "Apo" fits projects 31 and 32, "8" is one user's id
// and another's employee number, "Japan" is only Tokyo's country, and JUNE_2 / 1000 is in seconds,
// not milliseconds.
it.each([
  ['project_id', 'Apo'],
  ['charge_user', 'Li Na'],
  ['charge_user', 'Bo'],
  ['charge_user', 'Ada'],
  ['charge_user', '8'],
  ['charge_user', '1'],
  ['city', 'Japan'],
  ['members', ['E7', 'Li Na']],
  ['line', 13],
  [PERIOD, 'next week'],
  [PERIOD, '2025-06-02,soon'],
  [PERIOD, '2025-06-05,2025-06-02'],
  [PERIOD, { start: '2025-06-02', end: '2025-06-05' }],
  ['plan_start_datetime', 'soon'],
  ['due', JUNE_2 / 1000],
  ['agreed', 'perhaps'],
  ['paid', 'Bo Ek'],
  ['discount', 15],
  ['price', '$5'],
  ['month', 'March'],
  ['route', 'Office - Airport'],
])('%s: %j is nothing that the column could hold for certain', async (path, value) => {
  await expect(Promise.all(getPendingExchangeList([{ path, value }], config))).rejects.toThrow(UnknownValueError);
});

it('leaves a key as it is where keys go first, and still finds what is named', async () => {
  const edits = ['8', 8, 'Bo Ek', 'E8'].map((value) => ({ path: 'charge_user', value }));
  // Here "8" has to give user 8, although the table above refuses it; "Bo Ek" and "E8" are no keys
  // and still have to give 9 and 8.
  const exchanged = await Promise.all(getPendingExchangeList(edits, config, true));
  expect(exchanged.map(({ value }) => value)).toEqual([8, 8, 9, 8]);
});

it("tells a value that is no one's name from a lookup that failed", async () => {
  const edits = ['Nowhere', 'offline', 99, { name: 'Apollo' }].map((value) => ({ path: 'project_id', value }));
  const [unknown, offline, noId, noKey] = getPendingExchangeList(edits, config);
  await expect(unknown).rejects.toThrow(UnknownValueError);
  await expect(offline).rejects.toThrow('offline');
  await expect(noId).rejects.toThrow(UnknownValueError);
  await expect(noKey).rejects.toThrow(UnknownValueError);
});
