/*
 * Runs edits as a chat would give them through runOutsideEdits, against a small made-up company,
 * and compares the lines or the header that come out. Each test opens a claim, in some cases
 * changes it as the user would in the meantime, and then passes the edits together with what the
 * chat has read: `last`, the latest result it saw, and `all`, the claims from which it may repeat
 * lines. Lines are compared as short texts made by `show`. Where an edit must be refused, the
 * promise has to reject.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { UnknownRecord } from '@contract/base';
import type { ClaimLine } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { findColumn } from '@/common/columns/findColumn';
import { asRecord, asRecords, memberOf } from '@/common/json';
import { modifyClaim } from '@/services/engine';
import { column, sourceOf, VAT } from '@/services/engine/testCompany';
import { runEdits } from './editing';
import { runOutsideEdits } from './outsideEdits';

/**
 * Vitest moves vi.mock above the imports, so the object that its factory hands out must be made in
 * vi.hoisted, or it wouldn't exist yet. The two list functions are kept apart so that beforeEach
 * can give them their answers.
 */
const { dataEngine, lists } = vi.hoisted(() => {
  const lists = { searchWebConfig: vi.fn(), getWebConfigByIds: vi.fn() };
  return { lists, dataEngine: { clearDataData() {}, ...lists } };
});
vi.mock('@engines/data', () => ({ dataEngine }));

const [TAXI, HOTEL, INN] = [11, 12, 13];
/**
 * claim_amount is closed to entry: it follows from the amount and the rate, and `takes` refuses
 * it.
 */
const MONEY = [
  column('receipt_amount', 'amount'),
  column('receipt_currency', 'currency'),
  column('exchange_rate', 'decimal'),
  column('claim_amount', 'amount', { read_only: 'Y' }),
  column('receipt_date', 'date'),
  column('comments', 'text'),
];
/**
 * A taxi has neither of these, so a line that becomes a taxi loses its tax.
 */
const TAX = [column('tax_code_id', 'tax_code'), column('tax_amount', 'amount')];
const company = sourceOf([
  {
    type_id: 1,
    internal_type: 'claim',
    columns: [
      column('description', 'text'),
      column('due', 'date'),
      column('attachments', 'attachments'),
      column('place', 'address'),
      column('charge_user', 'user'),
      column('supplier_id', 'supplier'),
      column('account_id', 'supplier_account', { scope_formulas: { supplier_id: '&supplier_id' } }),
    ],
    exp_type_assign: [
      { line_type_id: TAXI, columns: MONEY },
      { line_type_id: HOTEL, columns: [...MONEY, ...TAX, column('nights', 'decimal')] },
      {
        line_type_id: INN,
        columns: [...MONEY, ...TAX, column('tax_code_id', 'tax_code', { default_value: VAT.deductible })],
      },
    ],
  },
]);

/**
 * The first property of each record must be its id, because getWebConfigByIds below compares that
 * one. Some names are shared on purpose: two users are called Ada, and both suppliers have an
 * account Main, so a name alone doesn't settle which is meant.
 */
const RECORDS: Record<string, UnknownRecord[]> = {
  line_type: [
    { type_id: TAXI, type: 'Taxi' },
    { type_id: HOTEL, type: 'Hotel' },
  ],
  currency: ['CNY', 'USD'].map((currency_code) => ({ currency_code })),
  tax_code: [{ tax_code_id: VAT.deductible, name: '13%' }],
  user: [7, 8].map((user_id) => ({ user_id, full_name: 'Ada' })),
  supplier: [
    { supplier_id: 1, supplier_name: 'Inn' },
    { supplier_id: 2, supplier_name: 'Mill' },
  ],
  supplier_account: [1, 2].map((supplier_id) => ({ account_id: 10 + supplier_id, account_name: 'Main', supplier_id })),
};

beforeEach(() => {
  Object.assign(dataEngine, company);
  // Looks at the first id asked for and ignores the rest.
  lists.getWebConfigByIds.mockImplementation(async (type: string, [id]: unknown[]) =>
    (RECORDS[type] ?? []).filter((record) => Object.values(record)[0] === id),
  );
  // Finds a record when its joined values contain the text, so '13%' finds the tax code and
  // 'Hotel' the type. Accounts must also belong to the supplier in the scope: 'Main' gives account
  // 12 for supplier 2, and 11 for supplier 1.
  lists.searchWebConfig.mockImplementation(async (type: string, text: string, _size, _page, scope) => ({
    data: (RECORDS[type] ?? []).filter(
      (record) =>
        Object.values(record).join().includes(text) &&
        (type !== 'supplier_account' || record['supplier_id'] === memberOf(scope, 'supplier_id')),
    ),
  }));
});

