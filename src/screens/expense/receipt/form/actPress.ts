/** What a press on a column, on the picture or on the scan button opens. */
import type { ColumnDefinition } from '@contract/columns';
import { askHost, openPicker, pickItem } from '@/components/columns/openColumnEditor';
import { endEditing } from '@/services/endEditing';
import { getReceiptConsumeSceneArray } from '@/components/UIComponent/expense/receipts';
import { generateBlockChainInvoiceRegions } from '@/components/UIComponent/expense/vatInvoice';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { showImages } from '@/services/host/attachments';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import type { ReceiptEditor } from '../editor/editor';
import { ATTACHMENTS, HOST_PICKED_TYPES, ITEMS, nameOf, SCENE } from './readColumns';
import { receiptForm } from './receiptForm';
import { valueOf } from './values';

/**
 * The column whose hint is a translated text instead of its own. ReceiptColumns offers the hint
 * for it whatever its length.
 */
export const INVOICE_TO_PERSON = 'invoice_to_person_flag';

function sceneItems() {
  return getReceiptConsumeSceneArray().map((value) => ({ value, title: t(`ReceiptConsumeScene.${value}`) }));
}

/**
 * The order of the cases decides: types picked by the host come first, and whatever has no case of
 * its own goes to openPicker. HOST_PICKED_TYPES also guards the way back, as takeHostAnswer drops
 * answers for columns of other types. A type added here alone would open the host's picker and
 * lose its answer.
 */
export function pressColumn(editor: ReceiptEditor, column: ColumnDefinition): void {
  endEditing();
  const form = receiptForm(editor);
  const type = column.column_type;
  if (HOST_PICKED_TYPES.includes(type)) askHost(form, column);
  else if (type === 'region') pickItem(form, column, generateBlockChainInvoiceRegions());
  else if (type === SCENE) pickItem(form, column, sceneItems());
  else if (type === ITEMS)
    editor.navigator.push('InvoiceDetailItems', { ViewOnlyFlag: true, Items: valueOf(editor, nameOf(column)) });
  else openPicker(form, column);
}

/**
 * A selected_invoice_type handed back to the screen goes through takeHandBack to changeType, so
 * nothing is changed here.
 */
export function pressType(editor: ReceiptEditor): void {
  endEditing();
  editor.navigator.push('ReceiptTypePicker', { selected: editor.draft.invoice_type });
}

/**
 * A column without a hint shows nothing. The person column ignores its own hint in favour of the
 * translated one.
 */
export function showHint(column: ColumnDefinition): void {
  const hint =
    nameOf(column) === INVOICE_TO_PERSON ? t('Option.headerColumns.invoice_to_person_flag.hint') : column.hint;
  if (hint) _HandleError_(column.end_user_column_name ?? '', hint);
}

/** Picks a picture, or shows the picked ones, which can be removed there. */
export function pressAttachment({ draft: { invoice_attachments: picked } }: ReceiptEditor): void {
  endEditing();
  // The first picture decides between showing and picking. Both requests carry the ATTACHMENTS
  // key, by which takeHostAnswer knows the answer and replaces the whole list with it.
  const [first] = picked;
  if (first) showImages(picked, { url: first.attachment_url, removable: true, key: ATTACHMENTS });
  else _ShowNativePicker_(null, ATTACHMENTS, 'attachments', null);
}

/**
 * The scan isn't answered like a picked value: takeScan waits for a notification of the type
 * 'scan_qr_code' and takes the invoice input from it.
 */
export function pressScan({ params }: ReceiptEditor): void {
  endEditing();
  _ShowNativePicker_(null, 'scan_qr_code', 'import_expense', {
    purchase_invoice: params.PurchaseInvoiceFlag ? 'Y' : 'N',
  });
}
