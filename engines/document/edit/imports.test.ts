/*
 * These tests run lists of edits against the fixture company and check the claim that comes out.
 * An edit is a pair of path and value; `edit` takes an earlier result, or the promise of one, so a
 * test can go on from where a former run ended. That boundary matters, because a line made in the
 * same run is treated as new while one from an earlier run counts as already filled. The cases
 * cover expenses, linked documents, ledgers, trips, repayments and the start of a new document.
 */
import { describe, expect, test } from 'vitest';
import { DocumentEngine } from '..';
import { create, dataEngine, edit, line, LINE, records, TYPE, valuesOf, VAT } from '../testing/company';

/**
 * Binds an expense to a new line. The promise may go straight into `edit`, so some callers don't
 * await it.
 */
const imported = (expenseId: number) => edit(create(), ['claim_line/__NEXT__/expense_id', expenseId]);

describe('expenses', () => {
  test('fill their line, and take their amounts along when they go', async () => {
    const bound = await imported(100);
    expect(bound.claim.claim_line).toMatchObject([
      {
        type_id: LINE.meal,
        claim_amount: 100,
        tax_amount: 10,
        comments: 'Dinner',
        receipts: [{ receipt_id: 1 }],
        '_DE:itemize_amount_column_name': 'receipt_amount',
      },
    ]);
    // The comment is entered before the second expense is bound, so it has to survive the change,
    // while amount and tax are replaced. Expense 101 is 20 USD, and 142.5 / 20 gives a rate of
    // 7.125.
    const rebound = await edit(bound, ['claim_line/0/comments', 'Mine'], ['claim_line/0/expense_id', 101]);
    expect(rebound.claim.claim_line).toMatchObject([{ claim_amount: 142.5, tax_amount: 0, comments: 'Mine' }]);
    // Clearing the id takes the amount away and puts the currency back to CNY, but the line itself
    // stays.
    const { claim } = await edit(rebound, ['claim_line/0/expense_id', null]);
    expect(claim).toMatchObject({ total_amount: 0, claim_line: [{ expenses: null, receipt_currency: 'CNY' }] });
  });

  test('without a line type they keep their amount until one is chosen', async () => {
    // Expense 101 brings no line type, so the line has to show its amount through the columns of
    // an untyped line.
    const untyped = await imported(101);
    expect(untyped.config.claim_line?.[0]?.columns.list).toContain('receipt_amount');
    const { claim } = await edit(untyped, ['claim_line/0/type_id', LINE.flight]);
    expect(claim.claim_line).toMatchObject([{ receipt_amount: 20, receipt_currency: 'USD', claim_amount: 142.5 }]);
  });

  test('are split by their items only when those add up', async () => {
    // The split is a command in the guise of a field: `setLineField` acts on the name and ignores
    // the value 1.
    const split = (id: number) => edit(imported(id), ['claim_line/__LAST__/_DE:try_auto_split', 1]);
    // The items 70.01 and 29.99 make up the full 100, so the one line becomes two.
    expect((await split(100)).claim.claim_line).toMatchObject([
      { type_id: LINE.flight, receipt_amount: 70.01, tax_amount: 7, comments: 'Fare' },
      { type_id: LINE.meal, receipt_amount: 29.99, item_index: 1 },
    ]);
    // The items of expense 101 don't match its amount, so the line stays whole at 20.
    expect(valuesOf(await split(101), 'receipt_amount')).toEqual([20]);
    // The item is chosen before the expense is bound, so the line takes 29.99 and not 100. The
    // index counts from 0: 1 is the second item.
    const chosen = await edit(create(), ['claim_line/__NEXT__/item_index', 1], ['claim_line/__LAST__/expense_id', 100]);
    expect(chosen.claim.total_amount).toBe(29.99);
    // A whole line is given here. Binding the expense would bring 100, but `appendRecord` puts the
    // caller's fields back afterwards, so 40 stays.
    const share = await edit(create(), ['claim_line/__NEXT__', { expense_id: 100, receipt_amount: 40 }]);
    expect(share.claim.total_amount).toBe(40);
  });

  test('are shared out evenly, with their tax and the tax that is transferred out', async () => {
    const base = await imported(100);
    // The copied line already carries its expense record, so appending it doesn't bind the expense
    // again. Its identity fields are left behind, which gives each copy an id of its own.
    const copy: [string, unknown] = ['claim_line/__NEXT__', base.claim.claim_line?.[0]];
    // Three lines claim expense 100 by the time it is shared out. The transferred tax is asked for
    // last, when the shares and the fourth line are in place.
    const shared = await edit(
      base,
      copy,
      copy,
      ['__VIRTUAL__/__EVENLY_APPORTION_EXPENSE__', { expense_id: 100 }],
      line(LINE.meal, { receipt_amount: 106, tax_code_id: VAT.undeductible }),
      ['_DE:calculate_trans_tax_amounts', 'id'],
    );
    // 100 / 3 leaves one cent over, which goes to the second line: 33.33 + 33.34 + 33.33 = 100.
    // The tax of 10 is divided the same way.
    expect(valuesOf(shared, 'receipt_amount')).toEqual([33.33, 33.34, 33.33, 106]);
    expect(valuesOf(shared, 'tax_amount')).toEqual([3.33, 3.34, 3.33, 6]);
    // The shares transfer out 1 in total. On the undeductible line the whole tax of 6 goes.
    expect(valuesOf(shared, 'trans_tax_amount')).toEqual([0.33, 0.34, 0.33, 6]);
    // An empty text is read as null, and `withReceiptAmount` makes that 0 because the line has an
    // expense.
    expect(valuesOf(await edit(shared, ['claim_line/0/receipt_amount', '']), 'receipt_amount')[0]).toBe(0);
  });

  test('an edited record changes the line that claims all of it, and no share', async () => {
    // A record under `expenses` refreshes the expense that the line carries; it doesn't bind
    // another one.
    const changed: [string, unknown] = ['claim_line/0/expenses', { ...records.expense[100], receipt_amount: 120 }];
    const whole = await edit(imported(100), changed);
    // With 40 of 100 claimed the line is only a share, so the new amount of 120 must not reach it.
    // The record it carries is still updated.
    const share = await edit(imported(100), ['claim_line/0/receipt_amount', 40], changed);
    expect([whole.claim.total_amount, share.claim.total_amount]).toEqual([120, 40]);
    expect(share.claim.claim_line?.[0]?.expenses?.receipt_amount).toBe(120);
  });

  test('a record that was read again brings only what has changed of it, and leaves what was entered on its line', async () => {
    const entered = { tax_amount: 6, comments: 'With a client' };
    const edits = Object.entries(entered).map(([name, value]): [string, unknown] => [`claim_line/0/${name}`, value]);
    // Months count from 0 in `Date.UTC`, so this is 2 February. Only the date differs from the
    // bound record; its tax of 10 is unchanged and so must not replace the 6 that was entered.
    const corrected = { ...records.expense[100], receipt_date: Date.UTC(2024, 1, 2) };
    const { claim } = await edit(imported(100), ...edits, ['claim_line/0/expenses', corrected]);
    expect(claim.claim_line).toMatchObject([{ ...entered, receipt_date: corrected.receipt_date, expenses: corrected }]);
  });
});

