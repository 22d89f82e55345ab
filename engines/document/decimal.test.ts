/*
 * Checks the decimal arithmetic against big.js on many generated pairs, and against fixed cases
 * for rounding and for sharing out.
 */
import Big from 'big.js';
import { expect, test } from 'vitest';
import { add, apportion, divide, multiply, round, sum } from './decimal';

function* decimals(count: number): Generator<[number, number]> {
  // The fixed seed gives the same numbers in every run, so a failure can be repeated.
  let seed = 1;
  const below = (limit: number) => (seed = (seed * 48271) % 2147483647) % limit;
  // The 1 added keeps zero out, since these numbers also serve as divisors.
  const next = () => Number(`${below(2) ? '-' : ''}${below(10 ** below(10)) + 1}e-${below(7)}`);
  for (let made = 0; made < count; made++) yield [next(), next()];
}

test('agrees with big.js, in the quick way and beyond it', () => {
  const cents = (value: Big) => value.round(2, Big.roundHalfUp).toNumber() + 0;
  for (const [a, b] of decimals(20_000)) {
    const exact = [Big(a).plus(b).toNumber() + 0, cents(Big(a).times(b)), cents(Big(a).div(b)), cents(Big(a))];
    const found = [add(a, b), multiply(a, b, 2), divide(a, b, 2), round(a)];
    // The assertion is reached only on a mismatch, and shows the operands beside both results.
    if (found.some((value, position) => value !== exact[position])) expect([a, b, found]).toEqual([a, b, exact]);
  }
});

test('rounds halves away from zero where floats fall short', () => {
  expect([round(1.005), round(-1.005), round(divide(10.01, 2)), round(-0.001)]).toEqual([1.01, -1.01, 5.01, 0]);
});

// Running totals of 33.33, 66.67 and 100 explain why the middle share gets the extra cent.
test.each([
  [100, [1, 1, 1], [33.33, 33.34, 33.33]],
  [-0.02, [1, 1, 1], [-0.01, 0, -0.01]],
  [10, [0, 0], [5, 5]],
  [10, [3, 0, 1], [7.5, 0, 2.5]],
])('shares %d out by %j', (total, weights, shares) => {
  expect(apportion(total, weights)).toEqual(shares);
  expect(sum(shares)).toBe(total);
});
