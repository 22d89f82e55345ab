/*
 * Drives documents through the server as several people at once: an owner writes and submits,
 * approvers decide, and the tests read back status, route, rule results and lists. The first group
 * follows whole lives of a document, the second what submitting and closing check, the third who
 * gets in. Two refusals recur: 403 when the person has no right, and `resCode` 13 when the
 * document or its route is not at the point the call needs.
 */
import type { ClaimHeader } from '@contract/claim';
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { TYPE } from '../company/documentTypes';
import { USER } from '../company/people';
import { claimOf, DESK, meal, openCompany } from '../testing/company';

/**
 * A node without a person shows its position instead, as "Finance Reviewer open" does below.
 */
const route = ({ workflow }: ClaimHeader) =>
  (workflow ?? []).map((node) => `${node.user_name ?? node.position_name} ${node.status}`);
const levels = ({ val_rule_result }: ClaimHeader) => (val_rule_result ?? []).map((result) => result.exception_level);

describe('the life of a claim', () => {
  it('is saved, rejected, corrected and approved', async () => {
    const { alice, bob, carol } = await openCompany();
    // Plain floating point would make 0.1 + 0.2 come out as 0.30000000000000004, so this also
    // tests decimal addition.
    const saved = await alice.save(claimOf([meal(0.1), meal(0.2)]));
    expect(saved).toMatchObject({ status: 'incomplete', total_amount: 0.3 });
    // Saving does not start the route; only submitting does.
    expect(await bob.inbox()).toEqual([]);

    const sent = await alice.submit(saved);
    // Submitting a saved claim must keep the ids of its lines, since other records refer to lines
    // by id.
    expect(sent.claim_line?.map((line) => line.line_id)).toEqual(saved.claim_line?.map((line) => line.line_id));
    expect(route(sent)).toEqual(['Bob Wang approving', 'Finance Reviewer open']);
    await bob.decide('approved', { note: 'Fine' });
    await carol.decide('rejected', { note: 'No receipt' });
    const rejected = await alice.open(sent);
    expect(rejected.status).toBe('rejected');
    // A rejected document is editable again, which puts it back among the owner's tasks.
    expect(await alice.documents('todo')).toHaveLength(1);

    const again = await alice.submit({ ...rejected, claim_line: [meal(80)] });
    // The resubmitted claim starts a new route, and the decisions of the first round move into the
    // history.
    expect(again.workflow_history).toMatchObject([{ note: 'Fine' }, { note: 'No receipt', user_id: USER.carol }]);
    await bob.decide('approved');
    await carol.decide('approved');
    expect(await alice.open(sent)).toMatchObject({
      status: 'approved',
      total_amount: 80,
      document_num: saved.document_num,
    });
    // Bob decided once in each round, and both decisions are listed.
    expect(await bob.body('POST', 'miniapi/approve/history/list', {})).toHaveLength(2);
  });

  it('leaves the inbox when it is withdrawn, and the list when it is deleted', async () => {
    const { alice, bob } = await openCompany();
    const sent = await alice.submit(claimOf([meal(10)]));
    // Taken before the withdrawal, so that a decision on a node that is no longer waiting can be
    // tried below.
    const [waiting] = await bob.inbox();
    // While it is in approval, a claim can be neither saved nor deleted, even by its owner. It has
    // to be withdrawn first.
    await expect(alice.save(sent)).rejects.toThrow('"resCode":13');
    await expect(alice.body('DELETE', `${DESK}/claimheader/${sent.document_id}`)).rejects.toThrow('"resCode":13');

    await alice.body('PUT', `${DESK}/claimheader/withdraw/${sent.document_id}`);
    expect(await bob.inbox()).toEqual([]);
    await expect(bob.decide('approved', { path_id: waiting?.path_id })).rejects.toThrow('"resCode":13');
    await alice.body('DELETE', `${DESK}/claimheader/${sent.document_id}`);
    expect(await alice.documents()).toEqual([]);
  });

  it('comes back for changes, and a raised amount reaches the general manager', async () => {
    const { alice, bob } = await openCompany();
    const sent = await alice.submit(claimOf([meal(10)]));
    await bob.decide('modifying', { note: 'Add the rest' });
    // Raising the line from 10 to 4000 is what brings another approver into the route below.
    const changed = { ...(await alice.open(sent)), claim_line: [meal(4000)] };
    const resubmit = (more = {}) =>
      alice.body<ClaimHeader>('POST', 'productapi/document/v2/one/modifying', { ...changed, ...more });

    // The rule's finding holds the changes back, and the node stays with Alice until she sends
    // them again with `ignore_warning`.
    expect(await resubmit()).toMatchObject({
      path_status: 'modifying',
      val_rule_result: [{ rule_event: 'expmodifying' }],
    });
    // The returned node and Alice's own stay in the route as a record, and approval begins again
    // with Bob. Frank Zhao joins because of the higher amount.
    expect(route(await resubmit({ ignore_warning: 'Y' }))).toEqual([
      'Bob Wang returned',
      'Alice Chen modified',
      'Bob Wang approving',
      'Frank Zhao open',
      'Finance Reviewer open',
    ]);
  });

  it('is revised only in its revisable columns, and only once the revision is approved', async () => {
    const { alice, bob } = await openCompany('requestsToClose');
    const [request = {}] = await alice.documents();
    // The total is not revisable. It is dropped on the way in, so the amount remains 553 and the
    // kept version names only the description.
    const new_value = { description: 'Longer trip', total_amount: 1 };
    await alice.body('PUT', `${DESK}/claimheader`, {
      document_id: request.document_id,
      revision_status: 'submitted',
      new_value,
    });
    // Until the revision is approved, readers still get the old text.
    expect((await alice.open(request)).description).toBe('Finished trip');
    await bob.decide('approved');
    expect(await alice.open(request)).toMatchObject({
      description: 'Longer trip',
      total_amount: 553,
      status: 'approved',
      old_version: [{ creation_date: expect.any(Number), new_value: { description: 'Longer trip' } }],
    });
  });
});

