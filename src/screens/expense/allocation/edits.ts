/** The edit lists that share an expense record out over claim lines. */
import type { ClaimLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { Allocation, Share } from '@/common/claim/allocation';
import { clamp } from '@/common/clamp';
import { addMoney, divideMoney, leftOf, multiplyMoney, roundAmount, subtractMoney } from '@/common/money';

export type ItemizeRequest = ClaimModification[];

export function evenAllocation(expense_id: number): ItemizeRequest {
  return [{ path: '__VIRTUAL__/__EVENLY_APPORTION_EXPENSE__', value: { expense_id } }];
}

function amountEdit(line: ClaimLine, place: number | '__LAST__', value: unknown): ItemizeRequest {
  const field = line['_DE:itemize_amount_column_name'];
  return field ? [{ path: `claim_line/${place}/${field}`, value }] : [];
}

/** A copy of the last line takes what is left, and nothing when too much is allocated already. */
export function addedAllocation(allocation: Allocation, expenseId: number): ItemizeRequest {
  const last = allocation.shares.at(-1);
  if (!last) return [{ path: 'claim_line/__NEXT__/expense_id', value: expenseId }];
  const shareOf = (whole: number | undefined, allocated: number) =>
    roundAmount(multiplyMoney(leftOf(whole, [allocated]), last.factor));
  return [
    { path: 'claim_line/__NEXT__', value: last.line },
    { path: 'claim_line/__LAST__/link_header_id', value: null },
    { path: 'claim_line/__LAST__/link_line_id', value: null },
    { path: 'claim_line/__LAST__/item_index', value: null },
    ...amountEdit(last.line, '__LAST__', shareOf(allocation.expenseAmount, allocation.allocatedAmount)),
    { path: 'claim_line/__LAST__/tax_amount', value: shareOf(allocation.expenseTax, allocation.allocatedTax) },
  ];
}

export function changedAmount({ line, index }: Share, text: string): ItemizeRequest {
  return amountEdit(line, index, text.trim());
}

export function removedAllocation({ index }: Share): ItemizeRequest {
  return [{ path: `claim_line/${index}`, value: null }];
}

/** The amount is shared out in full, but the tax is not. */
export function hasTaxDifference({ remainingAmount, remainingTax, recordFactor }: Allocation): boolean {
  return remainingAmount === 0 && recordFactor !== 0 && remainingTax !== 0;
}

const taxOf = ({ line }: Share) => roundAmount(line.tax_amount);

/** A line's tax lies between 0 and its amount. The tax is in the receipt's currency, so the limit has to be too. */
function limitedTax(tax: number, line: ClaimLine): number {
  const isForeign = line.receipt_currency !== line.claim_currency;
  const limit = roundAmount(isForeign ? line.receipt_amount : line.claim_amount);
  return clamp(tax, Math.min(0, limit), Math.max(0, limit));
}

/** Puts the remaining tax onto the lines, largest tax first. What no line can take stays unallocated. */
export function taxAutoAllocation({ shares, remainingTax }: Allocation): ItemizeRequest {
  const candidates = shares.filter(({ factor }) => factor !== 0).sort((one, other) => taxOf(other) - taxOf(one));
  const edits: ItemizeRequest = [];
  let remaining = remainingTax;
  for (const share of candidates) {
    if (remaining === 0) break;
    const wanted = roundAmount(addMoney(taxOf(share), divideMoney(remaining, share.factor)));
    const tax = limitedTax(wanted, share.line);
    const change = subtractMoney(tax, taxOf(share));
    if (change === 0) continue;
    edits.push({ path: `claim_line/${share.index}/tax_amount`, value: tax });
    remaining = roundAmount(subtractMoney(remaining, multiplyMoney(change, share.factor)));
  }
  return edits;
}
