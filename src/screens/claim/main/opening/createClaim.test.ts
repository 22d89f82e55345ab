/*
 * Checks how the creation data in the route parameters become a new claim. The first test covers
 * only the reading of these data; the second creates a claim in the engine, on a replaced data
 * source, and looks at the values that were entered.
 */
import { expect, it, vi } from 'vitest';
import { column, sourceOf } from '@/services/engine/testCompany';
import { testScreen } from '../screen/testScreen';
import { generateInitClaimData, makeNewClaim } from './createClaim';

/**
 * Hoisted because vi.mock is moved above the imports, and its factory needs this object.
 */
const dataEngine = vi.hoisted(() => ({ clearDataData() {}, searchWebConfig: vi.fn() }));
vi.mock('@engines/data', () => ({ dataEngine }));

// Empty or unreadable entries come out as undefined, which toEqual treats like a missing key.
it.each([
  [{ expense_ids: '12,13', trans_serial_ids: '' }, { expense_ids: [12, 13] }],
  [
    { asr_header: '{"description":"Trip"}', linking_header_id: 4 },
    { init_claim: { description: 'Trip' }, linking_header_id: 4 },
  ],
  [{ asr_header: '{broken', init_modifications: '[]', linking_ledger_id: [] }, {}],
])('reads the creation data %j', (props, expected) => {
  const screen = testScreen({}, { headerTypeId: 11, createProps: JSON.stringify(props) });
  expect(generateInitClaimData(screen)).toEqual({ header_type_id: 11, ...expected });
});

it("enters the initial values by their names, and leaves out what names nobody or can't be looked up", async () => {
  const columns = ['project', 'customer', 'supplier'].map((name) => column(name, name));
  // Filled in place, since the mock has already handed out this very object.
  Object.assign(dataEngine, sourceOf([{ type_id: 1, columns: [...columns, column('due', 'date')] }]));
  // One lookup finds a record, one finds none and one fails.
  dataEngine.searchWebConfig.mockImplementation(async (type) => {
    if (type === 'supplier') throw new Error('No line');
    return { data: type === 'project' ? [{ project_id: 3, project_name: 'Apollo' }] : [] };
  });
  const given = { project: 'Apollo', customer: 'Nobody', supplier: 'Mill', due: 'soon', description: 'Trip' };
  const init_modifications = Object.entries(given).map(([path, value]) => ({ path, value }));
  const props = JSON.stringify({ init_modifications });
  const { claim } = await makeNewClaim(testScreen({}, { headerTypeId: 1, createProps: props }));
  expect(claim).toMatchObject({ project: 3, description: 'Trip' });
  // Any falsy value passes as left out.
  expect([claim['customer'], claim['supplier'], claim['due']].filter(Boolean)).toEqual([]);
});
