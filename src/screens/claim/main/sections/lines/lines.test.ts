/*
 * Exercises the claim lines from their rows and cards to opening, adding, deleting and linking
 * them. Alerts, document requests, lookups and the engine's `modifyClaim` are mocked, while rows,
 * cards and actions run for real on screens made by `testScreen`. The global store is filled once,
 * before the first test, and is shared by all of them, as is the slot that holds the edited line.
 * A test that needs edits to take effect passes its claim through `documentOf`, whose small engine
 * applies them.
 */
import { expect, it, vi } from 'vitest';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { column, columnHash } from '@/common/testSupport';
import { translations } from '@/i18n';
import { _HandleError_, confirm } from '@/services/alerts';
import { sendLineLinkage } from '@/services/api/documents';
import { readSlot } from '@/services/document/slots';
import { modifyClaim as runAfresh } from '@/services/engine';
import { store } from '@/store';
import * as actions from '@/store/actions';
import type { ClaimRouteParams } from '../../screen/state';
import { testScreen } from '../../screen/testScreen';
import type { ClaimScreen } from '../../screen/types';
import { addNewLine } from './actAdd';
import { deleteDocumentLine, runLineLinkage } from './actChange';
import { showLineDetailByPath } from './actOpen';
import { getLineChangeFlag, readCardContent, readCardSources } from './readCard';
import { readAdvanceRows, readClaimLineRows } from './readRows';

vi.mock('@/services/alerts');
vi.mock('@/services/api/documents');
vi.mock('@/services/document/lookups');
// Only `modifyClaim` is replaced; the other exports of the engine stay real.
vi.mock('@/services/engine', async (original) => ({ ...(await original()), modifyClaim: vi.fn() }));
// The expected labels and statuses below are English texts, so the language has to be fixed first.
translations.setLanguage('en_US');

/**
 * SPLIT is the header type with `split_flag`. Of the two line types only TAXI is put into the
 * store, so a MEAL line counts as one of an invalid type.
 */
const [SPLIT, TAXI, MEAL] = [1, 10, 20];
store.dispatch(actions.importGlobalHeaderTypeConfigAction({ list: [SPLIT], hash: { [SPLIT]: { split_flag: 'Y' } } }));
store.dispatch(actions.importGlobalLineTypeConfigAction([{ type_id: TAXI, type: 'Taxi' }]));
/**
 * The preference is itself JSON text within a profile value. Of the three grouping cases below, it
 * shows only in the one with both `ApproveFlag` and a `pathId`.
 */
const preferences = JSON.stringify({ summarize_claim_line: 'T', mobile_approval_line_sort_by: 'amount_desc' });
store.dispatch(actions.updateProfileCodeAction([{ profile_code: 'user_interface', value: preferences }]));

/** A document whose handle removes custom lines, appends them and sets header fields. */
function documentOf(claim: ClaimHeader): DocumentEngineResult {
  const data = { claim, config: {}, misc: {}, log: [] };
  function apply(before: ClaimHeader, { path, value }: ClaimModification): ClaimHeader {
    // 'custom_line/__NEXT__/type_id' splits into name, place and field; 'custom_line/0' has no
    // field, and a header field such as 'description' has a name alone.
    const [name = '', place, field = ''] = path.split('/');
    const lines = before.custom_line ?? [];
    // Each such edit appends a line of its own holding one field, so two fields sent this way
    // would make two lines.
    if (place === '__NEXT__') return { ...before, custom_line: [...lines, { [field]: value }] };
    // With a place the value is ignored and that line is cut from `custom_line`; without one the
    // value is set on the header. `toSpliced` copies, so the claim before the edit keeps its
    // lines.
    return { ...before, [name]: place ? lines.toSpliced(Number(place), 1) : value };
  }
  // Edits are applied in order, each to the result of the one before. The answer is a new document
  // with its own handle, so that a later call builds on the edited claim.
  const modifyClaim = async (edits: readonly ClaimModification[]) => documentOf(edits.reduce(apply, claim));
  return { ...data, info: [], engine: { checkClaim: () => [], getClaimData: () => data, modifyClaim } };
}

const claim_line: ClaimLine[] = [
  { internal_type: 'advance', receipt_amount: 500, pay_amount: 20 },
  { type_id: TAXI, expense_id: 7, receipt_amount: 10 },
  { type_id: MEAL, receipt_amount: 30 },
  { type_id: TAXI, expense_id: 7, receipt_amount: 20 },
];

