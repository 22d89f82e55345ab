import { beforeEach, expect, it, vi } from 'vitest';
import type { UnknownRecord } from '@contract/base';
import type { ClaimLine } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { findColumn } from '@/common/columns/findColumn';
import { asRecords, memberOf } from '@/common/json';
import { modifyClaim } from '@/services/engine';
import { column, sourceOf, VAT } from '@/services/engine/testCompany';
import { runEdits } from './editing';
import { runOutsideEdits } from './outsideEdits';

const { dataEngine, lists } = vi.hoisted(() => {
  const lists = { searchWebConfig: vi.fn(), getWebConfigByIds: vi.fn() };
  return { lists, dataEngine: { clearDataData() {}, ...lists } };
});
vi.mock('@engines/data', () => ({ dataEngine }));

const [TAXI, HOTEL] = [11, 12];
const MONEY = [
  column('receipt_amount', 'amount'),
  column('receipt_currency', 'currency'),
  column('exchange_rate', 'decimal'),
  column('claim_amount', 'amount', { read_only: 'Y' }),
  column('comments', 'text'),
];
const TAX = [column('tax_code_id', 'tax_code'), column('tax_amount', 'amount')];
const company = sourceOf([
  {
    type_id: 1,
    internal_type: 'claim',
    columns: [
      column('description', 'text'),
      column('supplier_id', 'supplier'),
      column('account_id', 'supplier_account', { scope_formulas: { supplier_id: '&supplier_id' } }),
    ],
    exp_type_assign: [
      { line_type_id: TAXI, columns: MONEY },
      { line_type_id: HOTEL, columns: [...MONEY, ...TAX, column('nights', 'decimal')] },
    ],
  },
]);

/** Both suppliers call their account the same. */
const RECORDS: Record<string, UnknownRecord[]> = {
  line_type: [
    { type_id: TAXI, type: 'Taxi' },
    { type_id: HOTEL, type: 'Hotel' },
  ],
  currency: ['CNY', 'USD'].map((currency_code) => ({ currency_code })),
  tax_code: [{ tax_code_id: VAT.deductible }],
  supplier: [
    { supplier_id: 1, supplier_name: 'Inn' },
    { supplier_id: 2, supplier_name: 'Mill' },
  ],
  supplier_account: [1, 2].map((supplier_id) => ({ account_id: 10 + supplier_id, account_name: 'Main', supplier_id })),
};

beforeEach(() => {
  Object.assign(dataEngine, company);
  lists.getWebConfigByIds.mockImplementation(async (type: string, [id]: unknown[]) =>
    (RECORDS[type] ?? []).filter((record) => Object.values(record)[0] === id),
  );
  lists.searchWebConfig.mockImplementation(async (type: string, text: string, _size, _page, scope) => ({
    data: (RECORDS[type] ?? []).filter(
      (record) =>
        Object.values(record).join().includes(text) &&
        (type !== 'supplier_account' || record['supplier_id'] === memberOf(scope, 'supplier_id')),
    ),
  }));
});

type Edits = [path: string, value: unknown][];
const listOf = (edits: Edits) => edits.map(([path, value]) => ({ path, value }));

/** The user may set what has a column that isn't closed. */
function takes({ path }: ClaimModification, { config = {} }: Partial<DocumentEngineResult>) {
  const known = findColumn(config, path);
  return known ? known.read_only !== 'Y' || path.endsWith('/type_id') : !/\/\w+\/[a-z]/.test(path);
}

const reader = {
  takes,
  run: runEdits,
  refuse(failure: Error) {
    throw failure;
  },
  mayRepeat: true,
};

function show(line: ClaimLine): string {
  const claimed = `${line.receipt_amount} ${line.receipt_currency} at ${line.exchange_rate} is ${line.claim_amount}`;
  return [claimed, line.tax_amount && `tax ${line.tax_amount}`, line['nights'], line['comments']]
    .filter(Boolean)
    .join(' ');
}

