/*
 * Checks which rights a user has to a claim, and when receipts can be imported. The rights follow
 * from the claim's status and workflow, the route parameters and the lock, together with the user
 * and the approver's column rights that are put into the shared store before the tests run.
 * Receipt import depends on the columns of the line types and of the company, which each case
 * stores anew.
 */
import { expect, it } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import { column } from '@/common/testSupport';
import { store } from '@/store';
import * as actions from '@/store/actions';
import { generateDocumentOptionProps } from '../bridge/option';
import type { ClaimRouteParams } from '../screen/state';
import { testScreen } from '../screen/testScreen';
import { isReceiptImportAvailable } from './imports';
import { isClaimChangable, isClaimModifiable, isClaimRevisionChangable, mayAlwaysAttach } from './rights';

/**
 * Only this path gets column details in the store; an approver on path 8 has none and so may not
 * modify.
 */
const WITH_RIGHTS = 7;
store.dispatch(actions.updateUserDataAction({ user_id: 1 }));
store.dispatch(actions.updateWorkflowColumnDetailAction({ path_id: WITH_RIGHTS, data: [{ type: 'header' }] }));

const submitted: ClaimHeader = { status: 'submitted' };
/**
 * Whether the claim was sent back to this user is decided by the id: 1 is the user stored above, 2
 * is somebody else.
 */
const sentBack = (user_id: number): ClaimHeader => ({ ...submitted, workflow: [{ user_id, status: 'modifying' }] });
const asked: ClaimHeader = { ...submitted, workflow: [{ user_id: 1, status: 'answering' }] };
const revised: ClaimHeader = { status: 'approved', new_version: { revision_status: 'incomplete' } };
const approver = { ApproveFlag: true, pathId: WITH_RIGHTS };

// The read-only flag doesn't simply mirror the rights: a payment grants none and still runs
// writable, while a revision and a question to answer grant one each and run read-only.
it.each<[string, ClaimHeader, ClaimRouteParams, rights: string, readOnlyRun: boolean]>([
  ['a draft', {}, {}, 'change', false],
  ['a withdrawn claim', { status: 'withdrawed' }, {}, 'change', false],
  ['a payment', { internal_type: 'payment' }, {}, '', false],
  ['a submitted claim', submitted, {}, '', true],
  ['a claim sent back to me', sentBack(1), {}, 'modify', false],
  ['a claim sent back to somebody else', sentBack(2), {}, '', true],
  ['a claim of which I am asked something', asked, {}, 'attach', true],
  ['a revision', revised, {}, 'revise', true],
  ['a revision, seen by an approver', revised, { ...approver, pathId: 8 }, '', true],
  ['a shared draft', {}, { ShareFlag: true }, '', true],
  ['a related draft', {}, { RelatedViewOnly: true }, '', true],
  ['an approver with column rights', submitted, approver, 'modify', false],
  ['an approver without them', submitted, { ...approver, pathId: 8 }, '', true],
  ['the approval history', submitted, { ...approver, ApproveHistoryFlag: true }, '', true],
])('what may be done: %s', (_name, claim, params, rights, readOnlyRun) => {
  const screen = testScreen({ claim }, params);
  const may = {
    change: isClaimChangable(screen),
    modify: isClaimModifiable(screen),
    revise: isClaimRevisionChangable(screen),
    attach: mayAlwaysAttach(screen),
  };
  // Joins the names of all granted rights, so a right too many fails as well as a missing one; an
  // empty string means none.
  expect(
    Object.entries(may)
      .flatMap(([right, granted]) => (granted ? [right] : []))
      .join(),
  ).toBe(rights);
  expect(generateDocumentOptionProps(screen, claim).readOnly).toBe(readOnlyRun);
});

it('takes no changes while the server has the claim locked', () => {
  // A draft that also has an open revision would pass both checks if it weren't locked, so the
  // lock alone accounts for both refusals.
  const screen = testScreen({ claim: { new_version: { revision_status: 'incomplete' } } });
  screen.setState({ lockStatus: 'locked' });
  expect([isClaimChangable(screen), isClaimRevisionChangable(screen)]).toEqual([false, false]);
  const modified = testScreen({ claim: sentBack(1) });
  modified.setState({ lockStatus: 'locked' });
  expect(isClaimModifiable(modified)).toBe(false);
});

const on = [column('receipt', 'receipt')];
const off = [column('receipt', 'receipt', { enabled_flag: 'N' })];

// A type's own columns come before the company's, and an empty list falls back to them. One type
// with the column is enough, but without any type the company's setting doesn't help.
it.each([
  ['one type has its own column', [off, on], off, true],
  ['every type has switched it off', [off, off], on, false],
  ['one type follows the company', [off, []], on, true],
  ['the company has switched it off', [off, []], off, false],
  ['there is no line type', [], on, false],
])('receipt import when %s', (_name, columnsByType, companyWide, available) => {
  const screen = testScreen();
  // The store outlives each case, so both settings are replaced every time; the position in the
  // list serves as type_id.
  store.dispatch(
    actions.importClaimHeaderLineTypesAction(columnsByType.map((columns, type_id) => ({ type_id, columns }))),
  );
  store.dispatch(actions.importGlobalLineColumnConfigAction(companyWide));
  expect(isReceiptImportAvailable(screen)).toBe(available);
});
