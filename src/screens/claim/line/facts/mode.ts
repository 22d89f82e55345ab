/** Who looks at the line, and why. */
import type { WorkflowPath } from '@contract/workflow';
import type { LineView } from '../screen/types';

/** A line of a related or linked document is read-only throughout, whatever else its opener says. */
export function isViewOnly({ params }: LineView): boolean {
  return Boolean(params.ViewOnlyFlag || params.CacheDataFlag || params.RelatedViewOnly);
}

/** As an approver, now or in the history. */
export function isInApproval({ params }: LineView): boolean {
  return Boolean(params.ApproveFlag || params.ApproveHistoryFlag);
}

export function getApproverNode({ params, claim }: LineView): WorkflowPath | undefined {
  const { ApproveFlag, PathId } = params;
  return ApproveFlag && PathId ? claim.workflow?.find(({ path_id }) => path_id === PathId) : undefined;
}

/** The column rights of the node at which the approver is acting now. */
export function getApproverColumnDetail({ params, store }: LineView) {
  const { ApproveFlag, ApproveHistoryFlag, PathId } = params;
  if (!PathId || !ApproveFlag || ApproveHistoryFlag) return undefined;
  const detail = store.claimHeaderReducer.workflow_column_detail[PathId];
  return detail?.length ? detail : undefined;
}
