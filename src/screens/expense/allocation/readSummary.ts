/*
 * Turns an allocation into the figures of its summary: formatted amounts, each paired with a tone
 * that tells how much attention it needs. A violation takes precedence over the check for zero.
 * The tax part is left out when the record has no tax figure.
 */
import { getAllocationPercent, getAllocationViolation, type Allocation } from '@/common/claim/allocation';
import { getAmountFormat } from '@/common/format';
import { toDecimal } from '@/common/money';
import { t } from '@/i18n';

/** "quiet" needs no attention; "open" is work in progress; "invalid" is more than the record has. */
export type Tone = 'quiet' | 'open' | 'invalid';

export interface Figure {
  text: string;
  tone: Tone;
}

export interface Summary {
  percent: number;
  allocated: Figure;
  remaining: Figure;
  tax?: { ofRecord: string; allocated: Figure };
}

const figure = (amount: number, tone: Tone): Figure => ({ text: getAmountFormat(amount), tone });
const quietIfZero = (amount: number): Tone => (amount === 0 ? 'quiet' : 'open');

/**
 * A tax that differs from the record's is judged by the allocated amount: with 4 of 10 allocated
 * and no violation it is open, but quiet while the allocated amount is still 0.
 */
function readTax({ expenseTax, allocatedTax, allocatedAmount }: Allocation, currency: string): Summary['tax'] {
  if (expenseTax === undefined) return undefined;
  const unfinished = getAllocationViolation(allocatedTax, expenseTax) ? 'invalid' : quietIfZero(allocatedAmount);
  return {
    ofRecord: `${t('itemize.TaxAmount')}: ${toDecimal(expenseTax).toFixed(2)} (${currency})`,
    allocated: figure(allocatedTax, allocatedTax === expenseTax ? 'quiet' : unfinished),
  };
}

export function readSummary(allocation: Allocation, currency: string): Summary {
  const { allocatedAmount, expenseAmount, remainingAmount } = allocation;
  const isConsistent = !getAllocationViolation(allocatedAmount, expenseAmount);
  return {
    percent: getAllocationPercent(allocation),
    allocated: figure(allocatedAmount, isConsistent ? quietIfZero(allocatedAmount) : 'invalid'),
    remaining: figure(remainingAmount, quietIfZero(remainingAmount)),
    tax: readTax(allocation, currency),
  };
}
