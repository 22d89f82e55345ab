import { expect, it, vi } from 'vitest';
import { column, columnHash } from '@/common/testSupport';
import { getPendingExchangeList, UnknownValueError } from '.';

const LISTS: Record<string, Record<string, unknown>[]> = {
  project: [
    { project_id: 31, name: 'Apollo 2', code: 'P-2' },
    { project_id: 32, name: 'Apollo', code: 'P' },
    { project_id: 2, name: 'Gemini', code: 'G' },
  ],
  'lov:Flight Class': [
    { value_code: 'W', name: 'Any', enabled_flag: 'Y' },
    { value_code: 'Y', name: 'Economy', enabled_flag: 'Y' },
    { value_code: 'C', name: 'Business', enabled_flag: 'Y' },
  ],
};

vi.mock('@engines/data', () => ({
  dataEngine: {
    searchWebConfig: async (type: string, wanted: string) => {
      if (wanted === 'offline') throw new Error(wanted);
      const matches = ({ name, code }: Record<string, unknown>) =>
        `${String(name)} (${String(code)})`.toLowerCase().includes(wanted.toLowerCase());
      return { data: LISTS[type]?.filter(matches) };
    },
    getWebConfigByIds: async (type: string, ids: unknown[]) =>
      LISTS[type]?.filter(({ project_id, value_code }) => ids.includes(project_id ?? value_code)),
  },
}));

const config = {
  columns: { list: [], hash: columnHash(column('project_id', 'project')) },
  claim_line: [{ columns: { list: [], hash: columnHash(column('seat', 'flight_class')) } }],
};

it.each([
  ['project_id', 'apollo', 32],
  ['project_id', 'Apo', 31],
  ['project_id', 'p-2', 31],
  ['project_id', 2, 2],
  ['project_id', '2', 2],
  ['claim_line/__LAST__/seat', 'Business', 'C'],
  ['claim_line/0/seat', 'Y', 'Y'],
  ['claim_line/0/seat', 'C', 'C'],
])('%s: %j stands for %j', async (path, given, value) => {
  expect(await Promise.all(getPendingExchangeList([{ path, value: given }], config))).toEqual([{ path, value }]);
});

it("tells a value that is no one's name from a lookup that failed", async () => {
  const edits = ['Nowhere', 'offline', 99, { name: 'Apollo' }].map((value) => ({ path: 'project_id', value }));
  const [unknown, offline, noId, noKey] = getPendingExchangeList(edits, config);
  await expect(unknown).rejects.toThrow(UnknownValueError);
  await expect(offline).rejects.toThrow('offline');
  await expect(noId).rejects.toThrow(UnknownValueError);
  await expect(noKey).rejects.toThrow(UnknownValueError);
});
