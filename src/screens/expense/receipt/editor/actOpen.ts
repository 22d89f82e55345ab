/** Opening the editor, and changing the type. Nothing here shows a failure: the editor works with what there is. */
import { isEmptyColumnValue } from '@/common/format';
import { asRecord, asRecords } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { BLOCKCHAIN_INVOICE_TYPE } from '@/components/UIComponent/expense/receiptTypes';
import { fetchInvoiceInfo, findColumnsGroupByConsumeScene, getInvoiceVerifyEnabled } from '@/services/api/receipts';
import { prefetchFiles } from '@/services/host/attachments';
import { withBusy } from '@/services/host/hud';
import { readUserDefault } from '@/services/host/userDefaults';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { store } from '@/store';
import { updateReceiptConsumeSceneAction, updateVerifyEnabledInvoiceTypesAction } from '@/store/actions';
import { CURRENCY } from '../form/readColumns';
import { readInitialValues } from '../form/values';
import type { ReceiptEditor } from './editor';
import { getDefaultCurrency, getDefaultInvoiceType } from './readType';

async function loadScenes() {
  return updateReceiptConsumeSceneAction((await findColumnsGroupByConsumeScene()).data?.data ?? {});
}

/** Without the types there is no form, and a credit note would pass for an expense. It can do without the rest. */
async function loadConfig({ config }: ReceiptEditor): Promise<void> {
  const types = loadMissing(commonNeeds('receipt_type', 'invoice_type', 'accumulation_type'));
  const rest = loadMissing([...commonNeeds('expense_source', 'profile'), [config.receipt_consume_scene, loadScenes]]);
  await Promise.all([types, rest.catch(ignoreFailure)]);
}

/** Asks whether the server verifies the type. Only a blockchain invoice's columns depend on that, so only it waits. */
async function checkVerification(editor: ReceiptEditor, code: string): Promise<void> {
  const check = getInvoiceVerifyEnabled(code).then(() => {
    const known = editor.config.invoices_support_verify;
    if (!known.includes(code)) store.dispatch(updateVerifyEnabledInvoiceTypesAction([code, ...known]));
  }, ignoreFailure);
  if (code === BLOCKCHAIN_INVOICE_TYPE) await withBusy(check);
}

async function proposeCurrency(editor: ReceiptEditor): Promise<void> {
  const titles = (await fetchInvoiceInfo().catch(ignoreFailure)) ?? [];
  const currency = getDefaultCurrency(editor, titles);
  const { receipt_obj, currencyPicked } = editor.draft;
  if (currency && !currencyPicked) editor.change({ receipt_obj: { ...receipt_obj, [CURRENCY]: currency } });
}

/** What the receipt holds for the type's columns is saved with it, so it must be seen. Entries lie over it. */
function takeType(editor: ReceiptEditor, invoice_type: string): void {
  editor.change({ invoice_type });
  editor.change({ receipt_obj: { ...readInitialValues(editor), ...editor.draft.receipt_obj } });
}

export async function openReceipt(editor: ReceiptEditor): Promise<void> {
  const { receipt = {} } = editor.params;
  const invoice_attachments = asRecords(receipt.invoice_attachments);
  prefetchFiles(invoice_attachments);
  // What was scanned is kept nowhere else until it is saved.
  const invoice_input = asRecord(receipt.invoice_input);
  const isScanned = !receipt.receipt_id && Object.values(invoice_input).some((value) => !isEmptyColumnValue(value));
  editor.change({ invoice_attachments, invoice_input, edited: isScanned });

  await loadConfig(editor);
  const invoice_type =
    receipt.invoice_type || getDefaultInvoiceType(editor, await readUserDefault('last_selected_invoice_type'));
  await checkVerification(editor, invoice_type);
  takeType(editor, invoice_type);
  editor.change({ ready: true });
  await proposeCurrency(editor);
}

export async function changeType(editor: ReceiptEditor, invoice_type: string): Promise<void> {
  await checkVerification(editor, invoice_type);
  takeType(editor, invoice_type);
  // A new receipt has only got its starting type.
  if (editor.params.receipt?.receipt_id) editor.change({ edited: true });
  await proposeCurrency(editor);
}
