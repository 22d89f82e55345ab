/** Verified invoices, their items, and the receipts of a grouped record. */
import type { UnknownRecord } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { ExpenseRecord, InvoiceDetailItem, OutputInvoiceRecord, ReceiptRecord } from '@contract/expense';
import type { ReceiptDetailParams } from './expense';

export interface VatReceiptParams extends ReceiptDetailParams {
  receipt: ReceiptRecord;
  /** The tax rates of the sales lines are fractions. */
  originalFlag?: boolean;
}

declare module '../declared' {
  interface Takes {
    VatReceiptDetail: VatReceiptParams;
    ReceiptList: Omit<ReceiptDetailParams, 'receipt'> & {
      expenses: ExpenseRecord;
      receipts: readonly ReceiptRecord[];
      /** Receipts may be taken out of the record. */
      ClaimEditingFlag?: boolean;
      /** The list comes back to the allocation screen with the record that replaces this one. */
      ItemizeUpdateFlag?: boolean;
    };
    InvoiceDetailItems: { Items: unknown; ViewOnlyFlag?: boolean };
    InvoiceDetailItemsDetail: {
      ColumnArray: readonly ColumnDefinition[];
      DataSource: InvoiceDetailItem;
      itemId: number;
      ViewOnlyFlag?: boolean;
    };
    BlackListReason: { blacklist_reason: unknown };
    RequestInvoice: {
      GoBackFlag?: boolean;
      /** Further fields of the list's query. */
      scope?: UnknownRecord;
      /** The ids that can't be picked. */
      used?: readonly number[];
      /** What the claim holds already. */
      original?: readonly OutputInvoiceRecord[];
    };
  }
}
