/** Where the value of a column lives, and what it starts as. */
import type { UnknownRecord } from '@contract/base';
import type { InvoiceInput } from '@contract/expense';
import { formatFiscalDate } from '@/common/dates';
import { isCreditNote } from '@/components/UIComponent/expense/receipts';
import type { ReceiptDraft, ReceiptView } from '../editor/editor';
import { isStandard } from '../editor/readType';
import { CURRENCY, generateColumns, ITEMS, nameOf, RED_LETTER, SCENE } from './readColumns';

/**
 * `satisfies` makes the compiler reject a name that is no key of `InvoiceInput`, while the wider
 * type lets `includes` take any column name.
 */
const InvoiceInputFields: readonly string[] = [
  'No',
  'Code',
  'Date',
  'Amount',
  'VCode',
  'region',
  'seller_tax_code',
] satisfies (keyof InvoiceInput)[];

/**
 * The name alone isn't enough: a column called `Date` lives in `receipt_obj` if the receipt's type
 * is not a standard one.
 */
function isInvoiceInput(view: ReceiptView, name: string): name is keyof InvoiceInput {
  return InvoiceInputFields.includes(name) && isStandard(view);
}

export function valueOf(view: ReceiptView, name: string): unknown {
  return isInvoiceInput(view, name) ? view.draft.invoice_input[name] : view.draft.receipt_obj[name];
}

/** The change that gives a column its value. */
export function withValue(view: ReceiptView, name: string, value: unknown): Partial<ReceiptDraft> {
  const { invoice_input, receipt_obj } = view.draft;
  if (!isInvoiceInput(view, name)) {
    // The other values must be copied along, since the change carries a whole new `receipt_obj`.
    return { receipt_obj: { ...receipt_obj, [name]: value }, ...(name === CURRENCY && { currencyPicked: true }) };
  }
  // The calendar's days are those of UTC+8, wherever the phone is.
  const stored = name === 'Date' ? formatFiscalDate(value).replaceAll('-', '') : value;
  return { invoice_input: { ...invoice_input, [name]: stored } };
}

/**
 * It gets no draft, so nothing that was entered can pass for a starting value.
 */
function initialValue(
  { params: { receipt = {}, expenses }, base }: Pick<ReceiptView, 'params' | 'base'>,
  name: string,
): unknown {
  switch (name) {
    case RED_LETTER:
      return isCreditNote(receipt, expenses, base.accumulation_type) ? 'Y' : 'N';
    case ITEMS:
      return receipt.invoice_detail?.Items ?? [];
    case SCENE:
      // An empty text becomes 'other' too, which `??` would have let through.
      return receipt.consume_scene || 'other';
    default:
      return receipt[name];
  }
}

/**
 * The draft's type decides which columns there are, and the opened receipt what they hold. Columns
 * without a name are left out, or they would share the key 'undefined'.
 */
export function readInitialValues(view: ReceiptView): UnknownRecord {
  const names = generateColumns(view).map(nameOf).filter(Boolean);
  return Object.fromEntries(names.map((name) => [name, initialValue(view, name)]));
}
