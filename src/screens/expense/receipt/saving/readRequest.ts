/** The bodies of the requests that save a receipt. */
import type { VatReceiptRequest } from '@contract/api/expenses';
import type { InvoiceDetailItem, InvoiceItem, ReceiptRecord } from '@contract/expense';
import { isEmptyColumnValue } from '@/common/format';
import { asRecords } from '@/common/json';
import { getFormatReceiptUploadParams } from '@/components/UIComponent/expense/receipts';
import { BLOCKCHAIN_INVOICE_TYPE } from '@/components/UIComponent/expense/receiptTypes';
import type { ReceiptView } from '../editor/editor';
import { currentType } from '../editor/readType';
import { columnsShown, ITEMS, nameOf, namesOfScene } from '../form/readColumns';

/**
 * Both request bodies take these. receipt_id comes from the screen's params, not the draft, and
 * stays undefined when they hold no receipt; JSON then leaves it out.
 */
function commonFields({ draft, params }: ReceiptView) {
  return {
    invoice_attachments: draft.invoice_attachments,
    receipt_id: params.receipt?.receipt_id,
    ...(params.PurchaseInvoiceFlag && { purchase_invoice: 'Y' }),
  };
}

export function generateVatUpdateParams(view: ReceiptView): VatReceiptRequest {
  const { invoice_type, invoice_input } = view.draft;
  // The defaults turn a field that is missing into an explicit null, so No, Code and VCode are in
  // the body even when nothing was typed.
  const { No = null, Code = null, VCode = null, Date = null, Amount, region, seller_tax_code } = invoice_input;
  const common = { No, Code, VCode, ...commonFields(view) };
  // This returns before Date and Amount are added, so a value left in either does not reach the
  // body.
  if (invoice_type === BLOCKCHAIN_INVOICE_TYPE) return { ...common, region, seller_tax_code, invoice_type };
  // An empty Amount leaves its key out altogether, whereas an empty Date goes as it is.
  return { ...common, Date, ...(!isEmptyColumnValue(Amount) && { Amount }) };
}

function toUploadItem({ Name, Quantity, Price, Amount, TaxAmount, TaxRate }: InvoiceDetailItem): InvoiceItem {
  return { name: Name, quantity: Quantity, price: Price, amount: Amount, tax_amount: TaxAmount, tax_rate: TaxRate };
}

/**
 * What was typed under another scene stays in the editor, for a change of mind, but is not saved. A type that has no
 * scenes shows columns of any, though the receipt may still have one.
 */
function namesOfOtherScenes(view: ReceiptView, { consume_scene }: ReceiptRecord): string[] {
  // A name that two scenes share is kept if one of them is the receipt's own, because the kept
  // names are taken out of the list of all scenes.
  const kept = [...namesOfScene(view, consume_scene), ...columnsShown(view).map(nameOf)];
  return namesOfScene(view, 'all').filter((name) => !kept.includes(name));
}

/** As JSON text, without nulls. */
export function generateReceiptUpdateParams(view: ReceiptView): string {
  const { draft, params } = view;
  const items = asRecords<InvoiceDetailItem>(draft.receipt_obj[ITEMS]).map(toUploadItem);
  // Later spreads win: a city of 3 on the receipt gives way to a null in receipt_obj, and the null
  // is dropped at the end, so a cleared field is not sent with its old value.
  const receipt: ReceiptRecord = {
    ...params.receipt,
    ...draft.receipt_obj,
    ...commonFields(view),
    invoice_type: draft.invoice_type,
    expense_id: params.expenses?.expense_id,
    ...(items.length > 0 && { items }),
  };
  // The rows under ITEMS already go out converted, as items.
  const unsent = ['invoice_detail', ITEMS, ...namesOfOtherScenes(view, receipt)];
  const fields = Object.entries(getFormatReceiptUploadParams(receipt, currentType(view)?.columns));
  const sent = Object.fromEntries(fields.filter(([name]) => !unsent.includes(name)));
  // The replacer runs at each depth, so a null Price inside an item goes too. A null that is
  // itself an element of an array would still be written as null.
  return JSON.stringify(sent, (_name, value: unknown) => value ?? undefined);
}
