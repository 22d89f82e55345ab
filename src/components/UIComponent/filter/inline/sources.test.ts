/*
 * Runs the picker sources on a mocked engine service, so that each test sets the records and
 * checks the rows made from them.
 */
import { expect, it, vi } from 'vitest';
import { getWebConfig, searchWebConfig, stringifyColumns } from '@/services/engine';
import { departmentSource, readIds, valueListSource } from './sources';

vi.mock('@/services/engine', () => ({ getWebConfig: vi.fn(), searchWebConfig: vi.fn(), stringifyColumns: vi.fn() }));

it('holds ids by their leading digits', () => {
  expect(readIds([7, '12abc', 'abc', '-3', '9'.repeat(20)])).toEqual(['7', '12', '-3']);
});

it('offers only the periods that have no children', async () => {
  // Period 2 names period 1 as its parent, so 1 drops out, as does the record without a period_id.
  vi.mocked(searchWebConfig).mockResolvedValue([{ period_id: 1 }, { period_id: 2, parent_id: '1' }, { parent_id: 9 }]);
  vi.mocked(stringifyColumns).mockResolvedValue(['May']);
  expect((await valueListSource('gl_period').search('', 1)).rows).toMatchObject([{ value: 2, display: 'May' }]);
});

it('shows all departments and lets only those in scope be chosen', async () => {
  const all = [{ department_id: 1 }, { department_id: 2, supervisor_id: 1 }];
  // Only the scope with branch_id narrows the answer to department 2; the request for enabled
  // departments gets both.
  vi.mocked(getWebConfig).mockImplementation(async (_type, scope) =>
    scope && 'branch_id' in scope ? all.slice(1) : all,
  );
  const source = departmentSource({ branch_id: 3 });
  expect((await source.search(' ', 1)).rows).toMatchObject([
    { value: '1', outOfScope: true, hasChildren: true },
    { value: '2', outOfScope: false, hasChildren: false },
  ]);

  // The search finds department 1 alone, yet it still has children, because parents are read from
  // the full list.
  vi.mocked(searchWebConfig).mockResolvedValue(all.slice(0, 1));
  expect((await source.search('Sales', 1)).rows).toMatchObject([{ value: '1', outOfScope: true, hasChildren: true }]);
});