type Edits = Record<string, unknown>;
/**
 * The edits keep the order in which a case writes them, which matters where a field is given
 * before its type, or a line is deleted before another is corrected.
 */
const listOf = (edits: Edits) => Object.entries(edits).map(([path, value]) => ({ path, value }));

/** The user may set what has a column that isn't closed. */
function takes({ path }: ClaimModification, { config = {} }: Partial<DocumentEngineResult>) {
  // A type may be set even where its column is closed. Without a column, a path is refused when a
  // field follows a line: 'claim_line/0/nights' on a taxi is refused, while 'claim_line/__NEXT__'
  // and 'header_type_id' pass here.
  const known = findColumn(config, path);
  return known ? known.read_only !== 'Y' || path.endsWith('/type_id') : !/\/\w+\/[a-z]/.test(path);
}

const reader = {
  takes,
  run: runEdits,
  // Throwing makes the first refusal reject the whole run, which is what the cases without an
  // expected result wait for.
  refuse(failure: Error) {
    throw failure;
  },
  read: { last: undefined, all: [] },
};

/**
 * Gives, for example, '113 USD at 7 is 791 tax 5 b'. Empty parts are left out, and so is a tax of
 * 0: no tax and a tax of zero look the same here.
 */
function show(line: ClaimLine): string {
  const claimed = `${line.receipt_amount} ${line.receipt_currency} at ${line.exchange_rate} is ${line.claim_amount}`;
  return [claimed, line.tax_amount && `tax ${line.tax_amount}`, line['nights'], line['comments']]
    .filter(Boolean)
    .join(' ');
}

/** What the chat has read: a line that follows, and one with a rate and a tax of its own. */
async function openClaim() {
  // The amount includes the tax: at 13%, 113 holds 13. The first line takes this tax and the rate
  // 1 of the claim's own currency. The second overrides both, with 5 and 7, so a case can tell
  // kept figures from ones worked out anew.
  const line = { type_id: HOTEL, tax_code_id: VAT.deductible, receipt_amount: 113 };
  // Months count from zero, so `due` is 16:00 UTC on 26 December, which is already the 27th at
  // UTC+8. The last header case gives '2026-12-27' and expects it to count as the date that was
  // read.
  const header = {
    header_type_id: 1,
    due: Date.UTC(2026, 11, 26, 16),
    attachments: [{ attachment_url: '1.pdf' }],
    place: { address: 'Road 1', lat: 1 },
    function_currency: 'CNY',
    charge_user: 7,
    supplier_id: 1,
    account_id: 11,
  };
  const other = {
    ...line,
    receipt_currency: 'USD',
    exchange_rate: 7,
    tax_amount: 5,
    comments: 'b',
  };
  // Without edits, the engine still fills in what follows from the given values, such as the
  // claimed amounts, and gives the lines the ids by which they are told apart.
  return modifyClaim({ ...header, claim_line: [{ ...line, comments: 'a' }, other] }, []);
}

const A = '113 CNY at 1 is 113 tax 13 a';
const B = '113 USD at 7 is 791 tax 5 b';
const NEXT = 'claim_line/__NEXT__';

/**
 * Spells a line out as one edit per field, with undefined for what it lacks. The closed
 * claim_amount is among them, so these cases also need a closed field to be accepted when it
 * merely repeats what was read. Neither the type nor the id is included: the path alone says which
 * line is meant.
 */
const fieldsOf = (line: UnknownRecord, at: string): Edits =>
  Object.fromEntries([...MONEY, ...TAX].map(({ application_column_name: name }) => [`${at}/${name}`, line[name]]));
const only = (line: UnknownRecord, isWanted: (name: string) => boolean) =>
  Object.fromEntries(Object.entries(line).filter(([name]) => isWanted(name)));
/**
 * Without the engine's id, nothing but the figures hints at the line that was copied.
 */
