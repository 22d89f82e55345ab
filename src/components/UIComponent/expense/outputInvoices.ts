/** The invoices that the company has issued to its customers. */
import type { OutputInvoiceRecord, ReceiptRecord } from '@contract/expense';
import { joinTexts } from '@/common/format';
import type { Navigator } from '@/services/navigation';
import { getExpenseItemDisplayProps, type ExpenseItemDisplayProps } from './expenseCard';
import type { CardMasterData } from './masterData';

/**
 * When code or number is missing, the other stands alone without the slash.
 */
export const numberOf = ({ invoice_code, invoice_num }: OutputInvoiceRecord) =>
  joinTexts([invoice_code, invoice_num], ' / ');

export function getOutputInvoiceProps(
  invoice: OutputInvoiceRecord,
  master: CardMasterData,
  viewer?: Parameters<typeof getExpenseItemDisplayProps>[2],
): ExpenseItemDisplayProps {
  // The invoice's amount is passed on as receipt_amount, the field the card reads. An amount of 0
  // becomes undefined, so it is treated as absent.
  const card = getExpenseItemDisplayProps({ ...invoice, receipt_amount: invoice.amount || undefined }, master, viewer);
  // Clears the colours that the card took from the line type; the other props stay as built.
  return { ...card, tint_color: undefined, background_color: undefined };
}

/** The company's own invoices give their tax rates as fractions. */
export function showIssuedInvoice(navigator: Navigator, expense_id: number, receipt: ReceiptRecord): void {
  // These flags reach the detail screen as top-level parameters, beside the receipt.
  const flags = { ViewOnlyFlag: true, ClaimHiddenFlag: true, originalFlag: true };
  navigator.push('VatReceiptDetail', { expenses: { expense_id }, receipt, ...flags });
}

export function showOutputInvoice(navigator: Navigator, invoice: OutputInvoiceRecord): void {
  // The invoice's own id is passed as the expense id. The status is set after the spread, so 'Y'
  // replaces whatever status the record carries.
  showIssuedInvoice(navigator, invoice.output_invoice_id, { ...(invoice as ReceiptRecord), invoice_status: 'Y' });
}
