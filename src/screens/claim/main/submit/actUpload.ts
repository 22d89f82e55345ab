/**
 * The requests that write the claim, and the taking back of their answers.
 * An upload takes its turn among the edits: one that comes meanwhile, such as the recognised category of an
 * attachment, is made on the answer and not overwritten by it.
 */
import type { ClaimHeader, ClaimStatus } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import type { HttpAnswer } from '@contract/server';
import { claimStringify } from '@/common/claim/upload';
import { DocumentLinePathEnum } from '@/common/enums';
import { asText, isYes } from '@/common/json';
import { uuid } from '@/common/uuid';
import { t } from '@/i18n';
import { readClaim } from '@/services/api/answers';
import {
  submitApproverClaimToServer,
  uploadClaimModificationToServer,
  uploadClaimToServer,
} from '@/services/api/documents';
import { inTurn, runEdits } from '@/services/document/editing';
import { sendModificationLog } from '@/services/document/modificationLog';
import { showFailureOf } from '@/services/failures';
import { _HandleHud_ } from '@/services/host/hud';
import type { Position } from '@/services/host/location';
import { getPreferences } from '@/services/preferences';
import { send, type Sending } from '@/services/sending';
import { editClaim, runClaim } from '../bridge/edit';
import { takeDocumentOption } from '../bridge/option';
import { storeClaimAsItIs, storeDocument } from '../bridge/write';
import { fetchPlatformItems } from '../opening/surroundings';
import { ClaimLockStatus } from '../screen/enums';
import { goBack } from '../screen/leave';
import type { ClaimScreen } from '../screen/types';
import { fetchRemoteAttachment } from '../bridge/downloads';
import type { Flow, SubmitOutcome } from './flow';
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
const holdsLines = (answer: ClaimHeader) => Object.values(DocumentLinePathEnum).some((path) => answer[path]?.length);

/** The answer to a locked upload need not hold the content, so that stays as it was sent. */
function withLock(screen: ClaimScreen, answer: ClaimHeader): Promise<DocumentEngineResult> {
  const { claim, engine } = screen;
  const edits = [
    ...['document_id', 'document_num', 'header_id'].map((path) => ({ path, value: answer[path] || claim[path] })),
    { path: 'status', value: answer.status ?? 'incomplete' },
    { path: 'lock_status', value: answer.lock_status },
    { path: 'lock_message', value: answer.lock_message },
  ];
  return runEdits({ claim, engine }, edits, () => takeDocumentOption(screen, claim));
}

/** Whatever the engine makes of it, the ids are kept: without them the next upload would create a second document. */
async function takeAnswer(screen: ClaimScreen, answer: ClaimHeader, isContent = !isLocked(answer)): Promise<void> {
  try {
    const run = isContent ? runClaim : withLock;
    storeDocument(screen, await run(screen, answer));
  } catch {
    storeClaimAsItIs(screen, answer);
  }
  const { claim, state } = screen;
  screen.setState({
    savedClaim: claim,
    documentId: claim.document_id || state.documentId,
    headerId: claim.header_id || state.headerId,
  });
}

async function uploadDraft(screen: ClaimScreen, position?: Position): Promise<boolean> {
  const saved = await uploadClaim(readSaveBody(screen, position), 'incomplete');
  if (!saved || !screen.isOpen) return false;
  // No reload follows a save, and without the ids of its lines the next one would send them as new.
  await takeAnswer(screen, saved, !isLocked(saved) || holdsLines(saved));
  return true;
}

async function sendDraft(screen: ClaimScreen, position?: Position) {
  const sent = await send(screen.navigator, {
    busy: t('HUD.Saving'),
    followsUp: true,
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
  if (!isSavedHere || isYes(getPreferences()['edit_save'])) return goBack(screen);
  _HandleHud_('success', t('HUD.SaveSuccess'), SAVED_DISPLAY_SECONDS);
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
  if ((await send(screen.navigator, { ...how, request })).done) goBack(screen);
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

export function isDraft({ status }: ClaimHeader): boolean {
  return !status || status === 'incomplete';
}

/** Uploads a claim or its modification. A claim that the server keeps or locks is shown as it came back. */
export async function uploadSubmission(screen: ClaimScreen, flow: Flow): Promise<SubmitOutcome | undefined> {
  screen.setState({ invalidHeaderColumns: [] });
  const submit = async () => {
    const answer = await sendSubmission(screen, flow);
    if (!answer || !screen.isOpen) return readOutcome(screen, false, null);
    const isKept = flow.submission === 'modification' ? answer.path_status === 'modifying' : isDraft(answer);
    if (!isKept && !isLocked(answer)) return readOutcome(screen, false, null);
    await takeAnswer(screen, answer);
    return readOutcome(screen, isKept, answer.lock_status);
  };
  const request = () => inTurn(submit);
  return (await send(screen.navigator, { busy: t('HUD.Submitting'), followsUp: true, request })).answer;
}
