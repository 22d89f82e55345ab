/*
 * Checks the texts that the engine hands to the screen, through its public entry points: display
 * texts of single values, the cells of a pivot summary, and avatar initials. The first two read
 * the records of the test company, so the expected names depend on that data; the avatar cases are
 * pure text.
 */
import type { StringifyItem } from '@contract/engine';
import { expect, test } from 'vitest';
import { DocumentEngine } from '..';
import { create, CREDIT_NOTE, dataEngine, edit, line, LINE, MARCH_1 } from '../testing/company';

test('every item gets its text, in order', async () => {
  const item = (column_type: string, value: unknown, key?: string): StringifyItem => ({
    column: { column_type },
    value,
    key,
  });
  // Unknown ids vanish without leaving a gap, as in '8,999,7'. The code '1,2' contains a comma
  // itself and must stay whole, both as an array entry and as a single list value. The amount
  // shows that a half cent is rounded away from zero.
  const cases: [StringifyItem, string][] = [
    [item('user', 999), ''],
    [item('user', undefined, 'user-|-8'), 'Bo'],
    [item('users', '8,999,7'), 'Bo, Ada'],
    [item('multi_user', [7]), 'Ada'],
    [item('supplier', '9'), 'Mill (S9)'],
    [item('train_class', ['1,2']), 'Any seat'],
    [{ column: { column_type: 'lov', lov_name: 'Train Class' }, value: '1,2' }, 'Any seat'],
    [item('cities', [{ city_name: 'Lyon' }]), 'Lyon'],
    [item('amount', -1234.005), '-1,234.01'],
    [item('date', MARCH_1), '2024-03-01'],
    [item('text', null), ''],
  ];
  const texts = await DocumentEngine.stringifyColumns(
    cases.map(([given]) => given),
    { dataEngine },
  );
  expect(texts).toEqual(cases.map(([, text]) => text));
});

// The advance line must not show up, which leaves two groups. In the meal group 943.00 is 1000
// less the 57 that the credit note of USD 8 converts to, while the receipt amounts stay apart by
// currency.
test('a summary counts and sums each group, and never adds up different currencies', async () => {
  const { claim } = await edit(
    create(),
    line(LINE.meal, { receipt_amount: 1000 }),
    line(LINE.flight, { receipt_amount: 5 }),
    line(LINE.meal, { receipt_amount: 8, receipt_currency: 'USD', accumulation_type_id: CREDIT_NOTE }),
    line(LINE.advance, { receipt_amount: 1 }),
  );
  const value = [{ key: '', aggregator: 'Count' as const }, 'claim_amount', 'receipt_amount'];
  const pivotTableSetting = { row: ['type_id'], column: [], value };
  const { summary } = await DocumentEngine.modifyClaim(claim, [], { dataEngine, pivotTableSetting });
  expect(summary?.header.map(({ key }) => key)).toEqual(['', 'claim_amount', 'receipt_amount']);
  expect(
    summary?.line.children?.map((group) => [group.lineHeader, ...(group.value ?? [])].map((it) => it?.value)),
  ).toEqual([
    [['meal'], ['2'], ['943.00'], ['CNY 1,000.00', 'USD -8.00']],
    [['flight'], ['1'], ['5.00'], ['CNY 5.00']],
  ]);
});

// Covers bracketed text and a middle word being dropped, the last two characters for a person but
// the first two for a position, and an empty name.
test.each([
  ['user', 'ada king lovelace (E12)', 'AL'],
  ['user', '欧阳明华', '明华'],
  ['position', '财务经理', '财务'],
  ['user', '', ''],
])('the avatar of %s "%s" reads "%s"', (kind, name, text) => {
  expect(DocumentEngine.engineUtils.formatAvatarText(kind, name)).toBe(text);
});
