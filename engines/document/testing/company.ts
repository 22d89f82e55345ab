/** A small company for the engine's tests, served from memory. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentColumn, DocumentTypeDefinition } from '@contract/documentTypes';
import type { DocumentDataSource, DocumentEngineResult, DocumentOption } from '@contract/engine';
import { DocumentEngine } from '..';

/**
 * Claims 200, 300 and 400 below carry the types request, contract and order, which the claim type
 * names as its preceding types.
 */
export const TYPE = { claim: 1, request: 2, contract: 3, order: 4, leave: 5, advance: 6 };
/**
 * Each entry also becomes a line_type record in lists, with its key as the name, so a new key here
 * adds a line type there.
 */
export const LINE = { meal: 11, mileage: 12, flight: 13, advance: 14, retired: 15 };
/**
 * A branch's id doubles as its ledger's id, which gives home a CNY ledger and abroad a USD one.
 */
export const BRANCH = { home: 1, abroad: 2 };
export const CREDIT_NOTE = 22;
export const COMPANY_CARD = 32;
export const VAT = { deductible: 41, undeductible: 42 };
export const GUESTS = 51;
/**
 * The offset is written out, so this is the same instant in whatever time zone the tests run:
 * 16:00 UTC on 29 February.
 */
export const MARCH_1 = Date.parse('2024-03-01T00:00+08:00');

/**
 * What is passed in more is spread last and wins over the name and type set here.
 */
export const column = (name: string, type: string, more?: Partial<DocumentColumn>): DocumentColumn => ({
  application_column_name: name,
  end_user_column_name: name,
  column_type: type,
  ...more,
});

/**
 * Meal, flight and advance lines share this one object, while mileage spreads it into a copy to
 * add a formula. A change here reaches all four.
 */
const amount = column('receipt_amount', 'amount', { required_flag: 'Y' });
/**
 * The conditions of customer mirror each other: it is required when with_guests is ticked and
 * hidden when it isn't, so a hidden field is never demanded.
 */
const meal = {
  line_type_id: LINE.meal,
  columns: [
    column('receipts', 'receipt'),
    amount,
    column('receipt_currency', 'currency'),
    column('pay_method_id', 'pay_method'),
    column('attachments', 'attachments'),
    column('with_guests', 'checkbox'),
    column('customer', 'text', { required_when: '&with_guests', hidden_when: 'NOT &with_guests' }),
    column('charge_user', 'user', { default_formula: '&__CLAIM__/charge_user' }),
  ],
};
/**
 * A quantity of 1 at the default price gives 1.005, half a cent that binary floating point holds
 * slightly too low; Math.round(1.005 * 100) is 100, not 101. A line of 25 in a total of 200 has a
 * per_cent of 12.5, and that changes with the claim's total even if the line stays as it is.
 */
const mileage = {
  line_type_id: LINE.mileage,
  columns: [
    column('per_cent', 'decimal', { formula: 'ROUND(100 * &claim_amount / &__CLAIM__/total_amount, 1)' }),
    { ...amount, formula: '&quantity * &price' },
    column('quantity', 'decimal'),
    column('price', 'decimal', { default_value: 1.005 }),
    column('trip_record_id', 'trip_record'),
  ],
};
/**
 * Both comparisons are strict: a flight of exactly 6 hours misses the first standard, and an
 * amount equal to the standard price passes the check. The second standard has no condition.
 */
const flight = {
  line_type_id: LINE.flight,
  columns: [
    column('receipts', 'receipt'),
    column('trans_serial', 'trans_serial'),
    amount,
    column('original_amount', 'amount'),
    column('start_datetime', 'datetime'),
    column('end_datetime', 'datetime'),
    column('duration_hour', 'decimal'),
  ],
  standards: [
    { standard_id: 1, when: '&duration_hour > 6', price: 9000, currency_code: 'CNY', seat: ['C', 'Y'] },
    { standard_id: 2, price: 2000, currency_code: 'CNY', seat: ['Y'] },
  ],
  checks: [{ when: '&claim_amount > &standard_price', message: 'Too dear', column: 'claim_amount' }],
};
const advance = { line_type_id: LINE.advance, columns: [amount] };

/**
 * The claim type assigns the retired line type too, although lists marks it as not enabled. Its
 * meals formula counts meal lines alone: a meal of 100 beside a flight of 900 gives 100. A
 * contract_num such as C-12 matches its pattern, a bare C- doesn't.
 */
