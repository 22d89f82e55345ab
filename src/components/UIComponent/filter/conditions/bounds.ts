import { asNumber } from '@/common/json';
import type { AmountRange } from '../columns/filterColumn';

type Bound = AmountRange['min'];

export const isSet = <T>(bound: T | '' | null | undefined): bound is T =>
  bound !== undefined && bound !== null && bound !== '';

/** A field without a value passes: a record is not hidden for what it doesn't say. */
export function liesWithin(value: unknown, lower: Bound, upper: Bound): boolean {
  const number = asNumber(value);
  if (!number) return true;
  return number >= (asNumber(lower) ?? -Infinity) && number <= (asNumber(upper) ?? Infinity);
}

/** A typed bound that will not take effect. */
export const isUnreadable = (bound: Bound) => isSet(bound) && asNumber(bound) === undefined;

export function isInverted({ min, max }: AmountRange): boolean {
  return (asNumber(min) ?? -Infinity) > (asNumber(max) ?? Infinity);
}

/** The range as numbers. A bound that is none goes. */
export const plainAmounts = ({ min, max }: AmountRange): AmountRange => ({ min: asNumber(min), max: asNumber(max) });
