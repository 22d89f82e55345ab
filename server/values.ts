/** Flags, amounts and days, as the company writes them. */
import type { Flag } from '@contract/base';
import Big from 'big.js';
import { numberOf } from './http/input';

export const HOUR = 3_600_000;
export const DAY = 24 * HOUR;

/** The company keeps its books in UTC+8. */
const FISCAL_OFFSET = 8 * HOUR;

export const flag = (value: unknown): Flag => (value ? 'Y' : 'N');

export const toCents = (amount: Big): number => amount.round(2).toNumber();

export function sum(amounts: readonly unknown[]): number {
  return toCents(amounts.reduce<Big>((total, amount) => total.plus(numberOf(amount) ?? 0), Big(0)));
}

const amountFormat = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2 });

export const formatAmount = (amount: number): string => amountFormat.format(amount);

/** "YYYY-MM-DD". */
export const fiscalDay = (time: number): string => new Date(time + FISCAL_OFFSET).toISOString().slice(0, 10);

/** The start of a day written "YYYY-MM-DD" or "YYYYMMDD"; not a number when there is no such day. */
export function startOfFiscalDay(day: string): number {
  const [, year, month, date] = /^(\d{4})-?(\d\d)-?(\d\d)$/.exec(day) ?? [];
  return Date.parse(`${year}-${month}-${date}T00:00:00Z`) - FISCAL_OFFSET;
}

export const daysAgo = (days: number): number => startOfFiscalDay(fiscalDay(Date.now())) - days * DAY;
