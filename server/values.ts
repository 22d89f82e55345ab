/** Flags, amounts and days, as the company writes them. */
import type { Flag } from '@contract/base';
import { DAY, startOfDay } from '@engines/document/days';
import Big from 'big.js';
import { numberOf } from './http/input';

export { DAY, dayText as fiscalDay, HOUR } from '@engines/document/days';

export const flag = (value: unknown): Flag => (value ? 'Y' : 'N');

export const toCents = (amount: Big): number => amount.round(2).toNumber();

export function sum(amounts: readonly unknown[]): number {
  return toCents(amounts.reduce<Big>((total, amount) => total.plus(numberOf(amount) ?? 0), Big(0)));
}

const amountFormat = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2 });

export const formatAmount = (amount: number): string => amountFormat.format(amount);

/** The start of a day written "YYYY-MM-DD" or "YYYYMMDD"; not a number when there is no such day. */
export function startOfFiscalDay(day: string): number {
  const [, year, month, date] = /^(\d{4})-?(\d\d)-?(\d\d)$/.exec(day) ?? [];
  return startOfDay(Date.parse(`${year}-${month}-${date}T00:00:00Z`));
}

export const daysAgo = (days: number): number => startOfDay(Date.now()) - days * DAY;
