/*
 * Pins the rules for column cells that need no rendering: what a typed text is cleaned to and
 * stored as, when a choice is locked, and which attachments may be touched. Each test calls the
 * rule functions directly with small hand-made columns, so neither a component nor a store is
 * involved.
 */
import { expect, test } from 'vitest';
import type { ColumnDefinition } from '@contract/columns';
import { isBeingCategorised, isRemovable, mayEditCategories } from './attachmentFacts';
import { isChoiceLocked } from './columnCell';
import { cleanInput, groupedInput, maxInputLength, toggleSign, typedValue } from './textRules';

/**
 * `rest` is spread last, so a test can replace even the default name, as the goods transport case
 * does.
 */
const column = (column_type: string, rest?: Partial<ColumnDefinition>) => ({
  application_column_name: 'x',
  column_type,
  ...rest,
});

// A plain `amount` ignores the scope's precision of 4 and cuts at two decimals, while
// `total_amount` follows it and keeps 1.2345. The last field expects `blurFlag`, which is true
// just where decimals were cut.
test.each([
  ['amount', '1.2345', '1.23', true],
  ['amount', '1,234,567.5', '1234567.5', false],
  ['total_amount', '1.2345', '1.2345', false],
  ['exchange_rate', '1.1234567', '1.123456', true],
  ['serial_num', '12-34  5', '12345', false],
  ['text', ' a,b ', ' a,b ', false],
])('a %s column with precision 4 cleans %j to %j', (type, input, text, cut) => {
  expect(cleanInput(column(type, { scope: { precision: 4 } }), input)).toEqual({ value: text, blurFlag: cut });
});

// `toEqual` compares numbers exactly, so a rounding residue in 0.011 would fail here.
test('percentages are stored as exact fractions, texts are trimmed', () => {
  expect(['1.1', '12.5', '', '-'].map((text) => typedValue(column('percentage'), text))).toEqual([
    0.011,
    0.125,
    null,
    null,
  ]);
  expect(typedValue(column('text'), ' word. ')).toBe('word.');
  // Unlike a percentage, an amount without a number becomes an empty text, not null.
  expect(['-', '12.'].map((text) => typedValue(column('amount'), text))).toEqual(['', '12']);
});

test('signs, groups and lengths', () => {
  // Adding a sign rewrites the number, so 12.50 loses its last zero; removing one just drops the
  // first character. Zero never gets a sign.
  expect(['-3', '12.50', '0', 'abc'].map(toggleSign)).toEqual(['3', '-12.5', '0', 'abc']);
  expect(groupedInput(column('serial_num'), '123456789', 4)).toBe('1234  5678  9');
  // The fixed length of 40 for this source and name wins over the 16 of a number column.
  const goods = column('amount', { source: 'goods_transport_detail', application_column_name: 'trans_no' });
  expect([column('advance_amount'), column('text'), goods].map(maxInputLength)).toEqual([16, 255, 40]);
});

test("the owner's flag overrules a column's own lock", () => {
  const computed = column('user', { formula: '&submit_user' });
  expect([undefined, false, true].map((flag) => isChoiceLocked(computed, flag))).toEqual([true, false, true]);
  expect(isChoiceLocked(column('user'), undefined)).toBe(false);
});

test('where only new attachments may be touched, stored ones can be neither removed nor categorised', () => {
  const typed = column('attachments', { advanced_config: [{ property: 'enable_attachment_type', value: 'Y' }] });
  const [stored, added] = [{ attachment_id: 1 }, { attachment_url: 'a.png' }];
  const access = { column: typed, editable: true };
  expect([isRemovable(access, stored), isRemovable(access, added), isRemovable({ column: typed }, stored)]).toEqual([
    false,
    true,
    true,
  ]);
  expect([mayEditCategories(access, [stored]), mayEditCategories(access, [stored, added])]).toEqual([false, true]);
  expect(mayEditCategories({ ...access, viewOnly: true }, [added])).toBe(false);

  // The status alone isn't enough: a detection of another session doesn't count.
  const detections = { 'a.png': { session_uuid: 'mine', status: 'Y' } } as const;
  expect(['mine', 'other'].map((session) => isBeingCategorised(added, detections, session))).toEqual([true, false]);
});
