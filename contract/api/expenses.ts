import type { EpochMs, Flag } from '../base';
import type { ConsumeScene, ExpenseRecord, InvoiceInput, ReceiptAttachment } from '../expense';
import type { PagedReply } from '../server';

export interface ExpensePageReply extends PagedReply<ExpenseRecord> {
  /** The dates to which the server has limited the list. */
  user_expense_query_condition?: { creation_date_from?: EpochMs | null; creation_date_to?: EpochMs | null };
}

/** A way of capturing expenses that the company offers. */
export interface ExpenseImportType {
  entrance_code: string;
  entrance_type?: 'expense' | 'purchase';
  enabled_flag?: Flag;
  description?: string;
}

/** A tag that the user puts on expenses. */
export interface ExpenseGroup {
  id: number;
  name: string;
  enabled_flag?: Flag;
}

/** The receipt columns of each scene; "all" lists every column that depends on the scene. */
export type ColumnsByConsumeScene = Partial<Record<ConsumeScene | 'all', string[]>>;

/** A standard invoice to verify and store; with `receipt_id`, a correction of a stored one. */
export type VatReceiptRequest = { [Field in keyof InvoiceInput]?: InvoiceInput[Field] | null } & {
  receipt_id?: number;
  invoice_type?: string;
  invoice_attachments?: ReceiptAttachment[];
  purchase_invoice?: string;
};

export interface OutputInvoiceConditions {
  invoice_type?: readonly (string | number)[];
  amount_from?: number;
  amount_to?: number;
  /** Days, as their midnight in UTC. */
  approved_date_from?: EpochMs;
  approved_date_to?: EpochMs;
}

export interface CommodityTaxCode {
  tax_commodity_code: string;
  services_name?: string;
}

/** A company of the group to which invoices may be made out. */
export interface InvoicingTitle {
  department_id: number;
  department_name?: string;
  company_name?: string;
  /** "B" for a company. */
  type?: string;
  enabled_flag?: Flag;
  branch_company_id?: number;
  department_code?: string;
  tax_number?: string;
  tax_address?: string;
  phone?: string;
  bank_name?: string;
  account_number?: string;
  /** The payment accounts, which a company may want on its invoices in place of the bank above. */
  accounts?: { account_id?: number; bank_branch?: string; account_number?: string }[];
  receipt_currency?: string;
  currency_code?: string;
  [member: string]: unknown;
}
