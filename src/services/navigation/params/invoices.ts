/** Verified invoices, their items, and the receipts of a grouped record. */
import type { ReceiptRecord } from '@contract/expense';
import type { ReceiptDetailParams } from './expense';

declare module '../declared' {
  interface Takes {
    VatReceiptDetail: ReceiptDetailParams;
    ReceiptList: Omit<ReceiptDetailParams, 'receipt'> & {
      receipts: readonly ReceiptRecord[];
      /** Receipts may be taken out of the record. */
      ClaimEditingFlag?: boolean;
      /** The list comes back to the allocation screen with the record that replaces this one. */
      ItemizeUpdateFlag?: boolean;
    };
    InvoiceDetailItems: { Items: unknown; ViewOnlyFlag?: boolean };
    BlackListReason: { blacklist_reason: unknown };
  }
}
