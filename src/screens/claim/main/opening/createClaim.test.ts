import { expect, it, vi } from 'vitest';
import { column, sourceOf } from '@/services/engine/testCompany';
import { testScreen } from '../screen/testScreen';
import { generateInitClaimData, makeNewClaim } from './createClaim';

const dataEngine = vi.hoisted(() => ({ clearDataData() {}, searchWebConfig: vi.fn() }));
vi.mock('@engines/data', () => ({ dataEngine }));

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

it("leaves out an initial value that means nothing and says so, and makes no claim when it can't look one up", async () => {
  Object.assign(dataEngine, sourceOf([{ type_id: 1, columns: [column('due', 'date'), column('project', 'project')] }]));
  const create = (path: string, value: string) => {
    const init_modifications = [
      { path, value },
      { path: 'description', value: 'Trip' },
    ];
    return makeNewClaim(testScreen({}, { headerTypeId: 1, createProps: JSON.stringify({ init_modifications }) }));
  };
  const { claim, info } = await create('due', 'soon');
  expect(claim).toMatchObject({ description: 'Trip' });
  expect(claim['due']).toBeFalsy();
  expect(info).toMatchObject([{ data: expect.stringContaining('soon') }]);

  dataEngine.searchWebConfig.mockRejectedValue(new Error('No line'));
  await expect(create('project', 'Apollo')).rejects.toThrow('No line');
});

it('takes the rate of a line as told, since a new claim has none that it could repeat, and no name without a column', async () => {
  Object.assign(dataEngine, sourceOf([{ type_id: 1, exp_type_assign: [{ line_type_id: 11, columns: [] }] }]));
  const line = { type_id: 11, receipt_amount: 100, exchange_rate: 7, receipt_currency: 'USD' };
  const init_modifications = [
    { path: 'claim_line/__NEXT__', value: line },
    { path: 'claim_line/__NEXT__/project_id', value: 'Apollo' },
  ];
  const props = { asr_header: { function_currency: 'CNY' }, init_modifications };
  const { claim, info } = await makeNewClaim(testScreen({}, { headerTypeId: 1, createProps: JSON.stringify(props) }));
  expect(claim.claim_line).toMatchObject([
    { claim_amount: 700 },
    expect.not.objectContaining({ project_id: 'Apollo' }),
  ]);
  expect(info).toMatchObject([{ data: expect.stringContaining('Apollo') }]);
});
