/** Bound records, measured against their expense. */
import { getAmountFormat, withLabel } from '@/common/format';
import { roundAmount, subtractMoney, sumMoney, toDecimal } from '@/common/money';
import { t } from '@/i18n';
import type { ScreenParams } from '@/services/navigation';
import type { BindingKind } from './kinds';

export type AmountInfo = NonNullable<ScreenParams<'ExpenseBindingManager'>['AmountInfo']>;

/** Records in another currency than the expense's don't count. */
export function totalOf<Item>(
  kind: BindingKind<Item>,
  items: readonly Item[],
  { receipt_currency }: AmountInfo,
): number {
  const counted = items.map(kind.moneyOf).filter(({ currency }) => currency === receipt_currency);
  return roundAmount(sumMoney(counted.map(({ amount }) => amount)));
}

/** How much of the expense is not covered, or by how much it is exceeded. Empty when they agree. */
export function readBalance<Item>(kind: BindingKind<Item>, items: readonly Item[], expense: AmountInfo): string {
  const { receipt_amount, receipt_currency } = expense;
  if (kind.tellsOfCurrency && items.some((item) => kind.moneyOf(item).currency !== receipt_currency)) {
    return t('TransactionFlow.prefix.currency') + (receipt_currency ?? '');
  }
  const left = subtractMoney(receipt_amount, totalOf(kind, items, expense));
  if (left === 0) return '';
  return withLabel(
    t(left > 0 ? 'TransactionFlow.Remaining' : 'TransactionFlow.Exceed'),
    getAmountFormat(Math.abs(left)),
  );
}

export function describeExpense({ receipt_amount, receipt_currency }: AmountInfo): string {
  return t('Expsnse.Binding.Summary', {
    receipt_amount: toDecimal(receipt_amount).toFixed(),
    receipt_currency: receipt_currency ?? '',
  });
}

export function holdsAll<Item>({ idOf }: BindingKind<Item>, items: readonly Item[], wanted: readonly Item[]): boolean {
  const ids = new Set(items.map(idOf));
  return wanted.every((item) => ids.has(idOf(item)));
}

/** The order of the records doesn't count. */
export function differ<Item>(kind: BindingKind<Item>, one: readonly Item[], other: readonly Item[]): boolean {
  return !holdsAll(kind, one, other) || !holdsAll(kind, other, one);
}
