/** Runs the flow: does the work of each step, and tells the machine how it ended. */
import type { LockStatus } from '@contract/api/documents';
import type { Maybe } from '@contract/base';
import { claimChangable } from '@/common/claim/status';
import { asList, asText, isYes } from '@/common/json';
import { isRuleException, isRuleWarning } from '@/common/rules/levels';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { fetchClaimLockStatus } from '@/services/api/documents';
import { settle } from '@/services/document/editing';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { locate } from '@/services/host/location';
import { getExpHeaderType, getHeaderTypeId } from '../facts/document';
import { isClaimChangable, isClaimModifiable, isInRevision, isOwner, isUpForChanges } from '../facts/rights';
import { rereadClaim } from '../opening/fetchClaim';
import { showExceptions, showWarnings } from '../rules/actRules';
import { ClaimLockStatus } from '../screen/enums';
import { goBack } from '../screen/leave';
import type { ClaimScreen, ClaimView } from '../screen/types';
import { editSubmitApproverList } from '../sections/workflow/actApprovers';
import { passesSubmitChecks } from './actChecks';
import { readOutcome, saveClaim, uploadRevision, uploadSubmission } from './actUpload';
import { advance, IDLE, type Flow, type FlowEvent, type Step, type Submission } from './flow';
import { picksApproversAtSubmit } from './readUpload';

const LOCK_POLL_MS = 4000;

const PASSED: FlowEvent = { type: 'passed' };
const ENDED: FlowEvent = { type: 'ended' };

const flows = new WeakMap<ClaimScreen, Flow>();

/** Some companies record where a claim is written, and insist on it for the submission of some document types. */
async function locateForCompany(view: ClaimView, mayInsist: boolean) {
  const flags = view.store.baseDataReducer.user_data.company?.company_flag;
  if (!isYes(flags?.clock_in_company)) return undefined;
  const code = getExpHeaderType(view)?.type_code;
  return locate(mayInsist && Boolean(code) && asList(flags?.clock_in_header_type).includes(code));
}

function showLock(screen: ClaimScreen, { lock_status, lock_message }: Partial<Record<keyof LockStatus, unknown>>) {
  const lockStatus = Object.values(ClaimLockStatus).find((status) => status === lock_status) ?? null;
  screen.setState({ lockStatus, lockMessage: asText(lock_message) || null });
}

/** When the check gets no answer, the claim itself tells. */
async function readLock(screen: ClaimScreen): Promise<Maybe<LockStatus>> {
  try {
    return (await fetchClaimLockStatus(screen.claim.header_id, getHeaderTypeId(screen))).data?.data;
  } catch (failure) {
    if (!screen.isOpen) throw failure;
    await rereadClaim(screen);
    return screen.claim;
  }
}

const ruleEventOf = ({ submission }: Flow) => (submission === 'modification' ? 'expmodifying' : 'expsubmitted');

type Work = (screen: ClaimScreen, flow: Flow) => Promise<FlowEvent> | void;

