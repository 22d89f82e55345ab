/** Uploads that no client of ours would send. */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import { describe, expect, it } from 'vitest';
import { ACCUMULATION, PAY_METHOD } from '../company/accounting';
import { accountOf } from '../company/accounts';
import { TYPE } from '../company/documentTypes';
import { LINE } from '../company/lineTypes';
import { USER } from '../company/people';
import type { Client } from '../testing/company';
import { claimOf, DESK, meal, openCompany } from '../testing/company';

/**
 * Finds a document by its description in the client's own list and opens it in full. Without a
 * match an empty row is opened, so a wrong description shows up in the test that relies on it.
 */
async function documentCalled(client: Client, description: string): Promise<ClaimHeader> {
  return client.open((await client.documents()).find((row) => row.description === description) ?? {});
}

// Each row gives a line and header with a forged value, and the total that must come out as if it
// had not been sent.
describe('what nobody can enter is not taken from the sender', () => {
  const mileage = { type_id: LINE.mileage, quantity: 10 };
  // The totals show which value was used. Ten units of mileage come to 12, not the 990 that a
  // price of 99 would give, and 10 USD come to 71.23, a rate of 7.123 in place of the sent 99.
  it.each<[string, ClaimLine, ClaimHeader, number]>([
    ['a read-only price', { ...mileage, price: 99 }, {}, 12],
    ['a currency without a column', { ...mileage, receipt_currency: 'GBP', exchange_rate: 9 }, {}, 12],
    ['the reference rate', meal(10, { receipt_currency: 'USD', rate_ref: 99 }), {}, 71.23],
    ['a hidden accumulation type', meal(10, { accumulation_type_id: ACCUMULATION.creditNote }), {}, 10],
    ['the ledger currency', meal(10), { branch_id: null, function_currency: 'GBP', currency_code: 'CNY' }, 0],
    [
      'a read-only rate',
      { type_id: LINE.instalment, receipt_amount: 10, receipt_currency: 'USD', exchange_rate: 99 },
      { header_type_id: TYPE.contractPayment },
      71.23,
    ],
  ])('%s', async (_name, line, header, total) => {
    const { alice } = await openCompany();
    const saved = await alice.save(claimOf([line], header));
    expect(saved.total_amount).toBe(total);
    expect(saved.function_currency).not.toBe('GBP');
    // The forged line is laid over the saved one and sent again, because a second save is computed
    // with the stored content at hand and must not accept the value there either.
    const again = await alice.save({ ...saved, claim_line: [{ ...saved.claim_line?.[0], ...line }] });
    expect(again.total_amount).toBe(total);
  });

  // The upload claims a positive 50 for a refund and describes its receipt falsely; both have to
  // be put right from the expense in the pool.
  it('keeps the sign of a credit note, and shows approvers the true receipts only', async () => {
    const { alice } = await openCompany('receipts');
    const note = (await alice.pool()).find(({ comments }) => comments === 'Minibar refunded');
    // The pool delivers the receipts of an expense as JSON text, so they are parsed to get at a
    // real receipt_id.
    const [{ receipt_id }] = JSON.parse(String(note?.receipts));
    const receipts = [{ receipt_id, amount: 5000, invoice_status: 'Y' }];
    const { total_amount, claim_line } = await alice.save(
      claimOf([
        meal(50, { expense_id: note?.expense_id, accumulation_type_id: ACCUMULATION.expense, receipts }),
        meal(80, { receipts }),
      ]),
    );
    // The refund counts as -50 although 50 was sent: 80 - 50 = 30.
    expect(total_amount).toBe(30);
    // The first line shows the amount and status of the expense's receipt instead of 5000 and 'Y'.
    // The second names no expense, so withReceiptShares leaves it without receipts.
    expect(claim_line?.map((line) => line.receipts)).toMatchObject([[{ amount: 50, invoice_status: 'I' }], undefined]);
  });
});