describe('submitting', () => {
  it('computes the amounts itself and refuses an incomplete document', async () => {
    const { alice } = await openCompany();
    const forged = claimOf([meal(100, { receipt_currency: 'USD', exchange_rate: 7, claim_amount: 1 })], {
      total_amount: 1,
    });
    // 100 at a rate of 7 makes 700; the amounts of 1 sent with the line and the header are
    // ignored.
    expect((await alice.save(forged)).total_amount).toBe(700);
    await expect(alice.submit(claimOf([meal(10, { receipt_amount: null })]))).rejects.toThrow('Amount');
    await expect(alice.save(claimOf([], { header_type_id: TYPE.payment }))).rejects.toThrow('403');
    // Only the first claim is there: neither refused call left a document behind.
    expect(await alice.documents()).toHaveLength(1);
  });

  // The limits belong to the higher step: 1000 already warns and 5000 already blocks.
  // `ignore_warning` gets past level 1, where the finding is still reported, but not past level
  // 99. The flag itself never comes back in the answer.
  it.each([
    [999.99, 'N', 'submitted', []],
    [1000, 'N', 'incomplete', [1]],
    [1000, 'Y', 'submitted', [1]],
    [5000, 'Y', 'incomplete', [99]],
  ] as const)('a line of %d with ignore_warning %s is %s', async (amount, ignore_warning, status, expected) => {
    const { alice } = await openCompany();
    const answer = await alice.submit(claimOf([meal(amount)], { ignore_warning }));
    expect([answer.status, levels(answer), answer.ignore_warning]).toEqual([status, expected, undefined]);
  });

  it.each([
    [10, 'unlocked', 'submitted'],
    [1000, 'async_submit', 'incomplete'],
  ])('a slow check of %d ends %s', async (amount, lock_status, status) => {
    const { alice } = await openCompany();
    // The description "slow" makes the check outlast the request, so the answer arrives with the
    // document locked.
    const sent = await alice.submit(claimOf([meal(amount)], { description: 'slow' }));
    const check = () => alice.data('POST', 'productapi/duplicate/check', { header_id: sent.header_id });
    expect([sent.lock_status, (await check())['lock_status']]).toEqual(['locked', 'locked']);
    // While the lock lasts, the owner cannot change what is being checked.
    await expect(alice.save(sent)).rejects.toThrow('being checked');

    // Without fake timers this moves only the date. Four seconds on, the lock has run out, and the
    // next check settles the result.
    vi.setSystemTime(Date.now() + 4000);
    // Registered as a hook, so the clock is restored even if an expectation below fails.
    onTestFinished(() => void vi.useRealTimers());
    expect(await check()).toEqual({ lock_status });
    expect((await alice.open(sent)).status).toBe(status);
  });

  it('closes a request unless a rule objects', async () => {
    const { alice } = await openCompany('requestsToClose');
    // Uses `send`, which hands back a refusal as a response, so one request that cannot be closed
    // does not end the loop.
    const statusesAfterClosing = async (query: string) => {
      for (const { document_id } of await alice.documents()) {
        await alice.send('PUT', `productapi/document/v2/one/close/${document_id}${query}`);
      }
      return (await alice.documents()).map(({ status }) => status);
    };
    // The three requests stand for three outcomes: one closes at once, one only when the warning
    // is ignored, and one stays approved either way.
    expect(await statusesAfterClosing('')).toEqual(['closed', 'approved', 'approved']);
    expect(await statusesAfterClosing('?ignore_warning=Y')).toEqual(['closed', 'closed', 'approved']);
  });
});

