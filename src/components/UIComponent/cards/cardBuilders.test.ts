/*
 * Checks the card builders on plain records, without rendering anything. The cases share one set
 * of master data, one column set and one claim line, and each overrides only the fields it is
 * about. Amounts are mostly compared through a helper that flattens them into one string. The
 * later tests cover templates, titles, group totals, expense cards and the lines about people.
 */
import { beforeAll, expect, test } from 'vitest';
import type { ClaimLine } from '@contract/claim';
import type { ColumnSet } from '@contract/columns';
import { translations } from '@/i18n';
import type { CardMasterData } from '../expense/masterData';
import { getLineCardAmount } from './cardAmount';
import { getExpenseContainerProps, getExpenseContentProps, getTransactionFlowContainerProps } from './expenseCards';
import {
  coverageBarWidth,
  getClaimLineContentProps,
  getClaimLineItemizeProps,
  getClaimLineSummarizeTypeProps,
} from './lineCards';
import { CardDescriptionGrammar, getCardAmountColumn, getLineTemplates } from './templates';

// The expectations hold English texts such as "In recognizing", so the language has to be set
// before any test runs.
beforeAll(() => translations.setLanguage('en_US'));

const REFUND = 2;
/**
 * The refund type has a factor of -1, which drives every sign change below. Keys of `displayInfo`
 * join a column type and an id, so `project_id` 4 is found under "project-|-4".
 */
const master: CardMasterData = {
  lineTypes: [{ type_id: 1, type: 'Taxi' }],
  accumulationTypes: [{ type_id: REFUND, accumulation_type: 'Refund', enabled: 'Y', factor: -1 }],
  displayInfo: { 'project-|-4': 'Harbour', 'city-|-8': 'Xiamen' },
};
/**
 * Both the list and the hash of the column set are made from these entries, so a name that isn't
 * here, like "unknown", is no column at all.
 */
const types = {
  claim_amount: 'amount',
  receipt_amount: 'amount',
  pay_amount: 'amount',
  accumulation_type_id: 'accumulation_type',
  project_id: 'project',
  attachments: 'attachments',
};
const columns: ColumnSet = {
  list: Object.keys(types),
  hash: Object.fromEntries(
    Object.entries(types).map(([name, type]) => [
      name,
      { application_column_name: name, column_type: type, enabled_flag: 'Y', end_user_column_name: 'Label' },
    ]),
  ),
};
/**
 * The claim amount, its correction and the receipt amount all differ, so a builder that reads the
 * wrong one is noticed.
 */
const line: ClaimLine = {
  type_id: 1,
  receipt_amount: 15,
  receipt_currency: 'USD',
  claim_amount: 100,
  claim_currency: 'CNY',
  fin_claim_amount: 80,
  pay_amount: 15,
  project_id: 4,
};

/**
 * Joins the values in the order in which the builder sets them: currency, amount, then note, or
 * label, then value. Reordering those keys in the builder breaks the expectations.
 */
function shown(template: string, changes: ClaimLine = {}, changeable = true): string | undefined {
  const amount = getLineCardAmount({ ...line, ...changes }, changeable, template, columns, master);
  if (amount.amountType === 'null') return undefined;
  return Object.values(amount.amountType === 'line_column' ? amount.baseDisplay : amount.amountCurrency).join('|');
}

// The refund rows show that the sign is flipped, not forced to minus: 100 becomes -100 and -100
// becomes 100. Zero must not turn into "-0", and `pay_amount` keeps its sign.
test.each<[string, ClaimLine, string | undefined]>([
  ['&claim_amount', {}, 'CNY|100'],
  ['&receipt_amount', {}, 'USD|15'],
  ['&claim_amount', { receipt_amount: null }, '|0'],
  ['&claim_amount', { accumulation_type_id: REFUND }, 'CNY|-100|Refund'],
  ['&claim_amount', { accumulation_type_id: REFUND, claim_amount: -100 }, 'CNY|100|Refund'],
  ['&claim_amount', { accumulation_type_id: REFUND, claim_amount: 0 }, 'CNY|0|Refund'],
  ['&pay_amount', { accumulation_type_id: REFUND }, 'USD|15|Refund'],
  ['&project_id_with_label', {}, 'Label|Harbour'],
  ['&total_amount', {}, '&total_amount'],
  ['Flat rate', {}, 'Flat rate'],
  ['NULL', {}, undefined],
  ['&fin_claim_amount', {}, undefined],
  ['&attachments', {}, undefined],
  ['&unknown', {}, undefined],
])('the amount template %j on a line with %j', (template, changes, expected) => {
  expect(shown(template, changes)).toBe(expected);
});

test("a credit note counts against the others, also where a line doesn't show its type", () => {
  // Takes the type out of the column hash only. The record still holds it, and that alone must
  // make the amount negative.
  const { accumulation_type_id: _, ...hash } = columns.hash;
  const refund = { ...line, accumulation_type_id: REFUND };
  expect(getLineCardAmount(refund, true, '&claim_amount', { ...columns, hash }, master)).toMatchObject({
    amountCurrency: { currency: 'CNY', amount: '-100' },
  });
});

