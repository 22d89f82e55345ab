import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { _HandleError_, confirm } from '@/services/alerts';
import { SlotLease } from '@/services/document/SlotLease';
import { readSlot } from '@/services/document/slots';
import { testOwner } from '@/services/document/testOwner';
import { writeLine, writeMain, writeWorking } from '@/services/document/writers';
import { RequestFailure } from '@/services/http/RequestFailure';
import { testNavigator } from '@/services/navigation/testNavigator';
import type { Pool, PoolParams } from '../pool';
import { bindRecords } from './actBind';

const { merge, sync, list, stored } = vi.hoisted(() => ({
  merge: vi.fn(),
  sync: vi.fn(),
  list: vi.fn(),
  stored: new Map<number, ExpenseRecord>(),
}));
vi.mock('@/services/api/expenses', () => ({
  groupClaimExpense: merge,
  fetchPagingExpense: async ({ expense_id }: { expense_id: number[] }) =>
    expense_id.flatMap((id) => stored.get(id) ?? []),
  fetchPagingUserExpense: list,
  fetchPagingErrorExpense: list,
}));
vi.mock('@/services/api/documents', () => ({ syncClaimToServer: sync }));
vi.mock('@/services/api/diagnostics', () => ({ uploadModificationLogToServer: async () => {} }));
vi.mock('@/services/alerts');

const claim_line = [
  { expense_id: 7, original_amount: 100 },
  { expense_id: 7, internal_type: 'advance' },
  { expense_id: 7, receipt_amount: 30, tax_amount: 0 },
  { '_DE:id': 'moved' },
];
const custom_line = [{ expense_id: 7, receipt_amount: 130 }];
const picked = [{ expense_id: 8 }];
const failure = (data: object) =>
  new RequestFailure('answered', '', { status: 400, headers: {}, data, url: '', request: {} });

/** Opens the pool from the last line, on an engine that only notes its edits. */
function open(params: PoolParams, document_id = 5, lines: Partial<ClaimHeader> = { claim_line, custom_line }) {
  const edits: string[] = [];
  const claim: ClaimHeader = { header_id: 4, document_id, ...lines };
  async function modifyClaim(run: readonly ClaimModification[]) {
    edits.push(...run.map(({ path, value }) => `${path.replace('claim_line/', '')}=${value}`));
    return document;
  }
  const document = {
    claim,
    config: {},
    misc: {},
    engine: { modifyClaim: vi.fn(), checkClaim: vi.fn(), getClaimData: vi.fn() },
  };
  document.engine.modifyClaim.mockImplementation(modifyClaim);
  writeMain(document);
  writeWorking(document);
  writeLine(document, 'claim_line', 3);
  SlotLease.front.owner = testOwner();
  const navigator = testNavigator();
  const pool: Pool = { navigator, params, status: 'pending-false', refresh: vi.fn() };
  return { pool, edits, runs: document.engine.modifyClaim };
}

beforeEach(() => {
  vi.clearAllMocks();
  merge.mockResolvedValue({ status: 200, data: { data: { expense_id: 9 } } });
  sync.mockResolvedValue({ status: 200, data: { header_id: 6 } });
  for (const expense_id of [6, 7, 8, 9])
    stored.set(expense_id, { expense_id, receipt_amount: 150, tax_amount: 15, receipt_currency: 'CNY' });
  list.mockImplementation(async () => ({ data: { data: { page_info: [...stored.values()] } } }));
});

const shared =
  '0/expense_id=9 0/tax_amount=13 0/original_amount=100 0/receipt_amount=100 2/expense_id=9 2/tax_amount=0 2/original_amount=30 2/receipt_amount=30 custom_line/0/expense_id=9';

