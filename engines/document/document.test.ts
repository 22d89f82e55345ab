/*
 * Drives the document engine against the data source of testing/company and checks the claim,
 * columns, misc, info and faults that come out. A test typically builds a state with create,
 * passes path and value pairs through edit and compares the result. Several edit one earlier state
 * more than once, which works because a run leaves its starting state as it was. Uploads start
 * from a plain claim through recomputeDocument.
 */
import type { ClaimHeader } from '@contract/claim';
import type { ColumnTransformer } from '@contract/engine';
import { describe, expect, test, vi } from 'vitest';
import { DocumentEngine, DocumentError, recomputeDocument } from '.';
import { DAY, HOUR } from './days';
import { Handle } from './run';
import * as company from './testing/company';

const { BRANCH, column, create, dataEngine, edit, GUESTS, line, LINE, MARCH_1, TYPE, valuesOf } = company;

/** What reaches the server: no nulls, no names with a leading underscore, no embedded expenses. */
const uploaded = (claim: ClaimHeader): ClaimHeader =>
  JSON.parse(
    JSON.stringify(claim, (name, value) =>
      name.startsWith('_') || name === 'expenses' ? undefined : (value ?? undefined),
    ),
  );

describe('handles', () => {
  test('each stands for its own state, and what an edit leaves alone keeps its identity', async () => {
    const base = await edit(create(), line(LINE.meal, { receipt_amount: 1 }), line(LINE.meal, { receipt_amount: 2 }));
    const one = await edit(base, ['claim_line/0/receipt_amount', 10]);
    const other = await edit(base, ['claim_line/0', null]);
    expect([base, one, other].map(({ claim }) => claim.total_amount)).toEqual([3, 12, 2]);
    // toBe compares references. A line that was not edited has to be the same object, even when a
    // deletion moves it from index 1 to 0.
    expect(one.claim.claim_line?.[1]).toBe(base.claim.claim_line?.[1]);
    expect(other.claim.claim_line?.[0]).toBe(base.claim.claim_line?.[1]);
    expect(one.config).toBe(base.config);
    expect(one.misc).toBe(base.misc);
    expect(base.engine.getClaimData().claim).toBe(base.claim);
  });

  // Among the paths, first is no position, a/b makes a fourth segment, __LAST__ on an empty array
  // points at -1, and an unknown _DE: name is neither command nor header field. Other rows fail on
  // their value, such as 1,5 for an amount.
  test.each([
    ['nowhere/0/field', 1],
    ['claim_line/first/comments', 'x'],
    ['claim_line/0/a/b', 1],
    ['claim_line/0/__proto__', {}],
    ['claim_line/0/receipt_amount', '1,5'],
    ['claim_line/0/type_id', LINE.retired],
    ['claim_line/0/expense_id', 999],
    ['custom_line/__NEXT__/type_id', 999],
    ['custom_line/__LAST__/user_id', 7],
    ['time_line/__NEXT__/day_number', 1],
    ['_DE:no_such_command', 1],
    ['header_type_id', TYPE.leave],
  ])('%s = %j rejects the whole run', async (path, value) => {
    const base = await edit(create(), line(LINE.meal, { receipt_amount: 1 }));
    // The good edit comes first, so a rejected run that left it behind would show 5 instead of 1
    // below.
    await expect(edit(base, ['claim_line/0/receipt_amount', 5], [path, value])).rejects.toThrow(DocumentError);
    expect((await edit(base)).claim.total_amount).toBe(1);
  });

  test('edits answer at once, and the records of a run are fetched side by side', async () => {
    const asked: unknown[] = [];
    const getDataById = vi.fn(async (kind: string, id: string | number) => {
      asked.push(`${kind} ${id}`);
      await Promise.resolve();
      // The await above lets the second request start before the first goes on. Fetching one after
      // the other would leave a single entry in asked here and fail.
      expect(asked).toHaveLength(2);
      return dataEngine.getDataById<never>(kind, id);
    });
    const base = await create(TYPE.claim, { dataEngine: { ...dataEngine, getDataById } });
    expect(base.engine.modifyClaim([{ path: 'description', value: 'x' }])).not.toBeInstanceOf(Promise);
    await edit(base, ['claim_line/__NEXT__/expense_id', 100], ['claim_line/__NEXT__/expense_id', 101]);
    expect(asked).toEqual(['typed_expense:1 100', 'typed_expense:1 101']);
  });
});

