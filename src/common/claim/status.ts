/** The statuses of a document: what each allows, and its colours. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader, ClaimStatus } from '@contract/claim';
import type { WorkflowPath } from '@contract/workflow';
import type { ValueOf } from '../enums';
import { isRecord, sameId } from '../json';
import { Colors, SystemTheme, type StatusColors } from '../theme';

/** @public */
export const ClaimStatusEnum = {
  Rejected: 'rejected',
  Incomplete: 'incomplete',
  Withdrawed: 'withdrawed',
  Submitted: 'submitted',
  Preapproved: 'preapproved',
  Checked: 'checked',
  Approved: 'approved',
  Completed: 'completed',
  Closed: 'closed',
  Cancelled: 'cancelled',
} as const satisfies Record<string, ClaimStatus>;

/** The action that a document's card offers. */
const ActionType = { Delete: 'delete', Withdraw: 'withdraw', Close: 'close', Null: 'null' } as const;
export type ActionType = ValueOf<typeof ActionType>;

type Status = Maybe<string>;

const { pending, processing, completed, failed, warning } = SystemTheme.status_identifier;

/** A document without a status has not been submitted yet. */
export function claimChangable(status: Status): boolean {
  return !status || status === 'incomplete' || status === 'withdrawed';
}

export function claimInApproval(status: Status): boolean {
  return status === 'submitted' || status === 'preapproved' || status === 'checked';
}

export function claimLinkedAvailable(status: Status): boolean {
  return status === 'approved' || status === 'completed';
}

export function claimShareAvailable(status: Status): boolean {
  return claimLinkedAvailable(status) || status === 'closed';
}

export function isClaimInRevisionProgress(claim: Maybe<ClaimHeader>): boolean {
  return isRecord(claim?.new_version) && Object.keys(claim.new_version).length > 0;
}

/** The status that counts at the moment: that of a revision in progress, else the document's own. */
export function getClaimTempStatus(claim: Maybe<ClaimHeader>): ClaimStatus | undefined {
  return claim?.new_version?.revision_status || claim?.status || undefined;
}

/** Whether the user is modifying the document in the course of its approval. */
export function getModifyingFlag(
  status: Status,
  workflow: Maybe<readonly WorkflowPath[]>,
  userId: unknown,
  pathStatus?: Status,
): boolean {
  if (!claimInApproval(status)) return false;
  return (
    pathStatus === 'modifying' ||
    (workflow ?? []).some((node) => node.status === 'modifying' && sameId(node.user_id, userId))
  );
}

/** Whether the document was submitted more than once, so that its first submission is worth showing. */
export function isValidFirstSubmitDate(claim: Maybe<ClaimHeader>): boolean {
  return Boolean(claim?.first_submit_date && claim.submit_date && claim.first_submit_date !== claim.submit_date);
}

export function getClaimStatusTheme(status: Status, workflowStatus?: Status): StatusColors | undefined {
  if (status === 'rejected' || status === 'cancelled') return failed;
  if (claimChangable(status)) return pending;
  if (claimInApproval(status)) {
    return workflowStatus?.includes('modifying') || workflowStatus === 'answering' ? warning : processing;
  }
  return claimShareAvailable(status) ? completed : undefined;
}

/** Unlike the colour pair, the single colour shows a checked document as approved. */
export function getClaimStatusColor(status: Status, workflowStatus?: Status): string | undefined {
  if (status === 'rejected') return Colors.Red;
  if (claimChangable(status)) return Colors.DefaultGray;
  if (status === 'checked' || claimShareAvailable(status)) return Colors.WorkflowApproved;
  if (!claimInApproval(status)) return undefined;
  return workflowStatus?.includes('modifying') ? Colors.WorkflowModifying : Colors.WorkflowApproving;
}

export function getApprovalStatusTheme(pathStatus: Status, childStatus?: Status): StatusColors {
  return pathStatus === 'approving' && childStatus === 'answering' ? warning : processing;
}