const documentTypes: DocumentTypeDefinition[] = [
  { type_id: 0, globals: [column('comments', 'textarea')] },
  {
    type_id: TYPE.claim,
    internal_type: 'claim',
    columns: [
      column('description', 'text', { required_flag: 'Y', revision_flag: 'Y' }),
      column('contract_num', 'text', { validation: '^C-\\d+$' }),
      column('branch_id', 'branch'),
      column('branch_account_id', 'branch_account', { scope_formulas: { branch_id: '&branch_id' } }),
      column('attachments', 'attachments'),
      column('meals', 'amount', { formula: `SUM(claim_line, IF(&type_id == ${LINE.meal}, &claim_amount, 0))` }),
    ],
    exp_type_assign: [meal, mileage, flight, advance, { line_type_id: LINE.retired, columns: [] }],
    blocks: [
      {
        name: 'custom_line',
        custom_type_id: GUESTS,
        columns: [column('user_id', 'user')],
        summary: "CONCAT(COUNT(custom_line), ' guests')",
      },
      {
        name: 'budget_line',
        budget_amount_source: 'total_amount',
        columns: [column('ratio', 'decimal'), column('budget_amount', 'amount')],
      },
    ],
    preceding_types: [
      { type_id: TYPE.request, link_type: 'HL', header_columns: ['description'] },
      { type_id: TYPE.contract, link_type: 'MH' },
      { type_id: TYPE.order, link_type: 'L', line_type_ids: [LINE.meal] },
    ],
    returning_types: [{ type_id: TYPE.advance, kind: 'petty_cash' }],
  },
  {
    type_id: TYPE.leave,
    internal_type: 'request_leave',
    columns: [column('start_end_datetime', 'pair_date')],
    blocks: [{ name: 'time_line', title: 'Days', required_flag: 'Y', working_days_only: 'Y' }],
  },
  { type_id: TYPE.advance, internal_type: 'request', request_required_flag: 'Y', exp_type_assign: [advance] },
];

/**
 * Keys are the type names that getWebConfig is asked for. A record without a type_id is found by
 * its first member, so the id must stay in front. The two USD rates turn 100 USD into 700 or 712.5
 * CNY, so an amount shows which one was used.
 */
const lists: Record<string, object[]> = {
  line_type: Object.entries(LINE).map(([name, type_id]) => ({
    type_id,
    type: name,
    internal_type: name,
    enabled: type_id === LINE.retired ? 'N' : 'Y',
  })),
  accumulation_type: [{ type_id: CREDIT_NOTE, enabled: 'Y', factor: -1 }],
  pay_method: [{ method_id: COMPANY_CARD, factor: 0 }],
  tax_code: [
    { tax_code_id: VAT.deductible, tax_rate: 0.13 },
    { tax_code_id: VAT.undeductible, tax_rate: 0.06, deductible_flag: 'N' },
  ],
  branch: Object.values(BRANCH).map((id) => ({ department_id: id, ledger1: id })),
  gl_ledger: [
    { ledger_id: BRANCH.home, currency_code: 'CNY' },
    { ledger_id: BRANCH.abroad, currency_code: 'USD' },
  ],
  exchange_rate: [
    { from_currency: 'USD', to_currency: 'CNY', rate: 7 },
    { from_currency: 'USD', to_currency: 'CNY', rate: 7.125, start_date: MARCH_1 },
  ],
  user: [
    { user_id: 7, full_name: 'Ada' },
    { user_id: 8, full_name: 'Bo' },
  ],
  supplier: [{ supplier_id: 9, supplier_name: 'Mill', supplier_code: 'S9' }],
  'lov:Train Class': [{ value_code: '1,2', value_meaning: 'Any seat' }],
};

const precedingDocument = (header_id: number, header_type_id: number): ClaimHeader => ({
  header_id,
  header_type_id,
  description: 'Fair',
  claim_line: [
    { line_id: header_id + 1, type_id: LINE.meal, receipt_amount: 10, receipt_currency: 'USD', comments: 'Lunch' },
    { line_id: header_id + 2, type_id: LINE.flight, receipt_amount: 900 },
  ],
});

/**
 * The items of expense 100 add up to the whole, 70.01 + 29.99 = 100 with tax 7 + 3 = 10, whereas
 * expense 101 has a single item of 5 out of 20. Receipts and items are JSON text, not arrays. Keep
 * the sums in step when changing an amount.
 */