// Each entry is the line's index, its border and a '+' if it opens a group. By expense, 1 and 3
// share expense 7 and form a group, while 2 has no expense and stands alone without one. As
// preferred, the amounts 30, 20, 10 give the order 2, 3, 1, and the two TAXI lines share a group.
it.each<[string, ClaimRouteParams, string]>([
  ['the owner, by expense', {}, '1 header+, 3 footer, 2 full'],
  ['an approver without a node, alike', { ApproveFlag: true }, '1 header+, 3 footer, 2 full'],
  ['an approver, as preferred', { ApproveFlag: true, pathId: 5 }, '2 full+, 3 header+, 1 footer'],
])('groups and sorts the lines for %s', (_, params, expected) => {
  const rows = readClaimLineRows(testScreen({ claim: { header_type_id: SPLIT, claim_line } }, params));
  expect(rows.map((row) => `${row.index} ${row.borderMarginStyle}${row.group ? '+' : ''}`).join(', ')).toBe(expected);
});

// None of the lines has a `line_id` or `creation_date`, so only the index tells their keys apart:
// one advance and three expenses must give four. The description lacks the advanced and to-return
// amounts, which show only while the claim is changeable.
it('gives unsaved advances and lines keys of their own, and tells what a repayment repays', () => {
  const screen = testScreen({ claim: { status: 'submitted', claim_line: claim_line.toReversed() } });
  const advances = readAdvanceRows(screen, true);
  expect(new Set([...advances, ...readClaimLineRows(screen)].map(({ key }) => key)).size).toBe(4);
  expect(advances.map((row) => readCardContent(row, readCardSources(screen, row)).crdDescription)).toEqual([
    'Return Amount: 500 | Pay Amount: 20',
  ]);
});

it('names the currency of a foreign advance, whose offset is in the claim’s', () => {
  // The receipt is in USD and the claim in CNY, so the returned 50 carries its currency and the
  // offset of 120.42 does not. With no `pay_amount`, that part is left out.
  const dollars = { receipt_amount: 50, receipt_currency: 'USD', claim_currency: 'CNY', '_DE:offset_amount': 120.42 };
  const screen = testScreen({ claim: { status: 'submitted', claim_line: [{ internal_type: 'advance', ...dollars }] } });
  expect(readAdvanceRows(screen, true).map((row) => readCardContent(row, readCardSources(screen, row)))).toMatchObject([
    { crdDescription: 'Return Amount: USD 50 | Offset Amount: 120.42' },
  ]);
});

// `comments` is required, so the first line passes and the second is 'Invalid'. A type that is not
// configured and a missing type have texts of their own. An ordered line says so even without a
// type, but an approver, who is not the owner, sees no status.
it.each<[ClaimLine, ClaimRouteParams, status: string | undefined]>([
  [{ type_id: TAXI, comments: 'Airport' }, {}, undefined],
  [{ type_id: TAXI }, {}, 'Invalid'],
  [{ type_id: MEAL }, {}, 'Invalid Line Type'],
  [{}, {}, 'Type Not Determined'],
  [{ order_status: '1' }, {}, 'Ordered'],
  [{ order_status: '1' }, { ApproveFlag: true }, undefined],
])('marks the card of %o, opened with %o', (line, params, status) => {
  const columns = { list: ['comments'], hash: columnHash(column('comments', 'text', { required_flag: 'Y' })) };
  const screen = testScreen({ claim: { claim_line: [line] }, config: { claim_line: [{ columns }] } }, params);
  const cards = readClaimLineRows(screen).map((row) => readCardContent(row, readCardSources(screen, row)));
  expect(cards.map(({ orderStatus }) => orderStatus?.statusValue)).toEqual([status]);
});

it('takes the ledger flag that can be switched before any other', () => {
  const flagOf = (...flags: string[]) =>
    getLineChangeFlag({ link_ledger_lines: flags.map((change_flag) => ({ change_flag })) });
  // 'U', 'D', 'C' gives 'D', the first in list order that is 'C' or 'D'. Without either, the first
  // flag counts, and an empty list gives undefined.
  expect([flagOf('U', 'D', 'C'), flagOf('U', 'N'), flagOf()]).toEqual(['D', 'U', undefined]);
});

it('deletes the very lines that were pressed, each once, and names the stored ones to the server', async () => {
  vi.mocked(confirm).mockResolvedValue(true);
  // `_DE:id` tells the lines apart on the screen; `id` is present only on those the server has
  // stored, here the first and the third.
  const custom_line = [{ '_DE:id': 'a', id: 1 }, { '_DE:id': 'b' }, { '_DE:id': 'c', id: 3 }, { '_DE:id': 'd' }];
  const screen = testScreen(documentOf({ custom_line }));
  // All four presses start before any deletion is done, so the indexes refer to the list as it
  // was: a twice, then b and c. Only d may remain, and b, which has no `id`, must not show up in
  // `custom_line_delete`.
  await Promise.all([0, 0, 1, 2].map((index) => deleteDocumentLine(screen, 'custom_line', index)));
  expect(screen.claim).toEqual({ custom_line: [{ '_DE:id': 'd' }], custom_line_delete: [1, 3] });
});