describe('links', () => {
  test('a preceding header fills what is empty, and the rest only with the override', async () => {
    const link = async (description: string, linkOverride = false) => {
      // The description is set before the link, so the takeover meets either an empty or a filled
      // field.
      const { claim } = await edit(
        create(TYPE.claim, { linkOverride }),
        ['description', description],
        ['link_header_id', 200],
      );
      return claim;
    };
    expect(await link('')).toMatchObject({ description: 'Fair', link_header: { header_id: 200 } });
    expect([(await link('Mine')).description, (await link('Mine', true)).description]).toEqual(['Mine', 'Fair']);
  });

  test('a document that comes with the edits is not fetched', async () => {
    const document = { header_id: 999, header_type_id: TYPE.request };
    // The id comes first and the document only with the next edit, yet the run must succeed with
    // the document handed over.
    const linked = await edit(create(), ['link_header_id', 999], ['link_header', document]);
    // `toBe` compares identity: the claim holds the very object that was passed in, not a copy.
    expect(linked.claim.link_header).toBe(document);
    expect((await edit(linked, ['link_header_id', null])).claim.link_header).toBeNull();
  });

  test('several headers are listed once each', async () => {
    // The second edit finds 300 already listed and adds nothing.
    const linked = await edit(create(), ['link_header_list/__NEXT__', 300], ['link_header_list/__NEXT__', 300]);
    expect(linked.claim).toMatchObject({ link_header_list: [300], link_header_array: [{ header_id: 300 }] });
    const { claim } = await edit(linked, ['link_header_list/0', null]);
    expect(claim).toMatchObject({ link_header_list: [], link_header_array: [] });
  });

  test('linked lines come once, and their document goes with the last of them', async () => {
    const order: [string, unknown] = ['link_line/__NEXT__', records.claim[400]];
    const linked = await edit(create(), order, order);
    expect(linked.claim).toMatchObject({
      link_line: [{ header_id: 400 }],
      claim_line: [{ link_header_id: 400, link_line_id: 401, claim_amount: 71.25, comments: 'Lunch' }],
    });
    // The deleted line was the only one that linked document 400, so the document leaves
    // `link_line` too.
    expect((await edit(linked, ['claim_line/0', null])).claim.link_line).toEqual([]);
  });

  test('linking a line keeps the amount that was entered', async () => {
    const base = await edit(create(), line(LINE.meal, { receipt_amount: 3 }));
    // This is a second run, so the line no longer counts as new and its 3 stays; only the empty
    // comment is filled. The header id has to precede the line id, or `withLinkedLine` throws.
    const { claim } = await edit(base, ['claim_line/0/link_header_id', 200], ['claim_line/0/link_line_id', 201]);
    expect(claim.claim_line).toMatchObject([{ claim_amount: 3, comments: 'Lunch' }]);
  });

  test('the ledger of a change outlasts an upload', async () => {
    const link = { ledger_header_id: 700, ledger_config_id: 1, change_flag: 'C' };
    const { claim } = await edit(create(), ['_link_ledger_id', link]);
    // Dropping the underscored name imitates the upload. The link has to come back from
    // `link_ledger_id`.
    const reopened = await DocumentEngine.modifyClaim({ ...claim, _link_ledger_id: undefined }, [], { dataEngine });
    expect(reopened.claim._link_ledger_id).toEqual(link);
  });
});

