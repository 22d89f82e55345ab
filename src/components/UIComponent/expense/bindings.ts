/** What can be bound to an expense besides receipts: card transactions and third-party orders. */
import type { Maybe } from '@contract/base';
import type { ThirdPartyOrderRecord } from '@contract/orders';
import type { TransactionFlowRecord } from '@contract/transactions';
import type { ValueOf } from '@/common/enums';
import { getAmountFormat, joinTexts, withLabel } from '@/common/format';
import { addMoney } from '@/common/money';
import { findText, t, type TextKey } from '@/i18n';

/**
 * These values are the wire codes of the two kinds; the type of the same name is the union of
 * those strings, so one import serves as both value and type.
 */
export const ExpenseBindingTypeEnum = { TransactionFlow: 'transaction_flow', Order: 'order' } as const;
export type ExpenseBindingTypeEnum = ValueOf<typeof ExpenseBindingTypeEnum>;

/**
 * A bank code is shown by its translation when there is one, otherwise as it came.
 */
export function getTransactionFlowExtraInfo(flow: TransactionFlowRecord): { title: string; value?: string }[] {
  return [
    { title: t('CustomColumn.merchant_name'), value: flow.merchant_name },
    { title: t('CustomColumn.bank_name'), value: findText(`TransactionBank.${flow.bank_name}`) ?? flow.bank_name },
    { title: t('CustomColumn.card_number'), value: flow.card_number },
  ];
}

type Money = readonly [currency: Maybe<string>, amount: Maybe<number>];

/** The currencies keep the order of their first appearance. */
export function sumByCurrency(amounts: readonly Money[]): [currency: string, sum: number][] {
  // A Map leaves a key where it was first inserted, even when its value is set again, which is
  // what keeps the currencies in order.
  const sums = new Map<string, number>();
  // Amounts without a currency are summed together under ''. The first amount of a currency is
  // added to undefined, so addMoney has to accept a missing operand.
  for (const [currency, amount] of amounts) sums.set(currency ?? '', addMoney(sums.get(currency ?? ''), amount));
  return [...sums];
}

/**
 * Gives '----' when there is nothing to list.
 */
function listSums(sums: readonly Money[]): string {
  return sums.map(([currency, sum]) => joinTexts([currency, getAmountFormat(sum)], ' ')).join(', ') || '----';
}

export function generateTransactionFlowSummary(flows: readonly TransactionFlowRecord[]): string {
  // Sums of zero stay in this list: USD 0.1, 0.2 and -0.3 read as "USD 0.00".
  const sums = sumByCurrency(flows.map((flow) => [flow.transaction_currency, flow.transaction_amount]));
  return t('TransactionFlow.Summary', { count: flows.length, amountSummary: listSums(sums) });
}

/** The home currency leads, and a currency whose orders cancel out is left off. */
export function generateOrderListSummary(orders: readonly ThirdPartyOrderRecord[]): string {
  // The CNY 0 entry changes no sum but claims the first place in the Map, so USD 10, EUR -5, CNY
  // 1000 is listed with CNY in front. Without CNY orders its sum stays 0 and the filter below
  // removes it.
  const sums = sumByCurrency([['CNY', 0], ...orders.map((order): Money => [order.currency, order.amount])]);
  return t('OrderList.HeaderSummary', {
    count: orders.length,
    amountSummary: listSums(sums.filter(([, sum]) => sum !== 0)),
  });
}

export function generateBindingCountSummary(orderCount: Maybe<number>, transactionCount: Maybe<number>): string {
  // A missing, zero or negative count gives '', which joinTexts leaves out together with its
  // separator.
  const counted = (label: TextKey, count: Maybe<number>) =>
    count && count > 0 ? withLabel(t(label), String(count)) : '';
  return joinTexts(
    [counted('TransactionFlow.TransactionFlow', transactionCount), counted('OrderList.BindingOrder', orderCount)],
    ', ',
  );
}