const withoutId = ({ '_DE:id': _id, ...line }: UnknownRecord) => line;

type Read = Record<'a' | 'b', UnknownRecord>;
// A case without lines must be refused. The figures show what was kept: 113 at the company's rate
// of 7.125 is 805.125, rounded to 805.13. A changed amount gives up the old tax, so 226 holds 26,
// and when line b is split, 50 holds 5.75 and 63 holds 7.25. A tax given on purpose stays, even if
// it equals the old one.
it.each<[how: string, edits: (read: Read) => Edits, lines: string[] | undefined]>([
  // Whoever sends a line back with one field changed means that one.
  [
    'all fields',
    ({ a }) => fieldsOf({ ...a, receipt_currency: 'USD' }, 'claim_line/0'),
    ['113 USD at 7.125 is 805.13 tax 13 a', B],
  ],
  [
    'a whole record',
    ({ b }) => ({ 'claim_line/1': { ...b, receipt_amount: 226 } }),
    [A, '226 USD at 7 is 1582 tax 26 b'],
  ],
  [
    'a rate and a tax',
    () => ({ 'claim_line/1/exchange_rate': 6, 'claim_line/1/tax_amount': 4 }),
    [A, '113 USD at 6 is 678 tax 4 b'],
  ],
  [
    'a tax that stays',
    () => ({
      'claim_line/1/receipt_amount': 226,
      'claim_line/1/receipt_currency': 'USD',
      'claim_line/1/tax_amount': 5,
    }),
    [A, '226 USD at 7 is 1582 tax 5 b'],
  ],
  [
    'another currency with the rate that it had',
    () => ({ 'claim_line/0/receipt_currency': 'USD', 'claim_line/0/exchange_rate': 1 }),
    ['113 USD at 7.125 is 805.13 tax 13 a', B],
  ],
  [
    'another currency with the tax of another line',
    () => ({ 'claim_line/0/receipt_currency': 'USD', 'claim_line/0/tax_amount': 5 }),
    ['113 USD at 7.125 is 805.13 tax 5 a', B],
  ],
  [
    'a whole line with the tax of another line',
    ({ a }) => ({ 'claim_line/0': { ...a, tax_amount: 5 } }),
    ['113 CNY at 1 is 113 tax 5 a', B],
  ],
  ['a claimed amount', () => ({ 'claim_line/1/claim_amount': 7 }), undefined],

  ['a copy', ({ b }) => ({ [NEXT]: b }), [A, B, B]],
  [
    'a copy with another rate and tax',
    ({ b }) => ({ [NEXT]: { ...b, exchange_rate: 6, tax_amount: 4 } }),
    [A, B, '113 USD at 6 is 678 tax 4 b'],
  ],
  [
    'a copy in another currency',
    ({ a }) => ({ [NEXT]: { ...a, receipt_currency: 'USD' } }),
    [A, B, '113 USD at 7.125 is 805.13 tax 13 a'],
  ],
  ['a copy of another type', ({ b }) => ({ [NEXT]: { ...b, type_id: 'Taxi' } }), [A, B, '113 USD at 7 is 791 b']],
  [
    'a copy that shares the amount',
    ({ b }) => ({ 'claim_line/1/receipt_amount': 50, [NEXT]: { ...b, receipt_amount: 63 } }),
    [A, '50 USD at 7 is 350 tax 5.75 b', '63 USD at 7 is 441 tax 7.25 b'],
  ],
  ['a line that has been deleted', ({ b }) => ({ [NEXT]: { ...b, '_DE:id': 'gone' } }), [A, B, B]],
  [
    'a deleted line in another currency',
    ({ b }) => ({ [NEXT]: { ...b, '_DE:id': 'gone', receipt_currency: 'CNY' } }),
    [A, B, '113 CNY at 1 is 113 tax 5 b'],
  ],
  ['a line that nobody has read', ({ b }) => ({ [NEXT]: { ...b, '_DE:id': 'made up' } }), [A, B, B]],

  // A new line may be given with the figures of another.
  [
    'a line without its id',
    ({ b }) => ({ [NEXT]: withoutId({ ...b, receipt_amount: 226 }) }),
    [A, B, '226 USD at 7 is 1582 tax 26 b'],
  ],
  [
    'a line field by field',
    ({ b }) => ({ [`${NEXT}/type_id`]: HOTEL, ...fieldsOf(b, 'claim_line/__LAST__') }),
    [A, B, B],
  ],
  ['a line by its number', ({ b }) => ({ 'claim_line/2/type_id': 'Hotel', ...fieldsOf(b, 'claim_line/2') }), [A, B, B]],
  ['a number too high', () => ({ 'claim_line/2/receipt_amount': 9 }), undefined],
  [
    'a rate and a tax of its own',
    ({ a }) => ({ [NEXT]: withoutId({ ...a, receipt_currency: 'USD', exchange_rate: 7.2, tax_amount: 4 }) }),
    [A, B, '113 USD at 7.2 is 813.6 tax 4 a'],
  ],
  [
    'a tax without a tax code',
    () => ({ [NEXT]: { type_id: HOTEL, tax_amount: 3, receipt_amount: 53 } }),
    [A, B, '53 CNY at 1 is 53 tax 3'],
  ],
  [
    'no tax, though its type has a tax code',
    () => ({ [NEXT]: { type_id: INN, tax_amount: 0, receipt_amount: 113 } }),
    [A, B, '113 CNY at 1 is 113'],
  ],
  [
    'the tax of another line without its tax code',
    () => ({ [NEXT]: { type_id: HOTEL, tax_amount: 13, receipt_amount: 100 } }),
    [A, B, '100 CNY at 1 is 100 tax 13'],
  ],
  [
    'a copy without its tax code',
    ({ a }) => ({ [NEXT]: { ...a, tax_code_id: null } }),
    [A, B, '113 CNY at 1 is 113 a'],
  ],
  [
    'a share of a receipt',
    () => ({ [NEXT]: { type_id: HOTEL, receipt_amount: 50, tax_amount: 4, expense_id: 100 } }),
    [A, B, '50 CNY at 1 is 50 tax 4 Dinner'],
  ],
  [
    'a receipt that another line has',
    () => {
      // Numbers 2 and 3 come right after the two existing lines, so both lines are appended. The
      // first gets the comment 'Dinner' along with the expense.
      const line = { type_id: HOTEL, receipt_amount: 50, tax_amount: 4, expense_id: 100 };
      // The null is given on purpose: the second line must end up without the tax, though it names
      // the same expense.
      return { 'claim_line/2': line, 'claim_line/3': { ...line, tax_amount: null } };
    },
    [A, B, '50 CNY at 1 is 50 tax 4 Dinner', '50 CNY at 1 is 50'],
  ],
  [
    'a field before its type',
    () => ({ [NEXT]: { receipt_amount: 9, nights: 2 }, 'claim_line/__LAST__/type_id': 'Hotel' }),
    [A, B, '9 CNY at 1 is 9 2'],
  ],
  ['a field that the type lacks', () => ({ [NEXT]: { type_id: TAXI, nights: 2 } }), undefined],

  // What belongs together may stand apart, and a number means the line that the chat has seen there.
  [
    'two lines in turn',
    () => ({ 'claim_line/0/exchange_rate': 6, 'claim_line/1/comments': 'x', 'claim_line/0/receipt_currency': 'USD' }),
    ['113 USD at 6 is 678 tax 13 a', '113 USD at 7 is 791 tax 5 x'],
  ],
  ['deletions', () => ({ 'claim_line/0': null, 'claim_line/1': '' }), []],
  [
    'a deletion and a correction',
    () => ({ 'claim_line/0': '', 'claim_line/1/comments': 'x' }),
    ['113 USD at 7 is 791 tax 5 x'],
  ],
  ['a line in place of another', ({ a }) => ({ 'claim_line/0': null, [NEXT]: a }), [B, A]],
  ['a correction of what is deleted', () => ({ 'claim_line/1': null, 'claim_line/__LAST__/comments': 'x' }), undefined],
  ['no such place', () => ({ 'claim_line/x/comments': 'x' }), undefined],
])('is given %s', async (_, edits, lines) => {
  const start = await openClaim();
  const [a = {}, b = {}] = asRecords<UnknownRecord>(start.claim.claim_line);
  // The claim read earlier holds line b under the id 'gone', which no open line has. That stands
  // for a line deleted since, which may still be copied. The id 'made up' is found nowhere, and
  // such a line is built from its fields.
  const read = { last: undefined, all: [{ claim_line: [{ ...b, '_DE:id': 'gone' }] }] };
  // Not awaited here, so that the same promise can be checked for its result or for its rejection.
  const result = runOutsideEdits(listOf(edits({ a, b })), start, { ...reader, read });
  // An empty list counts as true, so the case that deletes both lines does check that none is
  // left. Undefined alone stands for a refusal.
  if (lines) expect((await result).claim.claim_line?.map(show)).toEqual(lines);
  else await expect(result).rejects.toThrow();
});

