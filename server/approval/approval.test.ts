/*
 * Tests approval through requests to a demo company, with each test opening its own situation.
 * People act through signed-in clients, and the expectations read the inboxes, answers and
 * documents that result, not the stored state. The tests cover decisions and their withdrawal,
 * questions to colleagues, marks and notes on audit results, and a large inbox. Within a test the
 * calls build on each other, so their order matters.
 */
import type { AuditResult } from '@contract/api/approval';
import { describe, expect, it } from 'vitest';
import { USER } from '../company/people';
import { times } from '../lists';
import { claimOf, DESK, meal, openCompany } from '../testing/company';

describe('a decision', () => {
  it.each([
    ['approvalWarning', 0],
    ['approvalBlocked', 1],
  ])('in %s is stopped, and leaves %d waiting once warnings are ignored', async (situation, left) => {
    const { bob } = await openCompany(situation);
    // The first attempt only brings back the rule results. The second ignores warnings, which
    // clears the inbox in one situation and leaves the blocked document in the other.
    expect(await bob.decide('approved')).toMatchObject({ val_rule_result: [{ rule_event: 'expapproved' }] });
    await bob.decide('approved', {}, { ignore_warning: 'Y' });
    expect(await bob.inbox()).toHaveLength(left);
  });

  it('with a sensitive word passes once, with the token given for that very text', async () => {
    const { bob } = await openCompany('threeWaiting');
    const { confirmation_token } = await bob.decide('approved', { note: 'A gift' });
    // Sends always the same token and returns only the sensitive result, so undefined means that
    // the note went through.
    const send = async (note: string) =>
      (await bob.decide('approved', { note, confirmation_token }))['approval_sensitive_result'];
    // A blocked word cannot be confirmed, and a different text gets a fresh warning. Only the
    // exact text passes, and that uses the token up: the same call then warns again. One approval
    // out of three leaves two waiting.
    expect(await send('A bribe')).toEqual({ decision: 'BLOCKED', matched_words: ['bribe'] });
    expect(await send('Another gift')).toMatchObject({ decision: 'WARNING' });
    expect(await send('A gift')).toBeUndefined();
    expect(await send('A gift')).toMatchObject({ decision: 'WARNING' });
    expect(await bob.inbox()).toHaveLength(2);
  });

  it('in a batch is refused with the rule’s reason', async () => {
    const { bob } = await openCompany('batchWithOneFailing');
    const answers = [];
    // The inbox is read once, before the first approval. The answers 200, 400, 200 show that a
    // refusal in the middle does not hold up the one after it.
    for (const { path_id } of await bob.inbox()) {
      answers.push(await bob.send('POST', 'productapi/document/v2/list/batchApprove', { path_id, status: 'approved' }));
    }
    expect(answers.map(({ status }) => status)).toEqual([200, 400, 200]);
    expect(await answers[1]?.text()).toContain('frozen');
  });

  it('can be taken back until the next approver has acted', async () => {
    const { alice, bob, carol, signIn } = await openCompany();
    const sent = await alice.submit(claimOf([meal(3000)], { ignore_warning: 'Y' }));
    // Withdraws Bob's own step, the first in the route; its path_id stays the same through both
    // rounds.
    const takeBack = () => bob.body('POST', 'productapi/workflow/withdraw', { path_id: sent.workflow?.[0]?.path_id });
    const deputy = await signIn('emma');
    await bob.decide('approved');
    await takeBack();
    // Emma stands in for Frank, the next approver. Bob's withdrawal takes the document out of her
    // inbox again.
    expect(await deputy.inbox()).toEqual([]);

    await bob.decide('approved');
    expect(await deputy.inbox()).toMatchObject([{ _real_approve_user_full_name: 'Frank Zhao' }]);
    await deputy.decide('approved');
    // Now that Emma has approved, the first step is closed to changes.
    await expect(takeBack()).rejects.toThrow('"resCode":13');
    // The step keeps both names: Frank, whose turn it was, and Emma, who acted for him.
    expect((await carol.open(sent)).workflow?.[1]).toMatchObject({ user_id: USER.frank, agent_id: USER.emma });
  });

  it('does not carry the approver’s changes to the document', async () => {
    const { alice, bob } = await openCompany();
    const sent = await alice.submit(claimOf([meal(10)]));
    // The decision is sent with a changed description and no lines, yet Alice still finds her own
    // text and total.
    await bob.decide('approved', {}, { ...sent, description: 'Changed', claim_line: [] });
    expect(await alice.open(sent)).toMatchObject({ description: 'Lunch', total_amount: 10 });
  });
});

