/** Several lines are bound to one record, on the real document engine. */
import { expect, it } from 'vitest';
import type { UnknownRecord } from '@contract/base';
import type { LinePath } from '@contract/claim';
import type { DocumentDataSource } from '@contract/engine';
import { create, dataEngine, edit, GUESTS, LINE, TYPE } from '@/services/engine/testCompany';
import { getBindingEdits } from './bindingEdits';

/**
 * The tax is a tenth of the amount, so a line's part is easy to check: 60 brings 6.
 */
const record = { expense_id: 9, receipt_amount: 100, tax_amount: 10, receipt_currency: 'CNY' };

// Each expected text lists amount+tax per line. In the first case the tax on the running total is
// rounded to 3.33, 6.67 and 10, and each line gets the step between: 3.33, 3.34, 3.33. A line with
// its own tax still moves the total on, so the 9 after 60 gets 6.9 less 6.
it.each<[string, LinePath, UnknownRecord[], string]>([
  [
    'keep their amounts, and take its tax by them to the cent',
    'claim_line',
    [{ receipt_amount: 33.33 }, { original_amount: 33.33 }, { receipt_amount: 33.34 }],
    '33.33+3.33 33.33+3.34 33.34+3.33',
  ],
  ['keep their own taxes', 'claim_line', [{ receipt_amount: 60, tax_amount: 1 }, { receipt_amount: 9 }], '60+1 9+0.9'],
  ['claim nothing without an amount', 'claim_line', [{}, { receipt_amount: 60 }], '0+0 60+6'],
  ['share it evenly when none has an amount', 'claim_line', [{}, {}], '50+5 50+5'],
  [
    'do so in every section',
    'custom_line',
    [{ receipt_amount: 60, tax_amount: 6 }, { receipt_amount: 40 }],
    '60+6 40+4',
  ],
  ['take all of it when there is only one', 'claim_line', [{ receipt_amount: 60 }], '100+10'],
])('lines that share a record %s', async (_case, path, lines, expected) => {
  // Answers the same record for whatever id is asked, so the engine can look up the bound expense.
  const source = { ...dataEngine, getDataById: async () => record } as DocumentDataSource;
  const type_id = path === 'claim_line' ? LINE.flight : GUESTS;
  const before = await edit(
    create(TYPE.claim, { dataEngine: source }),
    ...lines.map((line): [string, unknown] => [`${path}/__NEXT__`, { type_id, ...line }]),
  );
  const places = lines.map((_, index) => ({ path, index }));
  const edits = getBindingEdits(before.claim, places, record);
  // The engine has to run the edits, as they do not hold every figure: a single line is only given
  // its expense_id, and 100+10 follows from that.
  const { claim } = await edit(before, ...edits.map(({ path: at, value }): [string, unknown] => [at, value]));
  const bound: UnknownRecord[] = claim[path] ?? [];
  expect(bound.map((line) => `${line['receipt_amount']}+${line['tax_amount']}`).join(' ')).toBe(expected);
});