it.each<[PoolParams, number, string]>([
  [{ LineImportFlag: true }, 5, '3/expense_id=8'],
  [{ LineBindingFlag: true, lineIndexList: [2] }, 5, '2/expense_id=8'],
  [{ LineBindingFlag: true, lineIndexList: [2], lineIds: ['moved'] }, 5, '3/expense_id=8'],
  [{ LineImportFlag: true, lineExpenseId: 7 }, 5, `${shared} header_id=6`],
  [{ LineImportFlag: true, ItemizeUpdateFlag: true, lineExpenseId: 7 }, 0, shared],
])(
  'binds for %j, and saves at once only a stored claim whose lines share the expense',
  async (params, id, expected) => {
    const { pool, edits } = open(params, id);
    expect(await bindRecords(pool, picked)).toBe(true);
    expect(edits.join(' ')).toBe(expected);
    expect(merge.mock.calls).toEqual(params.lineExpenseId ? [[[8, 7], 4]] : []);
  },
);

it('binds the custom line that is being edited, and no claim line in its place', async () => {
  const { pool, edits } = open({ LineImportFlag: true });
  writeLine(readSlot('main'), 'custom_line', 0);
  expect(await bindRecords(pool, picked)).toBe(true);
  expect(edits).toEqual(['custom_line/0/expense_id=8']);
});

it.each<[string, ClaimHeader, string]>([
  [
    'amounts stay, and take their part of the tax',
    { claim_line: [{ receipt_amount: 60 }, { receipt_amount: 30 }] },
    '60+6 30+3',
  ],
  [
    'a line without an amount takes what is left',
    { claim_line: [{}, { receipt_amount: 50, tax_amount: 5 }] },
    '100+10 50+5',
  ],
  [
    'so does one with an amount in another currency',
    { claim_line: [{ receipt_amount: 9, tax_amount: 1, receipt_currency: 'USD' }, { receipt_amount: 50 }] },
    '100+10 50+5',
  ],
  [
    'no line takes tax that another one holds already',
    { claim_line: [{ receipt_amount: 100 }, { receipt_amount: 50, tax_amount: 12 }] },
    '100+3 50+12',
  ],
  ['lines without amounts share it evenly', { claim_line: [{}, {}] }, '75+7.5 75+7.5'],
  [
    'custom lines share all of it',
    { custom_line: [60, 40].map((amount) => ({ expense_id: 7, receipt_amount: amount, tax_amount: 1 })) },
    '90+9 60+6',
  ],
])('claims a record only once for several lines: %s', async (_case, lines, expected) => {
  const { claim_line: picks } = lines;
  const params = picks ? { LineBindingFlag: true, lineIndexList: [0, 1] } : { LineImportFlag: true, lineExpenseId: 7 };
  const { pool, edits } = open(params, 0, lines);
  expect(await bindRecords(pool, picked)).toBe(true);
  const valueOf = (index: number, name: string) =>
    edits.find((edit) => edit.includes(`${index}/${name}=`))?.split('=')[1];
  expect([0, 1].map((index) => `${valueOf(index, 'receipt_amount')}+${valueOf(index, 'tax_amount')}`).join(' ')).toBe(
    expected,
  );
});

it.each([[picked], [[...picked, { expense_id: 6 }]]])(
  'stays, merges nothing and says so when the picked lines have been removed: %j',
  async (records) => {
    const { pool, edits } = open({ LineBindingFlag: true, lineIndexList: [2], lineIds: ['removed'] });
    expect(await bindRecords(pool, records)).toBe(false);
    expect([edits, merge.mock.calls, vi.mocked(pool.navigator.handBack).mock.calls]).toEqual([[], [], []]);
    expect(_HandleError_).toHaveBeenCalledOnce();
  },
);

it.each([
  [merge, { resCode: 13 }, ''],
  [merge, { detail: 'No' }, ''],
  [sync, { title: 'Error_Need_Refresh' }, shared],
  [sync, { detail: 'No' }, shared],
])('shows a failure, and binds all the same after a merge (%#)', async (request, body, expected) => {
  const { pool, edits } = open({ LineImportFlag: true, lineExpenseId: 7 });
  request.mockRejectedValue(failure(body));
  expect(await bindRecords(pool, picked)).toBe(expected !== '');
  expect(edits.join(' ')).toBe(expected);
  expect(_HandleError_).toHaveBeenCalledOnce();
});

