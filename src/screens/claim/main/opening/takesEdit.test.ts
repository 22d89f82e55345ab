/*
 * Puts the same edit to `takesEdit` on a draft and on a submitted claim that was sent back to user
 * 1. The cases go from header columns and names without a column to attachments, existing lines,
 * new lines and whole lists. No edit is applied; only the two answers are compared.
 */
import { expect, it } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentConfig } from '@contract/engine';
import { column, columnHash } from '@/common/testSupport';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import { testScreen } from '../screen/testScreen';
import { takesEdit } from './takesEdit';

store.dispatch(updateUserDataAction({ user_id: 1 }));

/**
 * `start_datetime` is accepted even on the claim sent back, where names without a column are
 * refused. It therefore has to be found through the pair column here.
 */
const columns = {
  list: [],
  hash: columnHash(
    ...['description', 'document_num'].map((name) => column(name)),
    column('spare', 'text', { enabled_flag: 'N' }),
    column('start_end_datetime', 'pair_date'),
    ...['total', 'type_id'].map((name) => column(name, 'amount', { read_only: 'Y' })),
  ),
};
/**
 * The second claim line has only this column, so `city` is refused there, as would be any other
 * plain field.
 */
const withFiles = { list: [], hash: columnHash(column('files', 'attachments')) };
/**
 * Both types are open in a draft. Only the block for `GUESTS` has `modify_flag`, so only its lines
 * can still be added when the claim is sent back.
 */
const [GUESTS, ITEMS] = [51, 52];
const config: DocumentConfig = {
  columns,
  claim_line: [{ columns }, { columns: withFiles }],
  blocks: [
    { name: 'custom_line', custom_type_id: GUESTS, modify_flag: 'Y' },
    { name: 'custom_line', custom_type_id: ITEMS },
    { name: 'budget_line', read_only: 'Y' },
  ],
};

/**
 * The same file with type 6 instead of 5 counts as lost, and so is refused on the claim sent back.
 * Another file put in front of it does no harm.
 */
const stored = { attachment_id: 1, attachment_url: 'a.png', attachment_type_id: 5 };
/**
 * With two claim lines, `__LAST__` means index 1, and index 2 names no line, so an edit there is
 * judged as adding one.
 */
const lines: ClaimHeader = {
  claim_line: [{}, { files: [stored] }],
  custom_line: [{ type_id: GUESTS }],
  budget_line: [{}],
};
const draft: ClaimHeader = { ...lines, status: 'incomplete' };
const sentBack: ClaimHeader = { ...lines, status: 'submitted', workflow: [{ user_id: 1, status: 'modifying' }] };

// The two booleans are the answers for `draft` and `sentBack`, in that order.
it.each<[path: string, value: unknown, onDraft: boolean, whenSentBack: boolean]>([
  ['description', 'Trip', true, true],
  ['total', 5, false, false],
  ['document_num', 'X', false, false],
  ['spare', 'X', false, false],
  ['status', 'approved', false, false],
  ['header_id', 7, false, false],
  ['claim_line', [], false, false],
  ['link_header_id', 7, true, false],
  ['project_json', {}, true, false],
  ['_DE:calculate_trans_tax_amounts', 1, true, false],
  ['claim_line/0/description', 'Trip', true, true],
  ['claim_line/0/total', 5, false, false],
  ['claim_line/__LAST__/files', [], true, false],
  ['claim_line/__LAST__/files', [{ ...stored, attachment_type_id: 6 }], true, false],
  ['claim_line/__LAST__/files', [{ attachment_url: 'b.png' }, stored], true, true],
  ['claim_line/0', null, true, false],
  ['claim_line/0/type_id', 11, true, false],
  ['claim_line/0/expense_id', 7, true, false],
  ['claim_line/0/line_id', 7, false, false],
  ['claim_line/__NEXT__/type_id', 11, true, false],
  ['claim_line/2/type_id', 11, true, false],
  ['time_line/__NEXT__', {}, false, false],
  ['budget_line/0', null, false, false],
  ['budget_line/__NEXT__/_DE:id', '1', false, false],
  ['custom_line/0', null, true, true],
  ['custom_line/__NEXT__/type_id', GUESTS, true, true],
  ['custom_line/__NEXT__/type_id', ITEMS, true, false],
  ['claim_line/__NEXT__', {}, true, false],
  ['claim_line/2', { total: 5 }, false, false],
  ['claim_line/__LAST__/city', 'Tokyo', false, false],
  ['start_datetime', 5, true, true],
])('whether %s may become %j from outside', (path, value, ...expected) => {
  const takes = (claim: ClaimHeader) => takesEdit(testScreen({ claim, config }), { path, value });
  expect([takes(draft), takes(sentBack)]).toEqual(expected);
});
