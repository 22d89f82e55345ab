/** Amounts travel as numbers, but every sum, product and rounding is done in decimals. */
import Big from 'big.js';
import { asNumber } from './json';

export const DEFAULT_PRECISION = 2;
const DEFAULT_EXTENDED_PRECISION = 5;
const MAX_PRECISION = 15;

/** An amount as an exact decimal; what is missing or unreadable counts as 0. */
export function toDecimal(value: unknown): Big {
  return new Big(asNumber(value) ?? 0);
}

/** Adding 0 turns a negative zero into a plain one. */
function toAmount(decimal: Big): number {
  return decimal.toNumber() + 0;
}

export function sumMoney(amounts: readonly unknown[]): number {
  return toAmount(amounts.reduce<Big>((sum, amount) => sum.plus(toDecimal(amount)), new Big(0)));
}

export function addMoney(...amounts: unknown[]): number {
  return sumMoney(amounts);
}

export function subtractMoney(amount: unknown, less: unknown): number {
  return toAmount(toDecimal(amount).minus(toDecimal(less)));
}

/** What is left of an amount, which may be negative; 0 when more than all of it is taken. */
export function leftOf(whole: unknown, taken: readonly unknown[]): number {
  const left = toDecimal(whole).minus(sumMoney(taken));
  return left.times(toDecimal(whole)).gt(0) ? toAmount(left) : 0;
}

/** The exact product, not rounded. */
export function multiplyMoney(amount: unknown, factor: unknown): number {
  return toAmount(toDecimal(amount).times(toDecimal(factor)));
}

/** The quotient, not rounded; 0 when the divisor is 0. */
export function divideMoney(amount: unknown, divisor: unknown): number {
  const by = toDecimal(divisor);
  return by.eq(0) ? 0 : toAmount(toDecimal(amount).div(by));
}

export interface RoundMoneyOptions {
  precision?: number | null;
  extended_precision?: number | null;
}

function isPrecision(decimals: number): boolean {
  return Number.isInteger(decimals) && decimals >= 0 && decimals <= MAX_PRECISION;
}

/**
 * Rounds half away from zero, first to the extended precision and then to the precision, so that a
 * value a hair below half a cent rounds like the decimal it stands for. Null for an infinite value
 * and for precisions outside 0 to 15.
 */
export function roundMoney(value: unknown, options?: RoundMoneyOptions): number | null {
  const precision = typeof options?.precision === 'number' ? options.precision : DEFAULT_PRECISION;
  const wanted =
    typeof options?.extended_precision === 'number' ? options.extended_precision : DEFAULT_EXTENDED_PRECISION;
  const extended = Math.max(wanted, precision);
  const isInfinite = Math.abs(Number(value)) === Infinity;
  if (isInfinite || !isPrecision(precision) || !isPrecision(extended)) return null;
  return toAmount(toDecimal(value).round(extended, Big.roundHalfUp).round(precision, Big.roundHalfUp));
}

/** `roundMoney` for callers that need a number whatever happens: 0 in place of null. */
export function roundAmount(value: unknown, precision = DEFAULT_PRECISION): number {
  return roundMoney(value, { precision }) ?? 0;
}

function toCents(amount: number): number {
  return Math.round(amount * 100);
}

export function amountEqual(one: number, other: number): boolean {
  return toCents(one) === toCents(other);
}

/** Whether the amount lies between 0 and the limit, which may be negative; compared at the cent. */
export function amountInRange(amount: number, limit: number): boolean {
  const cents = toCents(amount);
  const limitCents = toCents(limit);
  return cents >= Math.min(0, limitCents) && cents <= Math.max(0, limitCents);
}

/** Null for a text that is no number; 0 for a blank text and for anything else that is no finite number. */
export function toNumber(value: unknown): number | null {
  const isFilledText = typeof value === 'string' && value.trim() !== '';
  return asNumber(value) ?? (isFilledText ? null : 0);
}

/** The part in per cent of the whole, with two decimals; 0 when the whole is 0. */
export function getPercentValue(part: unknown, whole: unknown): number {
  return toAmount(toDecimal(divideMoney(multiplyMoney(part, 100), whole)).round(2, Big.roundHalfUp));
}

export function getPercentFormat(part: unknown, whole: unknown): string {
  return `${getPercentValue(part, whole)} %`;
}
