import { expect, it, vi } from 'vitest';
import { column, columnHash } from '@/common/testSupport';
import { getPendingExchangeList } from '.';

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
  ['project_id', 'Nowhere', 'Nowhere'],
  ['claim_line/__LAST__/seat', 'Business', 'C'],
  ['claim_line/0/seat', 'Y', 'Y'],
  ['claim_line/0/seat', 'C', 'C'],
])('%s: %j stands for %j', async (path, given, value) => {
  const edits = [given, 'offline'].map((text) => ({ path, value: text }));
  expect(await getPendingExchangeList(edits, config)).toEqual([{ path, value }]);
});
