/*
 * Reshapes a red-letter confirmation into a receipt record, so that the read-only invoice view can
 * draw it without a form of its own. Each detail row is converted separately, with zeros for
 * missing figures, and the totals and both parties go into one nested detail object. The result
 * then lays these derived fields over a copy of the confirmation's own.
 */
import type {
  InvoiceDetail,
  InvoiceDetailItem,
  ReceiptRecord,
  RedConfirmation,
  RedConfirmationItem,
} from '@contract/expense';
import { asNumber, asRecords, asText } from '../json';
import { addMoney } from '../money';

/** The invoice type under which the VAT invoice view draws a red-letter confirmation. */
export const RED_LETTER_INVOICE_TYPE = '20';

/**
 * Text figures pass through unparsed; null, undefined and other kinds of value become 0.
 */
function figure(value: unknown): string | number {
  return typeof value === 'string' || typeof value === 'number' ? value : 0;
}

function toInvoiceItem(item: RedConfirmationItem): InvoiceDetailItem {
  return {
    Amount: figure(item.net_amount),
    TaxAmount: figure(item.tax_amount),
    Price: figure(item.net_price),
    TaxRate: figure(item.tax_rate),
    Quantity: figure(item.quantity),
    Specification: asText(item.specification),
    Unit: asText(item.unit_name),
    Name: asText(item.name) || asText(item.abbreviation),
  };
}

/** The empty text for a missing or unreadable time. */
function isoText(time: unknown): string {
  // A number is tried first so that a timestamp works as milliseconds. An unreadable date gives
  // null from toJSON, where toISOString would throw.
  const moment = asNumber(time) ?? asText(time);
  return (moment && new Date(moment).toJSON()) || '';
}

/** A red-letter confirmation in the shape that the read-only VAT invoice view draws. */
export function formatRedConfirmationToInvoice(confirmation: RedConfirmation): ReceiptRecord {
  const items = asRecords(confirmation.detail_list);
  const number = asText(confirmation.red_invoice_num);
  // Added as money, because plain floating point would turn -0.1 and -0.2 into
  // -0.30000000000000004.
  const total = addMoney(confirmation.red_offset_amount, confirmation.red_offset_tax_amount);
  const detail: InvoiceDetail = {
    No: number,
    Items: items.map(toInvoiceItem),
    Amount: asNumber(confirmation.red_offset_amount),
    TaxAmount: asNumber(confirmation.red_offset_tax_amount),
    SummaryAmount: total,
    Buyer: { TaxCode: asText(confirmation.buyer_tax_code), Name: asText(confirmation.buyer_name) },
    Saler: { TaxCode: asText(confirmation.seller_tax_code), Name: asText(confirmation.seller_name) },
    Date: isoText(confirmation.last_update_date),
  };
  // The spread has to come first, so that the fields below win over members of the same name.
  // `invoice_details` keeps the raw rows, while `invoice_detail.Items` holds the converted ones.
  return {
    ...confirmation,
    invoice_type: RED_LETTER_INVOICE_TYPE,
    invoice_details: items,
    invoice_detail: detail,
    invoice_num: number,
    receipt_date: confirmation.red_invoice_date,
    source: 'manual',
    _redLetterType: 'HC',
    invoice_attachments: [],
    digital_attachments: [],
    red_offset_total: total,
  };
}
