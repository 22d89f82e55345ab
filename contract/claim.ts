import type { OutputInvoiceRecord } from './expense';
import type { EpochMs, Flag, OrJsonText, UnknownRecord } from './base';
import type { RuleResult } from './rules';
import type { WorkflowPath, WorkflowStatus } from './workflow';

export type ClaimStatus =
  | 'rejected'
  | 'incomplete'
  | 'withdrawed'
  | 'submitted'
  | 'preapproved'
  | 'checked'
  | 'approved'
  | 'completed'
  | 'closed'
  | 'cancelled';

/** The names of a document's seven line arrays. */
export type LinePath =
  | 'claim_line'
  | 'time_line'
  | 'custom_line'
  | 'budget_line'
  | 'budget_adjustment_line'
  | 'budget_transfer_line'
  | 'budget_breakdown_line';

export interface Attachment {
  /** Missing until the attachment has been stored with its document. */
  attachment_id?: number | null;
  attachment_url?: string | null;
  file_name?: string | null;
  attachment_type_id?: number | null;
  attachment_type_name?: string;
  full_name?: string | null;
  creation_date?: EpochMs | null;
  download_url?: string | null;
  [member: string]: unknown;
}

/** A city as a "cities" column holds it. */
export interface CityValue {
  city_id?: number;
  city_name?: string;
  show_name?: string;
  [member: string]: unknown;
}

/** What a line knows of the expense record that is bound to it. */
export interface LineExpense {
  expense_id?: number | null;
  destination_city?: number | null;
  destination_city_to?: number | null;
  charge_user?: number | null;
  supplier_id?: number | null;
  tax_code_id?: number | null;
  receipt_amount?: number | null;
  receipt_currency?: string | null;
  type_id?: number | null;
  tax_amount?: number | null;
  original_amount?: number | null;
  balance_amount?: number | null;
  receipts?: unknown;
  /** The invoice's items: each is a share of the record, with its position. */
  items?: unknown;
  item_index?: number | null;
  [member: string]: unknown;
}

/** A line's share of one receipt. */
export interface LineReceipt {
  receipt_id?: number | null;
  deductible_tax_amount?: number | null;
  actual_amount?: number | null;
  transfer_tax_amount?: number | null;
  actual_deductible_tax_amount?: number | null;
  [member: string]: unknown;
}

/** What lines of all kinds have in common. Each also has one member for each of its columns. */
export interface DocumentLine {
  /** The server's id of a claim line or time line. */
  line_id?: number | null;
  /** The server's id of a budget line or custom line. */
  id?: number | null;
  /** The engine's id, which a line has before it is ever saved. */
  '_DE:id'?: string | number;
  header_id?: number | null;
  type_id?: number | null;
  /** "advance" for advance and repayment lines. */
  internal_type?: string | null;
  start_datetime?: EpochMs | null;
  end_datetime?: EpochMs | null;
  receipt_date?: EpochMs | null;
  comments?: string | null;
  attachments?: Attachment[] | null;
  link_header_id?: number | null;
  link_line_id?: number | null;
  user_id?: number | null;
  creation_date?: EpochMs | null;
  delete_flag?: Flag;
  [column: string]: unknown;
}

export interface ClaimLine extends DocumentLine {
  receipt_amount?: number | null;
  receipt_currency?: string | null;
  exchange_rate?: number | null;
  claim_amount?: number | null;
  claim_currency?: string | null;
  /** The amount after the finance check. */
  fin_claim_amount?: number | null;
  tax_amount?: number | null;
  net_amount?: number | null;
  price?: number | null;
  quantity?: number | null;
  tax_code_id?: number | null;
  pay_method_id?: number | null;
  accumulation_type_id?: number | null;
  serial_id?: number | null;
  trip_record_id?: number | null;
  expense_id?: number | null;
  expenses?: LineExpense | null;
  receipts?: OrJsonText<LineReceipt[]> | null;
  '_DE:itemize_amount_column_name'?: string;
  original_amount?: number | null;
  trans_tax_amount?: number | null;
  fin_tax_amount?: number | null;
  accumulation_claim_amount?: number | null;
  pay_amount?: number | null;
  pay_claim_amount?: number | null;
  rate_ref?: number | null;
  item_index?: number | null;
  charge_user?: number | null;
  standard_id?: number | null;
  standard_price?: number | null;
  standard_currency?: string | null;
  link_header_internal_type?: string | null;
  standard_obj?: UnknownRecord | null;
  trans_serial?: UnknownRecord | null;
  trip_record_vo?: UnknownRecord | null;
  link_ledger_lines?: UnknownRecord[] | null;
  due_date?: EpochMs | null;
  destination_city?: number | null;
  destination_city_to?: number | null;
  order_status?: string | number | null;
}

export interface TimeLine extends DocumentLine {
  /** The day as "YYYY-MM-DD". */
  line_date?: string | null;
  day_number?: number | null;
  hour_number?: number | null;
}

export type CustomLine = DocumentLine;

/** A line of any of the four budget arrays. */
export interface BudgetLine extends DocumentLine {
  budget_id?: number | null;
  period_id?: number | null;
  budget_period?: number | null;
  budget_amount?: number | null;
  adjustment_amount?: number | null;
  ratio?: number | null;
  budget_currency?: string | null;
}

/** The kind of line that an array holds. */
export type LineOf<Path extends LinePath> = NonNullable<ClaimHeader[Path]>[number];

export type DeliveryStatus = 'pending' | 'delivered' | 'received' | 'rejected';

