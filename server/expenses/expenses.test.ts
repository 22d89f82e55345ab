/*
 * Drives the expense pool from end to end through test clients: capturing, correcting, forwarding,
 * use in a claim and grouping. Records come from typeIn, a capture or a named scenario, and
 * results are mostly read back from the pool as its holder sees it. Reading is not neutral, since
 * looks at the pool are what moves recognition on, so the number and order of pool calls matter
 * while a record is being recognised.
 */
import type { UploadedFile } from '@contract/demo';
import { describe, expect, it } from 'vitest';
import { USER } from '../company/people';
import type { Client } from '../testing/company';
import { claimOf, DESK, meal, openCompany } from '../testing/company';

/**
 * Returns the id of the first record in the pool, so it counts on a new record being listed first.
 * Fields in `more` are spread last and override the defaults; with a receipt_id among them the
 * call corrects that receipt instead of adding one, and the tests then ignore the returned id.
 */
async function typeIn(person: Client, amount: number, more = {}) {
  const receipt = { invoice_type: '99', amount, currency: 'CNY', receipt_date: Date.now(), ...more };
  await person.body('POST', `${DESK}/expense/receipt/update`, { input: JSON.stringify(receipt) });
  return (await person.pool())[0]?.expense_id;
}

describe('capturing', () => {
  it('keeps the file, and recognises it after a few looks at the pool', async () => {
    const { alice } = await openCompany();
    const form = new FormData();
    // The name decides the outcome, not the content: readPicture takes "hotel" for the kind of
    // receipt and 1060.00 for the amount.
    form.set('file', new File(['picture'], 'hotel 1060.00.png'));
    const headers = { Authorization: `Bearer ${alice.token}` };
    const file: UploadedFile = await (
      await fetch(`${alice.url}demo/files`, { method: 'POST', headers, body: form })
    ).json();
    expect(await (await fetch(`${alice.url}demo/files/${file.attachment_url}`)).text()).toBe('picture');

    await alice.body('POST', 'demo/capture', { file });
    // The two looks run one after the other and find nothing usable. The third asks for status R
    // and still sees the record waiting; the fourth finds it recognised, with 60 of the 1060 as
    // tax.
    expect([await alice.pool(), await alice.pool()]).toEqual([[], []]);
    expect(await alice.pool({ status: undefined, invoice_status: 'R', page_size: 1 })).toHaveLength(1);
    expect(await alice.pool()).toMatchObject([{ invoice_status: 'Y', receipt_amount: 1060, tax_amount: 60 }]);
  });

  it('refuses what is no invoice, an unknown invoice, and one that a colleague has entered', async () => {
    const { alice, david } = await openCompany();
    const enter = (person: Client, No: string) =>
      person.body('POST', `${DESK}/fapiao/add/receipt`, { No, Code: '3100211130', Date: '20250602', Amount: '100' });
    await expect(alice.body('POST', 'demo/capture', { code: 'hello' })).rejects.toThrow('not the code of an invoice');
    await expect(enter(alice, '12340000')).rejects.toThrow('does not know');
    // David's entry has to come before the refusals below, which need the number to be taken.
    await enter(david, '12345678');
    await expect(enter(alice, '12345678')).rejects.toThrow('entered before');
    // The scanned code carries the same invoice number, and readCode runs into requireNewInvoice
    // just as typing it in does.
    await expect(
      alice.body('POST', 'demo/capture', { code: '01,01,3100211130,12345678,100,20250602,' }),
    ).rejects.toThrow('entered before');
    // The 100 entered comes back as 106, so for this invoice the entered amount is not the
    // receipt's total. One match also shows that the refused attempts added nothing to david's
    // pool.
    expect(await david.pool()).toMatchObject([{ receipt_amount: 106 }]);
  });

  it('makes a failed record usable once it is corrected', async () => {
    const { alice } = await openCompany('recognising');
    const [failed] = await alice.pool({ status: 'error', invoice_status: 'F' });
    const [{ receipt_id }] = JSON.parse(`${failed?.receipts}`);
    await alice.body('POST', `${DESK}/fapiao/update/receipt`, {
      receipt_id,
      No: '24312000000012340001',
      Date: '20250602',
      Amount: 212,
    });
    // The same expense_id shows that the correction repaired the failed record in place rather
    // than adding another.
    expect(await alice.pool()).toMatchObject([{ expense_id: failed?.expense_id, receipt_amount: 212 }]);
  });
});

