/** Opens a record in the screen that suits it. */
import type { ExpenseRecord } from '@contract/expense';
import { isYes, sameId } from '@/common/json';
import { readBindingParams } from '@/components/UIComponent/cards/bindingParams';
import type { ExpenseBindingTypeEnum } from '@/components/UIComponent/expense/bindings';
import { isManual } from '@/components/UIComponent/expense/expenseTexts';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { isVatInvoice } from '@/components/UIComponent/expense/showReceipts';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';
import { ExpenseListStatus, Root, type Pool } from '../pool';

/**
 * A record without a submitter counts as the user's own; otherwise the submitter is compared with
 * the signed-in user.
 */
function isReceived({ submit_user }: ExpenseRecord): boolean {
  return Boolean(submit_user) && !sameId(submit_user, store.getState().baseDataReducer.user_data.user_id);
}

/**
 * The record travels to the host as JSON text, and the kind tells which of its screens is wanted.
 */
function showInHost(expenses: ExpenseRecord, kind: 'receipts_detail' | 'edit_expense'): void {
  _ShowNativePicker_(JSON.stringify({ expenses, receipts: null }), 'receipts', kind);
}

const tellNoReceipt = () => _HandleError_(t('MSG.NoAvailableData'));

/**
 * The number of receipts is looked at first: two or more open the list, whatever the source. After
 * that a record that is not manual goes to the host even without a receipt, so only a manual one
 * can end in the message.
 */
export function openRecord({ navigator, params, status }: Pool, expenses: ExpenseRecord): void {
  const receipts = formatReceipts(expenses.receipts);
  const [receipt] = receipts;
  // Editing takes all three: the pending list, a record that was not received, and a manual one.
  // Any other record opens for viewing only.
  const shown = {
    expenses,
    ViewOnlyFlag: status !== ExpenseListStatus.Pending || isReceived(expenses) || !isManual(expenses),
    ClaimHiddenFlag: false,
    PurchaseInvoiceFlag: params.PurchaseInvoiceFlag,
    Root,
  } as const;
  if (receipts.length > 1) navigator.push('ReceiptList', { ...shown, receipts });
  else if (!isManual(expenses)) showInHost(expenses, 'receipts_detail');
  else if (receipt)
    navigator.push(isVatInvoice(expenses) ? 'VatReceiptDetail' : 'ReceiptDetail', { ...shown, receipt });
  else tellNoReceipt();
}

/** A record that cannot be used yet opens to be corrected, unless the tax office has confirmed it. */
export function openUnusableRecord(navigator: Navigator, expenses: ExpenseRecord, PurchaseInvoiceFlag?: boolean): void {
  // Here the source is checked before the receipts, unlike in openRecord, so a record that is not
  // manual goes to the host's editor however many receipts it has.
  if (!isManual(expenses)) return showInHost(expenses, 'edit_expense');
  const receipts = formatReceipts(expenses.receipts);
  const [receipt] = receipts;
  if (!receipt) return tellNoReceipt();
  const shown = { expenses, PurchaseInvoiceFlag, ClaimHiddenFlag: false };
  const editable = { ...shown, ViewOnlyFlag: false, pendingInvoiceFlag: true };
  // Either of the two fields is enough, but only for a VAT invoice. Such a record with a single
  // receipt opens for viewing only.
  const isVerified = isVatInvoice(expenses) && [expenses.invoice_status, expenses.invoice_true].some(isYes);
  // From here on there is at least one receipt, as the empty case has returned above.
  if (receipts.length > 1) navigator.push('ReceiptList', { ...editable, receipts });
  else if (isVerified) navigator.push('VatReceiptDetail', { ...shown, receipt, ViewOnlyFlag: true });
  else navigator.push('ReceiptDetail', { ...editable, receipt, Root: 'PendingInvoice' });
}

export function openBindings(
  navigator: Navigator,
  record: ExpenseRecord,
  AvailableBindingTypes: readonly ExpenseBindingTypeEnum[],
  flags: { ViewOnlyFlag: boolean; PendingInvoiceFlag?: boolean },
): void {
  // The flags are spread after the record's own binding params, so the caller's choice wins where
  // both carry a key.
  navigator.push('ExpenseBindingManager', {
    ...readBindingParams(record),
    AvailableBindingTypes,
    ...flags,
    Root,
  });
}
