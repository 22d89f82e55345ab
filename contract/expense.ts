import type { ColumnDefinition } from './columns';

/*
 * Expenses with their receipts, and the invoices that the company issues.
 * Times are epoch milliseconds; flags are "Y" or "N".
 */

/** R being recognised, U recognition failed, C waiting for verification, F verification failed, Y verified, I recognised. */
export type InvoiceStatus = 'R' | 'U' | 'C' | 'F' | 'Y' | 'I';

export type ConsumeScene = 'eat' | 'stay' | 'traffic' | 'car' | 'office' | 'phone' | 'other';

/** What the user types to have a standard receipt verified. */
export interface InvoiceInput {
  No?: string;
  Code?: string;
  /** Eight digits (year, month, day) on the wire; a time while it is being edited. */
  Date?: string | number;
  Amount?: string | number;
  VCode?: string;
  region?: string;
  seller_tax_code?: string;
}

export interface InvoiceParty {
  Name?: string;
  TaxCode?: string;
  AddressPhone?: string;
  AccountBank?: string;
}

/** An invoice line as verification returns it. */
export interface InvoiceDetailItem {
  Name?: string;
  ClassificationCode?: string;
  Specification?: string;
  Unit?: string;
  Quantity?: string | number;
  Price?: string | number;
  Amount?: string | number;
  TaxAmount?: string | number;
  TaxRate?: string | number;
  [field: string]: unknown;
}

/** An invoice line as it is uploaded. */
export interface InvoiceItem {
  name?: string;
  quantity?: string | number;
  price?: string | number;
  amount?: string | number;
  tax_amount?: string | number;
  tax_rate?: string | number;
}

/** A share of an expense record that can become a claim line of its own. */
export interface ExpenseInvoiceItem {
  item_index?: number | null;
  type_id?: number | null;
  comments?: string | null;
  /** Before the discount. */
  original_amount?: number | null;
  receipt_amount?: number | null;
  tax_amount?: number | null;
  /** "Y" when the item carries a discount. */
  discount?: string | null;
  discount_amount?: number | null;
}

/** What verification found out about an invoice. */
export interface InvoiceDetail {
  No?: string;
  Code?: string;
  Date?: string | number;
  boarding_date?: string | number;
  MachineNo?: string;
  electronic_ticket_number?: string;
  Remark?: string;
  VCode?: string;
  Amount?: string | number;
  TaxAmount?: string | number;
  SummaryAmount?: string | number;
  total_amount_cn?: string;
  fare?: string | number;
  fuel_surcharge?: string | number;
  civil_avn_dev_fund?: string | number;
  other_taxes?: string | number;
  insurance?: string | number;
  Buyer?: InvoiceParty;
  Saler?: InvoiceParty;
  Items?: InvoiceDetailItem[];
  EstateLeaseDetail?: Record<string, unknown>[];
  PassengerTransportationDetail?: Record<string, unknown>[];
  flight_detail?: Record<string, unknown>[];
  [field: string]: unknown;
}

export interface ReceiptAttachment {
  attachment_url: string;
  file_name?: string;
  direction?: unknown;
  [field: string]: unknown;
}

/** One receipt or invoice. The columns of its type stand beside these fields under their own names. */
export interface ReceiptRecord {
  /** Absent until the receipt is saved. */
  receipt_id?: number;
  expense_id?: number;
  invoice_type?: string;
  invoice_status?: InvoiceStatus;
  /** "20" cancelled, "30" reversed by a red-letter invoice. */
  abnormal_status?: string;
  invoice_message?: string;
  /** JSON text of a list of rule results. */
  val_rule_result?: string;
  /** "1" means locked. */
  status?: string;
  source?: string;
  source_file?: string;
  /** "Y" when recognised values were changed by hand. */
  not_ocr_res_flag?: string;
  created_by?: number;
  creation_date?: number;
  last_update_date?: number;
  purchase_invoice?: string;
  amount?: number;
  currency?: string;
  consume_scene?: ConsumeScene;
  red_letter_flag?: string;
  comments?: string;
  business_type?: string;
  specific_feature?: string;
  tax_code_id?: number;
  trips?: Record<string, unknown>[] | string;
  invoice_input?: InvoiceInput | string;
  invoice_detail?: InvoiceDetail;
  items?: InvoiceItem[];
  invoice_attachments?: ReceiptAttachment[];
  digital_attachments?: ReceiptAttachment[];
  invoice_num?: string | null;
  invoice_code?: string | null;
  receipt_date?: unknown;
  submit_user?: number | null;
  blacklist_flag?: string | null;
  blacklist_reason?: string | null;
  [column: string]: unknown;
}

