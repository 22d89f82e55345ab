/** How much of an expense record its claim lines have taken. All amounts carry the sign of their accumulation type. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { AccumulationType } from '@contract/config';
import type { DocumentConfig } from '@contract/engine';
import type { TextKey } from '@/i18n';
import { addMoney, getPercentFormat, getPercentValue, multiplyMoney, roundAmount, subtractMoney } from '../money';
import { getAccumulationTypeFactor } from './documentTypes';
import { getClaimLineItemizeAmount } from './lineCard';

export interface RelatedLine {
  line: ClaimLine;
  /** The line's position in `claim_line`. */
  index: number;
}

export interface Share extends RelatedLine {
  factor: number;
  /** As the line holds it, without its factor; "0" for a line that has no column for it. */
  amount: string;
}

export interface AllocatedRecord {
  receipt_amount?: unknown;
  tax_amount?: unknown;
  accumulation_type_id?: unknown;
  [member: string]: unknown;
}

export interface Allocation {
  shares: Share[];
  /** The record's amount without its factor. */
  receiptAmount: number;
  recordFactor: number;
  expenseAmount: number;
  allocatedAmount: number;
  remainingAmount: number;
  /** Missing when the record states no tax. */
  expenseTax?: number;
  allocatedTax: number;
  remainingTax: number;
}

export function getRelatedLines(claim: Maybe<ClaimHeader>, expenseId: Maybe<number>): RelatedLine[] {
  if (!expenseId) return [];
  return (claim?.claim_line ?? []).flatMap((line, index) => (line.expense_id === expenseId ? { line, index } : []));
}

export function readAllocation(
  record: Maybe<AllocatedRecord>,
  related: readonly RelatedLine[],
  config: Maybe<DocumentConfig>,
  accumulationTypes: Maybe<readonly AccumulationType[]>,
): Allocation {
  const shares = related.map(({ line, index }) => ({
    line,
    index,
    factor: getAccumulationTypeFactor(line.accumulation_type_id, accumulationTypes),
    amount: getClaimLineItemizeAmount(line, config?.claim_line?.[index]?.columns.hash),
  }));
  const total = (part: (share: Share) => unknown) =>
    shares.reduce((sum, share) => roundAmount(addMoney(sum, multiplyMoney(part(share), share.factor))), 0);
  const recordFactor = getAccumulationTypeFactor(record?.accumulation_type_id, accumulationTypes);
  const counted = (amount: unknown) => roundAmount(multiplyMoney(amount, recordFactor));

  const expenseAmount = counted(record?.receipt_amount);
  const allocatedAmount = total(({ amount }) => amount);
  const expenseTax = typeof record?.tax_amount === 'number' ? counted(record.tax_amount) : undefined;
  const allocatedTax = total(({ line }) => line.tax_amount);
  return {
    shares,
    receiptAmount: roundAmount(record?.receipt_amount),
    recordFactor,
    expenseAmount,
    allocatedAmount,
    remainingAmount: subtractMoney(expenseAmount, allocatedAmount),
    expenseTax,
    allocatedTax,
    remainingTax: subtractMoney(expenseTax, allocatedTax),
  };
}

/** The text that says why `allocated` cannot be a part of `whole`; none when it can. */
export function getAllocationViolation(allocated: number, whole: number): TextKey | undefined {
  if (allocated * whole < 0) return 'itemize.InvalidAllocationFactor';
  return Math.abs(allocated) > Math.abs(whole) ? 'itemize.InvalidAllocationAmount' : undefined;
}

export function getAllocationPercent({ allocatedAmount, expenseAmount }: Allocation): number {
  return Math.max(0, getPercentValue(allocatedAmount, expenseAmount));
}

/** A line that counts against its record gets a minus sign. */
export function getSharePercentText({ receiptAmount, recordFactor }: Allocation, share: Share): string | undefined {
  if (receiptAmount === 0) return undefined;
  const sign = recordFactor * share.factor < 0 ? '-' : '';
  return sign + getPercentFormat(Math.abs(Number(share.amount)), Math.abs(receiptAmount));
}
