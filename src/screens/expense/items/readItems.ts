/*
 * Describes the fields of an invoice item in two forms: as read-only columns for a detail page,
 * and as a card for a list. Both take their labels from the same group of texts.
 */
import type { ColumnDefinition, DisplayTexts } from '@contract/columns';
import type { InvoiceDetailItem } from '@contract/expense';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { asText } from '@/common/json';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { t } from '@/i18n';
import { amountText } from '../invoice/readRows';

/**
 * Column name, column type and last part of the text key. `as const` keeps the labels literal, so
 * that the compiler can check the keys built from them.
 */
const FIELDS = [
  ['Name', 'text', 'name'],
  ['Quantity', 'integer', 'quantity'],
  ['Price', 'amount', 'price'],
  ['Amount', 'amount', 'amount'],
  ['TaxAmount', 'amount', 'tax_amount'],
  ['TaxRate', 'tax_code', 'tax_rate'],
] as const;

/**
 * Built on each call, so the titles are looked up when the columns are needed and not when the
 * module loads.
 */
export function getItemsColumns(): ColumnDefinition[] {
  return FIELDS.map(([application_column_name, column_type, label]) => ({
    application_column_name,
    column_type,
    end_user_column_name: t(`ReceiptItems.item.${label}`),
    enabled_flag: 'Y',
    hidden_flag: 'N',
    read_only: 'Y',
  }));
}

export function readItemCard(item: InvoiceDetailItem, texts: DisplayTexts): ClaimHeaderContainerProps {
  // An empty value leaves its part out of the description. Number() makes a quantity of 0 and one
  // of "0.00" equally empty.
  const parts = [
    ['price', amountText(item.Price)],
    ['quantity', Number(item.Quantity) === 0 ? '' : asText(item.Quantity)],
    ['tax_amount', amountText(item.TaxAmount)],
    ['tax_rate', getBaseColumnValueDisplay(item.TaxRate, { column_type: 'tax_code' }, texts)],
  ] as const;
  const description = parts.flatMap(([label, value]) => (value ? `${t(`ReceiptItems.item.${label}`)}: ${value}` : []));
  // The parts are joined by bare commas, and the amount stands apart from them. An amount of zero
  // is shown as an empty text.
  return {
    title: asText(item.Name),
    formulaDescription: { description: description.join(','), amountObj: { value: amountText(item.Amount) } },
  };
}