/** One consignment of a document's paper receipts. */
export interface Delivery {
  delivery_num?: string;
  link_type?: string;
  /** Empty until the server sets one. */
  delivery_status?: DeliveryStatus | '';
  creation_date?: EpochMs | null;
  delivered_date?: EpochMs | null;
  received_date?: EpochMs | null;
  rejected_date?: EpochMs | null;
  note?: string | null;
  /** Rows of the receiving list only. */
  document_num?: string;
  document_id?: number;
  header_id?: number;
  header_type_id?: number;
  branch_department_name?: string;
  creator?: string;
  total_amount?: number | null;
  [member: string]: unknown;
}

/** A revision in progress; an empty record means that there is none. */
export interface ClaimRevision {
  revision_id?: number;
  revision_status?: ClaimStatus;
  creation_date?: EpochMs | null;
  old_value?: unknown;
  new_value?: unknown;
  [member: string]: unknown;
}

/** The texts of a document's card, expanded by the server from the type's templates. */
export type FormulaDescription = {
  description?: string | null;
  amount_obj?: { amount_column?: string; value?: string | number | null } | null;
};

/** All users, a user, a department, a position, or a user who is excluded from the others. */
export type ShareType = 'AU' | 'U' | 'D' | 'P' | 'UE';

/** With whom a document or a ledger is shared. */
export interface ShareEntry {
  id?: number;
  share_type?: ShareType;
  /** The user, department or position; 0 for all users. */
  share_id?: number;
  /** A department's share covers those below it. */
  child_include?: Flag;
  header_id?: number;
  ledger_config_id?: number;
  ledger_header_id?: number;
  created_by?: number;
  creation_date?: EpochMs | null;
}

/** Who works on a project. */
export interface StaffListValue {
  /** "Y": those who are listed; otherwise everybody. */
  staff_flag?: Flag;
  department_list?: { department_id: number; child_include_flag?: Flag }[];
  user_list?: { user_id: number }[];
}

/** One business document: the server's record, recomputed by the document engine. */
export interface ClaimHeader {
  header_id?: number;
  /** 0 or missing: never uploaded. */
  document_id?: number;
  document_num?: string | null;
  header_type_id?: number;
  /** The kind of document; "claim" when missing. */
  internal_type?: string;
  /** "incomplete" when missing. */
  status?: ClaimStatus;
  /** The status of the current user's approval node. */
  path_status?: WorkflowStatus;
  new_version?: ClaimRevision | null;
  creation_date?: EpochMs | null;
  last_update_date?: EpochMs | null;
  submit_date?: EpochMs | null;
  first_submit_date?: EpochMs | null;
  start_datetime?: EpochMs | null;
  end_datetime?: EpochMs | null;
  currency_code?: string | null;
  total_amount?: number | null;
  total_claim_amount?: number | null;
  total_net_amount?: number | null;
  total_pay_amount?: number | null;
  total_tax_amount?: number | null;
  total_pay_currency_amount?: number | null;
  advance_amount?: number | null;
  leave_day?: number | null;
  description?: string | null;
  formula_description?: FormulaDescription | null;
  created_by?: number | null;
  submit_user?: number | null;
  charge_user?: number | null;
  branch_id?: number | null;
  charge_department?: number | null;
  link_header_id?: number | null;
  attachments?: Attachment[] | null;
  workflow?: WorkflowPath[] | null;
  /** The nodes of earlier routes; those of one submission share a `source_id`. */
  workflow_history?: WorkflowPath[] | null;
  val_rule_result?: RuleResult[] | null;
  deliveries?: Delivery[] | null;
  share?: ShareEntry[] | null;
  project_json?: UnknownRecord | null;
  goods_transport_detail?: UnknownRecord | null;
  /** Names one attempt to upload. */
  transaction_id?: string;
  /** Names a new claim until it has its ids, so that an upload whose answer was lost can be sent again. */
  creation_key?: string;
  modification_log?: unknown;
  claim_line?: ClaimLine[];
  time_line?: TimeLine[];
  custom_line?: CustomLine[];
  budget_line?: BudgetLine[];
  budget_adjustment_line?: BudgetLine[];
  budget_transfer_line?: BudgetLine[];
  budget_breakdown_line?: BudgetLine[];
  user_id?: number | null;
  supplier_id?: number | null;
  project_id?: number | null;
  absence_id?: number | null;
  gl_period?: number | null;
  /** The ledger that the document changes. An upload leaves out the name that begins with "_". */
  link_ledger_id?: unknown;
  _link_ledger_id?: unknown;
  function_currency?: string | null;
  budget_type?: string | null;
  specific_feature?: string | null;
  lock_status?: string | null;
  lock_message?: string | null;
  link_close?: Flag;
  ignore_warning?: Flag;
  link_header?: ClaimHeader | null;
  link_header_array?: ClaimHeader[] | null;
  link_line?: ClaimHeader[] | null;
  linked_header?: ClaimHeader[] | null;
  linked_line?: ClaimHeader[] | null;
  link_header_list?: unknown[] | null;
  /** How many documents of each type may follow this one. */
  header_type_id_and_num?: { exp_type_id?: number | string; request_link_num?: number | null }[] | null;
  approver_list?: unknown[] | null;
  sequence_array?: unknown[] | null;
  custom_line_delete?: unknown[] | null;
  crd_rule_result?: UnknownRecord[] | null;
  external_resource?: UnknownRecord[] | null;
  old_version?: Pick<ClaimRevision, 'creation_date' | 'old_value' | 'new_value'>[] | null;
  /** The invoices that the document cancels or reverses, and those that were issued for it. */
  original_output_invoice?: OutputInvoiceRecord[] | null;
  output_invoice?: OutputInvoiceRecord[] | null;
  linkage_id?: number | null;
  header_id_signature?: string | null;
  skip_check?: Flag;
  /** Company-configured columns and the engine's "_DE:" fields. */
  [column: string]: unknown;
}
