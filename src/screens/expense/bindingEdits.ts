/** Binding lines to an expense record. One line takes the record's amounts; of several, each would claim all of them. */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { asNumber } from '@/common/json';
import { groupBy } from '@/common/lists';
import { divideMoney, leftOf, multiplyMoney, roundAmount, subtractMoney, sumMoney } from '@/common/money';
import { t } from '@/i18n';
import { fetchPagingExpense } from '@/services/api/expenses';
import type { LinePlace } from '@/services/document/lineBindings';
import { refusal } from '@/services/failures';

/** Undefined for who has none. */
type Part = number | undefined;

/** What the line claims, or else what was spent. */
const amountOf = ({ receipt_amount, original_amount }: ClaimLine): Part =>
  asNumber(receipt_amount) ?? asNumber(original_amount);

async function fetchRecord(expenseId: number): Promise<ExpenseRecord> {
  const [record] = await fetchPagingExpense({ expense_id: [expenseId] });
  if (!record) throw refusal(t('MSG.ServerError'));
  return record;
}

/** In the proportion of the parts, or evenly when they come to 0. The shares add up to the total. */
function shareOut(total = 0, parts: readonly Part[]): Part[] {
  const isEven = sumMoney(parts) === 0;
  const weights = parts.map((part) => (part !== undefined && isEven ? 1 : part));
  let left = total;
  let weightLeft = sumMoney(weights);
  return weights.map((weight) => {
    if (weight === undefined) return undefined;
    const share = weight === weightLeft ? left : roundAmount(divideMoney(multiplyMoney(left, weight), weightLeft));
    left = subtractMoney(left, share);
    weightLeft = subtractMoney(weightLeft, weight);
    return share;
  });
}

/** Who has nothing of the total shares what the others leave, in the proportion of the weights. */
function completed(total: Part, held: readonly Part[], weights: readonly Part[]): Part[] {
  const gaps = held.map((amount, index) => (amount === undefined ? weights[index] : undefined));
  const shares = shareOut(leftOf(total, held), gaps);
  return held.map((amount, index) => amount ?? shares[index]);
}

/** Claim lines keep what they have: the user sees what is left of the record, and allocates it. */
async function claimShares(lines: readonly ClaimLine[], expenseId: number): Promise<ClaimLine[]> {
  const { receipt_amount, tax_amount, receipt_currency } = await fetchRecord(expenseId);
  // The lines take on the record's currency, in which an amount in another would be wrong.
  const isForeign = ({ receipt_currency: own }: ClaimLine) => own && receipt_currency && own !== receipt_currency;
  const held = lines.map((line): ClaimLine => (isForeign(line) ? {} : line));
  const evenly = held.map(() => 1);
  const amounts = completed(receipt_amount, held.map(amountOf), evenly);

  const [claimedTax] = shareOut(tax_amount, [sumMoney(amounts), leftOf(receipt_amount, amounts)]);
  const heldTaxes = held.map((line) => asNumber(line.tax_amount));
  const taxes = completed(claimedTax, heldTaxes, amounts);
  return held.map(({ original_amount }, index) => ({
    tax_amount: taxes[index],
    original_amount: asNumber(original_amount) ?? amounts[index],
    receipt_amount: amounts[index],
  }));
}

/** Nothing shows what is left of a record beside other lines, so they share all of it, in the proportion that they had. */
async function otherShares(lines: readonly ClaimLine[], expenseId: number): Promise<ClaimLine[]> {
  if (lines.every((line) => amountOf(line) === undefined)) return [];
  const record = await fetchRecord(expenseId);
  // Not every kind of line has every column.
  const sharesOf = (total: Part, name: string) =>
    shareOut(
      total,
      lines.map((line) => (asNumber(line[name]) === undefined ? undefined : amountOf(line))),
    );
  const taxes = sharesOf(record.tax_amount, 'tax_amount');
  const spent = sharesOf(record.receipt_amount, 'original_amount');
  const claimed = sharesOf(record.receipt_amount, 'receipt_amount');
  return lines.map((_, index) => ({
    tax_amount: taxes[index],
    original_amount: spent[index],
    receipt_amount: claimed[index],
  }));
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
      const known = values.filter(([, value]) => value !== undefined);
      edits.push(...known.map(([name, value]) => ({ path: `${path}/${index}/${name}`, value })));
    });
  }
  return edits;
}