describe('lines and columns', () => {
  test('paths append, address and delete lines, and the column sets stay aligned', async () => {
    // Positions at or past the end append, so 1 and 9 act like __NEXT__ here. That gives mileage,
    // meal and flight at 0 to 2, __LAST__ reaches the flight, and deleting 0 leaves meal and
    // flight. Deleting 100000 changes nothing instead of failing.
    const result = await edit(
      create(),
      ['claim_line/__NEXT__/type_id', LINE.mileage],
      ['claim_line/1/type_id', String(LINE.meal)],
      ['claim_line/9/type_id', LINE.flight],
      ['claim_line/__LAST__/comments', 'last'],
      ['claim_line/0', null],
      ['claim_line/100000', null],
      ['custom_line/__NEXT__', { type_id: GUESTS, user_id: 8 }],
      ['budget_line/__NEXT__/_DE:id', '1'],
      ['budget_line/__NEXT__/_DE:id', '1'],
    );
    expect(result.claim.claim_line).toMatchObject([
      { type_id: LINE.meal, charge_user: 7 },
      { internal_type: 'flight', comments: 'last' },
    ]);
    expect(result.config.claim_line?.map(({ columns }) => 'customer' in columns.hash)).toEqual([true, false]);
    expect(result.claim[`_DE:custom_block_summary:${GUESTS}`]).toBe('1 guests');
    expect(new Set(result.claim.budget_line?.map((each) => each['_DE:id'])).size).toBe(2);
    expect(result.misc).toMatchObject({
      validNormalType: [LINE.meal, LINE.mileage, LINE.flight],
      validAdvanceType: [LINE.advance],
      validTypeWithExpense: [LINE.meal, LINE.flight],
    });
  });

  test('an appended copy of a line gets ids of its own', async () => {
    const stored = {
      header_type_id: TYPE.claim,
      claim_line: [{ line_id: 5, type_id: LINE.meal, fin_claim_amount: 1 }],
    };
    const base = await DocumentEngine.modifyClaim(stored, [], { dataEngine });
    // The appended value is the stored line with its ids still in it. The copy must lose line_id
    // and fin_claim_amount and get another _DE:id, or two lines would pass for the same one.
    const result = await edit(base, ['claim_line/__NEXT__', base.claim.claim_line?.[0]]);
    expect(valuesOf(result, 'line_id')).toEqual([5, undefined]);
    expect(valuesOf(result, 'fin_claim_amount')).toEqual([1, undefined]);
    expect(new Set(valuesOf(result, '_DE:id')).size).toBe(2);
  });

  test('what was picked from a list goes when another takes its place', async () => {
    const base = await edit(create(), ['branch_id', BRANCH.home], ['branch_account_id', 5], ['description', 'Rent']);
    expect(base.claim['branch_account_id']).toBe(5);
    expect((await edit(base, ['branch_id', BRANCH.abroad])).claim['branch_account_id']).toBeNull();
  });

  test('rules follow the values of each line', async () => {
    const { config } = await edit(create(), line(LINE.meal), line(LINE.meal), ['claim_line/1/with_guests', 'Y']);
    const [plain, hosted] = config.claim_line?.map(({ columns }) => columns.hash['customer']) ?? [];
    expect([plain?.hidden_flag, plain?.required_flag]).toEqual(['Y', undefined]);
    expect([hosted?.hidden_flag, hosted?.required_flag]).toEqual([undefined, 'Y']);
  });

  test('the transformer has the last word on every part, and only in its own run', async () => {
    // The hint spells out which part and line type the transformer was called for. The read_only
    // of comments is set after the given column is spread, so N replaces the Y that readOnly
    // brings.
    const columnTransformer: ColumnTransformer = (given, { type, lineTypeId = '' }) => ({
      ...given,
      hint: `${type}${lineTypeId}`,
      ...(given.application_column_name === 'comments' && { read_only: 'N' }),
    });
    const edits = [line(LINE.meal), ['custom_line/__NEXT__/type_id', GUESTS] as [string, unknown]];
    const { config, claim } = await edit(create(TYPE.claim, { readOnly: true, columnTransformer }), ...edits);
    expect(config.columns?.hash['description']).toMatchObject({ hint: 'Header', read_only: 'Y' });
    expect(config.claim_line?.[0]?.columns.hash['comments']).toMatchObject({
      hint: `Line${LINE.meal}`,
      read_only: 'N',
    });
    expect(config.custom_line?.[0]?.columns.hash['user_id']?.hint).toBe(`CustomLine${GUESTS}`);
    // This run gets neither readOnly nor the transformer, so a read_only on description could only
    // have leaked from the run before.
    const plain = await DocumentEngine.modifyClaim(claim, [], { dataEngine });
    expect(plain.config.columns?.hash['description']).not.toHaveProperty('read_only');
  });

  test('a revision opens its columns in a read-only document, which also shows its submission date', async () => {
    const literals = { headerColumns: { submit_date: 'Submitted' } };
    const base = await create(TYPE.claim, { readOnly: true, literals });
    const { config } = await edit(base, ['submit_date', MARCH_1], ['new_version', { revision_status: 'incomplete' }]);
    expect(base.config.columns?.list).not.toContain('submit_date');
    expect(config.columns?.hash).toMatchObject({
      submit_date: { end_user_column_name: 'Submitted' },
      description: { read_only: 'N' },
      contract_num: { read_only: 'Y' },
    });
  });

  test('durations choose the standard', async () => {
    const short = await edit(
      create(),
      line(LINE.flight, { start_datetime: MARCH_1, end_datetime: MARCH_1 + 1.5 * HOUR }),
    );
    // The same line grows from 1.5 to 7 hours and must choose again: the price of 2000 belongs to
    // the short flight, the classes C and Y to the long one.
    const long = await edit(short, ['claim_line/0/end_datetime', MARCH_1 + 7 * HOUR]);
    expect(short.claim.claim_line).toMatchObject([{ duration_hour: 1.5, standard_price: 2000 }]);
    expect(long.claim.claim_line).toMatchObject([{ standard_id: 1, standard_flight_class: ['C', 'Y'] }]);
    expect(valuesOf(await edit(long, ['claim_line/0/type_id', LINE.meal]), 'standard_id')).toEqual([undefined]);
  });

  test('a period brings one time line for each working day and keeps what was entered', async () => {
    const period = (days: number): [string, string] => ['start_end_datetime', `${MARCH_1},${MARCH_1 + days * DAY}`];
    // 1 March 2024 is a Friday, so three days reach Monday and bring two lines. With four days
    // Tuesday joins them, and the half day entered for Friday stays: 0.5 + 1 + 1 = 2.5 days, at 8
    // hours a day 20 hours.
    const first = await edit(create(TYPE.leave), period(3), ['time_line/0/day_number', '0.5']);
    const { claim } = await edit(first, period(4));
    expect(claim.time_line?.map((day) => day.line_date)).toEqual(['2024-03-01', '2024-03-04', '2024-03-05']);
    expect(claim).toMatchObject({ leave_day: 2.5, hour_number: 20, end_datetime: MARCH_1 + 4 * DAY });
    await expect(edit(first, period(400))).rejects.toThrow('longer than a year');
  });

  test.each([
    ['an unknown type', []],
    ['a malformed formula', [column('a', 'amount', { formula: '1 +' })]],
    ['formulas in a circle', [column('a', 'amount', { formula: '&b' }), column('b', 'amount', { formula: '&a' })]],
  ])('%s is refused', async (_, columns) => {
    const source = company.sourceOf(columns.length > 0 ? [{ type_id: 9, columns }] : []);
    await expect(create(9, { dataEngine: source })).rejects.toThrow(DocumentError);
  });
});

