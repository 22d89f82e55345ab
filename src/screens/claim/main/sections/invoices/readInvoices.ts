/*
 * Turns the claim's invoice data into rows and into the texts of their cards. Lists on the claim
 * go through listRows, while a blue invoice or red letter comes from the header's external
 * resource and gives at most one row. Each row carries its kind, by which the cells choose how to
 * draw it and what a tap does.
 */
import type { OutputInvoiceRecord, RedConfirmation } from '@contract/expense';
import { getNumberFormat } from '@/common/format';
import { asNumber, asRecords, asText } from '@/common/json';
import { addMoney } from '@/common/money';
import { RED_LETTER_INVOICE_TYPE } from '@/common/claim/redConfirmation';
import type { ExpenseCardProps } from '@/components/UIComponent/expense/expenseCard';
import {
  getExpenseIconImage,
  getRedConfirmDescription,
  getRedInvoiceDescription,
} from '@/components/UIComponent/expense/expenseTexts';
import type { CardMasterData } from '@/components/UIComponent/expense/masterData';
import { getHeaderExternalResource } from '../../facts/document';
import type { ClaimView } from '../../screen/types';

interface RowOf<Kind, Data> {
  kind: Kind;
  key: string;
  data: Data;
  index: number;
}

export type InvoiceRow = RowOf<'output_invoice' | 'request_invoice' | 'blue_invoice', OutputInvoiceRecord>;
export type RedRow = RowOf<'red_confirm' | 'red_invoice', RedConfirmation>;

/**
 * Asks for the claim alone, so it serves a whole screen as well as the bare claim inside an edit.
 */
export const referencedInvoices = ({ claim }: Pick<ClaimView, 'claim'>) => asRecords(claim.original_output_invoice);

/**
 * Keys follow the position, as in request_invoice_0, so after a deletion the later rows take over
 * the keys before them.
 */
export function listRows(kind: InvoiceRow['kind'], invoices: readonly OutputInvoiceRecord[]): InvoiceRow[] {
  return invoices.map((data, index) => ({ kind, key: `${kind}_${index}`, data, index }));
}

export function resourceRows(view: ClaimView, kind: 'blue_invoice' | RedRow['kind']): RowOf<typeof kind, object>[] {
  const data = getHeaderExternalResource(view, kind);
  return data ? [{ kind, key: kind, data, index: 0 }] : [];
}

/**
 * An amount that asNumber turns into zero gives an empty text, so the card shows no figure instead
 * of a 0.
 */
const figure = (amount: unknown) => (asNumber(amount) ? getNumberFormat(amount) : '');

export function getRedConfirmProps(confirmation: RedConfirmation): ExpenseCardProps {
  return {
    title: asText(confirmation.seller_name),
    value_info: figure(confirmation.blue_invoice_amount),
    description: getRedConfirmDescription(confirmation),
  };
}

/**
 * The figure is the offset amount plus its tax, and a missing invoice_type falls back to the red
 * letter type for the icon.
 */
export function getRedInvoiceProps(invoice: RedConfirmation, { receiptTypes }: CardMasterData): ExpenseCardProps {
  return {
    title: asText(invoice.blue_invoice_type),
    icon_url: getExpenseIconImage({}, undefined, receiptTypes?.[invoice.invoice_type ?? RED_LETTER_INVOICE_TYPE]),
    value_info: figure(addMoney(invoice.red_offset_amount, invoice.red_offset_tax_amount)),
    description: getRedInvoiceDescription(invoice),
  };
}