export const records = {
  expense: {
    100: {
      expense_id: 100,
      type_id: LINE.meal,
      receipt_amount: 100,
      tax_amount: 10,
      receipt_currency: 'CNY',
      comments: 'Dinner',
      receipts: '[{"receipt_id":1,"transfer_tax_amount":1}]',
      items: JSON.stringify([
        { item_index: 0, type_id: LINE.flight, receipt_amount: 70.01, tax_amount: 7, comments: 'Fare' },
        { item_index: 1, receipt_amount: 29.99, tax_amount: 3 },
      ]),
    },
    101: { expense_id: 101, receipt_amount: 20, receipt_currency: 'USD', items: '[{"receipt_amount":5}]' },
  },
  claim: {
    200: precedingDocument(200, TYPE.request),
    300: precedingDocument(300, TYPE.contract),
    400: precedingDocument(400, TYPE.order),
  },
  petty_cash: { 500: { line_id: 500, header_id: 50, line_receipt_amount: 1000, return_amount: 700.1 } },
  trans_serial: { 600: { serial_id: 600, receipt_amount: 55, receipt_currency: 'CNY', comments: 'Transfer' } },
  trip_record: { 800: { id: 800, reference_distance_km: 12.5 } },
  ledger_header: {
    700: {
      id: 700,
      pay_currency: 'CNY',
      payment_ledger_lines: [
        { id: 701, type_id: LINE.meal, remaining_amount: 0 },
        { id: 702, type_id: LINE.meal, remaining_amount: 40 },
      ],
    },
  },
};

/**
 * Records are handed out as they are, not copied, so whoever changes one changes it for every
 * later reader. A test can pass its own document types; the other lists stay the same.
 */
export function sourceOf(types: readonly DocumentTypeDefinition[] = documentTypes): DocumentDataSource {
  const byType: Record<string, readonly object[] | undefined> = { ...lists, header_type_full: types };
  const byKind: Record<string, UnknownRecord | undefined> = records;
  // Ids are compared as text, so 7 finds '7'. A type_id counts wherever it stands in the record;
  // otherwise the first member is taken for the id.
  const hasId = (record: object, id: unknown) =>
    String('type_id' in record ? record.type_id : Object.values(record)[0]) === String(id);
  return {
    getWebConfig: async <Item>(type: string) => (byType[type] ?? []) as Item[],
    // The answer keeps the order of the list, not of the ids, and leaves out ids that match
    // nothing.
    getWebConfigByIds: async <Item>(type: string, ids: readonly unknown[]) =>
      (byType[type] ?? []).filter((record) => ids.some((id) => hasId(record, id))) as Item[],
    getInfo: async <Info>() => ({ user_id: 7, branch_id: BRANCH.home }) as Info,
    // A kind such as typed_expense:11 is cut down to expense; other kinds are looked up unchanged.
    // An unknown kind or id resolves to undefined instead of rejecting.
    getDataById: async <Data>(kind: string, id: string | number) =>
      byKind[kind.replace(/^typed_(expense):.*/, '$1')]?.[id] as Data | undefined,
  };
}

export const dataEngine = sourceOf();

/**
 * The option is spread last, so a test can replace the data source as well.
 */
export function create(header_type_id = TYPE.claim, option?: DocumentOption): Promise<DocumentEngineResult> {
  return DocumentEngine.createClaim({ header_type_id }, { dataEngine, ...option });
}

/**
 * Each object is frozen before its members are visited, so a cycle ends at the isFrozen test. The
 * same test skips the members of an object that was frozen earlier. Private members of the engine
 * handle are out of reach, but the claim, config and misc it holds are the very objects in the
 * result, and those do get frozen.
 */
function deepFreeze(value: unknown): void {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return;
  Object.values(Object.freeze(value)).forEach(deepFreeze);
}

type Edit = [path: string, value: unknown];

/** Runs edits on a result. That is frozen first, so any change to an earlier state fails the test. */
export async function edit(from: DocumentEngineResult | Promise<DocumentEngineResult>, ...edits: Edit[]) {
  // A promise is accepted too, so calls can be nested without awaiting each step.
  const result = await from;
  deepFreeze(result);
  // All the edits go into one modifyClaim call, in the order given. Without edits the document is
  // still worked out again.
  return result.engine.modifyClaim(edits.map(([path, value]) => ({ path, value })));
}

/**
 * For example, line(LINE.meal, { receipt_amount: 5 }) is an edit whose value is { type_id: 11,
 * receipt_amount: 5 }.
 */
export const line = (type_id: number, fields: UnknownRecord = {}): Edit => [
  'claim_line/__NEXT__',
  { type_id, ...fields },
];

/**
 * A line without the member yields undefined, so positions in the result match those of the lines.
 */
export const valuesOf = ({ claim }: DocumentEngineResult, name: string): unknown[] =>
  (claim.claim_line ?? []).map((each) => each[name]);
