import { asNumber, asText } from '@/common/json';
import { validateDecimalNumber } from '@/common/typedNumber';
import type { AmountRange } from '../columns/filterColumn';

type Bound = AmountRange['min'];

/** "12k" is not 12. */
const HAS_LETTER = /\p{L}/u;

export const isSet = <T>(bound: T | '' | null | undefined): bound is T =>
  bound !== undefined && bound !== null && bound !== '';

/** A bound or a field as a plain decimal text, read like a typed amount. Undefined when it is no number. */
function plainText(value: unknown): string | undefined {
  const text = asText(value);
  const plain = HAS_LETTER.test(text) ? '' : validateDecimalNumber(text, Infinity).value.replace(/\.$/, '');
  return asNumber(plain) === undefined ? undefined : plain;
}

export const readNumber = (value: unknown) => asNumber(typeof value === 'number' ? value : plainText(value));

/** A field without a value passes: a record is not hidden for what it doesn't say. */
export function liesWithin(value: unknown, lower: Bound, upper: Bound): boolean {
  const number = readNumber(value);
  if (!number) return true;
  return number >= (readNumber(lower) ?? -Infinity) && number <= (readNumber(upper) ?? Infinity);
}

/** A typed bound that will not take effect. */
export const isUnreadable = (bound: Bound) => isSet(bound) && readNumber(bound) === undefined;

export function isInverted({ min, max }: AmountRange): boolean {
  return (readNumber(min) ?? -Infinity) > (readNumber(max) ?? Infinity);
}

const plainAmount = (bound: Bound): Bound => (typeof bound === 'number' ? bound : plainText(bound));

/** The range as plain decimal numbers; a bound that is no number goes. */
export function plainAmounts({ min, max }: AmountRange): AmountRange {
  return { min: plainAmount(min), max: plainAmount(max) };
}