describe('amounts', () => {
  test('totals count credit notes, company payments and tax, to the cent', async () => {
    // 1,130. is read as 1130, while 1,5 is refused in the table further up: a comma may group
    // thousands but not stand for the decimal point.
    const result = await edit(
      create(),
      line(LINE.meal, { receipt_amount: '1,130.', tax_code_id: company.VAT.deductible }),
      line(LINE.meal, { receipt_amount: 0.1, accumulation_type_id: company.CREDIT_NOTE }),
      line(LINE.meal, { receipt_amount: 0.2, pay_method_id: company.COMPANY_CARD }),
      line(LINE.mileage, { quantity: 1 }),
    );
    expect(valuesOf(result, 'claim_amount')).toEqual([1130, 0.1, 0.2, 1.01]);
    // The total is 1130 - 0.1 + 0.2 + 1.01 = 1131.11. Without the 0.2 on the company card 1130.91
    // is to be paid, and without the tax of 130 the net is 1001.11. The meals field ignores the
    // credit note's sign: 1130 + 0.1 + 0.2 = 1130.3.
    expect(result.claim).toMatchObject({
      total_amount: 1131.11,
      total_pay_amount: 1130.91,
      total_tax_amount: 130,
      total_net_amount: 1001.11,
      meals: 1130.3,
    });
    const halved = await edit(result, ['claim_line/0/receipt_amount', 565]);
    expect(halved.claim.total_tax_amount).toBe(65);
    expect(valuesOf(halved, 'per_cent')[3]).toBe(0.2);
  });

  test('a line of another type keeps no tax that it cannot show', async () => {
    // Mileage has no tax_amount column, and its price is read-only with a default. The tax of 3
    // must therefore drop out of the total, and the price of 99 must give way to 1.2.
    const taxed = company.sourceOf([
      {
        type_id: 1,
        exp_type_assign: [
          {
            line_type_id: LINE.meal,
            columns: [company.column('tax_amount', 'amount'), company.column('price', 'amount')],
          },
          {
            line_type_id: LINE.mileage,
            columns: [company.column('price', 'amount', { read_only: 'Y', default_value: 1.2 })],
          },
        ],
      },
    ]);
    const meal = edit(
      create(1, { dataEngine: taxed }),
      line(LINE.meal, { receipt_amount: 50, tax_amount: 3, price: 99 }),
    );
    const { claim } = await edit(meal, ['claim_line/0/type_id', LINE.mileage]);
    expect(claim).toMatchObject({ total_tax_amount: 0, claim_line: [{ price: 1.2 }] });
  });

  test('the rate follows currency and date until the user enters one', async () => {
    const dollars = await edit(create(), line(LINE.meal, { receipt_amount: 10.2 }), [
      'claim_line/0/receipt_currency',
      'USD',
    ]);
    // The moment before 1 March has another rate: 10.2 × 7 = 71.4 instead of 72.68.
    const earlier: [string, number] = ['claim_line/0/receipt_date', MARCH_1 - 1];
    expect(dollars.claim.total_amount).toBe(72.68);
    expect((await edit(dollars, earlier)).claim.total_amount).toBe(71.4);
    // The rate is entered before the date moves, so the 8 has to survive the new date: 10.2 × 8 =
    // 81.6. rate_ref still follows the date and shows 7.
    const own = await edit(dollars, ['claim_line/0/exchange_rate', '8'], earlier);
    expect(own.claim.claim_line).toMatchObject([{ exchange_rate: 8, rate_ref: 7, claim_amount: 81.6 }]);
    const abroad = await edit(own, ['branch_id', BRANCH.abroad]);
    // The branch abroad counts in USD, the receipt's own currency, so the 8 no longer applies and
    // 10.2 stays 10.2.
    expect(abroad.claim).toMatchObject({ total_amount: 10.2, currency_code: 'USD' });
    expect(abroad.misc.transactionScope).toEqual({ branch_id: BRANCH.abroad });
  });

  test('a currency without a rate is reported in the language asked for, and blocks', async () => {
    const base = create(TYPE.claim, { language: 'zh_CN' });
    const result = await edit(base, ['description', 'x'], line(LINE.meal, { receipt_amount: 5 }), [
      'claim_line/0/receipt_currency',
      'XXX',
    ]);
    expect(result.info).toEqual([{ level: 3, data: '该币种没有汇率: XXX' }]);
    expect(await result.engine.checkClaim()).toMatchObject([{ level: 1, stringifiedValue: 'XXX' }]);
  });

  test('the claimed amount follows the original amount until it is set apart', async () => {
    const base = await edit(create(), line(LINE.flight), ['claim_line/0/original_amount', 100]);
    // 80 is set apart from the original 100, so raising that to 120 leaves it alone. Lowering it
    // to 50 in the next run caps the claim, which cannot exceed the original.
    const apart = await edit(base, ['claim_line/0/receipt_amount', 80], ['claim_line/0/original_amount', 120]);
    const capped = await edit(apart, ['claim_line/0/original_amount', 50]);
    expect([base, apart, capped].map(({ claim }) => claim.total_amount)).toEqual([100, 80, 50]);
  });

  test('budget shares add up, both ways', async () => {
    // Rounding each share of 0.5 by itself would give 0.17 three times, 0.51 in all. The amounts
    // have to end at 0.5, so one line gets 0.16. Converted back, 0.17 of 0.5 is 34 per cent, not
    // the 33.33 first entered.
    const shares = [33.33, 33.33, 33.34].map((ratio): [string, unknown] => ['budget_line/__NEXT__', { ratio }]);
    const base = await edit(create(), line(LINE.meal, { receipt_amount: 0.5 }), ...shares, [
      '_DE:budget_line_ratio_to_amount',
      1,
    ]);
    expect(base.claim.budget_line?.map((each) => each.budget_amount)).toEqual([0.17, 0.16, 0.17]);
    const { claim } = await edit(base, ['_DE:budget_line_amount_to_ratio', 1]);
    expect(claim.budget_line?.map((each) => each.ratio)).toEqual([34, 32, 34]);
  });

  test('a budget line without anything to convert keeps what was typed', async () => {
    const shares = [{ ratio: 25 }, { budget_amount: 300 }].map((share): [string, unknown] => [
      'budget_line/__NEXT__',
      share,
    ]);
    // One line has just a ratio, the other just an amount. 25 per cent of 1000 is 250, and 300 is
    // 30 per cent of it; a line without the source value is passed over.
    const base = await edit(create(), line(LINE.meal, { receipt_amount: 1000 }), ...shares);
    const byRatio = await edit(base, ['_DE:budget_line_ratio_to_amount', 1]);
    expect(byRatio.claim.budget_line).toMatchObject([{ budget_amount: 250 }, { budget_amount: 300 }]);
    const byAmount = await edit(base, ['_DE:budget_line_amount_to_ratio', 1]);
    expect(byAmount.claim.budget_line).toMatchObject([{ ratio: 25 }, { ratio: 30 }]);
  });
});

