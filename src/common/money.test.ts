/*
 * Checks the arithmetic, rounding and comparison of amounts, with some inputs that plain floating
 * point would get wrong.
 */
import { expect, test } from 'vitest';
import {
  amountEqual,
  amountInRange,
  divideMoney,
  getPercentFormat,
  multiplyMoney,
  roundMoney,
  subtractMoney,
  sumMoney,
  toNumber,
} from './money';

test('arithmetic is exact in decimals, and missing amounts count as 0', () => {
  // Plain floats would give 0.30000000000000004; the unreadable 'x' adds 0 as well.
  expect(sumMoney([0.1, '0.2', null, undefined, 'x'])).toBe(0.3);
  expect(subtractMoney(1.1, 1)).toBe(0.1);
  expect(multiplyMoney(1.1, 3)).toBe(3.3);
  expect([divideMoney(0.3, 0.1), divideMoney(1, 0)]).toEqual([3, 0]);
  expect([getPercentFormat(1, 3), getPercentFormat(1, 0)]).toEqual(['33.33 %', '0 %']);
});

// 1.0049999 becomes 1.005 at five decimals and then 1.01, whereas 1.004994 becomes 1.00499 and
// then 1. An extended precision of 2 under a precision of 4 is raised to 4.
test.each([
  [1.005, undefined, 1.01],
  [1.0049999, undefined, 1.01],
  [1.004994, undefined, 1],
  [-2.345, undefined, -2.35],
  [-0.001, undefined, 0],
  ['abc', undefined, 0],
  [-Infinity, undefined, null],
  [1.23456789, { precision: 4, extended_precision: 2 }, 1.2346],
  [2.5, { precision: 0 }, 3],
  [1, { precision: 16 }, null],
  [1, { precision: 1.5 }, null],
])('roundMoney(%s, %j) is %s', (value, options, rounded) => {
  // toBe tells -0 from 0, so the row of -0.001 also needs the negative zero turned into a plain
  // one.
  expect(roundMoney(value, options)).toBe(rounded);
});

test('amounts are compared at the cent, on the side of 0 where the limit lies', () => {
  expect([amountEqual(0.1 + 0.2, 0.3), amountEqual(0.3, 0.31)]).toEqual([true, false]);
  // 10.004 becomes 1000 cents, equal to the limit.
  expect([amountInRange(10.004, 10), amountInRange(-5, -10), amountInRange(0, -10)]).toEqual([true, true, true]);
  expect([amountInRange(10.01, 10), amountInRange(5, -10), amountInRange(-1, 10)]).toEqual([false, false, false]);
});

test('toNumber tells a text that is no number from no value', () => {
  expect(['12abc', '', ' 7 ', NaN, {}].map(toNumber)).toEqual([null, 0, 7, 0, 0]);
});