test('a trip replaces the distance of the line, which keeps it when the trip is unbound; another type frees the trip', async () => {
  // The entered 3 gives way to the trip's 12.5. The amount of 12.56 fits a rate of 1.005, as do
  // the 2 and 2.01 in the last test.
  const bound = await edit(
    create(),
    line(LINE.mileage),
    ['claim_line/0/quantity', 3],
    ['claim_line/0/trip_record_id', 800],
  );
  expect(bound.claim.claim_line).toMatchObject([{ trip_record_vo: { id: 800 }, claim_amount: 12.56 }]);
  const { claim } = await edit(bound, ['claim_line/0/trip_record_id', null]);
  expect(claim.claim_line).toMatchObject([{ trip_record_vo: null, quantity: 12.5 }]);
  // The meal type has no column for the trip, so `withType` drops the field altogether: the value
  // is undefined, not null.
  const retyped = await edit(bound, ['claim_line/0/type_id', LINE.meal]);
  expect(valuesOf(retyped, 'trip_record_id')).toEqual([undefined]);
});

test('a repayment is offset against the claim, and due in cash beyond it', async () => {
  const repaying = await edit(
    create(),
    line(LINE.meal, { receipt_amount: 100 }),
    ['claim_line/__NEXT__/type_id', LINE.advance],
    ['claim_line/__LAST__/link_header_id', 50],
    ['claim_line/__LAST__/link_line_id', 500],
    ['description', 'x'],
  );
  // The repayment is 299.9. The claim of 100 absorbs 100 of it, and 299.9 - 100 = 199.9 is due in
  // cash.
  expect(repaying.claim).toMatchObject({ total_amount: 100, total_pay_amount: 0, '_DE:total_cash_return': 199.9 });
  expect(repaying.claim.claim_line?.[1]).toMatchObject({
    receipt_amount: 299.9,
    '_DE:advanced_amount': 1000,
    '_DE:offset_amount': 100,
    '_DE:cash_return': 199.9,
  });
  // Now the claim exceeds the repayment: all of 299.9 is offset and 400 - 299.9 = 100.1 is paid
  // out.
  const larger = await edit(repaying, ['claim_line/0/receipt_amount', 400]);
  expect([larger.claim.total_pay_amount, valuesOf(larger, '_DE:offset_amount')[1]]).toEqual([100.1, 299.9]);
  // 300 is 0.1 more than is left of the advance. The edit is accepted, and only the check reports
  // it.
  const excessive = await edit(larger, ['claim_line/1/receipt_amount', 300]);
  expect(await excessive.engine.checkClaim()).toMatchObject([
    { message: 'More is repaid than is left of the advance' },
  ]);
});

test('a new document starts from all that it is given, except the modifications', async () => {
  const { claim } = await DocumentEngine.createClaim(
    {
      header_type_id: TYPE.claim,
      linking_header_id: 200,
      init_claim: { contract_num: 'C-1', claim_line: [{ type_id: LINE.mileage, quantity: 2 }] },
      init_modifications: [{ path: 'contract_num', value: 'C-2' }],
      expense_ids: [100],
      serial_ids: [600],
      linking_ledger_id: [{ ledger_type: 'ledger_header', id: 700, ledger_config_id: 1 }],
    },
    { dataEngine },
  );
  // `contract_num` stays C-1, which shows that `init_modifications` is not applied here.
  expect(claim).toMatchObject({ link_header_id: 200, description: 'Fair', contract_num: 'C-1', total_amount: 197.01 });
  // The lines come in a fixed order: given, expense, serial, ledger. The ledger reference has no
  // `ledger_header_id`, so its line is flagged U and not C.
  expect(claim.claim_line).toMatchObject([
    { receipt_amount: 2.01 },
    { expense_id: 100 },
    { type_id: LINE.flight, trans_serial: { serial_id: 600 }, comments: 'Transfer' },
    { receipt_amount: 40, link_ledger_lines: [{ ledger_line_id: 702, ledger_config_id: 1, change_flag: 'U' }] },
  ]);
});