it('gives a new line to the editor alone', async () => {
  const screen = testScreen(documentOf({ custom_line: [{ id: 1 }] }));
  await addNewLine(screen, 'custom_line', { customTypeId: 51, validate: true });
  // The claim keeps its single line; the new one exists only in the slot, at index 1, the place
  // after the last.
  expect(screen.claim.custom_line).toHaveLength(1);
  expect(readSlot('line')).toMatchObject({ index: 1, data: { type_id: 51 } });
  expect(screen.navigator.push).toHaveBeenCalledWith(
    'LineDetail',
    expect.objectContaining({ LinePath: 'custom_line', ValidationFlag: true }),
  );
});

it("opens a related document's line without touching the line that is being edited", async () => {
  // The related document is read from the claim cache, while the screen's own claim is empty.
  store.dispatch(actions.updateClaimDataCacheAction({ header_id: 9, claim: { claim_line } }));
  const screen = testScreen({}, { RelatedViewOnly: true, headerId: 9 });
  const edited = readSlot('line');
  await showLineDetailByPath(screen, 'claim_line', 2);
  // `toBe` compares identity, so even an equal copy written into the slot would fail here.
  expect(readSlot('line')).toBe(edited);
  expect(store.getState().claimHeaderCacheReducer.claim_line_data_cache.data).toBe(claim_line[2]);
  expect(screen.navigator.push).toHaveBeenCalledWith('LinkLineDetail', expect.objectContaining({ ViewOnlyFlag: true }));
});

it('keeps the id of a linkage out of the claim, so that no later upload carries it', async () => {
  vi.mocked(sendLineLinkage).mockRejectedValue(new Error('Gone'));
  const screen = testScreen(documentOf({ description: 'Trip' }));
  await runLineLinkage(screen, 4);
  // The id has to be in the uploaded text, yet absent from the claim after the request has failed.
  expect(sendLineLinkage).toHaveBeenCalledWith('{"description":"Trip","linkage_id":4}');
  expect(screen.claim).toEqual({ description: 'Trip' });

  // Here the server sends the id back, and the engine's mock returns the claim just as it receives
  // it. The id can therefore be missing at the end only if `runLineLinkage` keeps it out.
  const echo = { status: 200, data: { resCode: 200000, data: { description: 'Linked', linkage_id: 4 } } };
  vi.mocked(sendLineLinkage, { partial: true }).mockResolvedValue(echo);
  vi.mocked(runAfresh).mockImplementation(async (claim) => documentOf(claim ?? {}));
  await runLineLinkage(screen, 4);
  expect(screen.claim).toEqual({ description: 'Linked' });
});

// In all three cases the work reaches the mocked `runAfresh`, whose single rejection has to end in
// an alert. For the linkage the server must answer well first, or the engine would not be asked.
it.each<[string, (screen: ClaimScreen) => Promise<void>]>([
  ['adding a line', (screen) => addNewLine(screen, 'custom_line')],
  ['deleting a line', (screen) => deleteDocumentLine(screen, 'custom_line', 0)],
  ['a linkage', (screen) => runLineLinkage(screen, 4)],
])('tells when the engine fails at %s', async (_name, act) => {
  vi.mocked(confirm).mockResolvedValue(true);
  vi.mocked(sendLineLinkage, { partial: true }).mockResolvedValue({
    data: { resCode: 200000, data: { header_id: 1 } },
  });
  vi.mocked(runAfresh).mockRejectedValueOnce(new Error('No such type'));
  await act(testScreen({ claim: { custom_line: [{ id: 1 }] } }));
  // `lastCall` is the list of arguments, so the message must be an argument by itself and not a
  // part of a longer text.
  expect(vi.mocked(_HandleError_).mock.lastCall).toContain('No such type');
});

it('leaves the editor on the line that was tapped first', async () => {
  const screen = testScreen({ claim: { claim_line } });
  vi.spyOn(screen.navigator, 'isFocused').mockImplementation(() => !vi.mocked(screen.navigator.push).mock.lastCall);
  await Promise.all([1, 2].map((index) => showLineDetailByPath(screen, 'claim_line', index)));
  expect(readSlot('line')).toMatchObject({ index: 1 });
});
