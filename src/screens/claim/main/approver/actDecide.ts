/** The approver's decisions. Each is written on the opinion screen or in the route editor, which also send it. */
import type { WorkflowStatus } from '@contract/workflow';
import { isYes } from '@/common/json';
import { t } from '@/i18n';
import { _HandleError_, confirm } from '@/services/alerts';
import { saveApproval, withdrawApproval } from '@/services/api/approval';
import { getWorkflowFallBackList } from '@/services/api/workflow';
import { decisionBody } from '@/services/approval/decisions';
import { settle } from '@/services/document/editing';
import { withBusy } from '@/services/host/hud';
import { send } from '@/services/sending';
import { getApproverColumnDetail, getApproverNode, getHeaderType } from '../facts/document';
import { isInRevision } from '../facts/rights';
import { withdrawalQuestion } from '../owner/actOwner';
import { goBack } from '../screen/leave';
import type { ClaimScreen } from '../screen/types';
import { ownNodeParams } from '../sections/workflow/actApprovers';
import { generateApprovalProps } from '../sections/workflow/readDecision';
import { getActor } from '../sections/workflow/readRoute';
import { passesApprovalChecks } from '../submit/actChecks';

/**
 * `Extract` drops a name that `WorkflowStatus` does not have, so a status renamed there shows up
 * as a type error where the old name is passed.
 */
export type Decision = Extract<WorkflowStatus, 'approved' | 'rejected' | 'modifying' | 'commented' | 'confirmed'>;

export async function decide(screen: ClaimScreen, decision: Decision): Promise<void> {
  // A failed edit ends the decision here, since the claim would go on without that correction.
  if (!(await settle())) return;
  // Only these two pass the approver's edits on. Rejecting, asking for changes and commenting skip
  // the checks, so an incomplete claim can still be turned down.
  const passesEditsOn = decision === 'approved' || decision === 'confirmed';
  const hasEdits = Boolean(getApproverColumnDetail(screen)) && !isInRevision(screen);
  // The checks also mark the failing columns in the screen's state, so they come last in the
  // condition and run only when their result counts.
  if (passesEditsOn && hasEdits && !passesApprovalChecks(screen)) return;
  // Read after the wait, so that the values are the ones that hold once the edits are in.
  const { pathId, validRuleIds, ruleRoleEnabled } = screen.state;
  screen.navigator.push('ApprovalNote', {
    extraInfo: generateApprovalProps(screen, decision, pathId),
    Root: screen.params.Root ?? screen.name,
    NegativeActionFlag: decision === 'rejected' || decision === 'modifying',
    validRuleIds,
    ruleRoleEnabled,
  });
}

/** A comment written here replaces a formatted one that the node has, so the approver is asked first. */
export async function decideOverRichText(screen: ClaimScreen, decision: Decision): Promise<void> {
  if (isYes(getApproverNode(screen)?.rich_text_flag)) {
    const question = { title: t('MSG.Attention'), message: t('Approval.RichTextCommentWillLost'), destructive: true };
    if (!(await confirm(question))) return;
    // Must be set before `decide` runs: the flag travels from the state to the opinion screen as
    // `deleteRichTextFlag`.
    screen.setState({ delete_rich_text_flag: true });
  }
  return decide(screen, decision);
}

export async function withdrawDecision(screen: ClaimScreen): Promise<void> {
  const { header_id = 0, header_type_id = 0 } = screen.claim;
  const { done } = await send(screen.navigator, {
    ask: withdrawalQuestion(),
    busy: t('HUD.Withdrawing'),
    request: () => withdrawApproval(screen.state.pathId, header_id, header_type_id),
  });
  // A withdrawal that was not carried out leaves the approver on the claim.
  if (done) goBack(screen);
}

export async function sendBack(screen: ClaimScreen): Promise<void> {
  const { pathId: path_id, headerTypeId: header_type_id } = screen.state;
  const { header_id = 0 } = screen.claim;
  // Fetched only to learn whether there is anybody to send the claim back to; the list itself is
  // not handed to the route editor.
  const earlier = await withBusy(getWorkflowFallBackList(path_id, header_id, header_type_id));
  if (earlier.length === 0) return _HandleError_(t('MSG.WorkflowNoFallbackList'));
  // The screen may have closed during the request, and a push now would open the editor over
  // whatever is in front.
  if (!screen.isOpen) return;
  const type = getHeaderType(screen);
  screen.navigator.push('WorkflowApprover', {
    path_id,
    header_type_id,
    header_id,
    require_reason: type?.require_reason ?? 'N',
    fallback_type: type?.fallback_type,
    EditType: 'fallback',
    Root: screen.params.Root ?? screen.name,
  });
}

export function forward(screen: ClaimScreen): void {
  screen.navigator.push('WorkflowApprover', {
    ...ownNodeParams(screen),
    EditType: 'forward',
    Root: screen.params.Root ?? screen.name,
  });
}

/** Keeps the approver's edits; the node stays undecided. */
export async function saveApproverEdits(screen: ClaimScreen): Promise<void> {
  // The node is taken before the wait, but the edits are settled even when there is none.
  const node = getApproverNode(screen);
  if (!(await settle()) || !node) return;
  const { done } = await send(screen.navigator, {
    ask: { title: t('HUD.ConfirmToSave') },
    busy: t('HUD.Saving'),
    request() {
      // Built only when the request is made, so the body holds the claim as it is then. The node's
      // present status is sent back unchanged: 'approving' stays 'approving'. `getActor` adds who
      // acts and for whom.
      const { workflow, claim } = decisionBody({ status: node.status ?? '', ...getActor(screen, node) }, screen.claim);
      return saveApproval(workflow, claim);
    },
  });
  if (!done) return;
  const { Root } = screen.params;
  // A claim opened from a list, such as 'ApprovalList', returns there through `handBackChange`;
  // without a `Root` the screen just goes one step back.
  if (Root) screen.navigator.handBackChange(Root);
  else screen.navigator.goBack();
}