// `byHand` is what the user does after the chat has read the claim, while `edits` are built from
// the lines as they were read. A given value that equals the one read is no wish to change it: the
// comment 'mine' survives an 'a' that is sent back, and a rate of 6 set by hand makes 226 into
// 1356. In the case with names, the line stays a taxi, because 'Hotel' only repeats the type that
// was read.
it.each<[how: string, byHand: Edits, edits: (read: Read) => Edits, lines: string[]]>([
  [
    'a whole line with another comment',
    { 'claim_line/0/receipt_amount': 226 },
    ({ a }) => ({ 'claim_line/0': { ...only(a, (name) => name !== 'claim_amount'), comments: 'x' } }),
    ['226 CNY at 1 is 226 tax 26 x', B],
  ],
  [
    'both lines, with one changed',
    { 'claim_line/0/comments': 'mine', 'claim_line/1/exchange_rate': 6 },
    ({ a, b }) => ({ 'claim_line/0': a, 'claim_line/__LAST__': { ...b, receipt_amount: 226 } }),
    ['113 CNY at 1 is 113 tax 13 mine', '226 USD at 6 is 1356 tax 26 b'],
  ],
  [
    'names',
    { 'claim_line/0/type_id': TAXI },
    () => ({ 'claim_line/0': { type_id: 'Hotel', tax_code_id: '13%', receipt_currency: 'CNY', comments: 'x' } }),
    ['113 CNY at 1 is 113 x', B],
  ],
  [
    'an amount with the comment that it had',
    { 'claim_line/0/comments': 'mine' },
    () => ({ 'claim_line/0/receipt_amount': 226, 'claim_line/0/comments': 'a' }),
    ['226 CNY at 1 is 226 tax 26 mine', B],
  ],
  // Whoever asks for nothing else wants it back as it was.
  [
    'the amount that it had',
    { 'claim_line/0/receipt_amount': 226 },
    () => ({ 'claim_line/0/receipt_amount': 113 }),
    [A, B],
  ],
])('keeps what the user has changed since the chat has read it, which gives %s', async (_, byHand, edits, lines) => {
  const start = await openClaim();
  const [a = {}, b = {}] = asRecords<UnknownRecord>(start.claim.claim_line);
  const now = await runEdits(start, listOf(byHand));
  // `last` is the state before the user's changes and `now` the one after. Passing `now` for both
  // would make the old values look like new wishes.
  const read = { last: start, all: [start.claim] };
  const { claim } = await runOutsideEdits(listOf(edits({ a, b })), now, { ...reader, read });
  expect(claim.claim_line?.map(show)).toEqual(lines);
});

