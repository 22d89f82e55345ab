/*
 * Feeds made-up server bodies through real endpoint functions and checks what the list and
 * document readers make of them. Just the transport is replaced, so everything between an endpoint
 * and the network runs as it does in the app. The `reads` table gives each kind of answer a name,
 * and `read` first sets the body that the network will return and then makes the named call. One
 * table of cases holds bodies that can be read, with their results, and another holds bodies that
 * must reject. Master data is cleared before each test, so that no case depends on what an earlier
 * one loaded.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { t } from '@/i18n';
import { setDataEngineConfigure } from '../engine/configure';
import { clearWebConfigData, getWebConfig } from '../engine/data';
import { sendOverNetwork } from '../http/transport';
import { pageOf } from './answers';
import { getApprovalShortcut } from './approval';
import { fetchClaimMyList } from './documentLists';
import { fetchAllAbsenceRemaining, getClaimById } from './documents';
import { fetchExpenseGroup } from './expenses';
import { getLedgerByIds } from './ledgers';
import { fetchMenuUser, fetchUserInterface } from './profile';

// Vitest hoists this call above the imports, so the endpoint modules already receive the mocked
// transport.
vi.mock('../http/transport');

beforeEach(() => {
  setDataEngineConfigure('https://host/', 'token', '');
  clearWebConfigData('line_type');
});

const reads = {
  page: () => fetchClaimMyList().then(pageOf),
  lookup: () => getLedgerByIds('line', 1, [1]),
  // A later page may lack its rows although the total counts some; the same body would be a
  // failure for page 1.
  laterPage: () => fetchClaimMyList().then((answer) => pageOf(answer, 2)),
  body: getApprovalShortcut,
  menus: fetchMenuUser,
  preferences: fetchUserInterface,
  payload: fetchExpenseGroup,
  balances: () => fetchAllAbsenceRemaining({}),
  claim: () => getClaimById(1),
  masterData: () => getWebConfig('line_type'),
};

type Read = keyof typeof reads;

/**
 * The mock must be set before the call, since the endpoint asks the network at once. It stays set,
 * so every request that a read makes gets the same body.
 */
function read(name: Read, data: unknown): Promise<unknown> {
  vi.mocked(sendOverNetwork).mockResolvedValue({ status: 200, headers: {}, data });
  return reads[name]();
}

const done = (data?: unknown) => ({ resCode: 200000, data });
const row = { id: 1 };

describe('reading answers', () => {
  // Each case is a read, the body and the expected result. In the first, `[null, row, 'x']` loses
  // the null and the text, and the total `'3'` becomes 3. A side list of the wrong kind turns into
  // an empty list, as `group_id_list: {}` does, while `val_rule_result` stays text in a row and
  // becomes a list in a claim.
  it.each<[Read, unknown, unknown]>([
    ['page', done({ page_info: [null, row, 'x'], total_count: '3' }), { rows: [row], total: 3 }],
    ['page', done({ page_info: null, total_count: 0 }), { rows: [], total: 0 }],
    ['page', done({ page_info: [{ group_id_list: {} }] }), { rows: [{ group_id_list: [] }], total: 0 }],
    ['page', done({ page_info: [{ val_rule_result: '[]' }] }), { rows: [{ val_rule_result: '[]' }], total: 0 }],
    ['laterPage', done({ total_count: 3 }), { rows: [], total: 3 }],
    ['lookup', done(null), []],
    ['lookup', done({ page_info: [row] }), [row]],
    ['body', '', []],
    ['menus', ['trips', null], ['trips']],
    ['preferences', [null, row], [row]],
    ['payload', done(), []],
    ['payload', done('[{"id":1}]'), [row]],
    ['balances', done([{ detail_list: 'none' }, null]), [{ detail_list: [] }]],
    ['claim', { workflow: '[{"id":1}]', share: {}, deliveries: 7 }, { workflow: [row], share: [], deliveries: [] }],
    ['claim', { val_rule_result: [null] }, { val_rule_result: [] }],
    ['claim', { claim_line: [null, { attachments: [row, null] }] }, { claim_line: [{ attachments: [row] }] }],
    ['claim', { val_rule_result: '[{"id":1}]' }, { val_rule_result: [row] }],
    ['masterData', done([null, { columns: [null, row] }]), [{ columns: [row] }]],
  ])('%s: %j', async (name, body, expected) => {
    expect(await read(name, body)).toEqual(expected);
  });

  it('leaves what goes back to the server as it came', async () => {
    // Neither null becomes a list, and `[1, null]` keeps its null because nulls are dropped just
    // from arrays that hold a record. The receipts stay JSON text, since their name is in neither
    // set of lists.
    const claim = { workflow: null, time_line: null, column1: [1, null], claim_line: [{ receipts: '[{"id":1}]' }] };
    expect(await read('claim', claim)).toEqual(claim);
    const expense = { val_rule_result: '[{"id":1}]', receipts: [{ val_rule_result: '[]' }] };
    expect(await read('payload', done([expense]))).toEqual([expense]);
  });

  // A first page that counts 3 rows but has none must fail, not look empty. An empty object is no
  // claim, and a single record is no substitute for a list.
  it.each<[Read, unknown]>([
    ['page', ''],
    ['page', done(null)],
    ['page', done({ page_info: null, total_count: 3 })],
    ['page', done({ page_info: 'none', total_count: 0 })],
    ['laterPage', done({ page_info: row })],
    ['body', row],
    ['preferences', ''],
    ['preferences', {}],
    ['payload', ''],
    ['payload', done(row)],
    ['claim', {}],
    ['claim', [row]],
    ['claim', { claim_line: row }],
  ])('%s: %j is a failure, in words for people', async (name, body) => {
    await expect(read(name, body)).rejects.toThrow(t('MSG.ServerError'));
  });

  // The second read asks for the same name after a failed one. It can succeed only if the
  // misshapen answer was not kept.
  it('keeps no misshapen master data', async () => {
    await expect(read('masterData', done(row))).rejects.toThrow('Unexpected API result.');
    expect(await read('masterData', done([row]))).toEqual([row]);
  });
});
