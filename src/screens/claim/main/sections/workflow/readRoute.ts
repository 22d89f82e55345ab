/** Who acts on the route, and for whom. */
import type { WorkflowPath } from '@contract/workflow';
import { asNumber, asRecord, isYes } from '@/common/json';
import { getUserId } from '../../facts/document';
import type { ClaimView } from '../../screen/types';

export function isMultiLineRoute({ store }: ClaimView): boolean {
  return isYes(asRecord(store.baseDataReducer.user_data.company?.company_flag)['workflow_multi_line_flag']);
}

export function getActingUser(view: ClaimView): number | undefined {
  return getUserId(view) ?? asNumber(view.claim.user_id);
}

/** The user of a node, when somebody else acts on it in their name. */
export function getClient(view: ClaimView, node: WorkflowPath | undefined): number | null {
  return node?.user_id && node.user_id !== getActingUser(view) ? node.user_id : null;
}

/** Who acts on which node: the head of every request that decides, answers or saves. */
export function getActor(view: ClaimView, node: WorkflowPath) {
  return { path_id: node.path_id, user_id: getActingUser(view), client_id: getClient(view, node) };
}

/** An approver may take out those whom they have added, until these have acted. */
export function isRemovable({ state }: ClaimView, node: Pick<WorkflowPath, 'parent_id' | 'status'>): boolean {
  const isWaiting = node.status === 'approving' || node.status === 'copied' || node.status === 'open';
  return state.ApproveFlag && isWaiting && Boolean(node.parent_id) && node.parent_id === state.pathId;
}

/** Whether the next waiting document opens after this one. */
export function getSuccessiveActiveFlag(view: ClaimView): boolean {
  const stored = view.store.baseDataReducer.profile.user_interface?.['successive_approval_active_flag'];
  return view.state.successiveActiveFlag ?? isYes(stored);
}