describe('checks', () => {
  test('name the record and the value at fault', async () => {
    const result = await edit(
      create(),
      ['contract_num', 'X'],
      line(LINE.meal, { receipt_amount: 0, tax_amount: 1, with_guests: 'Y' }),
      line(LINE.flight, { receipt_amount: 2000.01, start_datetime: 2, end_datetime: 1 }),
      ['claim_line/__NEXT__/comments', 'no type'],
    );
    const ids = valuesOf(result, '_DE:id');
    const found = Handle.checkEverything(result.engine);
    // Each identifier becomes the position of its claim line; -1 stands for the header, whose id
    // is not among them. The order matters, as the last assertion picks faults by position.
    expect(found.map((it) => [ids.indexOf(it.identifier), it.message, it.stringifiedValue])).toEqual([
      [-1, 'description is required', ''],
      [-1, 'contract_num is invalid', 'X'],
      [0, 'The tax is greater than the amount', '1'],
      [0, 'customer is required', ''],
      [1, 'The end is before the start', ''],
      [1, 'Too dear', '2000.01'],
      [2, 'Choose a line type that this document allows', ''],
    ]);
    // What is missing or fails a pattern is left to the phone's own checks.
    expect(await result.engine.checkClaim()).toEqual([found[2], ...found.slice(4)]);
  });

  // The last column counts what checkClaim tells. recomputeDocument reports the fault in both
  // rows, so the missing link comes up with the upload alone.
  test.each([
    [TYPE.leave, 'Days needs at least one line', 1],
    [TYPE.advance, 'A preceding document must be linked', 0],
  ])('an empty document of type %d: %s', async (header_type_id, message, toldOnPhone) => {
    expect((await recomputeDocument({ claim: { header_type_id } }, { dataEngine })).faults).toMatchObject([
      { message },
    ]);
    expect(await DocumentEngine.checkClaim({ header_type_id }, { dataEngine })).toHaveLength(toldOnPhone);
  });

  test.each([
    ['N', 1],
    ['Y', 0],
  ] as const)('a required budget block with read_only %s may stop an upload only', async (read_only, faults) => {
    // A block that is read_only cannot be filled by the user, so the requirement counts for N
    // alone.
    const blocks = [{ name: 'budget_line', required_flag: 'Y', read_only }] as const;
    const option = { dataEngine: company.sourceOf([{ type_id: 1, type: 'Plan', columns: [], blocks: [...blocks] }]) };
    const claim = { header_type_id: 1 };
    expect(await DocumentEngine.checkClaim(claim, option)).toEqual([]);
    expect((await recomputeDocument({ claim }, option)).faults).toHaveLength(faults);
  });

  // A comma with nothing after it is half a period and counts as missing; a period that starts and
  // ends at the same moment is complete.
  test.each([
    [`${MARCH_1},`, ['period is required']],
    [`${MARCH_1},${MARCH_1}`, []],
  ])('a required period of %s', async (period, messages) => {
    const columns = [column('period', 'pair_date', { required_flag: 'Y' })];
    const option = { dataEngine: company.sourceOf([{ type_id: 1, type: 'Plan', columns }]) };
    const { faults } = await recomputeDocument({ claim: { header_type_id: 1, period } }, option);
    expect(faults.map(({ message }) => message)).toEqual(messages);
  });

  test('an upload is recomputed, whatever it says of itself', async () => {
    const { claim } = await edit(create(), ['description', 'x'], ['claim_line/__NEXT__/expense_id', 100]);
    // The embedded expense is gone from the upload, so the total of 100 without faults needs the
    // record to be read from dataEngine again.
    const upload = uploaded(claim);
    expect(await recomputeDocument({ claim: upload }, { dataEngine })).toMatchObject({
      claim: { total_amount: 100 },
      faults: [],
    });
    // The claim_amount of 9 and the rate of 9, which would make 909, must not count. The total of
    // 101 is 1 more than the record's 100, and that is the fault.
    upload.claim_line = upload.claim_line?.map((each) => ({
      ...each,
      receipt_amount: 101,
      claim_amount: 9,
      exchange_rate: 9,
    }));
    expect(await recomputeDocument({ claim: upload }, { dataEngine })).toMatchObject({
      claim: { total_amount: 101 },
      faults: [{ message: 'More is claimed than the expense record holds' }],
    });
  });
});