test("a document that can't be changed shows finance's correction", () => {
  expect(shown('&claim_amount', {}, false)).toBe('CNY|80');
});

test('templates name their columns', () => {
  // Only the first reference counts, and "_with_label" alone is a column name, because cutting off
  // the suffix would leave nothing.
  expect(getCardAmountColumn('&_with_label &x')).toEqual({ path: '_with_label', withLabel: false });
  // The suffix is removed before duplicates are, so "&b_with_label" and "&b" give one entry. "&"
  // and "&1" name no column.
  expect(new CardDescriptionGrammar('&a - &b_with_label & &1 &b').getDepends()).toEqual(['a', 'b']);
  const headerType = {
    crd_defaultline_amount: '&x',
    exp_type_assign: [{ line_type_id: 1, crd_line_amount: '', crd_line_description: '&y' }],
  };
  // The empty amount of the line type falls back to the default "&x", while its own description is
  // kept.
  expect(getLineTemplates(headerType, 1)).toEqual({ amount: '&x', description: '&y' });
});

test('a line is titled by its type, else by its expense', () => {
  const setting = { changeable: true, templates: getLineTemplates(undefined, 1), columns };
  // One line with a known type, one with an unknown type, and one without a type whose expense is
  // still being recognised.
  const lines = [line, { type_id: 99 }, { expenses: { invoice_status: 'R' } }];
  expect(lines.map((each) => getClaimLineContentProps(each, setting, master).title)).toEqual([
    'Taxi',
    'Invalid Line Type',
    'In recognizing',
  ]);
});

test('group totals are exact, and refunds subtract', () => {
  const share = (amount: number, rest?: ClaimLine) => ({
    ...rest,
    receipt_amount: amount,
    '_DE:itemize_amount_column_name': 'receipt_amount',
  });
  // The expected total is 0.1 + 0.2 - 0.05 = 0.25. Plain floating point already gives
  // 0.30000000000000004 for the first two. The undefined entry must be skipped.
  const shares = [share(0.1), share(0.2), share(0.05, { accumulation_type_id: REFUND }), undefined];
  expect(getClaimLineItemizeProps({ receipt_amount: 1 }, shares, master)).toMatchObject({
    lineTotal: 0.25,
    expenseAmount: 1,
  });

  const summary = (amountTemplate: string) =>
    getClaimLineSummarizeTypeProps(
      line,
      [{ claim_amount: 1200.5 }, { claim_amount: 300 }, { claim_amount: 100, accumulation_type_id: REFUND }],
      { changeable: true, summarize: 'Type', amountTemplate },
      master,
    );
  // 1200.5 + 300 - 100 = 1400.5, in the claim currency although the template names the receipt
  // amount. A template without an amount column gives no total.
  expect(summary('&receipt_amount')).toEqual({ title: 'Taxi', currency: 'CNY', totalAmount: 1400.5 });
  expect(summary('&project_id')).toEqual({ title: 'Taxi' });
  expect([-5, 0, 5, 42.5, 95, 100, 120].map(coverageBarWidth)).toEqual([0, 0, 10, 42.5, 90, 100, 100]);
});

test('an expense card survives broken JSON and dates a ticket by its journey', () => {
  // `receipt_date` lies in 1970, so the expected date can only come from `start_datetime`. Months
  // in `Date.UTC` start at 0, which makes 4 May.
  const ticket = {
    invoice_type: '22',
    start_datetime: Date.UTC(2024, 4, 1),
    receipt_date: 1,
    destination_city_to: 8,
    shop_name: 'Rail',
    location_to: 'North',
  };
  // The null entry isn't counted, which leaves a group of 2. As the rule result can't be parsed,
  // the message comes from the first receipt.
  const receipts = JSON.stringify([{ invoice_message: 'Blurred' }, null, {}]);
  expect(
    getExpenseContentProps({ ...ticket, val_rule_result: '[{', receipts }, 'receipt_amount', master),
  ).toMatchObject({
    crdDescription: 'Travel Date: 2024-05-01\nXiamen | Rail\nNorth',
    errorMessage: 'Blurred',
    groupCount: 2,
  });
});

test('cards say who forwarded their record', () => {
  const users = { hash: { 2: { user_id: 2, full_name: 'Ana', employee_number: 'E2' } } };
  const expense = { source: 'manual', submit_user: 1, created_by: 2, order_count: 3 };
  // The current user 1 submitted what user 2 created, hence "To:". Without a current user only the
  // order count is left.
  expect(getExpenseContainerProps(expense, users, 1).extraInfo).toBe('To: Ana (E2)\nThird party order: 3');
  expect(getExpenseContainerProps(expense).extraInfo).toBe('Third party order: 3');
  const flow = { submit_user: 2, submit_user_vo: { full_name: 'Ana' } };
  expect(getTransactionFlowContainerProps(flow, 1, 'EX-1').extraInfoArray).toEqual(['EX-1', 'From: Ana']);
});
