/** Who acts on the route, and for whom. */
import type { WorkflowPath } from '@contract/workflow';
import { asNumber, asRecord, isYes } from '@/common/json';
import { clientOf, isRemovableAddition } from '@/common/workflow/additions';
import { getApproverNode, getCompanySettings, getUserId } from '../../facts/document';
import type { ClaimView } from '../../screen/types';

/**
 * A setting of the company, not of the claim: it picks the route editor as well as the way the
 * timeline is built.
 */
export function isMultiLineRoute({ store }: ClaimView): boolean {
  return isYes(asRecord(store.baseDataReducer.user_data.company?.company_flag)['workflow_multi_line_flag']);
}

export function getActingUser(view: ClaimView): number | undefined {
  // Falls back on the user of the claim when the user's own id is not known.
  return getUserId(view) ?? asNumber(view.claim.user_id);
}

export function getClient(view: ClaimView, node: WorkflowPath | undefined): number | null {
  return clientOf(node, getActingUser(view));
}

/** Who acts on which node: the head of every request that decides, answers or saves. */
export function getActor(view: ClaimView, node: WorkflowPath) {
  // User and client derive from the same acting user. If user 1 answers at a node of user 2, the
  // result has user_id 1 and client_id 2.
  return { path_id: node.path_id, user_id: getActingUser(view), client_id: getClient(view, node) };
}

export function isRemovable({ state }: ClaimView, node: Pick<WorkflowPath, 'parent_id' | 'status'>): boolean {
  return state.ApproveFlag && isRemovableAddition(node, state.pathId);
}

export function mayManageRoute(view: ClaimView): boolean {
  // Becomes false outside approval, so neither comparison below can hold.
  const status = view.state.ApproveFlag && getApproverNode(view)?.status;
  return (
    isYes(getCompanySettings(view).approval_add_endorsement_enabled) &&
    (status === 'approving' || status === 'commenting')
  );
}

/** Whether the next waiting document opens after this one. */
export function getSuccessiveActiveFlag(view: ClaimView): boolean {
  const stored = view.store.baseDataReducer.profile.user_interface?.['successive_approval_active_flag'];
  // A choice made on this screen wins, even when it is false; only null or undefined lets the
  // stored preference decide.
  return view.state.successiveActiveFlag ?? isYes(stored);
}