/** An entry of the company's receipt types, as the data engine serves it. */
export interface ReceiptType {
  invoice_type: string;
  type_meaning?: string;
  /** "Y" for a standard VAT type, which the server can verify. */
  vat_flag?: string;
  enabled_flag?: string;
  /** "N" when a receipt of this type needs no attachment. */
  attachment_required_flag?: string;
  icon_url?: string;
  columns?: ColumnDefinition[];
}

/** The company's settings of one invoice type. The entry "ZZ" names the merged standard type. */
export interface InvoiceTypeSetting {
  invoice_type: string;
  type_meaning?: string;
  enabled_flag?: string;
  default_currency?: string;
  country?: string;
  group_code?: string;
  show_detail?: string;
}

/** A receipt type with the company's settings laid over it. */
export interface ReceiptTypeConfig extends ReceiptType {
  default_currency?: string;
  country?: string;
  group_code?: string;
  show_items_flag?: string;
}

/** Where an expense was captured: by hand ("manual") or on an outside platform. */
export interface ExpenseSource {
  source?: string;
  source_meaning?: string;
  icon_url?: string;
  /** "Y" when records from this source may be deleted. */
  delete_flag?: string;
}

/** One entry of the user's pool of captured expenses. */
export interface ExpenseRecord {
  expense_id?: number;
  /** The capture that produced the record. */
  identification_id?: string;
  source?: string;
  invoice_type?: string;
  invoice_status?: InvoiceStatus;
  invoice_message?: string;
  /** JSON text of a list of rule results. */
  val_rule_result?: string;
  receipts?: ReceiptRecord[] | string;
  receipt_amount?: number;
  receipt_currency?: string;
  original_amount?: number;
  tax_amount?: number;
  receipt_date?: number;
  start_datetime?: number;
  end_datetime?: number;
  creation_date?: number;
  destination_city?: number;
  destination_city_to?: number;
  shop_name?: string;
  location_from?: string;
  location_to?: string;
  buyer_name?: string;
  comments?: string;
  /** Who forwarded the record. */
  submit_user?: number;
  /** Who holds it. */
  created_by?: number;
  /** Who it is charged to. */
  charge_user?: number;
  pay_method_id?: number;
  accumulation_type_id?: number;
  type_id?: number;
  /** Absent while no document uses the record. */
  document_id?: number;
  document_num?: string;
  transaction_flow_count?: number;
  order_count?: number;
  group_id_list?: { name?: string; [field: string]: unknown }[] | null;
  /** "Y" when claim lines are to be split by the invoice lines. */
  auto_itemize?: string;
  items?: ExpenseInvoiceItem[] | string;
  invoice_true?: string | null;
  link_document_num?: string | null;
  _document_status?: string | null;
  /** The order from which the record came, and what it is called. */
  order_id?: string | number | null;
  _title?: string | null;
  [field: string]: unknown;
}

/** An invoice that the company has issued. */
export interface OutputInvoiceRecord extends ExpenseRecord {
  output_invoice_id: number;
  invoice_code?: string | null;
  invoice_num?: string | null;
  amount?: number | null;
  invoice_detail?: InvoiceDetail;
}

/** A red-letter confirmation: the tax office's consent to offset an invoice. */
export interface RedConfirmation {
  red_letter_confirmation_id?: number | null;
  /** "01" to "04". */
  reason?: string;
  status_meaning?: string;
  creation_date?: number;
  invoice_type?: string;
  blue_invoice_type?: string | null;
  blue_invoice_amount?: number | string | null;
  red_invoice_num?: string | null;
  buyer_name?: string | null;
  buyer_tax_code?: string | null;
  seller_name?: string | null;
  seller_tax_code?: string | null;
  red_invoice_date?: number | string | null;
  last_update_date?: number;
  red_offset_amount?: number | string | null;
  red_offset_tax_amount?: number | string | null;
  detail_list?: RedConfirmationItem[] | null;
  [field: string]: unknown;
}

export interface RedConfirmationItem {
  name?: string | null;
  abbreviation?: string | null;
  specification?: string | null;
  unit_name?: string | null;
  quantity?: number | string | null;
  net_price?: number | string | null;
  net_amount?: number | string | null;
  tax_rate?: number | string | null;
  tax_amount?: number | string | null;
}