describe('a submission is refused', () => {
  it('when it takes more from an expense than that is worth', async () => {
    const { alice } = await openCompany('receipts');
    const pool = await alice.pool();
    // Picks an expense from the pool by its amount, so the amounts in the attempts also say which
    // expense is meant.
    const of = (amount: number) => ({ expense_id: pool.find((it) => it.receipt_amount === amount)?.expense_id });
    const byCard = { pay_method_id: PAY_METHOD.companyCard };
    // The second attempt adds up: 439 - 100 = 339, exactly the worth of the expense. It must fail
    // for its negative share, not for its sum.
    const attempts: [ClaimLine[], string][] = [
      [[meal(339, { ...of(339), receipt_currency: 'GBP' })], 'currency differs'],
      [[meal(439, of(339)), meal(-100, { ...of(339), ...byCard })], 'negative'],
      [[meal(1260, { ...of(1260), pay_method_id: PAY_METHOD.ownMoney })], 'paid this order itself'],
    ];
    for (const [lines, reason] of attempts) await expect(alice.submit(claimOf(lines))).rejects.toThrow(reason);
  });

  // Follows one repayment through submission, changes and rejection, to show that the limit holds
  // at each of these entrances.
  it('when it repays more than is left, also after it was rejected or sent back', async () => {
    const { alice, bob, david } = await openCompany('base');
    const advance = await documentCalled(alice, 'Cash for the trade fair');
    const link = { link_header_id: advance.header_id, link_line_id: advance.claim_line?.[0]?.line_id };
    const repaying = (amount: number) => ({ claim_line: [meal(amount, { ...link, type_id: LINE.advance })] });
    // The same repayment from a colleague is refused, though alice may link to this advance.
    await expect(david.submit(claimOf([], repaying(10)))).rejects.toThrow('no longer available');

    const claim = await alice.submit(claimOf([], repaying(1500)));
    await bob.decide('modifying', { path_id: claim.workflow?.[0]?.path_id });
    // Answers the approver's request for changes, with the claim as submitted except for the
    // repaid amount.
    const modify = (amount: number) =>
      alice.body('POST', 'productapi/document/v2/one/modifying', { ...claim, ...repaying(amount) });
    // The limit lies at exactly 2000 although this claim already repays 1500, so the new amount
    // replaces the old one and is not added to it.
    await expect(modify(2000.01)).rejects.toThrow('More is repaid');
    await modify(2000);

    // After the rejection the document goes through an ordinary submission again, where the same
    // limit must apply.
    await bob.decide('rejected');
    await expect(alice.submit({ ...claim, ...repaying(2000.01) })).rejects.toThrow('More is repaid');
  });

  it('when it overdraws a contract, pays the wrong account or claims a trip twice', async () => {
    const { alice } = await openCompany('contractPayments');
    const draft = await documentCalled(alice, 'Second payment');
    // Takes the first and third lines of the draft. The empty defaults satisfy the types if a line
    // were missing.
    const [instalment = {}, , drive = {}] = draft.claim_line ?? [];
    // Each change breaks one rule and leaves the rest of the draft valid. The last one repeats a
    // line within a single claim, so no other document is needed to refuse it.
    const attempts: [ClaimHeader, string][] = [
      [{ claim_line: [{ ...instalment, receipt_amount: 1500.01 }] }, 'left of the contract'],
      [{ supplier_account_id: accountOf(2002) }, 'not that of the payee'],
      [{ claim_line: [drive, drive] }, 'claimed before'],
    ];
    for (const [change, reason] of attempts)
      await expect(alice.submit({ ...draft, ...change })).rejects.toThrow(reason);

    // The unchanged draft goes through after three refusals, so none of them may have left
    // anything claimed or reserved.
    await alice.submit(draft);
    // The ledger line is read from the draft's own link, so the ledger is asked about the very
    // line that the instalment draws on.
    const ids = [(instalment.link_ledger_lines as { ledger_line_id: number }[])[0]?.ledger_line_id];
    expect(await alice.data('POST', 'productapi/ledger/findByIds', { ledger_type: 'line', ids })).toMatchObject({
      page_info: [{ remaining_amount: 2900, payment_ledger_lines: [{ pending_amount: 700, remaining_amount: 800 }] }],
    });
  });
});

// Uses one signature throughout and changes only who is on the following document and whether
// links are open.
it('a link opens the preceding document to those who see the following one, and can be closed', async () => {
  const { alice, david, signIn } = await openCompany('contractPayments');
  const [ivy, draft] = await Promise.all([signIn('ivy'), documentCalled(alice, 'Second payment')]);
  const { header_id, header_id_signature: signature } = draft.link_header as ClaimHeader;
  const follow = (client: Client) => client.body('POST', `${DESK}/claimheader/link`, { signature });
  // Ivy has the signature but no part in the following document yet, so the link stays shut for
  // her.
  await expect(follow(ivy)).rejects.toThrow('403');
  // Zero ids make this a new document of david's that carries over alice's link, which does not
  // give him a right to it.
  await expect(david.save({ ...draft, header_id: 0, document_id: 0, claim_line: [] })).rejects.toThrow('403');

  const closeLinks = (link_close: string) =>
    alice.body('POST', `${DESK}/claimheader/operation`, { type: 'link_close', input: { header_id, link_close } });
  // Closing the links blocks the submission, and opening them again lets the same draft through
  // below.
  await closeLinks('Y');
  await expect(alice.submit(draft)).rejects.toThrow('cannot be linked');
  await closeLinks('N');
  // Putting ivy in sequence_array makes her an approver of the following document, and that is
  // what opens the link for her.
  await alice.submit({ ...draft, sequence_array: [[{ user_id: USER.ivy }]] });
  expect(await follow(ivy)).toMatchObject({ header_id, linked_header: [{ header_id: draft.header_id }] });
});

// Bob, who has the document in his inbox, tries to add alice as the next approver. The expected
// message shows that she is its owner.
it('an approver cannot hand the decision to the owner', async () => {
  const { bob } = await openCompany('richRoute');
  const [{ path_id } = { path_id: 0 }] = await bob.inbox();
  const handOver = { path_id, type: 'P', sequence_target: 2, sequence_array: [[{ user_id: USER.alice }]] };
  await expect(bob.body('POST', `${DESK}/approve/add/v2`, handOver)).rejects.toThrow('their own document');
});

// The scope asks for alice's accounts, yet the search answers with david's single account: the
// caller decides whose accounts are listed, not the request.
it('bank accounts are their holder’s alone', async () => {
  const { david } = await openCompany();
  const search = { type: 'user_account', scope: { user_id: USER.alice } };
  expect(await david.data('POST', 'productapi/masterData/search', search)).toMatchObject([{ user_id: USER.david }]);
});
