/*
 * Checks what validateDecimalNumber leaves of typed text, first with the runtime's own decimal
 * mark, then with a simulated decimal comma.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { validateDecimalNumber } from './typedNumber';

// With 0 decimals '12.3' keeps its point and becomes '12.', and the lost 3 sets blurFlag.
test.each([
  ['1,234.567', 2, '1234.56', true],
  ['1,234,567.89', 2, '1234567.89', false],
  ['1 234.50', 2, '1234.50', false],
  ["1'234.50", 2, '1234.50', false],
  ['12.3', 0, '12.', true],
  ['12.', 2, '12.', false],
  ['.', 2, '0.', false],
  ['-.5', 2, '-0.5', false],
  ['00', 2, '0', false],
  ['−5', 2, '-5', false],
  ['-¥ １２.５', 2, '-12.5', false],
  ['Rs.500', 2, '500', false],
  ['120-', 2, '120', false],
  ['500-600', 2, '500', false],
  ['-', 2, '-', false],
  ['abc', 2, 'abc', false],
])('typing %j with %i decimals leaves %j', (typed, decimals, value, blurFlag) => {
  expect(validateDecimalNumber(typed, decimals)).toEqual({ value, blurFlag });
});

test.each([
  ['12,', '12.'],
  ['-12,50 €', '-12.50'],
  ['16,250', '16.250'],
  ['1.234,56', '1234.56'],
  ['1 234,56', '1234.56'],
  ['12.5,', '12.5'],
  ['1,234.56', '1234.56'],
  ['1,234,567', '1234567'],
])('a phone with the decimal comma reads %j as %s', (typed, value) => {
  // The phone's mark is read from how 0.5 is formatted, so this one mock is enough to switch it.
  const locale = vi.spyOn(Number.prototype, 'toLocaleString').mockReturnValue('0,5');
  onTestFinished(() => locale.mockRestore());
  expect(validateDecimalNumber(typed, 6).value).toBe(value);
  // An explicit mark overrides the phone's, so the comma groups again.
  expect(validateDecimalNumber('16,250', 6, '.').value).toBe('16250');
});
