/** Stands in for the tax office, which verifies VAT invoices and tells what is on them. */
import type { InvoiceInput, ReceiptRecord } from '@contract/expense';
import Big from 'big.js';
import { COMPANY_CURRENCY, COMPANY_TAX_NUMBER, companyName } from '../company/organisation';
import { RECEIPT } from '../company/receiptTypes';
import { numberOf, textOf } from '../http/input';
import { fiscalDay, startOfFiscalDay, toCents } from '../values';

const TAX_PERCENT = 6;
const TAX_RATE = TAX_PERCENT / 100;
const DIGITAL_NUMBER_LENGTH = 20;
const UNKNOWN_ENDING = '0000';

/** The text of an invoice's QR code: version, kind, code, number, amount, day, check code. */
export function readQrCode(text: string): InvoiceInput | undefined {
  const [, , Code, No = '', Amount, Date = '', checkCode] = text.split(',').map((part) => part.trim());
  if (!/^(\d{8}|\d{20})$/.test(No) || !/^\d{8}$/.test(Date)) return undefined;
  return { Code, No, Amount, Date, VCode: checkCode?.slice(-6) };
}

function kindOf({ No = '', Code = '', VCode }: InvoiceInput): string {
  if (No.length === DIGITAL_NUMBER_LENGTH) return RECEIPT.fullyElectronic;
  if (!VCode) return RECEIPT.specialVat;
  return Code.endsWith('11') ? RECEIPT.electronicVat : RECEIPT.ordinaryVat;
}

/**
 * A digital invoice is entered with its total, the others with their net amount. Where only a check
 * code is entered, the last three digits of the number serve as the net amount.
 */
function amountsOf(input: InvoiceInput) {
  const entered = Big(numberOf(input.Amount) ?? Number(input.No?.slice(-3)));
  const net = kindOf(input) === RECEIPT.fullyElectronic ? entered.div(1 + TAX_RATE).round(2) : entered;
  const total = kindOf(input) === RECEIPT.fullyElectronic ? entered : net.times(1 + TAX_RATE).round(2);
  return { net: toCents(net), tax: toCents(total.minus(net)), total: toCents(total) };
}

/** The verified receipt, or a failed one that holds only what was entered. */
export function verify(input: InvoiceInput, seller = 'Paper Crane Office Supply'): ReceiptRecord {
  const { No = '', Code, VCode } = input;
  const day = textOf(input.Date);
  const receipt_date = startOfFiscalDay(day) || undefined;
  const entered = {
    invoice_type: kindOf(input),
    invoice_input: JSON.stringify(input),
    invoice_num: No,
    invoice_code: Code,
    currency: COMPANY_CURRENCY,
    receipt_date,
  };
  const known = /^(\d{8}|\d{20})$/.test(No) && !No.endsWith(UNKNOWN_ENDING) && receipt_date;
  const amounts = known ? amountsOf(input) : undefined;
  if (!amounts || amounts.total <= 0) return { ...entered, amount: numberOf(input.Amount), invoice_status: 'F' };

  const { net, tax, total } = amounts;
  return {
    ...entered,
    invoice_status: 'Y',
    amount: total,
    tax_amount: tax,
    shop_name: seller,
    buyer_name: companyName.en,
    invoice_detail: {
      No,
      Code,
      VCode,
      Date: fiscalDay(Number(receipt_date)),
      Amount: net,
      TaxAmount: tax,
      SummaryAmount: total,
      Buyer: { Name: companyName.en, TaxCode: COMPANY_TAX_NUMBER },
      Saler: { Name: seller, TaxCode: '91310000DEMO00002Y' },
      Items: [
        { Name: 'Goods and services', Quantity: 1, Price: net, Amount: net, TaxAmount: tax, TaxRate: TAX_PERCENT },
      ],
    },
  };
}
