/** Receipts that are typed in or corrected by hand. */
import type { InvoiceInput, ReceiptRecord } from '@contract/expense';
import { LINE } from '../company/lineTypes';
import { RECEIPT, receiptTypes } from '../company/receiptTypes';
import type { Asker } from '../documents/access';
import { isEditable } from '../documents/document';
import type { Fields } from '../http/input';
import { fieldsOf, numberOf, recordsOf, textOf } from '../http/input';
import { badRequest, forbidden } from '../http/refusal';
import { distinct } from '../lists';
import type { State } from '../state';
import { fiscalDay } from '../values';
import type { Expense } from './expense';
import { addExpense, alreadyUsed, expenseOfReceipt, requireOneCurrency } from './holding';
import { verify } from './taxOffice';

/**
 * Two kinds of key share this map: receipt types and the words of `consume_scene`. Rail and air
 * invoices lead to the same lines as train and flight tickets.
 */
const LINE_TYPES = new Map<unknown, number>([
  [RECEIPT.taxi, LINE.taxi],
  [RECEIPT.train, LINE.train],
  [RECEIPT.flight, LINE.flight],
  [RECEIPT.railInvoice, LINE.train],
  [RECEIPT.airInvoice, LINE.flight],
  ['eat', LINE.meal],
  ['stay', LINE.hotel],
  ['traffic', LINE.taxi],
  ['office', LINE.office],
]);

/**
 * The receipt's type goes before its scene: a taxi receipt marked "stay" is still a taxi line,
 * while a type that is not in the map and is marked "stay" becomes a hotel line.
 */
export const lineTypeFor = ({ invoice_type, consume_scene }: ReceiptRecord) =>
  LINE_TYPES.get(invoice_type) ?? LINE_TYPES.get(consume_scene) ?? LINE.other;

/** An invoice can be claimed once in the whole company. */
export function requireNewInvoice(state: State, { No, Code }: InvoiceInput, exceptReceiptId?: number): void {
  // While a record has a recognition, its outcome is compared in place of its receipts. Only
  // verified entries count, and a missing code equals an empty one. `exceptReceiptId` lets a
  // receipt be saved again under its own number.
  const taken = [...state.expenses.values()]
    .flatMap(({ receipts, recognition }) => (recognition ? [recognition.outcome] : receipts))
    .some(
      (receipt) =>
        receipt.invoice_status === 'Y' &&
        receipt.invoice_num === No &&
        (receipt.invoice_code || '') === (Code || '') &&
        (exceptReceiptId === undefined || receipt.receipt_id !== exceptReceiptId),
    );
  if (taken) throw badRequest('This invoice has been entered before.', '该发票已录入，请勿重复添加。');
}

/** The record of a receipt that the asker may still change. */
function changeableExpense({ state, userId }: Asker, receiptId: number | undefined): Expense {
  const expense = expenseOfReceipt(state, receiptId);
  if (expense.holder !== userId) throw forbidden();
  // Being used by a document does not block a change by itself; only a locked document or one past
  // editing does. The holder is checked before, so others learn nothing about the document.
  const document = state.documents.get(expense.usedBy ?? 0);
  if (document && (document.lock || !isEditable(document.status))) throw alreadyUsed();
  return expense;
}

/** Of a known receipt, all that `values` doesn't name stays as it was. */
function store(asker: Asker, request: Fields, values: ReceiptRecord): void {
  // The attachments are taken from the request on every save and replace the former list, unlike
  // the fields that `values` leaves out.
  const invoice_attachments = recordsOf(request['invoice_attachments']).map((attachment) => ({
    ...attachment,
    attachment_url: textOf(attachment['attachment_url']),
  }));
  const receipt = { ...values, invoice_attachments };
  const receiptId = numberOf(request['receipt_id']);
  // No receipt id means a new record. An id that is given must belong to a record that the asker
  // may change, or the save is refused.
  if (receiptId === undefined) {
    addExpense(asker, receipt, { purchase: request['purchase_invoice'] === 'Y', type_id: lineTypeFor(receipt) });
    return;
  }
  const expense = changeableExpense(asker, receiptId);
  const receipts = expense.receipts.map((old) => {
    if (old.receipt_id !== receiptId) return old;
    // A key that is present with the value undefined overwrites too. `saveOtherReceipt` and
    // `saveVatInvoice` rely on this to clear old fields.
    return { ...old, ...receipt, last_update_date: Date.now() };
  });
  // Checked on the new list before it is assigned, so a refusal leaves the record untouched.
  requireOneCurrency([{ receipts }]);
  expense.receipts = receipts;
  // A line type that the record already has is kept, even when the receipt's own type has changed.
  expense.type_id ??= lineTypeFor(receipt);
  // What was read from the picture no longer describes the record.
  expense.recognition = undefined;
  expense.items = undefined;
}

