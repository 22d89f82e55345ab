/** Answering a question that an approver has put to the user. */
import type { WorkflowPath } from '@contract/workflow';
import { generateApprovalBody } from '@/common/claim/upload';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { submitApprovalWithEdit } from '@/services/api/approval';
import { _NetworkError_, ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { savePreferences } from '@/services/preferences';
import { sendWithSensitiveCheck } from '@/services/sensitiveWords';
import { settle } from '../../bridge/edit';
import { switchActionType } from '../../list/actList';
import { getActionItem } from '../../list/actionItems';
import { readSection } from '../../list/readRows';
import { updateClaim } from '../../opening/fetchClaim';
import { initSuccessiveApproval } from '../../opening/successive';
import { goBack } from '../../screen/leave';
import type { ClaimScreen } from '../../screen/types';
import {
  getActingUser,
  getClient,
  getStoredSuccessiveFlag,
  getSuccessiveActiveFlag,
  isMultiLineRoute,
} from './readRoute';

export function scrollToAnswer(screen: ClaimScreen): void {
  const entry = getActionItem(screen, 'workflow');
  const position = readSection(screen, entry).findIndex(({ kind }) => kind === 'workflow_answer_query');
  switchActionType(screen, entry, Math.max(position, 0));
}

export function changeAnswer(screen: ClaimScreen, text: string, pathId: number): void {
  screen.setState({ answer_note_hash: { ...screen.state.answer_note_hash, [pathId]: text } });
}

export function switchSuccessiveFlag(screen: ClaimScreen): void {
  screen.setState({ successiveActiveFlag: !getSuccessiveActiveFlag(screen) });
}

const mayDecide = (screen: ClaimScreen) => screen.rooms.every((room) => room.mayDecide?.(screen) ?? true);

/** Answers whether the server took it. */
async function sendAnswer(screen: ClaimScreen, node: WorkflowPath, pathId: number): Promise<boolean> {
  const decision = {
    status: 'answered',
    path_id: pathId,
    user_id: getActingUser(screen),
    client_id: getClient(screen, node),
    note: screen.state.answer_note_hash[pathId],
    workflow_multi_line_flag: isMultiLineRoute(screen) ? 'Y' : 'N',
  };
  const { workflow, claim } = generateApprovalBody(decision, screen.claim);
  const sent = await sendWithSensitiveCheck(
    (token) => withBusy(submitApprovalWithEdit(workflow, claim, token), t('HUD.Submitting')),
    (reply) => reply.data?.data,
  );
  const finding = sent.passed ? undefined : sent.finding;
  screen.setState({
    sensitive_matched_words: finding?.matchedWords ?? [],
    sensitive_decision: finding?.decision ?? '',
  });
  if (sent.passed) ensureAccepted(sent.reply);
  return sent.passed;
}

async function moveOn(screen: ClaimScreen): Promise<void> {
  const isSuccessive = getSuccessiveActiveFlag(screen);
  if (isSuccessive !== getStoredSuccessiveFlag(screen)) {
    screen.setState({ successiveActiveFlag: null });
    // The answer is given; a preference that could not be kept is no reason to hold the user up.
    savePreferences({ successive_approval_active_flag: isSuccessive ? 'Y' : 'N' }).catch(() => undefined);
  }
  const { Root } = screen.params;
  if (isSuccessive) await initSuccessiveApproval(screen);
  else if (Root) screen.navigator.handBack(Root, { ApprovalRefreshFlag: true });
  else goBack(screen);
}

export async function submitWorkflowAnswer(screen: ClaimScreen, pathId: number): Promise<void> {
  await settle();
  if (!(await confirm({ title: t('HUD.ConfirmToSubmitAnswer') }))) return;
  const node = screen.claim.workflow?.find(({ path_id }) => path_id === pathId);
  try {
    if (!node || !mayDecide(screen) || !(await sendAnswer(screen, node, pathId)) || !screen.isOpen) return;
    await (screen.state.ApproveFlag ? moveOn(screen) : updateClaim(screen));
  } catch (failure) {
    _NetworkError_(failure);
  }
}