const work: Record<Step, Work> = {
  idle() {},

  async saving(screen) {
    if (!(await settle())) return ENDED;
    if (isInRevision(screen)) await uploadRevision(screen, 'incomplete', { busy: t('HUD.Saving'), followsUp: true });
    else await saveClaim(screen, (await locateForCompany(screen, false))?.position);
    return ENDED;
  },

  async confirming(_screen, { submission }) {
    if (!(await settle())) return ENDED;
    const confirmText = t(submission === 'claim' ? 'button.confirm' : 'button.submit');
    return (await confirm({ title: t('HUD.ConfirmToSubmit'), confirmText })) ? PASSED : ENDED;
  },

  async locating(screen) {
    const located = await locateForCompany(screen, true);
    if (located?.isRefused) return ENDED;
    screen.setState({ SubmitWarningConfirmFlag: false });
    return { type: 'located', position: located?.position };
  },

  async checking(screen, { submission }) {
    // The engine may have to ask the server. What was entered meanwhile would go up unchecked, or not at all.
    const passes = await withBusy(passesSubmitChecks(screen, submission === 'revision'), t('HUD.Submitting'));
    return passes ? PASSED : ENDED;
  },

  async uploading(screen, flow) {
    if (flow.submission === 'revision') {
      await uploadRevision(screen, 'submitted', { busy: t('HUD.Submitting'), followsUp: true });
      return ENDED;
    }
    const event = await uploadSubmission(screen, flow);
    if (event.type === 'answered') showLock(screen, { ...screen.claim, lock_status: event.outcome.lock_status });
    return event;
  },

  async polling(screen) {
    const lock = await readLock(screen);
    // The end of a lock may open a screen or leave, which must not happen over another one.
    if (!screen.navigator.isFocused()) return { type: 'lockRead', lock_status: ClaimLockStatus.Locked };
    showLock(screen, lock ?? {});
    return lock && Object.keys(lock).length > 0 ? { type: 'lockRead', lock_status: lock.lock_status } : ENDED;
  },

  waiting: () => new Promise((resolve) => setTimeout(() => resolve(PASSED), LOCK_POLL_MS)),

  async reloading(screen, { submission, lockEnd }) {
    await withBusy(rereadClaim(screen), t('HUD.Updating'));
    const isKept = submission === 'modification' ? isUpForChanges(screen) : claimChangable(screen.claim.status);
    return { type: 'answered', outcome: readOutcome(screen, isKept, lockEnd) };
  },

  blocked: (screen, flow) => showExceptions(screen, ruleEventOf(flow)),
  warned: (screen, flow) => showWarnings(screen, ruleEventOf(flow)),
  pickingApprovers: (screen, { position }) => editSubmitApproverList(screen, position),
  accepted: goBack,
};

/** Resolves when the flow rests again. Once the screen is gone, no further step starts. */
async function drive(screen: ClaimScreen, event: FlowEvent): Promise<void> {
  const before = flows.get(screen) ?? IDLE;
  const flow = advance(before, event);
  if (flow === before || !screen.isOpen) return;
  flows.set(screen, flow);
  let next: FlowEvent | void;
  try {
    next = await work[flow.step](screen, flow);
  } catch (failure) {
    next = ENDED;
    // A failed step concerns the user wherever they are by now; the lock of a claim that they have left doesn't.
    if (screen.isOpen || flow.step !== 'polling') _NetworkError_(failure);
  }
  if (next) return drive(screen, next);
}

export function save(screen: ClaimScreen): Promise<void> {
  return drive(screen, { type: 'savePressed' });
}

export function submit(screen: ClaimScreen, submission: Submission): Promise<void> {
  return drive(screen, { type: 'submitPressed', submission });
}

function possibleSubmission(view: ClaimView): Submission | undefined {
  if (isClaimChangable(view)) return 'claim';
  return isClaimModifiable(view) ? 'modification' : undefined;
}

/** Sends the submission again with its warnings accepted. Nothing is checked a second time. */
export async function submitAnyway(screen: ClaimScreen): Promise<void> {
  const submission = possibleSubmission(screen);
  if (!submission) return screen.setState({ SubmitWarningConfirmFlag: false });
  return drive(screen, { type: 'anywayPressed', submission, picksApprovers: picksApproversAtSubmit(screen) });
}

/**
 * A claim that is read while it is locked, or opened after an asynchronous check that ended with warnings, goes on
 * from there. The audit screen shows such warnings and ends in a reload, which must not lead back to it.
 */
export async function resumeSubmission(screen: ClaimScreen, isReload = false): Promise<void> {
  if (!isOwner(screen) || screen.state.CacheDataFlag) return;
  const { lock_status, val_rule_result: results } = screen.claim;
  const onlyWarns = Boolean(results?.some(isRuleWarning) && !results.some(isRuleException));
  const awaitsConsent = lock_status === ClaimLockStatus.AsyncSubmit && onlyWarns && !isReload;
  // While a lock is shown, the claim counts as unchangeable.
  showLock(screen, {});
  const submission = possibleSubmission(screen);
  showLock(screen, screen.claim);
  if (lock_status !== ClaimLockStatus.Locked && !awaitsConsent) return;
  return drive(screen, { type: 'resumed', submission, outcome: readOutcome(screen, true, lock_status) });
}
