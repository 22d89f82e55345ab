import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { divideMoney, multiplyMoney, roundAmount, subtractMoney, sumMoney } from '@/common/money';
import { t } from '@/i18n';
import { fetchPagingExpense } from '@/services/api/expenses';
import type { LinePlace } from '@/services/document/lineBindings';
import { refusal } from '@/services/failures';

/** The amounts of a line, and those of the record that they are shares of. */
const AMOUNTS = [
  ['tax_amount', 'tax_amount'],
  ['original_amount', 'receipt_amount'],
  ['receipt_amount', 'receipt_amount'],
] as const;

/** In the proportion of the parts, or evenly when they are all 0. The shares add up to the total. */
function shareOut(total: number, parts: readonly number[]): number[] {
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

/**
 * For lines that have just been bound to another record. The engine shares a record among claim lines only: of the
 * others each would claim all of it.
 */
export async function getCustomShares(
  claim: ClaimHeader,
  lines: readonly LinePlace[],
  expenseId: number | null,
): Promise<ClaimModification[]> {
  const amountsOf = (name: string) =>
    lines.flatMap(({ path, index }) => {
      const amount = claim[path]?.[index]?.[name];
      return path !== 'claim_line' && typeof amount === 'number' ? [{ path: `${path}/${index}/${name}`, amount }] : [];
    });
  const shared = AMOUNTS.map(([name, whole]) => ({ whole, amounts: amountsOf(name) })).filter(
    ({ amounts }) => amounts.length > 1,
  );
  if (!expenseId || shared.length === 0) return [];

  const [record] = await fetchPagingExpense({ expense_id: [expenseId] });
  if (!record) throw refusal(t('MSG.ServerError'));
  return shared.flatMap(({ whole, amounts }) => {
    const shares = shareOut(
      record[whole] ?? 0,
      amounts.map(({ amount }) => amount),
    );
    return amounts.map(({ path }, position) => ({ path, value: shares[position] }));
  });
}
