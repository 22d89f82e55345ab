/** Answering a question that an approver has put to the user. */
import type { WorkflowPath } from '@contract/workflow';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { submitApprovalWithEdit } from '@/services/api/approval';
import { decisionBody, rememberSuccessive } from '@/services/approval/decisions';
import { settle } from '@/services/document/editing';
import { send } from '@/services/sending';
import { switchActionType } from '../../list/actList';
import { getActionItem } from '../../list/actionItems';
import { readSection } from '../../list/readRows';
import { updateClaim } from '../../opening/fetchClaim';
import { initSuccessiveApproval } from '../../opening/successive';
import { goBack } from '../../screen/leave';
import type { ClaimScreen } from '../../screen/types';
import { getActor, getSuccessiveActiveFlag } from './readRoute';

/**
 * When the section holds no answer row, findIndex gives -1, and Math.max turns that into 0, the
 * position of the first row.
 */
export function scrollToAnswer(screen: ClaimScreen): void {
  const entry = getActionItem(screen, 'workflow');
  const position = readSection(screen, entry).findIndex(({ kind }) => kind === 'workflow_answer_query');
  switchActionType(screen, entry, Math.max(position, 0));
}

/**
 * Drafts are kept per path id. The hash is copied, so typing for one node leaves the drafts of the
 * others in place, and sendAnswer looks its note up under the same id.
 */
export function changeAnswer(screen: ClaimScreen, text: string, pathId: number): void {
  screen.setState({ answer_note_hash: { ...screen.state.answer_note_hash, [pathId]: text } });
}

/**
 * Changes the screen state only. The choice reaches the stored preferences in moveOn, once an
 * answer has been accepted.
 */
export function switchSuccessiveFlag(screen: ClaimScreen): void {
  screen.setState({ successiveActiveFlag: !getSuccessiveActiveFlag(screen) });
}

/**
 * A room without a mayDecide of its own counts as consent, and the first refusal ends the round.
 */
const mayDecide = (screen: ClaimScreen) => screen.rooms.every((room) => room.mayDecide?.(screen) ?? true);

/** Answers whether the server took it. */
async function sendAnswer(screen: ClaimScreen, node: WorkflowPath, pathId: number): Promise<boolean> {
  const note = screen.state.answer_note_hash[pathId];
  const { done, finding } = await send(screen.navigator, {
    busy: t('HUD.Submitting'),
    request(token) {
      const { workflow, claim } = decisionBody({ status: 'answered', ...getActor(screen, node), note }, screen.claim);
      return submitApprovalWithEdit(workflow, claim, token);
    },
    sensitive: (body) => body?.data,
  });
  // Written after success and failure alike, so an attempt without a finding clears the words of
  // the one before.
  screen.setState({
    sensitive_matched_words: finding?.matchedWords ?? [],
    sensitive_decision: finding?.decision ?? '',
  });
  return done;
}

async function moveOn(screen: ClaimScreen): Promise<void> {
  // Has to be read before the state goes back to null, since the getter then falls back on the
  // stored profile.
  const isSuccessive = getSuccessiveActiveFlag(screen);
  rememberSuccessive(isSuccessive);
  screen.setState({ successiveActiveFlag: null });
  const { Root } = screen.params;
  if (isSuccessive) await initSuccessiveApproval(screen);
  else if (Root) screen.navigator.handBackChange(Root);
  else goBack(screen);
}

export async function submitWorkflowAnswer(screen: ClaimScreen, pathId: number): Promise<void> {
  if (!(await settle())) return;
  if (!(await confirm({ title: t('HUD.ConfirmToSubmitAnswer') }))) return;
  const node = screen.claim.workflow?.find(({ path_id }) => path_id === pathId);
  // Checked from left to right: nothing is sent before the node is found and the rooms agree.
  // isOpen comes last because the user may have left while the request ran.
  if (!node || !mayDecide(screen) || !(await sendAnswer(screen, node, pathId)) || !screen.isOpen) return;
  if (screen.state.ApproveFlag) return moveOn(screen);
  // The files that were attached for it have gone along.
  screen.setState({ savedClaim: screen.claim });
  await updateClaim(screen);
}
