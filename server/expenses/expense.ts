import type { ExpenseInvoiceItem, InvoiceStatus, ReceiptRecord } from '@contract/expense';

/** One entry of somebody's pool. Its amounts, dates and places are those of its receipts. */
export interface Expense {
  expense_id: number;
  source: string;
  /** Who captured it. */
  submit_user: number;
  /** Who holds it now: another person once it has been forwarded. */
  holder: number;
  creation_date: number;
  /** Whether it belongs to the pool of purchase invoices. */
  purchase: boolean;
  receipts: ReceiptRecord[];
  /** The line type that it suggests. */
  type_id?: number;
  /** The lines into which it is split when it is imported. */
  items?: ExpenseInvoiceItem[];
  /** For a record that an order has brought. */
  order?: { order_id: string; _title: string };
  groups: number[];
  /** The records that were merged into this one. */
  replaces?: number[];
  /** The header id of the document that uses it. */
  usedBy?: number;
  /** While it is being recognised: what its receipt will turn out to be, and when. */
  recognition?: { looksLeft: number; outcome: ReceiptRecord; type_id?: number };
}

const UNUSABLE: readonly (InvoiceStatus | undefined)[] = ['R', 'C', 'U', 'F'];

const unusableReceipt = ({ receipts }: Expense) =>
  receipts.find(({ invoice_status }) => UNUSABLE.includes(invoice_status));

export const isUsable = (expense: Expense) => unusableReceipt(expense) === undefined;

export const statusOf = (expense: Expense) => (unusableReceipt(expense) ?? expense.receipts[0])?.invoice_status;
