/** What can be done on the invoice view. */
import { Platform } from 'react-native';
import type { ReceiptAttachment, ReceiptRecord } from '@contract/expense';
import type { NativePickerParams } from '@contract/host';
import { isImageAttachment } from '@/common/attachments';
import { asText } from '@/common/json';
import { t } from '@/i18n';
import { buildAddress, mayCarryToken } from '@/services/addresses';
import { agreesToLoseChanges } from '@/services/alerts';
import { updateReceipt, updatetReceiptById } from '@/services/api/receipts';
import { showAttachment } from '@/services/host/attachments';
import { _HandleHud_ } from '@/services/host/hud';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { readLaunchValues } from '@/services/launch';
import type { Navigator } from '@/services/navigation';
import type { VatReceiptParams } from '@/services/navigation/params/invoices';
import { send } from '@/services/sending';
import { store } from '@/store';
import { leaveRecord } from '../leaving';
import { withBuyerTaxCode } from './readCells';
import { tripWebHome } from './tripWebHome';

/**
 * Built anew on each render, so an action works with the receipt and the text as they stood at
 * that render.
 */
export interface InvoiceScreen {
  navigator: Navigator;
  params: VatReceiptParams;
  /** As it was opened, with what has been saved here since. */
  receipt: ReceiptRecord;
  renew(receipt: ReceiptRecord): void;
  /** None until something is typed, and after it was saved. */
  typedComments?: string;
  typeComments: (comments?: string) => void;
  openTaxCodePrompt: (params: NativePickerParams) => void;
}

type Saver = Pick<InvoiceScreen, 'navigator' | 'receipt' | 'renew'>;

const SUCCESS_SECONDS = 2;

/**
 * Once the request is done, hands the new receipt to the screen and reports success. saved is the
 * caller's own picture of the result; the server's answer isn't read. On false the receipt is left
 * as it was.
 */
async function save(screen: Saver, saved: ReceiptRecord, request: () => Promise<unknown>): Promise<boolean> {
  const { done } = await send(screen.navigator, { busy: t('HUD.Saving'), request });
  if (!done) return false;
  screen.renew(saved);
  _HandleHud_('success', t('HUD.SaveSuccess'), SUCCESS_SECONDS);
  return true;
}

/**
 * An empty string counts as typed. With "Lunch" stored, undefined shows "Lunch", while a cleared
 * field stays empty.
 */
export const shownComments = ({ typedComments, receipt }: InvoiceScreen) => typedComments ?? asText(receipt.comments);

/**
 * Compares the texts, so a change that was typed and then undone doesn't count as unsaved.
 */
export const hasUnsavedComments = (screen: InvoiceScreen) => shownComments(screen) !== asText(screen.receipt.comments);

/**
 * The question is put only when there are unsaved comments. If the user declines, nothing happens
 * and the screen stays.
 */
export async function leaveInvoice(screen: InvoiceScreen, receiptUpdated: boolean): Promise<void> {
  if (!hasUnsavedComments(screen) || (await agreesToLoseChanges())) leaveRecord(screen, receiptUpdated);
}

/**
 * Sends the whole receipt, so it has to start from the renewed one; otherwise a tax code saved
 * earlier would be sent in its old form.
 */
export async function saveComments(screen: InvoiceScreen): Promise<void> {
  const changed = {
    ...screen.receipt,
    comments: shownComments(screen),
    ...(screen.params.PurchaseInvoiceFlag && { purchase_invoice: 'Y' }),
  };
  // The typed text is dropped only after success. The renewed receipt then holds the same text, so
  // the field doesn't change.
  if (await save(screen, changed, () => updateReceipt(JSON.stringify(changed)))) screen.typeComments(undefined);
}

/**
 * Only opens the prompt. The answer arrives in the callback that the screen gave to useTextPrompt.
 */
export function askBuyerTaxCode({ receipt, openTaxCodePrompt }: InvoiceScreen): void {
  openTaxCodePrompt({
    title: t('VatReceiptDetail.buyer_tax_code'),
    required_flag: 'N',
    placeholder: t('VatReceiptDetail.buyer_tax_code.hint'),
    button_title: t('button.done'),
    button_color: store.getState().baseDataReducer.theme.theme.primary,
    input_text: receipt.invoice_detail?.Buyer?.TaxCode ?? '',
  });
}

/**
 * The request carries just the code and the two ids, while the local copy is rebuilt in full by
 * withBuyerTaxCode.
 */
export function saveBuyerTaxCode(screen: Saver, buyer_tax_code: string): Promise<boolean> {
  const { receipt } = screen;
  const { expense_id, receipt_id } = receipt;
  return save(screen, withBuyerTaxCode(receipt, buyer_tax_code), () =>
    updatetReceiptById({ buyer_tax_code, expense_id, receipt_id }),
  );
}

/**
 * The token is included only if mayCarryToken accepts the page's home given the app's base
 * address. The route is appended last, because a fragment has to follow the query.
 */
export async function showTrips({ navigator, params, receipt }: InvoiceScreen): Promise<void> {
  const { api_server, lang, token } = await readLaunchValues('api_server', 'lang', 'token');
  const home = tripWebHome();
  const address = buildAddress(home, 'webpages/', {
    api_server: api_server.replace(/\/$/, ''),
    expense_id: params.expenses?.expense_id,
    receipt_id: receipt.receipt_id,
    locale: lang,
    src: Platform.OS,
    token: mayCarryToken(home, [store.getState().baseDataReducer.base_url]) ? token : undefined,
  });
  navigator.push('WebView', { source: { uri: `${address}#/pages/universal/trip-detail/didi` } });
}

/**
 * Images go to the attachment viewer and other files to the native handler, which gets an empty
 * string for an absent name.
 */
export function openAttachment({ attachment_url, file_name }: ReceiptAttachment): void {
  if (isImageAttachment(attachment_url)) showAttachment({ attachment_url, file_name });
  else ReactActionHandler.pressFileAttachment(attachment_url, file_name ?? '', 'N');
}
