import type { ClaimHeader, ClaimStatus, ShareEntry } from '@contract/claim';
import type { WorkflowStatus } from '@contract/workflow';
import type { Approver } from '../company/approvalRoute';
import type { DocumentType } from '../company/documentTypes';
import { findType } from '../company/documentTypes';
import type { Fields } from '../http/input';
import { notFound } from '../http/refusal';
import type { Language } from '../language';

export interface RouteNode extends Approver {
  path_id: number;
  /** The document's header id; an earlier route has an id of its own. */
  source_id: number;
  sequence_num: number;
  status: WorkflowStatus;
  /** The node that asked this question or added this approver. */
  parent_id?: number;
  /** The node before this one in its line, where a step runs in parallel lines. */
  pre_path_id?: number;
  created_by?: number;
  /** The deputy who decided. */
  agent_id?: number;
  question?: string;
  note?: string;
  /** A comment in paragraphs, written at a desk. */
  rich_text?: string[];
  /** Set once the route has reached the node. */
  open_date?: number;
  end_date?: number;
  last_reminder_time?: number;
}

export interface AuditRecord {
  id: number;
  type: string;
  created_by: number;
  creation_date: number;
  original_state?: string;
  target_state: string;
}

/** What a rule found, and what people did about it. */
export interface Finding {
  result_id: number;
  rule_id: number;
  rule_event: RuleEvent;
  line_id?: number;
  level: number;
  /** 0 passed, 99 not passed, -1 unmarked. */
  mark?: number;
  records: AuditRecord[];
  feedback: { id: number; user_id: number; content: string }[];
}

export type RuleEvent = 'expsubmitted' | 'expmodifying' | 'expapproved' | 'expclosed';

export interface Revision {
  revision_id: number;
  creation_date: number;
  revision_status: ClaimStatus;
  old_value: Fields;
  new_value: Fields;
}

export interface StoredDocument {
  header_id: number;
  document_id: number;
  document_num: string;
  header_type_id: number;
  owner: number;
  /** Names the document in the link records of others. */
  signature: string;
  /** What the client called it before it had ids. */
  creation_key?: string;
  /** The owner wants no further documents to follow this one. */
  link_close?: boolean;
  status: ClaimStatus;
  creation_date: number;
  last_update_date: number;
  submit_date?: number;
  first_submit_date?: number;
  /** What the owner has entered, with its totals. */
  content: ClaimHeader;
  route: RouteNode[];
  earlierRoutes: RouteNode[];
  findings: Finding[];
  /** Who else may read it. */
  share?: ShareEntry[];
  revision?: Revision;
  earlierRevisions: Revision[];
  /** A submission that is still being checked. Without `until` it lasts until somebody asks. */
  lock?: { until?: number };
  /** How the last lock ended: "async_submit" when rule results held the submission back. */
  lockOutcome?: 'async_submit' | 'unlocked';
}

export function typeOf(document: StoredDocument, language?: Language): DocumentType {
  const type = findType(document.header_type_id, language);
  if (!type) throw notFound();
  return type;
}

export const isEditable = (status: ClaimStatus) =>
  status === 'incomplete' || status === 'withdrawed' || status === 'rejected';

export const isInApproval = (status: ClaimStatus) =>
  status === 'submitted' || status === 'preapproved' || status === 'checked';

export const isApproved = ({ status }: StoredDocument) => status === 'approved' || status === 'completed';

/** It has been submitted, and neither taken back nor turned down: its amounts count, also while it is being checked. */
export const isBinding = ({ status, lock }: StoredDocument) =>
  lock !== undefined || (status !== 'cancelled' && !isEditable(status));

/** While an approved document is being revised, its route decides on the revision. */
export const statusInWork = (document: StoredDocument) => document.revision?.revision_status ?? document.status;

export const amountOf = ({ content, header_type_id }: StoredDocument): number =>
  (findType(header_type_id)?.crd_amount === '&advance_amount' ? content.advance_amount : content.total_amount) ?? 0;
