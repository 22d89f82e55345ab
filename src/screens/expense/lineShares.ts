/** What each of several lines gets of the amount and the tax of one expense record. */
import type { ClaimLine } from '@contract/claim';
import type { ExpenseRecord } from '@contract/expense';
import { asNumber } from '@/common/json';
import { divideMoney, leftOf, multiplyMoney, roundAmount, subtractMoney, sumMoney } from '@/common/money';

/** Undefined for who has none. */
type Part = number | undefined;

/** How many decimals the lines can hold in a column. */
export type DecimalsOf = (column: string) => number;

/** What the line claims, or else what was spent. */
const amountOf = ({ receipt_amount, original_amount }: ClaimLine): Part =>
  asNumber(receipt_amount) ?? asNumber(original_amount);

/** In the proportion of the parts, or evenly when they come to 0. The shares add up to the total. */
function shareOut(total = 0, parts: readonly Part[], decimals: number): Part[] {
  const isEven = sumMoney(parts) === 0;
  const weights = parts.map((part) => (part !== undefined && isEven ? 1 : part));
  let left = total;
  let weightLeft = sumMoney(weights);
  return weights.map((weight) => {
    if (weight === undefined) return undefined;
    const due = divideMoney(multiplyMoney(left, weight), weightLeft);
    const share = weight === weightLeft ? left : roundAmount(due, decimals);
    left = subtractMoney(left, share);
    weightLeft = subtractMoney(weightLeft, weight);
    return share;
  });
}

/** Who has nothing of the total shares what the others leave, in the proportion of the weights. */
function completed(total: Part, held: readonly Part[], weights: readonly Part[], decimals: number): Part[] {
  const gaps = held.map((amount, index) => (amount === undefined ? weights[index] : undefined));
  const shares = shareOut(leftOf(total, held), gaps, decimals);
  return held.map((amount, index) => amount ?? shares[index]);
}

/** Claim lines keep what they have: the user sees what is left of the record, and allocates it. */
export function claimShares(lines: readonly ClaimLine[], record: ExpenseRecord, decimalsOf: DecimalsOf): ClaimLine[] {
  const { receipt_amount, tax_amount, receipt_currency } = record;
  // The lines take on the record's currency, in which an amount in another would be wrong.
  const isForeign = ({ receipt_currency: own }: ClaimLine) => own && receipt_currency && own !== receipt_currency;
  const held = lines.map((line): ClaimLine => (isForeign(line) ? {} : line));
  const evenly = held.map(() => 1);
  const amounts = completed(receipt_amount, held.map(amountOf), evenly, decimalsOf('receipt_amount'));

  const taxDecimals = decimalsOf('tax_amount');
  const [claimedTax] = shareOut(tax_amount, [sumMoney(amounts), leftOf(receipt_amount, amounts)], taxDecimals);
  const heldTaxes = held.map((line) => asNumber(line.tax_amount));
  const taxes = completed(claimedTax, heldTaxes, amounts, taxDecimals);
  return held.map(({ original_amount }, index) => ({
    tax_amount: taxes[index],
    original_amount: asNumber(original_amount) ?? amounts[index],
    receipt_amount: amounts[index],
  }));
}

/** Nothing shows what is left of a record beside other lines, so they share all of it, in the proportion that they had. */
export function otherShares(lines: readonly ClaimLine[], record: ExpenseRecord, decimalsOf: DecimalsOf): ClaimLine[] {
  // Not every kind of line has every column.
  const sharesOf = (total: Part, column: string) => {
    const parts = lines.map((line) => (asNumber(line[column]) === undefined ? undefined : amountOf(line)));
    return shareOut(total, parts, decimalsOf(column));
  };
  const taxes = sharesOf(record.tax_amount, 'tax_amount');
  const spent = sharesOf(record.receipt_amount, 'original_amount');
  const claimed = sharesOf(record.receipt_amount, 'receipt_amount');
  return lines.map((_, index) => ({
    tax_amount: taxes[index],
    original_amount: spent[index],
    receipt_amount: claimed[index],
  }));
}