// A rate of 1 and a tax of 13 belong to 113 CNY and must not reach 226 USD, which gets 7.125 and
// 26, and so 1610.25. A rate of 6 and a tax of 4 were never on the line, so they count as given,
// and 226 becomes 1356.
it.each([
  [{}, '226 USD at 7.125 is 1610.25 tax 26 a'],
  [{ exchange_rate: 6, tax_amount: 4 }, '226 USD at 6 is 1356 tax 4 a'],
])('takes no rate or tax from before another currency and amount, but %j', async (own, line) => {
  const start = await openClaim();
  const last = await runEdits(start, listOf({ 'claim_line/0/receipt_currency': 'USD' }));
  // Taken from the claim before the currency changed, so it carries the outdated rate and tax
  // along with the id and the comment.
  const a = only(asRecord(start.claim.claim_line?.[0]), (name) =>
    /^(_DE:id|type_id|exchange_rate|tax_.*|comments)$/.test(name),
  );
  // `own` has to come last to replace the outdated rate and tax.
  const fields = { ...a, receipt_currency: 'USD', receipt_amount: 226, ...own };
  const read = { last, all: [last.claim, start.claim] };
  // The same fields correct the first line and start a new one, so both ways must come to the same
  // figures.
  const edits = listOf({ 'claim_line/0': fields, [NEXT]: fields });
  const { claim } = await runOutsideEdits(edits, last, { ...reader, read });
  expect(claim.claim_line?.map(show)).toEqual([line, B, line]);
});

