/** What an approver does from the route manager. The server makes each change; the open claim is then fetched anew. */
import type { ClaimHeader } from '@contract/claim';
import type { WorkflowPath } from '@contract/workflow';
import { asNumber } from '@/common/json';
import { clientOf } from '@/common/workflow/additions';
import type { QueryGroup } from '@/common/workflow/timeline';
import { getApproveById } from '@/services/api/approval';
import { moreAnswerersParams, removeAddition } from '@/services/approval/additions';
import { getOpenDocument } from '@/services/document/openDocument';
import { readSlot } from '@/services/document/slots';
import type { Navigator } from '@/services/navigation';
import { userSearchParams } from '../pickers';

/**
 * What each action here is given: the claim, the path it is acted on by, and who acts. Without a
 * userId the claim's own user stands in.
 */
export interface Manager {
  navigator: Navigator;
  claim: ClaimHeader;
  pathId: number;
  ownNode?: WorkflowPath;
  userId?: number;
}

const Root = 'WorkflowManager';

/**
 * Only null or undefined falls through to the claim, so a userId of 0 would be kept.
 */
const actingUser = ({ userId, claim }: Manager) => userId ?? asNumber(claim.user_id);
const clientIdOf = (manager: Manager) => clientOf(manager.ownNode, actingUser(manager));

/**
 * Shared by the approver and query pushes, so that both name the same path, user and workflow.
 */
function ownNodeParams(manager: Manager) {
  return { path_id: manager.pathId, user_id: actingUser(manager), workflow: manager.claim.workflow, Root } as const;
}

export async function reload({ pathId }: Manager): Promise<void> {
  // Taken first: by the time of the answer another claim may be the open one.
  const document = getOpenDocument();
  // With no open document the optional call stops short: its argument is not evaluated, so nothing
  // is fetched either.
  await document?.receive(await getApproveById(pathId));
}

export function addApprovers(manager: Manager): void {
  manager.navigator.push('WorkflowApprover', {
    ...ownNodeParams(manager),
    EditType: 'approval_approver',
    Path: Root,
  });
}

export function addQuery(manager: Manager): void {
  manager.navigator.push('WorkflowAddQuery', ownNodeParams(manager));
}

export function addAnswerers(manager: Manager, group: QueryGroup): void {
  // Later keys win: what is set below the two spreads replaces a key of the same name from them.
  // The answerers' params get the raw userId, without the fallback to the claim's user.
  manager.navigator.push('UserPicker', {
    ...moreAnswerersParams(manager.claim, group, manager.userId),
    ...userSearchParams(),
    pathId: manager.pathId,
    client_id: clientIdOf(manager),
    scope: readSlot('main').config?.columns?.hash['approver_list']?.scope,
    Root,
  });
}

export async function remove(
  manager: Manager,
  pathId: number | undefined,
  what: 'step' | 'answerer',
  update: () => Promise<void>,
): Promise<void> {
  // Returns quietly, without running the update, when the user has no node of their own or the
  // addition has no path id.
  if (!manager.ownNode || pathId === undefined) return;
  await removeAddition(manager.navigator, { pathId, what, clientId: clientIdOf(manager) }, update);
}
