/** Bank serials, card transactions, and what is bound to an expense. */
import type { Id, Maybe, UnknownRecord } from '@contract/base';
import type { ThirdPartyOrderRecord } from '@contract/orders';
import type { TransactionFlowRecord } from '@contract/transactions';
import type { ReturnTo } from '../declared';
import type { ColumnAnswer, FilterBarResults, Refresh } from '../results';

declare module '../declared' {
  interface Takes {
    TransSerialMain: {
      GoBackFlag?: boolean;
      HeaderImportFlag?: boolean;
      LineImportFlag?: boolean;
      scope?: UnknownRecord;
      /** The serials that the claim's lines use. */
      used?: readonly number[];
    };
    TransSerialDetail: { serial_id: Id; GoBackFlag?: boolean; Root?: ReturnTo };
    ExpenseBindingManager: {
      /** A line editor gets the refreshed expense. Any other way leads to the pool. */
      Root?: ReturnTo;
      ExpenseId: Maybe<number>;
      /** What the expense's card is drawn from. */
      ExpenseProps?: { container: object; content: object };
      AmountInfo?: { receipt_amount?: Maybe<number | string>; receipt_currency?: Maybe<string> };
      AvailableBindingTypes?: readonly string[];
      ViewOnlyFlag: boolean;
      PendingInvoiceFlag?: boolean;
    };
    TransactionFlowManager: {
      ExpenseImportFlag?: boolean;
      Root?: 'ExpenseBindingManager';
      /** Those that the binding screen has already. */
      BindingFlowIds?: readonly Id[];
      expenseCurrency?: Maybe<string>;
    };
    OrderListManager: { Root: 'ExpenseBindingManager'; ExpenseImportFlag?: boolean; BindingOrderIds?: readonly Id[] };
    ExpenseGroupTagEdit: { Root: ReturnTo; expenseIds: readonly number[]; selected: readonly unknown[] };
  }

  interface Receives {
    TransSerialMain: FilterBarResults & ColumnAnswer;
    ExpenseBindingManager: {
      selected_transaction_flow_list?: readonly TransactionFlowRecord[];
      selected_order_list?: readonly ThirdPartyOrderRecord[];
    };
    TransactionFlowManager: Refresh & FilterBarResults;
  }
}
