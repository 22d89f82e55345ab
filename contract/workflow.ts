import type { EpochMs, Flag } from './base';

export type WorkflowStatus =
  | 'open'
  | 'rejected'
  | 'reverted'
  | 'returned'
  | 'approving'
  | 'commenting'
  | 'modifying'
  | 'approved'
  | 'forwarded'
  | 'checked'
  | 'commented'
  | 'copied'
  | 'confirmed'
  | 'answering'
  | 'answered'
  | 'modified'
  | 'withdrawed';

/** Approval, finance approval, copy, opinion, query. */
export type WorkflowNodeType = 'P' | 'A' | 'C' | 'O' | 'Q';

export type PositionUser = {
  user_id?: number;
  full_name?: string;
  resignation_date?: EpochMs | null;
};

export type WorkflowAgent = {
  user_id?: number;
  full_name?: string;
  employee_number?: string | null;
};

/** One node of a document's approval route. */
export interface WorkflowPath {
  path_id?: number;
  header_id?: number;
  /** The asking node of a query, or the node that added this approver. */
  parent_id?: number | null;
  /** Predecessor links of a multi-line route: by id, and by code before ids exist. */
  pre_path_id?: number | string | null;
  external_path_code?: string | null;
  pre_external_path_code?: string | null;
  /** Nodes with the same number act in parallel. */
  sequence_num?: number;
  type?: WorkflowNodeType;
  status?: WorkflowStatus;
  /** A code of the value list "Workflow Step". */
  workflow_step?: string | null;
  /** 0 or missing for a node held by a position. */
  user_id?: number | null;
  user_name?: string | null;
  position_id?: number | null;
  position_name?: string | null;
  /** "P" for a node that was laid out for a position. */
  function?: string | null;
  function_name?: string | null;
  position_user?: PositionUser[] | null;
  /** Who acted for the approver. */
  agent_id?: number | null;
  /** Who may act for the approver. */
  agent_info?: WorkflowAgent[] | null;
  /** Differs from `user_id` for an added approver. */
  created_by?: number | null;
  reason?: string | null;
  note?: string | null;
  rich_text_flag?: Flag;
  question?: string | null;
  open_date?: EpochMs | null;
  end_date?: EpochMs | null;
  last_reminder_time?: EpochMs | null;
  /** A code of the value list "Workflow Error Code". */
  error_code?: string | null;
  approval_department_id?: number | null;
  suspend_flag?: Flag;
  val_role_column?: number | string | null;
  source_id?: number | null;
  [member: string]: unknown;
}

/** A user ("U") or a position ("P") that somebody puts on a route, to approve ("P") or to get a copy ("C"). */
export type ApproverEntry = {
  user_id?: number;
  position_id?: number;
  position_name?: string;
  type: 'P' | 'C';
  submit_approver_type?: 'U' | 'P';
  reason?: string;
  created_by?: number;
  /** Made by the client, so that entries can name each other before they have ids. */
  external_path_code?: string;
  pre_external_path_code?: string | null;
  pre_path_id?: number;
};

/** What a submitter inserts at one step of the proposed route. Step 0 stands before the first, and has no node. */
export interface SubmitApproverSequence {
  path_id?: number;
  sequence_num: number;
  /** 0: the one group extends the step's lines, and names the nodes that get a predecessor. 1: each group is a new step. */
  sequence_target: 0 | 1;
  sequence_array: (ApproverEntry | WorkflowPath)[][];
}
