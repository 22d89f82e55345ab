/*
 * Pins the text helpers by tables of input and expected text, then follows hostile field values
 * through the form page. The tables include rounding, blank, null and non-numeric input, where the
 * helpers must return text and not throw.
 */
import { expect, test } from 'vitest';
import { getAmountFormat, getFormattedBadge, getMenuNames, getNumberFormat, joinWords, stringFormat } from './format';
import { getFormRequestSource } from './formPage';

// Rounding comes before grouping and before the sign: 999.999 becomes "1000.00" and then
// "1,000.00", while -0.001 becomes "0.00", which has no digit from 1 to 9 and so loses its minus.
test.each([
  [1234567.891, 2, '1,234,567.89', '1,234,567.89'],
  [-1234.5, 2, '-1,234.50', '-1,234.5'],
  [' 12 ', 2, '12.00', '12'],
  [999.999, 2, '1,000.00', '1,000'],
  [100, 0, '100', '100'],
  [0.12345, 5, '0.12345', '0.12345'],
  [-0, 2, '0.00', '0'],
  [-0.001, 2, '0.00', '0'],
  [' ', 2, '', ''],
  ['abc', 2, '', ''],
  [null, 2, '', ''],
])('%j with %i decimals reads %j as an amount and %j as a number', (value, decimals, amount, number) => {
  expect([getAmountFormat(value, decimals), getNumberFormat(value, decimals)]).toEqual([amount, number]);
});

test('a badge stops counting at 999 and shows 0 only when asked', () => {
  // 'x' turns into NaN, which fails both comparisons and gives the empty text; -3 is neither above
  // 0 nor equal to it, so asking for zeros does not bring it back.
  expect([1000, 999, '12', 0, -3, 'x'].map((count) => getFormattedBadge(count, true))).toEqual([
    '999+',
    '999',
    '12',
    '0',
    '',
    '',
  ]);
  expect(getFormattedBadge(0)).toBe('');
});

test('a template needs its values, and menus may be named in two ways', () => {
  // `obj` stands for the values themselves, so an array of two gives "2"; without values even a
  // template that has no placeholder gives the empty text.
  expect([stringFormat('${obj.length} added', ['a', 'b']), stringFormat('text')]).toEqual(['2 added', '']);
  expect(getMenuNames(['a', '', { name: 'b' }, { name: 1 }, null])).toEqual(['a', 'b']);
});

// Only the characters on either side of a join decide: "2" before " horas" already meets a blank,
// and "2" before "時間" meets a script that needs none.
test.each([
  [['Batch Add', 'Events'], 'Batch Add Events'],
  [[2, ' horas', 15, ' minutos'], '2 horas 15 minutos'],
  [[2, '時間', 15, '分'], '2時間15分'],
  [['追加：', 'Receipt'], '追加：Receipt'],
  [['', 'New', ''], 'New'],
])('%j are written as %j', (parts, text) => {
  expect(joinWords(...parts)).toBe(text);
});

test('nothing that the server sends can break out of the self-submitting form', () => {
  const { html } = getFormRequestSource('https://x.test/?a="1"&b', { "n'": '"><script>', empty: '', zero: 0 });
  // The form closes right after its one input, which also proves that the empty text and the 0
  // were dropped.
  expect(html).toContain(
    '<form action="https://x.test/?a=&quot;1&quot;&amp;b" method="post">' +
      '<input type="hidden" name="n&#39;" value="&quot;&gt;&lt;script&gt;"></form>',
  );
});
