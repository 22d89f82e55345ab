import { validateDecimalNumber } from '@/common/money';
import type { AmountRange } from '../columns/filterColumn';

type Bound = AmountRange['min'];

const PLAIN_DECIMAL = /^-?\d+(\.\d+)?$/;

export const isSet = <T>(bound: T | '' | null | undefined): bound is T =>
  bound !== undefined && bound !== null && bound !== '';

/** The number that a bound or a field stands for; none when it is absent or no number. */
export function readNumber(value: unknown): number | undefined {
  const number = Number.parseFloat(String(value));
  return Number.isFinite(number) ? number : undefined;
}

/** The number that a typed bound stands for, with all its decimals. */
export function readTypedAmount(text: string): number | undefined {
  return readNumber(validateDecimalNumber(text, Infinity).value);
}

/** A field without a value passes: a record is not hidden for what it doesn't say. */
export function liesWithin(value: unknown, lower: Bound, upper: Bound): boolean {
  const number = readNumber(value);
  if (!number) return true;
  return number >= (readNumber(lower) ?? -Infinity) && number <= (readNumber(upper) ?? Infinity);
}

export function isInverted({ min, max }: AmountRange): boolean {
  return (readNumber(min) ?? -Infinity) > (readNumber(max) ?? Infinity);
}

/** The range without the bounds that are not plain decimal numbers. */
export function plainAmounts({ min, max }: AmountRange): AmountRange {
  const plain = (bound: Bound) => (PLAIN_DECIMAL.test(String(bound)) ? bound : undefined);
  return { min: plain(min), max: plain(max) };
}
