import type { Flag, Id, UnknownRecord } from './base';
import type { ColumnDefinition } from './columns';

/** Master data by id: `list` holds the ids in order of first arrival, without repeats. */
export type KeyedList<Item, Key extends Id = number> = {
  list: Key[];
  hash: Record<Id, Item>;
};

/** Literal text with "&" column references, such as "&default_date - &comments". */
export type CardTemplate = string;

/** One record of a configured value type. Which member is its key depends on the type. */
export interface WebConfigItem {
  value_code?: string;
  value_meaning?: string;
  enabled_flag?: Flag;
  currency_code?: string;
  [member: string]: unknown;
}

/** An entry of a value list or dictionary. */
export interface ValueListEntry extends WebConfigItem {
  value_code: string;
}

export interface LineTypeAssignment {
  line_type_id: number;
  enabled_flag?: Flag;
  crd_line_amount?: CardTemplate | null;
  crd_line_description?: CardTemplate | null;
  columns?: Partial<ColumnDefinition>[];
  [member: string]: unknown;
}

export interface SummaryColumn {
  application_column_name: string;
  end_user_column_name?: string;
  column_type?: string;
  summary_enabled_flag?: Flag;
  summary_compute_flag?: Flag;
  summary_default_flag?: Flag;
  [member: string]: unknown;
}

export interface PrintTemplate {
  id: number;
  name?: string;
  /** "excel" in any letter case; everything else is printed as PDF. */
  format_type?: string | null;
  default_flag?: Flag;
}

/** One block of lines of a document type. */
export interface DocumentBlock {
  /** "claim_line", "budget_line", "budget_adjustment", "custom_line" and so on. */
  name: string;
  title?: string | null;
  sequence_num?: number | null;
  custom_type_id?: number | null;
  enabled_flag?: Flag;
  required_flag?: Flag;
  hidden_flag?: Flag;
  view_flag?: Flag;
  modify_flag?: Flag;
  read_only?: Flag;
  view_block?: unknown[];
  mobile_module_type?: string | null;
  budget_amount_source?: string | null;
  buttons?: UnknownRecord[];
  [member: string]: unknown;
}

/** The configuration of one document type. */
export interface HeaderType {
  /** 0 or missing is no valid type. */
  type_id?: number;
  /** The display name. */
  type?: string;
  type_code?: string;
  /** The section of the type picker; a type without one isn't offered there. */
  group_num?: number | null;
  group_name?: string | null;
  priority?: number | null;
  internal_type?: string;
  enabled?: Flag;
  /** Employees may use the type. */
  staff_flag?: Flag;
  /** "N" forbids. */
  allow_user_created?: Flag;
  not_allow_copy?: Flag;
  not_allow_delete?: Flag;
  /** "N" forbids. */
  allow_withdraw?: Flag;
  /** An approver may take a decision back while the next step has not acted. */
  allow_workflow_withdraw?: Flag;
  close_flag?: Flag;
  close_name?: string | null;
  revision_flag?: Flag;
  revision_name?: string | null;
  share_flag?: Flag;
  standard_share_flag?: Flag;
  /** Claim lines open in the itemisation view. */
  split_flag?: Flag;
  /** The line columns by which the shares of one expense are told apart. */
  split_columns?: Partial<ColumnDefinition>[];
  delivery_flag?: Flag;
  /** A preceding document must be linked before submission. */
  request_required_flag?: Flag;
  claim_link_num?: number | null;
  request_link_num?: number | null;
  /** "Y": approvers are asked for after a pre-submission; "S": they are edited on the document. */
  submit_approver_flag?: Flag | 'S';
  /** "N" forbids sending the document back for modification. */
  allow_modify?: Flag;
  /** "2", "4" and "6" offer the approver the send-back action. */
  allow_fallback?: string | null;
  fallback_type?: string | null;
  require_reason?: Flag;
  forward_approver_flag?: Flag;
  allow_reminder?: Flag;
  /** Hours that must pass between two reminders. */
  reminder_time?: number | null;
  crd_description?: CardTemplate | null;
  crd_amount?: CardTemplate | null;
  crd_defaultline_amount?: CardTemplate | null;
  crd_defaultline_description?: CardTemplate | null;
  exp_type_assign?: LineTypeAssignment[];
  /** "purchase" marks a purchase-invoice document type. */
  invoice_source?: string | null;
  disable_line_addition?: Flag;
  summary_columns?: SummaryColumn[];
  exp_print_template_list?: PrintTemplate[] | null;
  /** "lease_contract_ledger_line": only supplier advances on the document's own ledger lines can be repaid. */
  advance_dimension_config?: string | null;
  advance_block?: UnknownRecord | null;
  attachment_url?: string | null;
  tint_color?: string | null;
  background_color?: string | null;
  time_block?: string | null;
  line_block?: string | null;
  prev_name?: string | null;
  line_columns?: Partial<ColumnDefinition>[];
  report_name?: string | null;
  description?: string | null;
  source_pay_object?: string | null;
  description_use_markdown?: Flag;
  columns?: Partial<ColumnDefinition>[];
  globals?: Partial<ColumnDefinition>[];
  [member: string]: unknown;
}

/** The configuration of one line type. */
export interface LineType {
  type_id: number;
  /** The display name. */
  type?: string;
  /** "advance" for advance and repayment lines. */
  internal_type?: string;
  enabled?: Flag;
  attachment_url?: string | null;
  tint_color?: string | null;
  background_color?: string | null;
  type_code?: string;
  category?: string | null;
  columns?: Partial<ColumnDefinition>[];
  [member: string]: unknown;
}

export interface PayMethod {
  method_id: number;
  /** The display name. */
  pay_method?: string;
  factor?: number | null;
  enabled?: Flag;
  [member: string]: unknown;
}

export interface AccumulationType {
  type_id: number;
  /** The display name. */
  accumulation_type?: string;
  enabled?: Flag;
  factor?: number | null;
  [member: string]: unknown;
}

export interface AttachmentType {
  id: number;
  type_name?: string;
  enabled_flag?: Flag;
  [member: string]: unknown;
}

/** For which document types and statuses a travel platform offers booking, or price queries. */
export interface PlatformConfig {
  header_type_ids?: number[];
  status?: string[];
  [member: string]: unknown;
}
