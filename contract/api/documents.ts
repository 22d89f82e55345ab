import type { EpochMs, Flag, UnknownRecord } from '../base';
import type { ClaimStatus, FormulaDescription } from '../claim';
import type { RuleResult } from '../rules';

export type DocumentPreset = 'todo' | 'submitted' | 'all';

/** A row of the user's own, shared or linkable documents. */
export interface DocumentListItem {
  header_id: number;
  document_id: number;
  document_num?: string;
  header_type_id: number;
  /** The name of the document type. */
  exp_header_type?: string;
  internal_type?: string;
  icon?: string;
  tint_color?: string;
  background_color?: string;
  status?: ClaimStatus;
  status_meaning?: string;
  workflow_status?: string;
  workflow_status_meaning?: string;
  revision_status?: ClaimStatus;
  revision_id?: number;
  company_id?: number;
  creation_date?: EpochMs;
  submit_date?: EpochMs | null;
  date?: string;
  show_crd_amount?: string;
  show_crd_amount_prefix?: string;
  show_crd_amount_suffix?: string;
  formula_description?: FormulaDescription | null;
  _description?: string;
  description?: string | null;
  creator?: string;
  /** Linkable documents only. */
  header_id_signature?: string;
  created_by_vo?: { full_name?: string };
  [member: string]: unknown;
}

export interface LockStatus {
  /** "locked" or "async_submit"; empty when the document is free. */
  lock_status?: string | null;
  lock_message?: string | null;
}

/** Results in the answer mean that the document was not closed. */
export interface CloseResult {
  val_rule_result?: RuleResult[] | null;
}

/** One status of a document type. */
export interface StatusRecord {
  status_code: string;
  status_meaning?: string;
  print_flag?: Flag;
  delivery_enabled?: Flag;
  link_close?: Flag;
  [member: string]: unknown;
}

/** The travel standard that applies to a line; `status_code` 0 means that there is one. */
export interface StandardDescription {
  status_code?: number;
  description?: string[];
}

/** A line of an advance that is not yet repaid in full. */
export interface OpenAdvance {
  line_id: number;
  header_id: number;
  document_id: number;
  document_num?: string;
  header_type_id?: number;
  line_type_id?: number;
  line_receipt_amount?: number;
  line_receipt_currency?: string;
  return_amount?: number;
  due_date?: EpochMs | null;
}

export interface AbsenceBalance {
  absence_id: number;
  absence_name?: string;
  absence_unit?: string;
  remaining?: number;
  detail_list?: { absence_account_name?: string; remaining?: number; end_datetime?: EpochMs }[] | null;
}

/** The dimensions of a budget by name, with `header_type_id` for a breakdown. */
export type BudgetQuery = UnknownRecord;

export interface BudgetAmounts {
  description?: string;
  budget_amount?: number;
  frozen_amount?: number;
  request_amount?: number;
  expense_amount?: number;
  balance_amount?: number;
  budget_breakdown_amount?: number;
  budget_breakdown_balance?: number;
  /** Marks the pool that a breakdown draws on. */
  source_cid?: number | string;
  [member: string]: unknown;
}
