/**
 * Decimal arithmetic on plain numbers, each standing for the decimal it prints as. Everyday amounts
 * are worked out as scaled whole numbers, which is exact and some fifty times quicker than big.js;
 * whatever doesn't fit in fifteen digits goes through big.js.
 */
import Big from 'big.js';

export const CENT_PLACES = 2;

/** Every decimal of up to fifteen digits survives the trip through a float. */
const EXACT_LIMIT = 1e15;
const CENTS = 100;
const FINEST_SCALE = 1e8;
const POWERS_OF_TEN = [1, 10, 100, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8];

/** A power of ten that makes the value whole; infinite when it has too many decimals. */
function scaleOf(value: number): number {
  for (let scale = CENTS; scale <= FINEST_SCALE; scale *= 100) {
    if (Math.round(value * scale) / scale === value) return scale;
  }
  return Infinity;
}

const fits = (whole: number) => Math.abs(whole) < EXACT_LIMIT;

/** Halves go away from zero. Adding 0 turns -0 into 0. */
function roundQuotient(dividend: number, divisor: number): number {
  const quotient = dividend / divisor;
  return (quotient < 0 ? -Math.round(-quotient) : Math.round(quotient)) + 0;
}

export function add(a: number, b: number): number {
  if (b === 0) return a;
  const scale = Math.max(scaleOf(a), scaleOf(b));
  const left = Math.round(a * scale);
  const right = Math.round(b * scale);
  return fits(left) && fits(right) ? (left + right) / scale : Big(a).plus(b).toNumber();
}

export const subtract = (a: number, b: number): number => add(a, -b);

export const sum = (values: readonly number[]): number => values.reduce((total, value) => add(total, value), 0);

/** The exact product, rounded once when `places` is given. */
export function multiply(a: number, b: number, places?: number): number {
  const scaleA = scaleOf(a);
  // Most amounts are in cents already, and most rates and factors are 1.
  if (b === 1 && scaleA === CENTS && (places ?? CENT_PLACES) >= CENT_PLACES) return a + 0;
  const scaleB = scaleOf(b);
  const product = Math.round(a * scaleA) * Math.round(b * scaleB);
  const scale = scaleA * scaleB;
  if (!fits(product)) {
    const exact = Big(a).times(b);
    return (places === undefined ? exact : exact.round(places, Big.roundHalfUp)).toNumber() + 0;
  }
  const wanted = places === undefined ? scale : (POWERS_OF_TEN[places] ?? scale);
  return wanted >= scale ? product / scale + 0 : roundQuotient(product, scale / wanted) / wanted;
}

/** The quotient, rounded once when `places` is given. The divisor must not be 0. */
export function divide(a: number, b: number, places?: number): number {
  const scale = Math.max(scaleOf(a), scaleOf(b));
  const wanted = places === undefined ? 1 : (POWERS_OF_TEN[places] ?? Infinity);
  const dividend = Math.round(a * scale) * wanted;
  const divisor = Math.round(b * scale);
  if (!fits(dividend) || !fits(divisor)) {
    const exact = Big(a).div(b);
    return (places === undefined ? exact : exact.round(places, Big.roundHalfUp)).toNumber() + 0;
  }
  return places === undefined ? dividend / divisor + 0 : roundQuotient(dividend, divisor) / wanted;
}

export function round(value: number, places = CENT_PLACES): number {
  return multiply(value, 1, places);
}

/**
 * Shares `total` out in proportion to the weights (evenly when they add up to nothing). Each share
 * is the step between two rounded running totals, so the shares add up exactly and none is more than
 * one unit of the last place away from its due.
 */
export function apportion(total: number, weights: readonly number[], places = CENT_PLACES): number[] {
  const parts = sum(weights) === 0 ? weights.map(() => 1) : weights;
  const whole = sum(parts);
  let weightSoFar = 0;
  let givenSoFar = 0;
  return parts.map((weight) => {
    weightSoFar = add(weightSoFar, weight);
    const due = Big(total).times(weightSoFar).div(whole).round(places, Big.roundHalfUp).toNumber();
    const share = subtract(due, givenSoFar);
    givenSoFar = due;
    return share + 0;
  });
}
