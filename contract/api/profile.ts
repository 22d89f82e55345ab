import type { Flag, UnknownRecord } from '../base';

export interface ProfileEntry {
  profile_code: string;
  /** JSON text; empty or missing when nothing is stored. */
  value?: string | null;
}

/** The company's switches for the client. */
export interface CompanyInterface {
  /** Bytes. */
  claim_max_attachment_size?: number;
  filetype_whitelist?: string[];
  allow_approve_to_make_comments_and_marks?: Flag;
  approval_passed_for_hidden_ai_rule?: Flag;
  approval_list_disable_batch?: Flag;
  approval_list_support_warning_document?: Flag;
  enable_merge_expense_in_document_editing?: Flag;
  cc_allows_attachments?: Flag;
  approval_add_endorsement_enabled?: Flag;
  workflow_disable_add_position_flag?: Flag;
  allow_attachment_deletion_when_modifying?: Flag;
  disable_route_passing_point?: Flag;
  submit_department_display_full_path?: Flag;
  approval_back_modification_enabled?: Flag;
  disable_claim_duplication?: Flag;
  hide_mail?: Flag;
  disable_withdraw_after_approved_step?: Flag;
  always_allow_withdraw_before_approved?: Flag;
  submit_modification_add_approver_enabled?: Flag;
  disable_employee_personal_info_edit_except_bank?: Flag;
  use_payment_banks_as_tax_banks?: Flag;
  disable_agent_document_booking?: Flag;
  disable_approve_agent?: Flag;
  disable_document_agent?: Flag;
  disable_audit_agent?: Flag;
  /** Delegations run for whole days. */
  delegate_time_use_date?: Flag;
  delegate_time_end_required?: Flag;
  approve_agent_document_type_required?: Flag;
  disable_user_account_edit?: Flag;
  account_branch_required?: Flag;
  /** "Y": a sub-branch brings its code and place with it, and belongs to its bank. */
  enable_bank_and_branch_select?: Flag | 'B';
  auto_hide_empty_repayment_block?: Flag;
  hide_approver_in_claim_workflows?: Flag;
  approval_add_query_enabled?: Flag;
  enable_my_trips?: Flag;
  [setting: string]: unknown;
}

/** The user's preferences, by key. */
export type UserInterface = UnknownRecord;

/** The profile codes, parsed. A code that is not loaded yet is missing; one without a value is null. */
export interface Profile {
  company_interface?: CompanyInterface | null;
  user_interface?: UserInterface | null;
  invoice?: UnknownRecord | null;
  [code: string]: unknown;
}

/** A menu that the user may use. */
export type MenuEntry = string | { name?: string };