// A rate that stands alone is meant, even if it is the old one: 113 at 1 is 113. In a whole line
// that is given back with another day, the rate of 7.125 is only repeated, so the line takes that
// day's rate of 7 and comes to 791.
it.each<[how: string, edits: (line: UnknownRecord) => Edits, line: string]>([
  ['only the rate that it had before', () => ({ 'claim_line/0/exchange_rate': 1 }), '113 USD at 1 is 113 tax 13 a'],
  [
    'a day with another rate',
    (line) => ({ 'claim_line/0': { ...line, receipt_date: '2024-02-01' } }),
    '113 USD at 7 is 791 tax 13 a',
  ],
])('enters of a line in another currency %s', async (_, edits, line) => {
  const start = await openClaim();
  const last = await runEdits(start, listOf({ 'claim_line/0/receipt_currency': 'USD' }));
  const read = { last, all: [last.claim, start.claim] };
  // Built from the latest claim, so the rate in it is the one that the chat has just read, not the
  // one from before the currency changed.
  const given = listOf(edits(asRecord(last.claim.claim_line?.[0])));
  const { claim } = await runOutsideEdits(given, last, { ...reader, read });
  expect(claim.claim_line?.map(show)).toEqual([line, B]);
});

it('takes the same rate for two days whose company rates differ', async () => {
  const taxi = { type_id: 'Taxi', receipt_amount: 50, receipt_currency: 'USD', exchange_rate: 6 };
  // Each call takes the previous result both as the open claim and as what the chat has read. When
  // the second taxi is added, the first is therefore a line with the very same rate of 6, and that
  // must not make the rate look copied: 50 at 6 is 300 on both days.
  const add = (last: DocumentEngineResult, receipt_date: string) =>
    runOutsideEdits(listOf({ [NEXT]: { ...taxi, receipt_date } }), last, {
      ...reader,
      read: { last, all: [last.claim] },
    });
  const { claim } = await add(await add(await openClaim(), '2024-04-01'), '2024-02-01');
  expect(claim.claim_line?.map(show)).toEqual([A, B, '50 USD at 6 is 300', '50 USD at 6 is 300']);
});

// The claimed amount of 113 did stand on the line once, but the line is in another currency by
// now. Having been read before doesn't open a closed field.
it('refuses the claimed amount that a line had before another currency', async () => {
  const start = await openClaim();
  const last = await runEdits(start, listOf({ 'claim_line/0/receipt_currency': 'USD' }));
  const read = { last, all: [last.claim, start.claim] };
  const result = runOutsideEdits(listOf({ 'claim_line/0/claim_amount': 113 }), last, { ...reader, read });
  await expect(result).rejects.toThrow();
});

// The claimed amounts only accompany the line and are not entered. The first pair is the current
// one written as text, as 1000 at 7 is 7000; the second has the claimed amount from before the
// amount changed. Either way the rate of 6 gives 6000, and the tax is 1000 × 13 / 113, or 115.04,
// not the 5 that the older line still carries.
it.each([
  { receipt_amount: '1,000.00', claim_amount: '7,000.00' },
  { receipt_amount: 1000, claim_amount: 791 },
])('works out a line anew that is given back with %j', async (amounts) => {
  const start = await openClaim();
  const last = await runEdits(start, listOf({ 'claim_line/1/receipt_amount': 1000 }));
  const edits = listOf({ 'claim_line/1': { ...start.claim.claim_line?.[1], ...amounts, exchange_rate: 6 } });
  const read = { last, all: [last.claim, start.claim] };
  const { claim } = await runOutsideEdits(edits, last, { ...reader, read });
  expect(claim.claim_line?.map(show)).toEqual([A, '1000 USD at 6 is 6000 tax 115.04 b']);
});

