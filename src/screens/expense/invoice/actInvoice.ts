/** What can be done on the invoice view. */
import { Platform } from 'react-native';
import type { ReceiptAttachment, ReceiptRecord } from '@contract/expense';
import type { NativePickerParams } from '@contract/host';
import { isImageAttachment } from '@/common/attachments';
import { asText, sameValue } from '@/common/json';
import { joinTexts } from '@/common/format';
import { t, type TextKey } from '@/i18n';
import { buildAddress, mayCarryToken } from '@/services/addresses';
import { agreesToLoseChanges } from '@/services/alerts';
import { updateReceipt, updatetReceiptById } from '@/services/api/receipts';
import { refusal } from '@/services/failures';
import { showAttachment } from '@/services/host/attachments';
import { _HandleHud_ } from '@/services/host/hud';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { readLaunchValues } from '@/services/launch';
import type { Navigator } from '@/services/navigation';
import type { VatReceiptParams } from '@/services/navigation/params/invoices';
import { send } from '@/services/sending';
import { store } from '@/store';
import { findOpened, rereadReceipt } from '../holders';
import { leaveRecord } from '../leaving';
import { withBuyerTaxCode } from './readCells';
import { tripWebHome } from './tripWebHome';

export interface InvoiceScreen {
  navigator: Navigator;
  params: VatReceiptParams;
  /** As it was opened, or as the server has had it since. */
  receipt: ReceiptRecord;
  renew(receipt: ReceiptRecord): void;
  /** What was sent from here, answered or not: the server may hold it. */
  sent: ReceiptRecord[];
  /** None until something is typed, and after it was saved. */
  typedComments?: string;
  typeComments: (comments?: string) => void;
  openTaxCodePrompt: (params: NativePickerParams) => void;
}

type Saver = Pick<InvoiceScreen, 'navigator' | 'params' | 'receipt' | 'renew' | 'sent'>;

const SUCCESS_SECONDS = 2;

/** `request` answers with the receipt as it is after the save. */
async function save(screen: Saver, request: () => Promise<ReceiptRecord>): Promise<boolean> {
  const { done, answer } = await send(screen.navigator, { busy: t('HUD.Saving'), request });
  if (!done) return false;
  screen.renew(answer);
  _HandleHud_('success', t('HUD.SaveSuccess'), SUCCESS_SECONDS);
  return true;
}

/** Stops once for what others have saved: the next press replaces it. */
function tellOfNews(title: TextKey, theirs: string, known: readonly string[], learn: () => void): void {
  if (known.some((text) => sameValue(text, theirs))) return;
  learn();
  throw refusal(joinTexts([t('Receipt.changedElsewhere'), joinTexts([t(title), theirs], ': ')], '\n'));
}

export const shownComments = ({ typedComments, receipt }: InvoiceScreen) => typedComments ?? asText(receipt.comments);

export const hasUnsavedComments = (screen: InvoiceScreen) => shownComments(screen) !== asText(screen.receipt.comments);

export async function leaveInvoice(screen: InvoiceScreen, receiptUpdated: boolean): Promise<void> {
  if (!hasUnsavedComments(screen) || (await agreesToLoseChanges())) leaveRecord(screen, receiptUpdated);
}

export async function saveComments(screen: InvoiceScreen): Promise<void> {
  const { typedComments, receipt, params, sent } = screen;
  const done = await save(screen, async () => {
    const { receipt: now } = await rereadReceipt(receipt, params);
    const theirs = asText(now.comments);
    const comments = typedComments ?? theirs;
    const learn = () => screen.renew({ ...receipt, comments: theirs });
    const known = [receipt, ...sent].map((version) => asText(version.comments));
    tellOfNews('VatReceiptDetail.receipt.Comments', theirs, [...known, comments], learn);
    sent.push({ ...receipt, comments });
    const changed = { ...now, comments, ...(params.PurchaseInvoiceFlag && { purchase_invoice: 'Y' }) };
    await updateReceipt(JSON.stringify(changed));
    return changed;
  });
  if (done) screen.typeComments(undefined);
}

const taxCodeOf = ({ invoice_detail }: ReceiptRecord) => invoice_detail?.Buyer?.TaxCode ?? '';

export function askBuyerTaxCode({ receipt, openTaxCodePrompt }: InvoiceScreen): void {
  openTaxCodePrompt({
    title: t('VatReceiptDetail.buyer_tax_code'),
    required_flag: 'N',
    placeholder: t('VatReceiptDetail.buyer_tax_code.hint'),
    button_title: t('button.done'),
    button_color: store.getState().baseDataReducer.theme.theme.primary,
    input_text: taxCodeOf(receipt),
  });
}

export function saveBuyerTaxCode(screen: Saver, buyer_tax_code: string): Promise<boolean> {
  const { receipt, params, sent } = screen;
  return save(screen, async () => {
    // Invoices that aren't in the user's pool can be corrected too.
    const now = (await findOpened(receipt, params)) ?? { receipt, expenses: receipt };
    const theirs = taxCodeOf(now.receipt);
    const learn = () => screen.renew(withBuyerTaxCode(receipt, theirs));
    const known = [params.receipt, receipt, ...sent].map(taxCodeOf);
    tellOfNews('VatReceiptDetail.buyer_tax_code', theirs, [...known, buyer_tax_code], learn);
    const changed = withBuyerTaxCode(receipt, buyer_tax_code);
    sent.push(changed);
    const { expense_id } = now.expenses;
    await updatetReceiptById({ buyer_tax_code, expense_id, receipt_id: receipt.receipt_id });
    return changed;
  });
}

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

export function openAttachment({ attachment_url, file_name }: ReceiptAttachment): void {
  if (isImageAttachment(attachment_url)) showAttachment({ attachment_url, file_name });
  else ReactActionHandler.pressFileAttachment(attachment_url, file_name ?? '', 'N');
}
