/*
 * Runs bindRecords on a small claim and compares the edits that reach the engine with the expected
 * ones. The merge and sync requests are mocks, while the choice of lines and the making of edits
 * run for real. Each test calls open for a fresh pool and claim, binds once or twice, then reads
 * the noted edits, the merge calls and the navigator. Tests with two tries must use the same pool,
 * because what the first try learned is kept in pool.own. What a record looks like when it is
 * fetched again comes from stored.records.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { _HandleError_ } from '@/services/alerts';
import { SlotLease } from '@/services/document/SlotLease';
import { readSlot } from '@/services/document/slots';
import { testOwner } from '@/services/document/testOwner';
import { writeLine, writeMain, writeWorking } from '@/services/document/writers';
import { RequestFailure } from '@/services/http/RequestFailure';
import { testNavigator } from '@/services/navigation/testNavigator';
import type { Pool, PoolParams } from '../pool';
import { bindRecords } from './actBind';

/**
 * Vitest moves vi.mock above the imports, so whatever the factories below use has to be hoisted
 * with them.
 */
const { merge, sync, stored } = vi.hoisted(() => ({
  merge: vi.fn(),
  sync: vi.fn(),
  stored: { records: [] as ExpenseRecord[] },
}));
vi.mock('@/services/api/expenses', () => ({
  groupClaimExpense: merge,
  // Looks at the first id only and answers with an empty list when stored.records lacks it, which
  // is how a test makes a record disappear.
  fetchPagingExpense: async ({ expense_id: [id] }: { expense_id: number[] }) =>
    stored.records.filter(({ expense_id }) => expense_id === id),
}));
vi.mock('@/services/api/documents', () => ({ syncClaimToServer: sync }));
vi.mock('@/services/api/diagnostics', () => ({ uploadModificationLogToServer: async () => {} }));
vi.mock('@/services/alerts');

/**
 * Three lines have expense 7, but the advance at index 1 gets no edit in the expected results. The
 * last line has no expense, only an id, so it can be found at index 3 by either.
 */
const claim_line = [
  { expense_id: 7, original_amount: 100 },
  { expense_id: 7, internal_type: 'advance' },
  { expense_id: 7, receipt_amount: 30, tax_amount: 0 },
  { '_DE:id': 'moved' },
];
const custom_line = [{ expense_id: 7, receipt_amount: 130 }];
const picked = [{ expense_id: 8 }];
/**
 * The receipt amount equals the 100 and 30 of the lines that will share the record.
 */
const merged = { expense_id: 9, receipt_amount: 130, tax_amount: 6 };
const failure = (data: object) =>
  new RequestFailure('answered', '', { status: 400, headers: {}, data, url: '', request: {} });

/** Opens the pool from the last line, on an engine that only notes its edits. */
function open(params: PoolParams, document_id = 5, lines: Partial<ClaimHeader> = { claim_line, custom_line }) {
  // Each edit is noted as path=value without the claim_line prefix, so "3/expense_id=8" is a claim
  // line, while a custom line keeps its full path.
  const edits: string[] = [];
  const claim: ClaimHeader = { header_id: 4, document_id, ...lines };
  // Answers with the same document, so the claim never changes and a second try finds its lines
  // still on expense 7.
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
  const own = { expenseId: params.lineExpenseId ?? undefined };
  const pool: Pool = { navigator, params, status: 'pending-false', own, refresh: vi.fn() };
  return { pool, edits, runs: document.engine.modifyClaim };
}

beforeEach(() => {
  vi.clearAllMocks();
  // Clearing mocks forgets calls but keeps implementations, so merge and sync are reset too.
  // Otherwise a rejection set by one test would last into the next.
  merge.mockReset().mockResolvedValue({ status: 200, data: { data: { expense_id: 9 } } });
  stored.records = [merged];
  sync.mockReset().mockResolvedValue({ status: 200, data: { header_id: 6 } });
});

const shared =
  '0/expense_id=9 0/tax_amount=4.62 0/original_amount=100 0/receipt_amount=100 2/expense_id=9 2/tax_amount=0 2/original_amount=30 2/receipt_amount=30 custom_line/0/expense_id=9';