// A readable claim shows no id of the receipt.
it.each([{ expense_id: 100 }, { exchange_rate: '1' }])('copies no tax from a receipt, given %j', async (more) => {
  // The tax of 10 goes with the amount of 100 and has no tax code from which it could be worked
  // out for another amount.
  const line = { type_id: HOTEL, receipt_amount: 100, tax_amount: 10 };
  const claim_line = [{ ...line, expense_id: 100 }];
  const start = await modifyClaim({ header_type_id: 1, function_currency: 'CNY', claim_line }, []);
  const read = { last: start, all: [start.claim] };
  // The amount of 60 replaces the 100, while the tax of 10 is still given. It equals the tax of
  // the line with the receipt, so it is taken for a leftover, and the new line has none.
  const edits = listOf({ [NEXT]: { ...line, ...more, receipt_amount: 60 } });
  const { claim } = await runOutsideEdits(edits, start, { ...reader, read });
  expect(claim.claim_line?.map(show)).toEqual(['100 CNY at 1 is 100 tax 10', '60 CNY at 1 is 60']);
});

it('means the line that the chat has read, wherever it stands by now', async () => {
  const last = await openClaim();
  const { claim } = last;
  const [, b] = claim.claim_line ?? [];
  // The line keeps the engine's id and gains a line_id, as if it had been saved. It moves from
  // number 1 to number 0, and a line with equal fields but the id 'later' takes its old place.
  const saved = { ...b, line_id: 7 };
  const now = await modifyClaim({ ...claim, claim_line: [saved, { ...b, '_DE:id': 'later', comments: 'c' }] }, []);
  const run = (edits: Edits) => runOutsideEdits(listOf(edits), now, { ...reader, read: { last, all: [claim] } });
  // Number 1 means line b as the chat has read it, so the comment must land on number 0 and leave
  // the later line alone.
  const { claim: changed } = await run({ 'claim_line/1/comments': 'x' });
  expect(changed.claim_line?.map(({ comments }) => comments)).toEqual(['x', 'c']);
  // The first has been deleted, and another one has been added since.
  await expect(run({ 'claim_line/0': null })).rejects.toThrow();
  // The last line now is not the last one that was read, so deleting it could hit the wrong line.
  await expect(run({ 'claim_line/__LAST__': null })).rejects.toThrow();
});

// An undefined header means a refusal, and one bad field is enough: 'Nobody' also stops the new
// description. In the first case the account comes before its supplier, yet 'Main' must be looked
// up under Mill, which gives 12. Names and texts that match what was read change nothing, so the
// address keeps its `lat`, Ada stays user 7, and a supplier picked by hand outlasts the 'Inn' that
// is sent back.
it.each<[edits: Edits, header: object | undefined, byHand?: Edits]>([
  // Each supplier has an account of that name.
  [
    { account_id: 'Main', supplier_id: 'Mill' },
    { supplier_id: 2, account_id: 12 },
  ],
  [{ description: 'New', header_type_id: 1 }, { description: 'New' }],
  [
    { description: 'New', place: 'Road 1' },
    { description: 'New', place: { address: 'Road 1', lat: 1 } },
  ],
  // Somebody else is called the same.
  [
    { description: 'New', charge_user: 'Ada' },
    { description: 'New', charge_user: 7 },
  ],
  [{ attachments: [{ attachment_url: '2.pdf' }] }, { attachments: [{ attachment_url: '2.pdf' }] }],
  [{ description: 'New', header_type_id: 2 }, undefined],
  [{ description: 'New', supplier_id: 'Nobody' }, undefined],
  [
    { description: 'New', supplier_id: 'Inn', header_type_id: 1 },
    { description: 'New', supplier_id: 2 },
    { supplier_id: 2 },
  ],
  [
    { description: 'New', due: '2026-12-27', supplier_id: 'Inn' },
    { due: Date.UTC(2026, 11, 1) },
    { due: Date.UTC(2026, 11, 1) },
  ],
])('is given %j of the header', async (edits, header, byHand = {}) => {
  const last = await openClaim();
  const now = await runEdits(last, listOf(byHand));
  const result = runOutsideEdits(listOf(edits), now, { ...reader, read: { last, all: [] } });
  // Compares just the fields named in the case, but a list must match in full, so the new
  // attachment has to replace the old one rather than join it.
  if (header) expect((await result).claim).toMatchObject(header);
  else await expect(result).rejects.toThrow();
});