export function saveVatInvoice(asker: Asker, request: Fields): void {
  // Blank entries become undefined, which lets `verify` treat an empty check code as none.
  const entry = (name: string) => textOf(request[name]).trim() || undefined;
  // A blockchain invoice is looked up without its day and its amount.
  const isBlockchain = request['invoice_type'] === RECEIPT.blockchain;
  // `verify` fails an input without a day, so a blockchain invoice gets today's, without dashes:
  // 2024-05-01 becomes 20240501. With no amount entered, the last three digits of the number serve
  // as one.
  const input = {
    No: entry('No'),
    Code: entry('Code'),
    Date: isBlockchain ? fiscalDay(Date.now()).replaceAll('-', '') : entry('Date'),
    Amount: entry('Amount'),
    VCode: entry('VCode'),
  };
  requireNewInvoice(asker.state, input, numberOf(request['receipt_id']));
  const receipt = verify(input);
  if (receipt.invoice_status !== 'Y') {
    throw badRequest(
      'The tax office does not know this invoice. Please check what you entered.',
      '税务系统中查无此票，请核对后重试。',
    );
  }
  // The flag is named with undefined instead of being left out, so the merge in `store` removes
  // one that the old receipt had.
  const invoice = { ...receipt, red_letter_flag: undefined };
  // `verify` derives the type from number, code and check code and never answers "blockchain", so
  // the type is put back here.
  store(asker, request, isBlockchain ? { ...invoice, invoice_type: RECEIPT.blockchain } : invoice);
}

function changeableReceipt(asker: Asker, request: Fields): ReceiptRecord | undefined {
  const id = numberOf(request['receipt_id']);
  // Returns the stored object itself, not a copy: what the callers write to it changes the record
  // at once. An id that cannot be changed throws; only a missing one gives undefined.
  return id ? changeableExpense(asker, id).receipts.find(({ receipt_id }) => receipt_id === id) : undefined;
}

function setBuyerTaxCode({ invoice_detail }: ReceiptRecord, code: unknown): void {
  // The other details of the buyer stay; a receipt without invoice details is left as it is.
  if (invoice_detail) invoice_detail.Buyer = { ...invoice_detail.Buyer, TaxCode: textOf(code).trim() };
}

export function correctBuyerTaxCode(asker: Asker, request: Fields): void {
  const receipt = changeableReceipt(asker, request);
  // A request without a receipt id ends here too, since undefined is not the blockchain type.
  if (receipt?.invoice_type !== RECEIPT.blockchain) throw forbidden();
  setBuyerTaxCode(receipt, request['buyer_tax_code']);
  receipt.last_update_date = Date.now();
}

/** The whole receipt comes, but of one that the tax office has verified only what people may add is taken. */
export function saveReceipt(asker: Asker, request: Fields): void {
  const { invoice_type, invoice_detail, comments } = request;
  const stored = changeableReceipt(asker, request);
  // New receipts, unverified ones and those whose type was changed go the way of manual entry,
  // which rebuilds the receipt from the request. Past this line the stored receipt is verified and
  // keeps its amounts and number.
  if (stored?.invoice_status !== 'Y' || stored.invoice_type !== invoice_type) return saveOtherReceipt(asker, request);
  if (invoice_type === RECEIPT.blockchain)
    setBuyerTaxCode(stored, fieldsOf(fieldsOf(invoice_detail)['Buyer'])['TaxCode']);
  stored.comments = textOf(comments) || undefined;
  stored.last_update_date = Date.now();
}

const NUMBER_COLUMNS = ['amount', 'integer', 'date', 'city', 'user', 'department'];

function readValue(columnType: string, value: unknown): unknown {
  if (NUMBER_COLUMNS.includes(columnType)) return numberOf(value);
  // Empty text becomes undefined, so the check for required fields catches it. Lists pass through
  // unchanged.
  return Array.isArray(value) ? value : textOf(value) || undefined;
}

/**
 * The columns of all types together, needed to clear what a receipt had under another type.
 */
const COLUMN_NAMES = distinct(
  receiptTypes.en.flatMap(({ columns = [] }) => columns.map(({ application_column_name }) => application_column_name)),
);

/** Only the columns of the receipt's type are taken. One that is missing has been cleared, like those of other types. */
function saveOtherReceipt(asker: Asker, request: Fields): void {
  const type = receiptTypes.en.find(({ invoice_type }) => invoice_type === request['invoice_type']);
  if (!type?.columns) throw badRequest('This kind of receipt cannot be typed in.', '该票据类型不支持手工录入。');
  // Every known column starts as undefined and only those of the chosen type are filled below, so
  // a train ticket turned into a taxi receipt loses its train fields. With the status "I" it does
  // not count as taken in `requireNewInvoice`.
  const receipt: ReceiptRecord = {
    ...Object.fromEntries(COLUMN_NAMES.map((name) => [name, undefined])),
    invoice_type: type.invoice_type,
    invoice_status: 'I',
    red_letter_flag: request['red_letter_flag'] === 'Y' ? 'Y' : undefined,
  };
  for (const { application_column_name: name, column_type, required_flag } of type.columns) {
    const value = readValue(column_type, request[name]);
    if (value === undefined && required_flag === 'Y') {
      throw badRequest('Please fill in all required fields.', '请填写所有必填项。');
    }
    receipt[name] = value;
  }
  // A missing amount counts as 0 and is refused. A credit note is also entered with a positive
  // amount; its flag makes the sum in present.ts subtract it.
  if ((receipt.amount ?? 0) <= 0) throw badRequest('The amount must be above zero.', '金额必须大于零。');
  store(asker, request, receipt);
}
