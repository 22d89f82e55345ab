/**
 * Stands in for receipt recognition. It cannot read pictures, so it goes by the file's name: a word
 * tells the kind of receipt, a number with two decimals its amount.
 */
import type { ReceiptRecord } from '@contract/expense';
import { LINE } from '../company/lineTypes';
import { COMPANY_CURRENCY } from '../company/organisation';
import { CITY } from '../company/places';
import { RECEIPT } from '../company/receiptTypes';
import type { Asker } from '../documents/access';
import type { Fields } from '../http/input';
import { fieldsOf, numberOf, textOf } from '../http/input';
import { badRequest } from '../http/refusal';
import type { State } from '../state';
import { daysAgo, fiscalDay } from '../values';
import type { Expense } from './expense';
import { addExpense } from './holding';
import { lineTypeFor, requireNewInvoice } from './receipts';
import { readQrCode, verify } from './taxOffice';

/** How often its holder must look at the pool before a record is recognised. */
const LOOKS = 3;

type Reading = Omit<NonNullable<Expense['recognition']>, 'looksLeft'>;

/** A verified digital invoice of that total, with a number that no other has. */
export function digitalInvoice(state: State, total: number, seller: string, time: number): ReceiptRecord {
  const No = `2431200000000${state.newId('other')}1`;
  return verify({ No, Date: fiscalDay(time).replaceAll('-', ''), Amount: total }, seller);
}

function readPicture(state: State, fileName: string): Reading {
  const name = fileName.toLowerCase();
  const amount = numberOf(/\d+\.\d\d(?!\d)/.exec(name)?.[0]);
  const today = daysAgo(0);
  if (/blur|模糊/.test(name)) return { outcome: { invoice_type: RECEIPT.other, invoice_status: 'U' } };
  if (/taxi|出租/.test(name)) {
    const ride = {
      amount: amount ?? 48.5,
      currency: COMPANY_CURRENCY,
      receipt_date: today,
      destination_city: CITY.shanghai,
    };
    return { outcome: { invoice_type: RECEIPT.taxi, invoice_status: 'I', ...ride }, type_id: LINE.taxi };
  }
  if (/hotel|酒店/.test(name)) {
    return { outcome: digitalInvoice(state, amount ?? 848, 'Riverside Hotel', today), type_id: LINE.hotel };
  }
  return { outcome: digitalInvoice(state, amount ?? 212, 'Golden Bowl Restaurant', today), type_id: LINE.meal };
}

function readCode(state: State, code: string): Reading {
  const input = readQrCode(code);
  if (!input) throw badRequest('This is not the code of an invoice.', '这不是发票二维码。');
  requireNewInvoice(state, input);
  const outcome = verify(input);
  return { outcome, type_id: lineTypeFor(outcome) };
}

export function capture(asker: Asker, request: Fields): Expense {
  const file = fieldsOf(request['file']);
  const attachment = { attachment_url: textOf(file['attachment_url']), file_name: textOf(file['file_name']) };
  const reading = attachment.attachment_url
    ? readPicture(asker.state, attachment.file_name)
    : readCode(asker.state, textOf(request['code']));
  return addExpense(
    asker,
    {
      invoice_type: RECEIPT.other,
      invoice_status: 'R',
      invoice_attachments: attachment.attachment_url ? [attachment] : [],
    },
    { purchase: Boolean(request['purchase_invoice']), recognition: { looksLeft: LOOKS, ...reading } },
  );
}

/** Recognition moves on with the looks at the pool, not with the clock, so that it can be watched. */
export function moveRecognitionOn({ state, userId }: Asker): void {
  for (const expense of state.expenses.values()) {
    const { recognition } = expense;
    if (!recognition || expense.holder !== userId) continue;
    recognition.looksLeft -= 1;
    if (recognition.looksLeft > 0) continue;
    expense.receipts = expense.receipts.map((receipt) => ({ ...receipt, ...recognition.outcome }));
    expense.type_id = recognition.type_id;
    expense.recognition = undefined;
  }
}