describe('access', () => {
  it('keeps a document from those whom its route has not reached', async () => {
    const { alice, bob, carol, david, nobody } = await openCompany();
    const sent = await alice.submit(claimOf([meal(10)]));
    // The answer lists nodes that the route has not reached yet, so Carol's id is known before it
    // is her turn.
    const [bobs, carols] = sent.workflow ?? [];
    await expect(nobody.open(sent)).rejects.toThrow('401');
    await expect(bob.open(sent)).resolves.toBeDefined();
    // Kept as functions so that each request starts only when the loop awaits it. Carol is among
    // them because her node is not reached, and Bob because reading as an approver gives no right
    // to write or withdraw. In the last one Alice names Bob as the user, which does not let her
    // decide on his node.
    const forbidden = [
      () => david.open(sent),
      () => carol.open(sent),
      () => carol.body('GET', `${DESK}/claimheader/approve/request/pathid/${carols?.path_id}`),
      () => david.data('POST', 'productapi/masterData/record', { kind: 'claim', id: sent.header_id }),
      () => david.data('POST', 'productapi/valRule/intelligent_auditing/find', { headerId: sent.header_id }),
      () => david.body('GET', `miniapi/quill/converter?token=${david.token}&pathId=${bobs?.path_id}`),
      () => bob.save(sent),
      () => bob.body('PUT', `${DESK}/claimheader/withdraw/${sent.document_id}`),
      () => alice.decide('approved', { path_id: bobs?.path_id, user_id: USER.bob }),
    ];
    for (const attempt of forbidden) await expect(attempt()).rejects.toThrow('403');
    // The node is Carol's own, so this is refused for its timing and not with a 403.
    await expect(carol.decide('approved', { path_id: carols?.path_id })).rejects.toThrow('"resCode":13');
  });

  it('lets a delegate write for the person who allowed it, but not approve for them', async () => {
    const { alice, david, signIn } = await openCompany();
    // David has no permission to act for Alice, while Emma, on the next line, has.
    await expect(signIn('david', 'alice')).rejects.toThrow('403');
    const emma = await signIn('emma', 'alice');
    await emma.save(claimOf([meal(10)]));
    // The chosen sequence sends David's claim to Alice, so that there is something in her inbox to
    // withhold from Emma.
    await david.submit(claimOf([meal(10)], { sequence_array: [[{ user_id: USER.alice }]] }));
    // Emma's claim is in Alice's list, and David's waits in Alice's inbox. Signed in for Alice,
    // Emma still sees an empty one.
    expect([await alice.documents(), await alice.inbox(), await emma.inbox()].map((list) => list.length)).toEqual([
      1, 1, 0,
    ]);
  });
});
