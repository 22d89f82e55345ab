/** Several lines are bound to one record, on the real document engine. */
import { expect, it, vi } from 'vitest';
import type { UnknownRecord } from '@contract/base';
import type { LinePath } from '@contract/claim';
import type { DocumentDataSource } from '@contract/engine';
import { fetchPagingExpense } from '@/services/api/expenses';
import { column, create, dataEngine, edit, GUESTS, LINE, TYPE, VAT } from '@/services/engine/testCompany';
import { getBindingEdits } from './bindingEdits';

vi.mock('@/services/api/expenses');

const INVOICE = { expense_id: 9, receipt_amount: 100.01, tax_amount: 10, receipt_currency: 'CNY' };
const NEGATIVE = { ...INVOICE, receipt_amount: -100.01, tax_amount: -10 };
const FOREIGN = { ...INVOICE, receipt_currency: 'USD' };
const taxed = { receipt_amount: 60, tax_code_id: VAT.deductible };

it.each<[string, UnknownRecord, LinePath, UnknownRecord[], string]>([
  ['evenly, to the cent', INVOICE, 'claim_line', [{}, {}, {}], '33.34+3.33 33.34+3.34 33.33+3.33'],
  ['a negative one too', NEGATIVE, 'claim_line', [{}, {}, {}], '-33.34+-3.33 -33.34+-3.34 -33.33+-3.33'],
  ['what a negative one has left', NEGATIVE, 'claim_line', [{ receipt_amount: -60 }, {}], '-60+-6 -40.01+-4'],
  ['what is left beside a tax of its own', INVOICE, 'claim_line', [taxed, {}], '60+6.9 40.01+3.1'],
  [
    'what is not claimed, though it was spent',
    INVOICE,
    'claim_line',
    [{ receipt_amount: 60, original_amount: 80 }, {}],
    '60+6 40.01+4',
  ],
  ['a foreign one at its own rate', FOREIGN, 'claim_line', [{ receipt_amount: 60 }, {}], '50.01+5 50+5'],
  [
    'all tax, where one line alone has a column for it',
    INVOICE,
    'custom_line',
    [{ receipt_amount: 60, tax_amount: 1 }, { receipt_amount: 40 }],
    '60.01+10 40+undefined',
  ],
])('lines share a record: %s', async (_case, record, path, lines, expected) => {
  vi.mocked(fetchPagingExpense).mockResolvedValue([record]);
  const source = { ...dataEngine, getDataById: async () => record } as DocumentDataSource;
  const type_id = path === 'claim_line' ? LINE.flight : GUESTS;
  const before = await edit(
    create(TYPE.claim, { dataEngine: source }),
    ...lines.map((line): [string, unknown] => [`${path}/__NEXT__`, { type_id, ...line }]),
  );
  const places = lines.map((_, index) => ({ path, index }));
  const edits = await getBindingEdits(before, places, 9);
  const { claim } = await edit(before, ...edits.map(({ path: at, value }): [string, unknown] => [at, value]));
  const bound: UnknownRecord[] = claim[path] ?? [];
  expect(bound.map((line) => `${line['receipt_amount']}+${line['tax_amount']}`).join(' ')).toBe(expected);
  if (record === FOREIGN) expect(bound.map((line) => line['claim_amount'])).toEqual([356.32, 356.25]);
});

it('shares whole amounts where the lines take no others', async () => {
  vi.mocked(fetchPagingExpense).mockResolvedValue([{ expense_id: 9, receipt_amount: 100, tax_amount: 10 }]);
  const columns = ['receipt_amount', 'tax_amount'].map((name) => column(name, 'amount', { scope: { precision: 0 } }));
  const hash = Object.fromEntries(columns.map((yen) => [yen.application_column_name, yen]));
  const config = { columns: { list: Object.keys(hash), hash } };
  const document = { claim: { claim_line: [{}, {}, {}] }, config: { claim_line: [config, config, config] } };
  const edits = await getBindingEdits(
    document,
    [0, 1, 2].map((index) => ({ path: 'claim_line', index })),
    9,
  );
  const valuesOf = (name: string) => edits.filter(({ path }) => path.endsWith(`/${name}`)).map(({ value }) => value);
  expect(valuesOf('receipt_amount')).toEqual([33, 34, 33]);
  expect(valuesOf('tax_amount')).toEqual([3, 4, 3]);
});