// In the third row lineIds win over lineIndexList, so index 3 is bound and not 2. The fourth row
// has a document_id and several sharing lines, so the edits of the sync (header_id=6) come first.
// The last row has document_id 0 and skips the sync.
it.each<[PoolParams, number, string]>([
  [{ LineImportFlag: true }, 5, '3/expense_id=8'],
  [{ LineBindingFlag: true, lineIndexList: [2] }, 5, '2/expense_id=8'],
  [{ LineBindingFlag: true, lineIndexList: [2], lineIds: ['moved'] }, 5, '3/expense_id=8'],
  [{ LineImportFlag: true, lineExpenseId: 7 }, 5, `header_id=6 ${shared}`],
  [{ LineImportFlag: true, ItemizeUpdateFlag: true, lineExpenseId: 7 }, 0, shared],
])('binds for %j, and first saves only a stored claim whose lines share the expense', async (params, id, expected) => {
  const { pool, edits } = open(params, id);
  expect(await bindRecords(pool, picked)).toBe(true);
  expect(edits.join(' ')).toBe(expected);
  // The picked id comes before the line's own, and the merge gets header 4 because it runs before
  // the sync.
  expect(merge.mock.calls).toEqual(params.lineExpenseId ? [[[8, 7], 4]] : []);
});

it('binds the custom line that is being edited, and no claim line in its place', async () => {
  const { pool, edits } = open({ LineImportFlag: true });
  writeLine(readSlot('main'), 'custom_line', 0);
  expect(await bindRecords(pool, picked)).toBe(true);
  expect(edits).toEqual(['custom_line/0/expense_id=8']);
});

// An id that no line has leaves nothing to bind, and lineIndexList is not used instead.
it('stays and says so when the picked lines have been removed', async () => {
  const { pool, edits } = open({ LineBindingFlag: true, lineIndexList: [2], lineIds: ['removed'] });
  expect(await bindRecords(pool, picked)).toBe(false);
  expect([edits, vi.mocked(pool.navigator.handBack).mock.calls]).toEqual([[], []]);
  expect(_HandleError_).toHaveBeenCalledOnce();
});

// A failed merge leaves nothing to bind. After a failed sync the merge has already happened, so
// binding goes on, without header_id=6, unless the answer says that the claim needs a refresh.
it.each([
  [merge, { resCode: 13 }, ''],
  [merge, { detail: 'No' }, ''],
  [sync, { title: 'Error_Need_Refresh' }, ''],
  [sync, { detail: 'No' }, shared],
])(
  'shows a failure, and binds after a merge unless others have changed the claim (%#)',
  async (request, body, bound) => {
    const { pool, edits } = open({ LineImportFlag: true, lineExpenseId: 7 });
    request.mockRejectedValue(failure(body));
    expect(await bindRecords(pool, picked)).toBe(bound !== '');
    expect(edits.join(' ')).toBe(bound);
    expect(_HandleError_).toHaveBeenCalledOnce();
    // The mocked alert never runs its callback, so the test does. Only the bodies without a detail
    // then lead back to the claim.
    vi.mocked(_HandleError_).mock.lastCall?.[3]?.();
    await vi.waitFor(() => expect(pool.navigator.returnTo).toHaveBeenCalledTimes('detail' in body ? 0 : 1));
  },
);

it('binds the merged record at the second try, when the first could not', async () => {
  const { pool, edits, runs } = open({ LineImportFlag: true, lineExpenseId: 7 }, 0);
  // With document_id 0 there is no sync, so the one rejected run is the binding itself.
  runs.mockRejectedValueOnce(new Error('No line'));
  expect(await bindRecords(pool, picked)).toBe(false);
  expect(pool.refresh).toHaveBeenCalledOnce();
  // After the first try pool.own holds 9, the same id as the picked record. The two collapse into
  // one id, so no second merge is sent.
  expect(await bindRecords(pool, [merged])).toBe(true);
  expect(merge).toHaveBeenCalledOnce();
  expect(edits.join(' ')).toBe(shared);
});

// After a merge without an answer the next try looks whether record 7 still exists. If it is gone,
// only the picked id 9 counts and one merge was enough. If it is there, 8 and 7 are merged again.
it.each([
  ['without an answer was carried out', new RequestFailure('network', ''), [], 1],
  ['without an answer was lost', new RequestFailure('network', ''), [{ expense_id: 7 }], 2],
  ["is refused since the line's own record went with an earlier one", failure({ detail: 'Gone' }), [], 1],
])('a merge %s: the second try works', async (_case, reason, records, merges) => {
  const { pool, edits } = open({ LineImportFlag: true, lineExpenseId: 7 }, 0);
  merge.mockRejectedValueOnce(reason);
  expect(await bindRecords(pool, picked)).toBe(false);
  stored.records = [...records, merged];
  expect(await bindRecords(pool, merges === 1 ? [merged] : picked)).toBe(true);
  expect(merge).toHaveBeenCalledTimes(merges);
  expect(edits.join(' ')).toBe(shared);
});
