import { expect, it, vi } from 'vitest';
import { splitIntoBatches } from '@/common/claim/batches';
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

it('gives a line its type first, and lets what follows wait for the columns that come with it', () => {
  const line = { receipt_amount: 5, type_id: 11 };
  const edits = [
    { path: 'description', value: 'Trip' },
    { path: 'claim_line/__NEXT__', value: line },
    { path: 'claim_line/0/type_id', value: 12 },
    { path: 'claim_line/__NEXT__' },
    { path: 'claim_line/__NEXT__/expense_id', value: 8 },
    { path: 'link_line/__NEXT__', value: line },
  ];
  expect(splitIntoBatches(edits).map((batch) => batch.map(({ path, value }) => [path, value]))).toEqual([
    [
      ['description', 'Trip'],
      ['claim_line/__NEXT__/type_id', 11],
    ],
    [
      ['claim_line/__LAST__/receipt_amount', 5],
      ['claim_line/0/type_id', 12],
    ],
    [['claim_line/__NEXT__', {}]],
    [['claim_line/__NEXT__', {}]],
    [
      ['claim_line/__LAST__/expense_id', 8],
      ['link_line/__NEXT__', line],
    ],
  ]);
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
