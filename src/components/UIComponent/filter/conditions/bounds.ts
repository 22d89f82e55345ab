import { validateDecimalNumber } from '@/common/typedNumber';
import type { AmountRange } from '../columns/filterColumn';

type Bound = AmountRange['min'];

const PLAIN_DECIMAL = /^-?\d+(\.\d+)?$/;
const NUMBER_WITH_COMMA = /^-?[\d.]*,[\d.,]+$/;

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

function plainAmount(bound: Bound): Bound {
  const text = String(bound);
  const plain = NUMBER_WITH_COMMA.test(text) ? validateDecimalNumber(text, Infinity).value : bound;
  return PLAIN_DECIMAL.test(String(plain)) ? plain : undefined;
}

/** The range as plain decimal numbers. A comma is read as in any amount field; a bound that is no number goes. */
export function plainAmounts({ min, max }: AmountRange): AmountRange {
  return { min: plainAmount(min), max: plainAmount(max) };
}