it('passes a question to a colleague and the answer back', async () => {
  const { bob, david } = await openCompany('sensitiveWord');
  // The default keeps an empty inbox from breaking the destructuring; path_id is then undefined
  // and a later step fails instead.
  const [{ path_id } = {}] = await bob.inbox();
  const ask = () =>
    bob.body('POST', `${DESK}/approve/add/v2`, { type: 'Q', path_id, approver_list: [USER.david], question: 'Why?' });
  await ask();
  const [question] = await david.inbox();
  // David was asked but did not do the asking, so he cannot take himself out. Bob, who brought him
  // in, can.
  await expect(david.body('POST', `${DESK}/approve/delete`, { path_id: question?.path_id })).rejects.toThrow('403');
  await bob.body('POST', `${DESK}/approve/delete`, { path_id: question?.path_id });
  expect(await david.inbox()).toEqual([]);

  // The same question may go to David again, because the removed node no longer counts as waiting.
  await ask();
  // While the answer is outstanding, the task says so and is kept out of batch approval.
  expect(await bob.inbox()).toMatchObject([{ child_status: 'answering', disable_batch_approve: 'Y' }]);
  await david.decide('answered', { note: 'Because' });
  expect(await bob.inbox()).toMatchObject([{ child_status: 'answered' }]);
});

it('keeps marks and notes on audit results, and lets only approvers mark', async () => {
  const { alice, bob } = await openCompany('auditResults');
  const [{ header_id } = {}] = await bob.inbox();
  const audit = 'productapi/valRule/intelligent_auditing';
  const results = () => bob.data<AuditResult[]>('POST', `${audit}/find`, { headerId: header_id });
  const [{ result_id } = {}] = await results();
  // Alice can see her own document, but marking is for those on its route.
  await expect(alice.body('POST', `${audit}/save`, { result_id, exception_category: 0 })).rejects.toThrow('403');
  // Sent one at a time, as each record depends on those before it: Bob's second note becomes an
  // update of his first.
  for (const entry of [{ exception_category: 0 }, { notes: 'Seen' }, { notes: 'Seen twice' }]) {
    await bob.body('POST', `${audit}/save`, { result_id, ...entry });
  }
  // A result that was never marked starts from the mark for none, recorded here as -1.
  expect((await results())[0]).toMatchObject({
    exception_category: 0,
    operation_record_list: [
      { type: 'exception_category_update', original_state: '-1', target_state: '0', operator: 'Bob Wang' },
      { type: 'notes_new' },
      { type: 'notes_update', target_state: 'Seen twice' },
    ],
  });
});

it('pages, filters and sorts an inbox of thousands', async () => {
  const { bob } = await openCompany('inboxOfThousands');
  // Four pages of 1000 are asked for although 3000 tasks exist, so the last may be empty. A task
  // lost between two pages would lower the number of distinct ids.
  const pages = await Promise.all(times(4, (index) => bob.inbox({ page_size: 1000, page_num: index + 1 })));
  expect(new Set(pages.flat().map(({ path_id }) => path_id)).size).toBe(3000);
  const cheap = await bob.inbox({
    created_by: [`${USER.alice}`],
    total_amount_to: 10,
    sorts: [{ field: 'open_date', order: 'asc' }],
  });
  // The order follows the opening date, which here agrees with the claim numbers.
  expect(cheap.map(({ description }) => description)).toEqual(['Claim 1', 'Claim 901', 'Claim 1801', 'Claim 2701']);
  // Every object inherits a "constructor", so the name has to be refused as a field and not looked
  // up.
  await expect(bob.inbox({ sorts: [{ field: 'constructor' }] })).rejects.toThrow('400');
});