test('a copy keeps what was entered, and nothing that belongs to the original', async () => {
  // The meal line is filled from an expense record, and its type and comments must outlive the
  // link to it. The advance line is not copied, since the arrays below must match in length.
  const { claim } = await edit(
    create(),
    ['description', 'Fair'],
    ['attachments', [{ attachment_id: 1 }]],
    ['link_header_id', 200],
    ['claim_line/__NEXT__/expense_id', 100],
    ['claim_line/0/line_id', 5],
    line(LINE.advance, { receipt_amount: 5 }),
  );
  const original = { ...claim, header_id: 1, document_num: 'A1', status: 'approved' as const, workflow: [] };
  const copy = await DocumentEngine.copyInitClaim(original, { dataEngine });
  expect(copy).toMatchObject({ description: 'Fair', status: 'incomplete', total_amount: 100 });
  expect(copy.claim_line).toMatchObject([{ type_id: LINE.meal, comments: 'Dinner' }]);
  // header_id also finds link_header_id, and searching the JSON text reaches nested records. The
  // quotes keep expenses to the property name. The log is emptied first, because its entries may
  // name these very fields.
  const owned = /header_id|document_num|workflow|attachments|line_id|expense_id|"expenses"/;
  expect(JSON.stringify({ ...copy, modification_log: [] })).not.toMatch(owned);
});
