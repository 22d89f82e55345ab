import { expect, onTestFinished, test, vi } from 'vitest';
import { validateDecimalNumber } from './typedNumber';

test.each([
  ['1,234.567', 2, '1234.56', true],
  ['1,234,567.89', 2, '1234567.89', false],
  ['1,234', 2, '1234', false],
  ['1,23,45', 2, '12345', false],
  ['12,5', 2, '12.5', false],
  ['-12,50 €', 2, '-12.50', false],
  ['1.234,56', 2, '1234.56', false],
  [',5', 2, '0.5', false],
  ['0,125', 2, '0.12', true],
  ['7,1234', 6, '7.1234', false],
  ['1234,567', 6, '1234.567', false],
  ['1 234.50', 2, '1234.50', false],
  ['1\u202f234,567', 6, '1234.567', false],
  ["1'234.50", 2, '1234.50', false],
  ['1.234.567', 2, '1234567', false],
  ['1.234', 6, '1.234', false],
  ['−5', 2, '-5', false],
  ['-¥ １２.５', 2, '-12.5', false],
  ['12,5.', 2, '12.5', false],
  ['12.5,', 2, '12.5', false],
  ['.5', 2, '0.5', false],
  ['-.5', 2, '-0.5', false],
  ['Rs.500', 2, '500', false],
  ['-HK$500', 2, '-500', false],
  ['-CNY 1,500', 2, '-1500', false],
  ['-Rs.500', 2, '-500', false],
  ['USD-500', 2, '-500', false],
  ['(HK$1,500.00)', 2, '-1500.00', false],
  ['(1 500,00 $US)', 2, '-1500.00', false],
  ['1,500.00-', 2, '-1500.00', false],
  ['500-600', 2, '500', false],
  ['pre-tax 500', 2, '500', false],
  ['5e-7', 8, '0.0000005', false],
  ['-1.5E+3', 2, '-1500', false],
  ['12.', 2, '12.', false],
  ['12.3', 0, '12.', true],
  ['.', 2, '0.', false],
  ['00', 2, '0', false],
  ['-', 2, '-', false],
  ['abc', 2, 'abc', false],
])('typing %j with %i decimals leaves %j', (typed, decimals, value, blurFlag) => {
  expect(validateDecimalNumber(typed, decimals, '.')).toEqual({ value, blurFlag });
});

test.each([
  ['0.5', '16250'],
  ['0,5', '16.250'],
])('a phone that writes %s reads "16,250" as %s, unless the client wrote it', (half, value) => {
  const locale = vi.spyOn(Number.prototype, 'toLocaleString').mockReturnValue(half);
  onTestFinished(() => locale.mockRestore());
  expect(validateDecimalNumber('16,250', 6).value).toBe(value);
  expect(validateDecimalNumber('16,250', 6, '.').value).toBe('16250');
});
