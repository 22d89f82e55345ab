/** Card transactions and orders are bound in the same way. This is all that differs. */
import type { Id, Maybe } from '@contract/base';
import type { ThirdPartyOrderRecord } from '@contract/orders';
import type { TransactionFlowRecord } from '@contract/transactions';
import { isPresent } from '@/common/json';
import {
  ExpenseBindingTypeEnum,
  generateOrderListSummary,
  generateTransactionFlowSummary,
} from '@/components/UIComponent/expense/bindings';
import { t, type TextKey } from '@/i18n';
import { bindOrderList, fetchAutoBindingOrderList, fetchExpenseOrderList } from '@/services/api/orders';
import {
  bindTransactionFlow,
  fetchAutoBindingTransactionFlow,
  fetchExpenseTransactionFlow,
} from '@/services/api/transactions';

/**
 * The functions in `readBinding` and the binding screen work on any kind through this interface,
 * so a rule that differs between kinds belongs here and not in a check on `type`.
 */
export interface BindingKind<Item> {
  type: ExpenseBindingTypeEnum;
  texts: Record<'title' | 'noMatch' | 'allImported' | 'replace', TextKey>;
  /** The test ids of "Add" and "Auto Match" start with it. */
  controls: string;
  /** A record in another currency than the expense's is pointed out, in place of the balance. */
  tellsOfCurrency?: boolean;
  /**
   * `holdsAll` takes this function out of its object and passes it straight to `map`, so an
   * implementation can't use `this`. `moneyOf` is handed to `map` in the same way.
   */
  idOf(item: Item): Id | undefined;
  /**
   * Either part may be missing. `totalOf` counts a record only if its currency equals the
   * expense's.
   */
  moneyOf(item: Item): { amount: Maybe<number>; currency: Maybe<string> };
  summarise(items: readonly Item[]): string;
  /**
   * Takes the total already written as text and makes one line of the confirmation from it.
   */
  describeTotal(total: string): string;
  fetchBound(expenseId: number): Promise<Item[]>;
  fetchProposals(expenseId: number): Promise<Item[]>;
  bind(expenseId: number, items: readonly Item[]): Promise<unknown>;
}

export const FLOWS: BindingKind<TransactionFlowRecord> = {
  type: ExpenseBindingTypeEnum.TransactionFlow,
  texts: {
    title: 'TransactionFlow.TransactionFlow',
    noMatch: 'TransactionFlow.NoMatchFlowFound',
    allImported: 'TransactionFlow.AllMatchFlowImported',
    replace: 'TransactionFlow.ComfirmToClearCurrentFlows',
  },
  controls: 'TRANSACTION_FLOW',
  tellsOfCurrency: true,
  // Can be undefined, which is why `bind` below filters the ids.
  idOf: (flow) => flow.id_val,
  moneyOf: (flow) => ({ amount: flow.transaction_amount, currency: flow.transaction_currency }),
  summarise: generateTransactionFlowSummary,
  describeTotal: (totalTransactionAmount) => t('Expense.Binding.TransactionFlow', { totalTransactionAmount }),
  fetchBound: fetchExpenseTransactionFlow,
  fetchProposals: fetchAutoBindingTransactionFlow,
  // The service wants ids before the expense, the reverse of this interface, and gets no missing
  // ids.
  bind: (expenseId, flows) => bindTransactionFlow(flows.map((flow) => flow.id_val).filter(isPresent), expenseId),
};

/**
 * Leaves `tellsOfCurrency` unset, so orders in another currency just drop out of the sum: with 30
 * CNY and 70 USD against 100 CNY, 70 remains. For `FLOWS` the same mix would show the currency
 * notice.
 */
export const ORDERS: BindingKind<ThirdPartyOrderRecord> = {
  type: ExpenseBindingTypeEnum.Order,
  texts: {
    title: 'OrderList.BindingOrder',
    noMatch: 'OrderList.NoMatchOrderFound',
    allImported: 'OrderList.AllMatchOrderImported',
    replace: 'OrderList.ComfirmToClearCurrentOrders',
  },
  controls: 'ORDER_LIST',
  idOf: (order) => order.order_id,
  moneyOf: ({ amount, currency }) => ({ amount, currency }),
  summarise: generateOrderListSummary,
  describeTotal: (totalOrderAmount) => t('Expense.Binding.OrderList', { totalOrderAmount }),
  fetchBound: fetchExpenseOrderList,
  fetchProposals: fetchAutoBindingOrderList,
  bind: bindOrderList,
};
