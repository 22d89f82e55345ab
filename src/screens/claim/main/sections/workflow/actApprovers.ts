/** Adding approvers and answerers to the route, and taking them out again. */
import { ignoreFailure } from '@/common/promises';
import { getWorkflowRelatedUserIds } from '@/common/workflow/node';
import type { QueryGroup } from '@/common/workflow/timeline';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { deleteWorkflow } from '@/services/api/workflow';
import { fetchUsers } from '@/services/document/lookups';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { Position } from '@/services/host/location';
import { send } from '@/services/sending';
import { editClaim, settleForChild, type Edits } from '../../bridge/edit';
import { getApproverNode, getHeaderDocumentColumns, getUserId } from '../../facts/document';
import { reloadClaim } from '../../opening/fetchClaim';
import type { ClaimScreen, ClaimView } from '../../screen/types';
import { getActingUser, getClient, isMultiLineRoute } from './readRoute';
import { getExtraApproverGroups } from './readRows';

const getApproverScope = (view: ClaimView) => getHeaderDocumentColumns(view).hash['approver_list']?.scope;

/** The submitter adds approvers and recipients of copies. */
export async function editApproverList(screen: ClaimScreen): Promise<void> {
  if (!(await settleForChild(screen))) return;
  screen.navigator.push('WorkflowApprover', {
    claim: screen.claim,
    scope: getApproverScope(screen) ?? { enabled: 'Y' },
    title: t('Approver.EditExtraApprover'),
    EditType: 'claim_approver',
    Root: screen.name,
    Path: screen.name,
  });
}

/** The route editor finishes the submission, and returns to where the claim was opened from. */
export function editSubmitApproverList(screen: ClaimScreen, position?: Position): void {
  screen.navigator.push(isMultiLineRoute(screen) ? 'WorkflowMultiLineEdit' : 'WorkflowEdit', {
    workflow: screen.claim.workflow,
    position,
    Root: screen.params.Root ?? screen.name,
  });
}

export function ownNodeParams(view: ClaimView) {
  return { path_id: view.state.pathId, user_id: getActingUser(view), workflow: view.claim.workflow };
}

/** An approver adds others at their own node. */
export function addApprover(screen: ClaimScreen): void {
  screen.navigator.push('WorkflowApprover', {
    ...ownNodeParams(screen),
    EditType: 'approval_approver',
    Root: screen.params.Root ?? screen.name,
    Path: screen.name,
  });
}

export function startEditQuery(screen: ClaimScreen): void {
  const submitUser = screen.claim.submit_user;
  screen.navigator.push('WorkflowAddQuery', { ...ownNodeParams(screen), submitUser, Root: screen.name });
}

/** The picker sends the question to those who are picked. */
export function addAnswerers(screen: ClaimScreen, { question, answerers }: QueryGroup): void {
  const { workflow, submit_user } = screen.claim;
  screen.navigator.push('UserPicker', {
    type: 'users',
    edit_type: 'answerer_add_in_existed_question',
    application_column_name: 'answerer_add_in_existed_question',
    selected: [],
    client_id: getClient(screen, getApproverNode(screen)),
    pathId: screen.state.pathId,
    question,
    scope: getApproverScope(screen),
    title: t('Approval.PickAnswerer'),
    MultiFlag: true,
    ExcludeUsers: [getUserId(screen), ...answerers.map(({ user_id }) => user_id)].filter(Boolean),
    PreferedUserIds: getWorkflowRelatedUserIds(workflow, submit_user),
    Root: screen.name,
  });
}

async function editExtraApprovers(screen: ClaimScreen, edits: Edits): Promise<void> {
  await withBusy(editClaim(screen, edits), t('HUD.Processing')).catch(_NetworkError_);
}

/** `position` counts the approvers of all groups together, as the rows do. */
export function removeClaimApprover(screen: ClaimScreen, position: number): Promise<void> {
  return editExtraApprovers(screen, (claim) => {
    const groups = getExtraApproverGroups(claim);
    const removed = groups.flat()[position];
    const rest = groups.map((group) => group.filter((entry) => entry !== removed));
    return [{ path: 'sequence_array', value: rest.filter((group) => group.length > 0) }];
  });
}

export async function removeAllClaimApprovers(screen: ClaimScreen): Promise<void> {
  const question = { title: t('Approver.RemoveAllExtraApprover'), destructive: true, cancelable: false };
  if (await confirm(question)) await editExtraApprovers(screen, [{ path: 'sequence_array', value: [] }]);
}

/** Takes out a node that the approver has added. Whatever the server says, the route is then shown as it stands there. */
export async function removeAddedNode(screen: ClaimScreen, pathId: number, what: 'step' | 'answerer'): Promise<void> {
  const title = t(what === 'step' ? 'Approval.DeleteWorkflowStep' : 'Approval.DeleteAnswerer');
  const ownNode = getApproverNode(screen);
  if (!ownNode) return;
  const { done, failure } = await send(screen.navigator, {
    ask: { title, destructive: true },
    busy: t('HUD.Deleting'),
    request: () => deleteWorkflow(pathId, getClient(screen, ownNode)),
  });
  if (done) await withBusy(reloadClaim(screen), t('HUD.Deleting')).catch(_NetworkError_);
  else if (failure) await reloadClaim(screen).catch(ignoreFailure);
}

/** The host answers with user ids, joined by commas. */
export function takeApproverList(screen: ClaimScreen, ids: string): Promise<unknown> {
  const value = ids.split(',').filter(Boolean);
  return withBusy(editClaim(screen, [{ path: 'approver_list', value }]), t('HUD.Updating'));
}

export function fetchPickedUsers(_screen: ClaimScreen, ids: string): Promise<void> {
  return fetchUsers(ids.split(',').filter(Boolean));
}
