/*
 * Turns the items of an invoice into lines of finished texts. The items come from the receipt's
 * detail, and readSalesLines builds one line for each, in their order, with small helpers for the
 * rate and the price. Classification names are looked up in a table that the caller brings.
 */
import type { CommodityTaxCode } from '@contract/api/expenses';
import type { InvoiceDetailItem, ReceiptRecord } from '@contract/expense';
import { joinTexts } from '@/common/format';
import { asNumber, asRecords, asText } from '@/common/json';
import { multiplyMoney } from '@/common/money';
import { amountText, detailOf } from './readRows';

export interface SalesLine {
  number: string;
  name: string;
  ClassificationName: string;
  ClassificationCode: string;
  Specification: string;
  Price: string;
  Amount: string;
  TaxRate: string;
  TaxAmount: string;
}

export const itemsOf = (receipt: ReceiptRecord) => asRecords<InvoiceDetailItem>(detailOf(receipt)['Items']);

/** A rate may be a word, such as "exempt", or bring its own sign. */
function rateText(rate: unknown, isFraction: boolean): string {
  // As a fraction, 0.13 becomes "13%"; otherwise 13 becomes "13%" as it stands. What isn't a
  // number is shown unchanged, and a rate of 0 gives an empty text.
  const number = asNumber(rate);
  if (number === undefined) return asText(rate);
  return number ? `${isFraction ? multiplyMoney(number, 100) : asText(rate)}%` : '';
}

/**
 * Price 5, unit "kg" and quantity 3 give "5/kg * 3". A missing or zero quantity leaves out the
 * last part.
 */
function priceText({ Price, Unit, Quantity }: InvoiceDetailItem): string {
  const price = joinTexts([asText(Price || ''), Unit], '/');
  return price && Quantity ? `${price} * ${Quantity}` : price;
}

export function readSalesLines(
  receipt: ReceiptRecord,
  classifications: Readonly<Record<string, CommodityTaxCode>>,
  ratesAreFractions = false,
): SalesLine[] {
  // Numbers come from the position and have at least two digits: the first item is "01", the
  // hundredth "100". A code that the table lacks leaves its name empty.
  return itemsOf(receipt).map((item, index) => ({
    number: String(index + 1).padStart(2, '0'),
    name: asText(item.Name),
    ClassificationName: classifications[asText(item.ClassificationCode)]?.services_name ?? '',
    ClassificationCode: asText(item.ClassificationCode),
    Specification: asText(item.Specification),
    Price: priceText(item),
    Amount: amountText(item.Amount),
    TaxRate: rateText(item.TaxRate, ratesAreFractions),
    TaxAmount: amountText(item.TaxAmount),
  }));
}