/** What the chat has read: a line that follows, and one with a rate and a tax of its own. */
async function openClaim() {
  const line = { type_id: HOTEL, tax_code_id: VAT.deductible, receipt_amount: 113 };
  const header = { header_type_id: 1, function_currency: 'CNY', supplier_id: 1, account_id: 11 };
  const other = {
    ...line,
    receipt_currency: 'USD',
    exchange_rate: 7,
    tax_amount: 5,

    comments: 'b',
  };
  return modifyClaim({ ...header, claim_line: [{ ...line, comments: 'a' }, other] }, []);
}

const A = '113 CNY at 1 is 113 tax 13 a';
const B = '113 USD at 7 is 791 tax 5 b';
const [FIRST, SECOND, NEXT, LAST] = [0, 1, '__NEXT__', '__LAST__'].map((place) => `claim_line/${place}`) as Places;
type Places = [string, string, string, string];

const fieldsOf = (line: UnknownRecord, at = LAST): Edits =>
  [...MONEY, ...TAX].map(({ application_column_name: name }) => [`${at}/${name}`, line[name]]);
const withoutId = ({ '_DE:id': _id, ...line }: UnknownRecord) => line;
const newHotel: Edits = [[NEXT, { type_id: HOTEL }]];

it.each<[how: string, edits: (a: UnknownRecord, b: UnknownRecord) => Edits, lines: string[] | undefined]>([
  // Whoever sends a line back with one field changed means that one.
  [
    'all fields, another currency',
    (a) => fieldsOf({ ...a, receipt_currency: 'USD' }, FIRST),
    ['113 USD at 7.125 is 805.13 tax 13 a', B],
  ],
  [
    'all fields, another amount',
    (a) => fieldsOf({ ...a, receipt_amount: 226 }, FIRST),
    ['226 CNY at 1 is 226 tax 26 a', B],
  ],
  [
    'a record, another amount',
    (_, b) => [[SECOND, { ...b, receipt_amount: 226 }]],
    [A, '226 USD at 7 is 1582 tax 26 b'],
  ],
  [
    'a rate and a tax of its own',
    () => [
      [`${SECOND}/exchange_rate`, 6],
      [`${SECOND}/tax_amount`, 4],
    ],
    [A, '113 USD at 6 is 678 tax 4 b'],
  ],
  ['a claimed amount', () => [[`${SECOND}/claim_amount`, 7]], undefined],

  ['a copy', (_, b) => [[NEXT, b]], [A, B, B]],
  [
    'a copy with another rate and tax',
    (_, b) => [[NEXT, { ...b, exchange_rate: 6, tax_amount: 4 }]],
    [A, B, '113 USD at 6 is 678 tax 4 b'],
  ],
  [
    'a copy in another currency',
    (a) => [[NEXT, { ...a, receipt_currency: 'USD' }]],
    [A, B, '113 USD at 7.125 is 805.13 tax 13 a'],
  ],
  ['a copy of another type', (_, b) => [[NEXT, { ...b, type_id: 'Taxi' }]], [A, B, '113 USD at 7 is 791 b']],
  ['a line as it was before it was deleted', (_, b) => [[NEXT, { ...b, '_DE:id': 'gone' }]], [A, B, B]],
  [
    'a deleted line whose figures no longer fit',
    (_, b) => [[NEXT, { ...b, '_DE:id': 'gone', receipt_amount: 9 }]],
    undefined,
  ],

  // A new line may be given with the figures of another.
  [
    'a line without its id',
    (_, b) => [[NEXT, withoutId({ ...b, receipt_amount: 226 })]],
    [A, B, '226 USD at 7.125 is 1610.25 tax 26 b'],
  ],
  ['a line field by field', (_, b) => [...newHotel, ...fieldsOf(b)], [A, B, '113 USD at 7.125 is 805.13 tax 13 b']],
  [
    'a line by its number',
    (_, b) => [['claim_line/2/type_id', 'Hotel'], ...fieldsOf(b, 'claim_line/2')],
    [A, B, '113 USD at 7.125 is 805.13 tax 13 b'],
  ],
  [
    'a tax without a tax code',
    () => [...newHotel, [`${LAST}/tax_amount`, 3], [`${LAST}/receipt_amount`, 53]],
    [A, B, '53 CNY at 1 is 53 tax 3'],
  ],
  [
    'a field before the type that has it',
    () => [
      [`${NEXT}/nights`, 2],
      [`${LAST}/receipt_amount`, 9],
      [`${LAST}/comments`, 'c'],
      [`${LAST}/type_id`, 'Hotel'],
    ],
    [A, B, '9 CNY at 1 is 9 2 c'],
  ],
  [
    'its share of a receipt',
    () => [[NEXT, { type_id: HOTEL, expense_id: 100, receipt_amount: 50, tax_amount: 4, receipts: [] }]],
    [A, B, '50 CNY at 1 is 50 tax 4 Dinner'],
  ],
  ['a field that the type lacks', () => [[NEXT, { type_id: TAXI, nights: 2 }]], undefined],

  [
    'a line and a copy that shares its amount',
    (_, b) => [
      [`${SECOND}/receipt_amount`, 50],
      [NEXT, { ...b, receipt_amount: 63 }],
    ],
    [A, '50 USD at 7 is 350 tax 5.75 b', '63 USD at 7 is 441 tax 7.25 b'],
  ],

  // What belongs together may stand apart.
  [
    'the fields of two lines in turn',
    () => [
      [`${FIRST}/exchange_rate`, 6],
      [`${SECOND}/exchange_rate`, 6],
      [`${FIRST}/receipt_currency`, 'USD'],
      [`${SECOND}/receipt_amount`, 100],
    ],
    ['113 USD at 6 is 678 tax 13 a', '100 USD at 6 is 600 tax 11.5 b'],
  ],

  // A number means the line that the chat has seen there.
  [
    'deletions',
    () => [
      [FIRST, null],
      [SECOND, ''],
    ],
    [],
  ],
  [
    'a deletion and a correction',
    () => [
      [FIRST, ''],
      [`${SECOND}/comments`, 'x'],
    ],
    ['113 USD at 7 is 791 tax 5 x'],
  ],
  [
    'a deletion and a new line',
    (a) => [
      [FIRST, null],
      [NEXT, a],
      [`${LAST}/comments`, 'x'],
    ],
    [B, '113 CNY at 1 is 113 tax 13 x'],
  ],
  [
    'a deletion where no line was',
    (a) => [
      ['claim_line/2', null],
      [NEXT, a],
    ],
    [A, B, A],
  ],
  [
    'a correction of what it deletes',
    () => [
      [SECOND, null],
      [`${LAST}/comments`, 'x'],
    ],
    undefined,
  ],
  ['no such place', () => [['claim_line/x/comments', 'x']], undefined],
])('takes %s', async (_, edits, lines) => {
  const start = await openClaim();
  const [a = {}, b = {}] = asRecords<UnknownRecord>(start.claim.claim_line);
  const result = runOutsideEdits(listOf(edits(a, b)), start, reader);
  if (lines) expect((await result).claim.claim_line?.map(show)).toEqual(lines);
  else await expect(result).rejects.toThrow();
});

it.each<[edits: Edits, header: object | undefined]>([
  [
    [
      ['account_id', 'Main'],
      ['supplier_id', 'Mill'],
    ],
    { supplier_id: 2, account_id: 12 },
  ],
  [
    [
      ['description', 'New'],
      ['header_type_id', 1],
    ],
    { description: 'New' },
  ],
  [
    [
      ['description', 'New'],
      ['header_type_id', 2],
    ],
    undefined,
  ],
  [
    [
      ['description', 'New'],
      ['supplier_id', 'Nobody'],
    ],
    undefined,
  ],
])('sets the header by %j', async (edits, header) => {
  const result = runOutsideEdits(listOf(edits), await openClaim(), reader);
  if (header) expect((await result).claim).toMatchObject(header);
  else await expect(result).rejects.toThrow();
});
