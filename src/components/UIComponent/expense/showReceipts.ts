import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';
import { isStandardReceipt } from './receiptTypes';

/** What the list of a record's receipts is told on top of the record. */
interface ReceiptListMode {
  /** Receipts may be taken out of the record. */
  ClaimEditingFlag?: boolean;
  /** The list comes back to the allocation screen with the record that replaces this one. */
  ItemizeUpdateFlag?: boolean;
}

/** Whether it opens in the invoice view rather than in the receipt editor. */
export function isVatInvoice({ invoice_type }: ExpenseRecord | ReceiptRecord): boolean {
  const { receipt_type, invoices_support_verify } = store.getState().expenseReceiptConfigReducer;
  return isStandardReceipt(invoice_type, receipt_type, invoices_support_verify);
}

export function showOrder(expenses: ExpenseRecord): void {
  _ShowNativePicker_(JSON.stringify({ expenses, receipts: null }), 'receipts', 'receipts_detail');
}

/** Shows what backs an expense record of a claim. The host draws the records that nobody entered by hand. */
export function showReceipts(
  navigator: Navigator,
  expenses: ExpenseRecord,
  receipts: ReceiptRecord[],
  listMode?: ReceiptListMode,
): void {
  if (expenses.source !== 'manual') return showOrder(expenses);
  const [receipt] = receipts;
  const shown = { expenses, ViewOnlyFlag: true, ClaimHiddenFlag: true };
  if (receipts.length > 1) {
    navigator.push('ReceiptList', { ...shown, receipts, ...listMode });
  } else if (receipt) {
    navigator.push(isVatInvoice(expenses) ? 'VatReceiptDetail' : 'ReceiptDetail', { ...shown, receipt });
  } else _HandleError_(t('MSG.NoAvailableData'));
}
