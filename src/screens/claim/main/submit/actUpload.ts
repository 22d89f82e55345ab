/**
 * The requests that write the claim, and the taking back of their answers.
 * An upload takes its turn among the edits: one that comes meanwhile, such as the recognised category of an
 * attachment, is made on the answer and not overwritten by it.
 */
import type { Maybe } from '@contract/base';
import type { ClaimHeader, ClaimStatus } from '@contract/claim';
import type { HttpAnswer } from '@contract/server';
import { withContent } from '@/common/claim/answered';
import { claimChangable } from '@/common/claim/status';
import { claimStringify } from '@/common/claim/upload';
import { asText, isYes } from '@/common/json';
import { uuid } from '@/common/uuid';
import { t } from '@/i18n';
import { readClaim } from '@/services/api/answers';
import {
  submitApproverClaimToServer,
  uploadClaimModificationToServer,
  uploadClaimToServer,
} from '@/services/api/documents';
import { inTurn } from '@/services/document/editing';
import { sendModificationLog } from '@/services/document/modificationLog';
import { showFailureOf } from '@/services/failures';
import { _HandleHud_ } from '@/services/host/hud';
import type { Position } from '@/services/host/location';
import { getPreferences } from '@/services/preferences';
import { send, type Sending } from '@/services/sending';
import { editClaim, runClaim } from '../bridge/edit';
import { markRead, storeClaimAsItIs, storeDocument } from '../bridge/write';
import { updateClaim } from '../opening/fetchClaim';
import { fetchPlatformItems } from '../opening/surroundings';
import { ClaimLockStatus } from '../screen/enums';
import { goBack } from '../screen/leave';
import type { ClaimScreen } from '../screen/types';
import { fetchRemoteAttachment } from '../bridge/downloads';
import type { Flow, FlowEvent, SubmitOutcome } from './flow';
import {
  getPackageNewVersion,
  picksApproversAtSubmit,
  readIgnoreWarningsBody,
  readModificationBody,
  readSaveBody,
  readSubmitBody,
} from './readUpload';

const SAVED_DISPLAY_SECONDS = 2;

export function recalculateTaxes(screen: ClaimScreen): Promise<unknown> {
  return editClaim(screen, [{ path: '_DE:calculate_trans_tax_amounts', value: uuid() }]);
}

/** An answer may have no body. One that has must hold a claim, or the upload doesn't count as taken. */
async function claimIn(request: Promise<HttpAnswer<ClaimHeader>>): Promise<ClaimHeader | undefined> {
  const { data } = await request;
  return data ? readClaim(data) : undefined;
}

function uploadClaim(claim: ClaimHeader, loggedStatus: ClaimStatus): Promise<ClaimHeader | undefined> {
  sendModificationLog(claim, loggedStatus);
  return claimIn(uploadClaimToServer(claimStringify(claim), claim.document_id));
}

const isLocked = (answer: ClaimHeader) => answer.lock_status === ClaimLockStatus.Locked;

/** Whatever the engine makes of it, the ids are kept: without them the next upload would create a second document. */
async function takeAnswer(screen: ClaimScreen, answer: ClaimHeader): Promise<void> {
  const claim = withContent(screen.claim, answer);
  try {
    storeDocument(screen, await runClaim(screen, claim));
  } catch {
    storeClaimAsItIs(screen, claim);
  }
  markRead(screen, screen.claim);
  screen.setState({
    documentId: screen.claim.document_id || screen.state.documentId,
    headerId: screen.claim.header_id || screen.state.headerId,
  });
}

async function uploadDraft(screen: ClaimScreen, position?: Position): Promise<boolean> {
  const saved = await uploadClaim(readSaveBody(screen, position), 'incomplete');
  if (!saved || !screen.isOpen) return false;
  await takeAnswer(screen, saved);
  return true;
}

async function sendDraft(screen: ClaimScreen, position?: Position) {
  const sent = await send(screen.navigator, {
    busy: t('HUD.Saving'),
    followsUp: true,
    isReplaceable: true,
    async request() {
      await recalculateTaxes(screen);
      return inTurn(() => uploadDraft(screen, position));
    },
  });
  if (sent.answer) {
    fetchRemoteAttachment(screen);
    showFailureOf(fetchPlatformItems(screen));
  }
  return sent;
}

export async function saveClaim(screen: ClaimScreen, position?: Position): Promise<void> {
  const { done, answer: isSavedHere } = await sendDraft(screen, position);
  if (!done) return;
  if (isSavedHere && !isYes(getPreferences()['edit_save']))
    _HandleHud_('success', t('HUD.SaveSuccess'), SAVED_DISPLAY_SECONDS);
  else goBack(screen);
}

/** A save on the way to something else. Answers whether the saved claim is the one shown now. */
export async function saveAndStay(screen: ClaimScreen): Promise<boolean> {
  return (await sendDraft(screen)).answer === true;
}

export async function uploadRevision(
  screen: ClaimScreen,
  status: ClaimStatus,
  how: Pick<Sending<unknown, never>, 'ask' | 'busy' | 'followsUp'>,
): Promise<void> {
  screen.setState({ invalidHeaderColumns: [] });
  const request = () =>
    claimIn(uploadClaimToServer(claimStringify(getPackageNewVersion(screen, status)), screen.claim.document_id));
  const { done, answer } = await send(screen.navigator, { ...how, request });
  if (answer) goBack(screen);
  // Only the claim itself can tell what has become of its revision.
  else if (done) await updateClaim(screen);
}

function sendSubmission(screen: ClaimScreen, { submission, anyway, wasCheckedAsync, position }: Flow) {
  const ignoreWarnings = Boolean(anyway);
  if (submission === 'modification')
    return claimIn(uploadClaimModificationToServer(claimStringify(readModificationBody(screen, ignoreWarnings))));
  if (ignoreWarnings && wasCheckedAsync)
    return claimIn(submitApproverClaimToServer(claimStringify(readIgnoreWarningsBody(screen, position))));
  return uploadClaim(readSubmitBody(screen, ignoreWarnings, position), 'submitted');
}

export function readOutcome(screen: ClaimScreen, isKept: boolean, lock_status: unknown): SubmitOutcome {
  return {
    isKept,
    val_rule_result: screen.claim.val_rule_result ?? [],
    lock_status: asText(lock_status),
    picksApprovers: picksApproversAtSubmit(screen),
  };
}

/** Uploads a claim or its modification. A claim that the server keeps or locks is shown as it came back. */
export async function uploadSubmission(screen: ClaimScreen, flow: Flow): Promise<FlowEvent> {
  const answered = (isKept: boolean, lock_status?: Maybe<string>): FlowEvent => ({
    type: 'answered',
    outcome: readOutcome(screen, isKept, lock_status),
  });
  async function submit(): Promise<FlowEvent> {
    const answer = await sendSubmission(screen, flow);
    if (!answer) return answered(false);
    const isKept =
      flow.submission === 'modification' ? answer.path_status === 'modifying' : claimChangable(answer.status);
    if (!screen.isOpen || (!isKept && !isLocked(answer))) return answered(false);
    await takeAnswer(screen, answer);
    return answered(isKept, answer.lock_status);
  }
  const request = () => inTurn(submit);
  const { answer } = await send(screen.navigator, { busy: t('HUD.Submitting'), followsUp: true, request });
  return answer ?? { type: 'ended' };
}
