/*
 * Puts the same edit to `offersEdit` twice, once on a draft and once on a submitted claim that was
 * sent back to the user. The cases cover columns, whole lines and the fields that tie a line to
 * its type or record. Nothing is edited; only the answer is compared.
 */
import { expect, it } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentConfig } from '@contract/engine';
import { column, columnHash } from '@/common/testSupport';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import { testScreen } from '../screen/testScreen';
import { offersEdit } from './offersEdit';

// The workflow node in `sentBack` names user 1, so the store must know this user before the cases
// run.
store.dispatch(updateUserDataAction({ user_id: 1 }));

/**
 * `type_id` is read-only like `total`, yet on a draft line it may be changed, because the names in
 * `ORIGINS` pass by the column and are judged by the block.
 */
const columns = {
  list: [],
  hash: columnHash(
    column('description'),
    column('files', 'attachments'),
    column('spare', 'text', { enabled_flag: 'N' }),
    ...['total', 'type_id'].map((name) => column(name, 'amount', { read_only: 'Y' })),
  ),
};
/**
 * Two blocks share the name `custom_line`, so only the type tells them apart: a new line of type 1
 * is refused, one of type 2 is accepted.
 */
const config: DocumentConfig = {
  columns,
  claim_line: [{ columns }],
  blocks: [
    { name: 'budget_line', read_only: 'Y' },
    { name: 'custom_line', custom_type_id: 1, read_only: 'Y' },
    { name: 'custom_line', custom_type_id: 2, modify_flag: 'Y' },
  ],
};
const lines: ClaimHeader = { claim_line: [{}], budget_line: [{}] };
const draft: ClaimHeader = { ...lines, status: 'incomplete' };
const sentBack: ClaimHeader = { ...lines, status: 'submitted', workflow: [{ user_id: 1, status: 'modifying' }] };

it.each<[path: string, value: unknown, onDraft: boolean, whenSentBack: boolean]>([
  ['description', 'Trip', true, true],
  ['files', [], true, false],
  ['total', 5, false, false],
  ['spare', 'X', false, false],
  ['status', 'approved', false, false],
  ['claim_line', [], false, false],
  ['claim_line/0/description', 'Trip', true, true],
  ['claim_line/__LAST__/total', 5, false, false],
  ['claim_line/0/line_id', 7, false, false],
  ['claim_line/0/type_id', 11, true, false],
  ['claim_line/__LAST__/expense_id', 7, true, false],
  ['claim_line/__NEXT__', {}, true, false],
  ['claim_line/0', null, true, false],
  ['time_line/__NEXT__', {}, false, false],
  ['budget_line/0', null, false, false],
  ['custom_line/__NEXT__', { type_id: 1 }, false, false],
  ['custom_line/__NEXT__', { type_id: 2 }, true, true],
])('whether %s may become %j from outside', (path, value, ...expected) => {
  const offers = (claim: ClaimHeader) => offersEdit(testScreen({ claim, config }), { path, value });
  expect([offers(draft), offers(sentBack)]).toEqual(expected);
});