describe('a record', () => {
  it('changes hands when it is forwarded, and comes back unless it was used', async () => {
    const { alice, bob, david } = await openCompany();
    const id = await typeIn(alice, 50);
    const act = (person: Client, action: string) =>
      person.body('POST', `${DESK}/update/${action}`, { expense_id: [id], goal_created_by: USER.david });
    // Bob neither captured the record nor holds it.
    await expect(act(bob, 'receiptgiving')).rejects.toThrow('403');
    await act(alice, 'receiptgiving');
    expect(await alice.pool()).toEqual([]);
    expect(await alice.pool({ status: 'null', giving: 'true' })).toMatchObject([
      { created_by: USER.david, submit_user: USER.alice },
    ]);
    // Alice captured the record but david holds it now, and bindExpenses goes by the holder.
    await expect(alice.save(claimOf([meal(50, { expense_id: id })]))).rejects.toThrow('400');
    await act(alice, 'receiptgivingcancel');
    expect(await david.pool()).toEqual([]);

    await act(alice, 'receiptgiving');
    // As holder, david may use the record in his own claim. That sets usedBy, and from then on
    // alice cannot take it back.
    await david.save(claimOf([meal(50, { expense_id: id })]));
    await expect(act(alice, 'receiptgivingcancel')).rejects.toThrow('already used');
  });

  it('belongs to one document at a time', async () => {
    const { alice } = await openCompany();
    const expense_id = await typeIn(alice, 50);
    // Two lines share one expense of 50, split into 20 and 30. bindExpenses reduces the repeated
    // id to one, so this is not a double use; each line keeps its own amount while the expense and
    // its receipt still show 50.
    const claim = claimOf([meal(20, { expense_id }), meal(30, { expense_id })]);
    const saved = await alice.save(claim);
    expect(saved.claim_line?.[1]).toMatchObject({
      receipt_amount: 30,
      expenses: { receipt_amount: 50 },
      receipts: [{ amount: 50 }],
    });
    expect(await alice.pool({ status: 'used' })).toMatchObject([{ document_num: saved.document_num }]);
    // Without the saved header id this counts as a new document, so the expense already belongs to
    // another one.
    await expect(alice.save(claim)).rejects.toThrow('already used');
    await expect(
      alice.body('POST', `${DESK}/expense/delete`, { input: `{"expense_id":"${expense_id}"}` }),
    ).rejects.toThrow('already used');

    // Saving without lines frees the expense, because bindExpenses releases what the stored lines
    // used before it binds the new ones.
    await alice.save({ ...saved, claim_line: [] });
    expect(await alice.pool()).toHaveLength(1);
  });

  it('is grouped with others of its currency, credit notes counting against it', async () => {
    const { alice } = await openCompany();
    // The red-letter receipt counts as negative: 0.3 - 0.1 must come to exactly 0.2, whereas plain
    // floating-point subtraction gives 0.19999999999999998.
    const ids = [await typeIn(alice, 0.3), await typeIn(alice, 0.1, { red_letter_flag: 'Y' })];
    const foreign = await typeIn(alice, 5, { currency: 'USD' });
    const group = (expense_id: unknown[]) =>
      alice.body('POST', 'productapi/receiptCombination/receiptMerge', { expense_id });
    // The refusal must leave all three records untouched, or grouping the first two right after it
    // would fail.
    await expect(group([...ids, foreign])).rejects.toThrow('different currencies');
    await group(ids);
    const pool = await alice.pool();
    expect(pool.map(({ receipt_amount }) => receipt_amount)).toEqual([0.2, 5]);
    const [receipt] = JSON.parse(`${pool[0]?.receipts}`);
    // The spread receipt brings its receipt_id, so this corrects one receipt inside the group,
    // whose other receipt is still in CNY.
    await expect(typeIn(alice, 0.3, { ...receipt, currency: 'USD' })).rejects.toThrow('different currencies');
  });

  it('keeps what a correction does not name, but for the columns of its type', async () => {
    const { alice } = await openCompany('flightItinerary');
    const read = async () => JSON.parse(`${(await alice.pool())[0]?.receipts}`)[0];
    const { receipt_id, invoice_detail, blacklist_flag } = await read();
    await typeIn(alice, 9, { receipt_id, invoice_type: '27', comments: 'Mine' });
    expect(await read()).toMatchObject({ amount: 9, comments: 'Mine', invoice_detail, blacklist_flag });
    // The correction did not name flight_detail either, yet it goes, as a column that the new type
    // does not have.
    expect(await read()).not.toHaveProperty('flight_detail');
    const ofOtherType = { tax_amount: 1, shop_name: 'Deli' };
    // No type is named here, so the default '99' of typeIn applies, under which both extra fields
    // are kept until the next call returns to '27'.
    await typeIn(alice, 9, { receipt_id, ...ofOtherType });
    expect(await read()).toMatchObject(ofOtherType);
    await typeIn(alice, 9, { receipt_id, invoice_type: '27', comments: 'Mine' });
    for (const name of Object.keys(ofOtherType)) expect(await read()).not.toHaveProperty(name);
    // Turning the receipt into an invoice replaces its amount, 9 becoming 106, but keeps the
    // comment typed in before.
    const invoice = { receipt_id, No: '24312000000012345678', Date: '20250602', Amount: '106' };
    await alice.body('POST', `${DESK}/fapiao/update/receipt`, invoice);
    expect(await read()).toMatchObject({ amount: 106, comments: 'Mine' });
  });
});
