import type { EpochMs, Flag, Id } from '../base';
import type { Attachment, FormulaDescription } from '../claim';
import type { RuleResult } from '../rules';
import type { ApproverEntry, WorkflowStatus } from '../workflow';

export type InboxKind = 'approving' | 'commenting' | 'copied';

/** A row of the approval history. */
export interface ApprovalHistoryItem {
  header_id: number;
  document_id?: number;
  document_num?: string;
  header_type_id: number;
  path_id?: number;
  status?: string;
  created_by?: number;
  submit_date?: EpochMs | null;
  description?: string | null;
  _description?: string | null;
  formula_description?: FormulaDescription | null;
  status_meaning?: string;
  /** The name of the document type. */
  exp_header_type?: string;
  icon?: string | null;
  tint_color?: string | null;
  background_color?: string | null;
  /** The date and the amount as the card shows them. */
  date?: string;
  show_crd_amount?: string;
  show_crd_amount_prefix?: string;
  show_crd_amount_suffix?: string;
  creator?: string | null;
  approve_date?: EpochMs | null;
  [member: string]: unknown;
}

/** A node that waits for the user, with what the inbox shows of its document. */
export interface ApprovalListItem extends ApprovalHistoryItem {
  id?: number;
  path_id: number;
  path_status?: WorkflowStatus;
  /** The document number as the card shows it. */
  code?: string;
  created_by_vo?: { full_name?: string; user_name?: string } | null;
  /** The name of the approver for whom the user acts. */
  _real_approve_user_full_name?: string | null;
  /** Whose node it is: the user, or somebody the user acts for. */
  user_id: number;
  open_date?: EpochMs | null;
  /** "answering" or "answered" when the node has a query. */
  child_status?: string | null;
  child_status_meaning?: string | null;
  disable_batch_approve?: Flag;
  exception_level?: number | null;
}

/** The document types and creators that occur in each kind of inbox. */
export type ApprovalSummary = Partial<
  Record<
    InboxKind,
    { header_type?: { type_id: number; type?: string }[]; created_by?: { id: number; full_name?: string }[] }
  >
>;

/** A filter that the company has configured for a list. */
export interface ListCondition {
  code: string;
  name?: string;
  type?: string;
  condition_type?: string;
  enabled_flag?: Flag;
  sequence_num?: number;
  lov_name?: string;
  [member: string]: unknown;
}

export interface ApprovalDecision {
  status: WorkflowStatus;
  path_id?: number;
  user_id?: number | null;
  /** The person for whom the user decides. */
  client_id?: number | null;
  note?: string | null;
  close_child?: Flag;
  workflow_multi_line_flag?: Flag;
  confirmation_token?: string;
  [member: string]: unknown;
}

/** With a result other than "APPROVED" nothing was done; after a warning the token lets the same request pass once. */
export interface SensitiveWordCheck {
  approval_sensitive_result?: { decision: 'WARNING' | 'BLOCKED' | 'APPROVED'; matched_words?: string[] };
  confirmation_token?: string;
}

export interface DecisionResult extends SensitiveWordCheck {
  val_rule_result?: RuleResult[] | null;
}

/** A comment that the user keeps for reuse. */
export interface ApprovalShortcut {
  cid: Id;
  title?: string;
  note: string;
  sequence_num?: number | null;
}

/** What an approver may see and change of one part of the document. */
export interface WorkflowColumnDetail {
  type: 'header' | 'line' | 'time_line' | 'budget_line' | 'custom_line';
  type_id?: number;
  hidden_flag?: Flag;
  columns?: { application_column_name: string; read_only?: Flag; hidden_flag?: Flag; required_flag?: Flag }[];
}

export interface AddApproverRequest {
  path_id: number;
  type: 'P';
  client_id?: number | null;
  /** -1 before the node, 0 beside it, 1 after it, 2 in its place. */
  sequence_target: -1 | 0 | 1 | 2;
  sequence_array: ApproverEntry[][];
  close_child?: Flag;
  workflow_multi_line_flag?: Flag;
}

export interface SendBackRequest {
  back_path_id: number;
  back_type: string;
  current_path_id: number;
  header_type_id: number;
  reason?: string;
  /** The header id. */
  source_id: number;
  confirmation_token?: string;
}

export interface ApprovalReport {
  id?: number;
  resource_id?: string;
  name?: string;
  enabled_flag?: Flag;
}

/** One thing that somebody did to an audit result. */
export interface AuditOperationRecord {
  id?: number;
  /** "notes_new", "notes_update", "attachments_new", "attachments_update", "exception_category_update" or another. */
  type?: string;
  created_by?: number | null;
  operator?: string | null;
  creation_date?: EpochMs | null;
  /** Before and after: a note's text, a list of attachments as JSON text, or a mark as text. */
  original_state?: string | null;
  target_state?: string | null;
}

/** A rule result with the approvers' marks and notes on it. */
export interface AuditResult extends RuleResult {
  document_id?: number;
  /** Oldest first. */
  operation_record_list?: AuditOperationRecord[] | null;
}

export interface AuditMark {
  rule_id?: number | null;
  result_id?: number;
  document_id?: number;
  document_line_id?: number | null;
  /** -1 unmarked, 0 passed, 99 not passed. */
  exception_category: number;
}

export interface AuditNote {
  rule_id?: number | null;
  result_id?: number;
  notes?: string;
  attachments?: Attachment[] | string;
}

export interface AuditFeedback {
  id: number;
  result_id: number;
}

/** The rules whose results an approver's role may see. */
export interface RoleRules {
  val_rule_approve_vo?: { enabled_flag?: Flag };
  val_rule_approve_item_vo_list?: { rule_id: number }[] | null;
}
