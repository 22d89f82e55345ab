/*
 * Checks changes to routes from the outside, through requests that signed-in clients send. Each
 * test opens a company in a named situation, makes the change and then reads the inboxes, since
 * whose inbox holds the document shows where the route stands. Refusals are recognised by the
 * status number or the wording in the error. Decisions are taken one after another, because every
 * one of them determines who comes next.
 */
import { expect, it } from 'vitest';
import { TYPE } from '../company/documentTypes';
import { POSITION } from '../company/organisation';
import { USER } from '../company/people';
import { claimOf, DESK, meal, openCompany, type Client } from '../testing/company';

const SUBMISSION = `${DESK}/claimheader/workflow/approver/submit`;
/**
 * The first entry of the inbox is enough, and an empty inbox gives undefined.
 */
const firstPath = async (approver: Client) => (await approver.inbox())[0]?.path_id;

it('sends a document back in order, only for its approver and only to an earlier one', async () => {
  const { bob, carol, signIn } = await openCompany('toSendBack');
  const frank = await signIn('frank');
  const current_path_id = await firstPath(carol);
  const [first] = await carol.data<{ path_id: number }[]>('POST', 'productapi/workflow/fallBackList', {
    path_id: current_path_id,
  });
  // The extra fields come last and overwrite the valid ones, so each faulty request differs from a
  // good one in a single field.
  const sendBack = (from: Client, more = {}) =>
    from.body('POST', 'productapi/workflow/regression', {
      current_path_id,
      back_path_id: first?.path_id,
      back_type: '1',
      reason: 'Why?',
      ...more,
    });

  await expect(sendBack(bob)).rejects.toThrow('403');
  // Carol's own node is no earlier approval, a reason of blanks is trimmed to nothing, and an
  // empty back_type names no way back. None of these changes the route, so her node is still good
  // for the valid request below.
  for (const fault of [{ back_path_id: current_path_id }, { reason: ' ' }, { back_type: '' }]) {
    await expect(sendBack(carol, fault)).rejects.toThrow('400');
  }
  await sendBack(carol);
  // Bob and Frank approve again in this order. Carol's inbox has to be empty before each of the
  // two decisions, which shows that she is not asked before both are done.
  for (const approver of [bob, frank]) {
    expect(await carol.inbox()).toEqual([]);
    await approver.decide('approved');
  }
  expect(await carol.inbox()).toHaveLength(1);
});

it('lets only the owner remind, and not too often', async () => {
  const { alice, bob } = await openCompany('toRemind');
  const nodes = [await firstPath(bob)];
  const remind = (from: Client) => from.body('POST', 'productapi/workflow/remind', nodes);
  await expect(remind(bob)).rejects.toThrow('403');
  await remind(alice);
  // The reminder just before has set the time from which the wait counts, so the second one is
  // refused.
  await expect(remind(alice)).rejects.toThrow('too early');
});

it('takes those who are added to a line one after the other, also when one is taken out', async () => {
  const { bob, david, carol, signIn } = await openCompany('sensitiveWord');
  const emma = await signIn('emma');
  // One inner list makes up one line: David, then Carol, then Emma.
  const sequence_array = [[USER.david, USER.carol, USER.emma].map((user_id) => ({ user_id }))];
  const path_id = await firstPath(bob);
  await bob.body('POST', `${DESK}/approve/add/v2`, {
    path_id,
    sequence_target: -1,
    workflow_multi_line_flag: 'Y',
    sequence_array,
  });
  // David heads the line and is taken out, so Carol has to move up to its head; otherwise nobody
  // would be asked next.
  await bob.body('POST', `${DESK}/approve/delete`, { path_id: await firstPath(david) });

  for (const approver of [carol, emma]) {
    expect(await bob.inbox()).toEqual([]);
    await approver.decide('approved');
  }
  // Bob gets back the very node he had before, not a copy of it.
  expect(await firstPath(bob)).toBe(path_id);
});

it('refuses insertions into a route that is no longer the proposed one', async () => {
  const { alice } = await openCompany();
  const claim = claimOf([meal(80)], { header_type_id: TYPE.entertainmentClaim });
  const checked = await alice.save({ ...claim, async_val_rule_flag: 'Y' });
  const { document_id } = checked;
  // Refers to a node of the route that the first save returned. The second save, without the flag,
  // makes this reference outdated.
  const insertion = { ...checked.workflow?.[0], sequence_target: 1, sequence_array: [[{ user_id: USER.emma }]] };
  await alice.save({ ...claim, document_id });
  await expect(alice.body('POST', SUBMISSION, { document_id, submit_approver_list: [insertion] })).rejects.toThrow(
    'changed meanwhile',
  );
});

it.each([
  ['changesRequested', { user_id: USER.david }],
  ['approversInChanges', { position_id: POSITION.accountant }],
])('takes no approver with the changes where the company does not allow it: %s', async (situation, entry) => {
  const { alice } = await openCompany(situation);
  const [listed = {}] = await alice.documents();
  // Everything but sequence_array is sent as it was opened, so the refusal can only come from the
  // added approver.
  const changed = { ...(await alice.open(listed)), sequence_array: [[entry]] };
  await expect(alice.body('POST', 'productapi/document/v2/one/modifying', changed)).rejects.toThrow('403');
});

it('takes only users where positions are switched off', async () => {
  const { alice, bob } = await openCompany('pickUsersOnly');
  const sequence_array = [[{ position_id: POSITION.accountant }]];
  await expect(alice.submit(claimOf([meal(80)], { sequence_array }))).rejects.toThrow('403');
  // The same claim without the picked position goes through, which ties the refusal above to the
  // position. Bob's attempt then shows that the rule also holds for additions by approvers.
  await alice.submit(claimOf([meal(80)]));
  const addition = { path_id: await firstPath(bob), sequence_array };
  await expect(bob.body('POST', `${DESK}/approve/add/v2`, addition)).rejects.toThrow('403');
});
