/** Binding lines to an expense record. One line takes the record's amounts; of several, each would claim all of them. */
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { groupBy } from '@/common/lists';
import { divideMoney, multiplyMoney, roundAmount, subtractMoney, sumMoney } from '@/common/money';
import { t } from '@/i18n';
import { fetchPagingExpense } from '@/services/api/expenses';
import type { LinePlace } from '@/services/document/lineBindings';
import { refusal } from '@/services/failures';

/** By the names of the line's columns. */
type Amounts = Record<string, number | undefined>;

const isNumber = (value: unknown): value is number => typeof value === 'number';
const amountOf = ({ original_amount, receipt_amount }: DocumentLine) =>
  [original_amount, receipt_amount].find(isNumber);

async function fetchRecord(expenseId: number): Promise<ExpenseRecord> {
  const [record] = await fetchPagingExpense({ expense_id: [expenseId] });
  if (!record) throw refusal(t('MSG.ServerError'));
  return record;
}

/** In the proportion of the parts, or evenly when they are all 0. The shares add up to the total. */
function shareOut(total = 0, parts: readonly number[]): number[] {
  const weights = sumMoney(parts) === 0 ? parts.map(() => 1) : parts;
  let left = total;
  let weightLeft = sumMoney(weights);
  return weights.map((weight) => {
    const share = weight === weightLeft ? left : roundAmount(divideMoney(multiplyMoney(left, weight), weightLeft));
    left = subtractMoney(left, share);
    weightLeft = subtractMoney(weightLeft, weight);
    return share;
  });
}

/** Claim lines keep what they have: the user sees what is left, and allocates it. Who has nothing shares what is left. */
async function claimShares(lines: readonly DocumentLine[], expenseId: number): Promise<Amounts[]> {
  const { receipt_amount: whole, tax_amount: wholeTax, receipt_currency: currency } = await fetchRecord(expenseId);
  // The lines take on the record's currency, in which an amount in another would be wrong.
  const isForeign = ({ receipt_currency: own }: DocumentLine) => Boolean(own && currency) && own !== currency;
  const held = lines.map((line) => (isForeign(line) ? {} : line));
  const blank = held.filter((line) => amountOf(line) === undefined);
  const left = Math.max(0, subtractMoney(whole, sumMoney(held.map(amountOf))));
  const parts = shareOut(left, Array(blank.length).fill(0));
  const amounts = held.map((line) => amountOf(line) ?? parts[blank.indexOf(line)] ?? 0);
  const due = shareOut(wholeTax, [...amounts, blank.length > 0 ? 0 : left]);
  const missing = held.map(({ tax_amount }, index) => (isNumber(tax_amount) ? 0 : (due[index] ?? 0)));
  // A line may hold more than its part.
  const taxLeft = Math.max(0, subtractMoney(wholeTax, sumMoney(held.map(({ tax_amount }) => tax_amount))));
  const taxes = shareOut(Math.min(sumMoney(missing), taxLeft), missing);
  return held.map(({ tax_amount, receipt_amount }, index) => ({
    tax_amount: isNumber(tax_amount) ? tax_amount : taxes[index],
    original_amount: amounts[index],
    receipt_amount: isNumber(receipt_amount) ? receipt_amount : amounts[index],
  }));
}

/** Nothing shows what is left of a record beside other lines, so they share all of it, in the proportion that they had. */
async function otherShares(lines: readonly DocumentLine[], expenseId: number): Promise<Amounts[]> {
  if (lines.every((line) => amountOf(line) === undefined)) return [];
  const { receipt_amount, tax_amount } = await fetchRecord(expenseId);
  const parts = lines.map((line) => amountOf(line) ?? 0);
  const amounts = shareOut(receipt_amount, parts);
  const shares = { tax_amount: shareOut(tax_amount, parts), original_amount: amounts, receipt_amount: amounts };
  return lines.map((line, index) => {
    const held = Object.entries(shares).filter(([name]) => isNumber(line[name]));
    return Object.fromEntries(held.map(([name, values]) => [name, values[index]]));
  });
}

/** Without an expense the lines let go of theirs. */
export async function getBindingEdits(
  claim: ClaimHeader,
  places: readonly LinePlace[],
  expenseId: number | null,
): Promise<ClaimModification[]> {
  const edits: ClaimModification[] = [];
  for (const [path, group] of groupBy(places, (place) => place.path)) {
    const lines = group.map(({ index }) => claim[path]?.[index] ?? {});
    const sharesOf = path === 'claim_line' ? claimShares : otherShares;
    const shares = expenseId && lines.length > 1 ? await sharesOf(lines, expenseId) : [];
    group.forEach(({ index }, position) => {
      const values = Object.entries({ expense_id: expenseId, ...shares[position] });
      edits.push(...values.map(([name, value]) => ({ path: `${path}/${index}/${name}`, value })));
    });
  }
  return edits;
}
