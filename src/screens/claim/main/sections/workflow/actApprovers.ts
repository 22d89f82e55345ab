/** Adding approvers and answerers to the route, and taking them out again. */
import { getExtraApproverGroups } from '@/common/workflow/additions';
import type { QueryGroup } from '@/common/workflow/timeline';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { moreAnswerersParams, removeAddition } from '@/services/approval/additions';
import { settleForChild } from '@/services/document/editing';
import { fetchUsers } from '@/services/document/lookups';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { Position } from '@/services/host/location';
import { editClaim, type Edits } from '../../bridge/edit';
import { getApproverNode, getHeaderDocumentColumns, getUserId } from '../../facts/document';
import { rereadClaim } from '../../opening/fetchClaim';
import type { ClaimScreen, ClaimView } from '../../screen/types';
import { getActingUser, getClient, isMultiLineRoute } from './readRoute';

/**
 * Undefined when the header has no approver_list column; editApproverList then puts an enabled
 * scope in its place.
 */
const getApproverScope = (view: ClaimView) => getHeaderDocumentColumns(view).hash['approver_list']?.scope;

/** The submitter adds approvers and recipients of copies. */
export async function editApproverList(screen: ClaimScreen): Promise<void> {
  // Nothing opens until settleForChild agrees, and the claim is read only afterwards, so the child
  // gets it as it stands then.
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
  // Passes on the Root this screen was opened with, and names this screen only when there is none.
  screen.navigator.push(isMultiLineRoute(screen) ? 'WorkflowMultiLineEdit' : 'WorkflowEdit', {
    workflow: screen.claim.workflow,
    position,
    Root: screen.params.Root ?? screen.name,
  });
}

/**
 * The common part of what addApprover, startEditQuery and manageRoute hand over. The path id comes
 * from the screen state, so it is the approver's own node and not a row that was tapped.
 */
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
  // Root is this screen itself, whereas addApprover and manageRoute pass on the opener's Root if
  // there is one.
  screen.navigator.push('WorkflowAddQuery', { ...ownNodeParams(screen), submitUser, Root: screen.name });
}

export function manageRoute(screen: ClaimScreen): void {
  const { name, params } = screen;
  screen.navigator.push('WorkflowManager', { ...ownNodeParams(screen), Root: params.Root ?? name, Path: name });
}

export function addAnswerers(screen: ClaimScreen, group: QueryGroup): void {
  const asker = { pathId: screen.state.pathId, client_id: getClient(screen, getApproverNode(screen)) };
  // The asker is spread after the answerer parameters, so its pathId and client_id win over
  // entries of the same name.
  screen.navigator.push('UserPicker', {
    ...moreAnswerersParams(screen.claim, group, getUserId(screen)),
    ...asker,
    scope: getApproverScope(screen),
    Root: screen.name,
  });
}

async function editExtraApprovers(screen: ClaimScreen, edits: Edits): Promise<void> {
  // A failed edit goes to _NetworkError_ here, so the callers need no handling of their own.
  await withBusy(editClaim(screen, edits), t('HUD.Processing')).catch(_NetworkError_);
}

/** `position` counts the approvers of all groups together, as the rows do. */
export function removeClaimApprover(screen: ClaimScreen, position: number): Promise<void> {
  return editExtraApprovers(screen, (claim) => {
    const groups = getExtraApproverGroups(claim);
    // With groups [[a, b], [c]], position 1 finds b and leaves [[a], [c]]; position 2 finds c and
    // leaves [[a, b]], because a group that has become empty is dropped. Entries are compared by
    // identity, so another entry with equal contents stays.
    const removed = groups.flat()[position];
    const rest = groups.map((group) => group.filter((entry) => entry !== removed));
    return [{ path: 'sequence_array', value: rest.filter((group) => group.length > 0) }];
  });
}

export async function removeAllClaimApprovers(screen: ClaimScreen): Promise<void> {
  const question = { title: t('Approver.RemoveAllExtraApprover'), destructive: true, cancelable: false };
  // Replaces the whole sequence_array with an empty one in a single edit, and only after the user
  // has agreed.
  if (await confirm(question)) await editExtraApprovers(screen, [{ path: 'sequence_array', value: [] }]);
}

export async function removeAddedNode(screen: ClaimScreen, pathId: number, what: 'step' | 'answerer'): Promise<void> {
  // Without a node of their own the user has no client to act for, so nothing is sent. The claim
  // is reread through the callback given to removeAddition.
  const ownNode = getApproverNode(screen);
  if (!ownNode) return;
  await removeAddition(screen.navigator, { pathId, what, clientId: getClient(screen, ownNode) }, () =>
    rereadClaim(screen),
  );
}

/** The host answers with user ids, joined by commas. */
export function takeApproverList(screen: ClaimScreen, ids: string): Promise<unknown> {
  // An empty answer splits into one empty piece, which the filter drops, so the list is saved as
  // empty. "4,,7" gives "4" and "7", still as strings.
  const value = ids.split(',').filter(Boolean);
  // Not caught here, unlike in editExtraApprovers: a failure reaches whoever awaits the promise.
  return withBusy(editClaim(screen, [{ path: 'approver_list', value }]), t('HUD.Updating'));
}

/**
 * Only loads the users that were picked and leaves the claim as it is. The screen is accepted
 * because the room calls its answers with it.
 */
export function fetchPickedUsers(_screen: ClaimScreen, ids: string): Promise<void> {
  return fetchUsers(ids.split(',').filter(Boolean));
}
