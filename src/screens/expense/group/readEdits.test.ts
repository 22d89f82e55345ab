import { expect, it, vi } from 'vitest';
import { fetchPagingExpense } from '@/services/api/expenses';
import { getReplacementEdits } from './readEdits';

vi.mock('@/services/api/expenses');

const claim = {
  claim_line: [{ expense_id: 7 }, { expense_id: 7, internal_type: 'advance' }, { expense_id: 7 }, {}],
  custom_line: [{ expense_id: 6 }, { expense_id: 7 }],
};
const everyLine = [
  'claim_line/0/expense_id',
  'claim_line/2/expense_id',
  '__VIRTUAL__/__EVENLY_APPORTION_EXPENSE__',
  'custom_line/1/expense_id',
];

it.each([
  [7, 'claim_line', everyLine],
  [6, 'custom_line', ['custom_line/0/expense_id']],
  [8, 'claim_line', ['claim_line/3/expense_id']],
  [8, 'custom_line', ['custom_line/3/expense_id']],
  [undefined, 'claim_line', ['claim_line/3/expense_id']],
] as const)('replacing the record %s from the last %s edits %j', async (oldId, path, paths) => {
  const edits = await getReplacementEdits({ claim }, oldId, 9, { path, index: 3 });
  expect(edits.map((edit) => edit.path)).toEqual(paths);
  expect(fetchPagingExpense).not.toHaveBeenCalled();
});

it.each([
  [
    [60, 30, 10],
    ['60.01=3.01', '30=1.5', '10=0.5'],
  ],
  [
    [100, 100, 100],
    ['33.34=1.67', '33.34=1.67', '33.33=1.67'],
  ],
  [
    [0, 0, 0],
    ['33.34=1.67', '33.34=1.67', '33.33=1.67'],
  ],
])('custom lines of %j share the new record to the cent', async (amounts, shares) => {
  vi.mocked(fetchPagingExpense).mockResolvedValue([{ expense_id: 9, receipt_amount: 100.01, tax_amount: 5.01 }]);
  const custom_line = amounts.map((amount) => ({ expense_id: 7, receipt_amount: amount, tax_amount: amount / 10 }));
  const edits = await getReplacementEdits({ claim: { custom_line } }, 7, 9, {});
  const valueOf = (path: string) => edits.findLast((edit) => edit.path === path)?.value;
  expect(
    amounts.map((_, index) =>
      ['receipt_amount', 'tax_amount'].map((name) => valueOf(`custom_line/${index}/${name}`)).join('='),
    ),
  ).toEqual(shares);
});