it('shows a merge that names no record as a failure', async () => {
  const { pool } = open({ LineImportFlag: true, lineExpenseId: 7 });
  merge.mockResolvedValue({ status: 200, data: { data: {} } });
  expect(await bindRecords(pool, picked)).toBe(false);
  expect(_HandleError_).toHaveBeenCalledOnce();
});

it.each([
  [{ detail: 'No' }, 0],
  [{ title: 'Error_Need_Refresh' }, 1],
])('reloads after a failed save only the claim that was changed elsewhere: %j', async (body, reloads) => {
  const { pool } = open({ LineImportFlag: true, lineExpenseId: 7 });
  sync.mockRejectedValue(failure(body));
  await bindRecords(pool, picked);
  vi.mocked(_HandleError_).mock.lastCall?.[3]?.();
  await vi.waitFor(() => expect(pool.navigator.returnTo).toHaveBeenCalledTimes(reloads));
});

it.each([
  ['the lines follow at the second try, and are saved', 5, true, `${shared} header_id=6`],
  ['the lines follow at the second try', 0, true, shared],
  [
    'the lines let go when the user gives up',
    0,
    false,
    '0/expense_id=null 2/expense_id=null custom_line/0/expense_id=null',
  ],
])('never leaves lines with a record that is merged away: %s', async (_case, id, triesAgain, expected) => {
  const { pool, edits, runs } = open({ LineImportFlag: true, lineExpenseId: 7 }, id);
  runs.mockRejectedValueOnce(new Error('No line'));
  vi.mocked(confirm).mockResolvedValue(triesAgain);
  expect(await bindRecords(pool, picked)).toBe(true);
  expect(edits.join(' ')).toBe(expected);
  expect(pool.navigator.goBack).toHaveBeenCalledOnce();
});

describe('after a merge of 7 and 8 into 9 that went without an answer', () => {
  const holding = (expense_id: number, ...ids: number[]) => ({
    expense_id,
    receipts: ids.map((receipt_id) => ({ receipt_id })),
  });
  const lines = { claim_line: [{ expense_id: 7, receipts: [{ receipt_id: 70 }, { receipt_id: 71 }] }] };
  const openAgain = () => {
    stored.clear();
    for (const record of [holding(6, 60), holding(9, 80, 70, 71)]) stored.set(record.expense_id, record);
    return open({ LineImportFlag: true, ItemizeUpdateFlag: true, lineExpenseId: 7 }, 0, lines);
  };

  it.each([
    ['the same record', [holding(8, 80)], [], 9],
    ['the merged one', [holding(9, 80, 70, 71)], [], 9],
    ['another one too', [holding(8, 80), holding(6, 60)], [9, 6], 10],
  ])('%s can be picked, and the line gets all of them', async (_case, records, merged, expected) => {
    const { pool, edits } = openAgain();
    merge.mockResolvedValue({ status: 200, data: { data: { expense_id: 10 } } });
    expect(await bindRecords(pool, records)).toBe(true);
    expect(merge.mock.calls.map(([ids]) => ids).flat()).toEqual(merged);
    expect(edits).toEqual([`0/expense_id=${expected}`]);
  });

  it.each([
    ['while the line is down', () => list.mockRejectedValue(new RequestFailure('network', ''))],
    ['with a receipt that was not picked', () => {}],
    [
      'when others have taken the group apart',
      () => [holding(9, 70), holding(5, 71)].forEach((part) => stored.set(part.expense_id, part)),
    ],
  ])('nothing is merged %s', async (_case, prepare) => {
    const { pool, edits } = openAgain();
    prepare();
    expect(await bindRecords(pool, [holding(6, 60)])).toBe(false);
    expect([merge.mock.calls, edits]).toEqual([[], []]);
    expect(_HandleError_).toHaveBeenCalledOnce();
  });
});
