/** What the owner does with a claim that is no longer a draft. */
import type { ClaimModification } from '@contract/engine';
import { claimStringify } from '@/common/claim/upload';
import { isYes } from '@/common/json';
import { oneAtATime } from '@/common/promises';
import { isRuleException } from '@/common/rules/levels';
import { t } from '@/i18n';
import { confirm, type Question } from '@/services/alerts';
import { linkCloseFromServer, withdrawClaimFromServer } from '@/services/api/documents';
import { closeDespiteWarnings, closeDocument } from '@/services/document/closing';
import { inTurn, settle } from '@/services/document/editing';
import { modifyClaim } from '@/services/engine';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { send } from '@/services/sending';
import { deriveRevisionCopy } from '../bridge/revision';
import { storeClaimAsItIs, storeDocument } from '../bridge/write';
import { getHeaderType } from '../facts/document';
import { isInRevision } from '../facts/rights';
import { mayLoseInput } from '../facts/unsaved';
import { dismissWarnings, showExceptions, showWarnings } from '../rules/actRules';
import { goBack } from '../screen/leave';
import type { ClaimScreen } from '../screen/types';
import { uploadRevision } from '../submit/actUpload';

/**
 * The message stays empty unless the caller has something to warn of.
 */
export const withdrawalQuestion = (message = ''): Question => ({
  title: t('HUD.ConfirmToWithdraw'),
  message,
  destructive: true,
});

export const withdrawClaim = oneAtATime(async (screen: ClaimScreen) => {
  // Edits still under way are waited for first, so that `mayLoseInput` judges the claim as they
  // leave it.
  await settle();
  // The claim comes back as it was submitted, without what is being entered for an approver.
  const ask = withdrawalQuestion(mayLoseInput(screen) ? t('MSG.AllUnsavedChangesWillLost') : '');
  const withdrawal = { ask, busy: t('HUD.Withdrawing') };
  // A revision is withdrawn by uploading it with its new status, under the same question and busy
  // text. The request below, which withdraws the claim itself, is then not sent.
  if (isInRevision(screen)) return uploadRevision(screen, 'withdrawed', withdrawal);
  const request = () => withdrawClaimFromServer(screen.claim.document_id ?? 0);
  // The screen is left only after a completed withdrawal; if the owner declines or sending fails,
  // the claim stays open.
  if ((await send(screen.navigator, { ...withdrawal, request })).done) goBack(screen);
});

export async function closeClaim(screen: ClaimScreen): Promise<void> {
  // A document type may bring its own wording for closing, which then serves as the title, with no
  // button text of ours.
  const ownName = getHeaderType(screen)?.close_name;
  const question = ownName ? { title: ownName } : { title: t('HUD.ConfirmToClose'), confirmText: t('button.close') };
  // `stop` holds the rule results that held up the close, and `done` tells whether it went
  // through.
  const { done, stop: val_rule_result } = await closeDocument(screen.navigator, screen.claim.document_id ?? 0, {
    ...question,
    destructive: true,
  });
  if (val_rule_result) {
    // Stored before anything is shown, because the panels read the results from the claim.
    storeClaimAsItIs(screen, { ...screen.claim, val_rule_result });
    // One exception decides: levels 99 and 50 together go to `showExceptions`, while 50 alone goes
    // to `showWarnings`, from where the owner can still close.
    (val_rule_result.some(isRuleException) ? showExceptions : showWarnings)(screen, 'expclosed');
  }
  if (!done) return;
  storeClaimAsItIs(screen, { ...screen.claim, status: 'closed' });
  // Must follow the line above: `screen.claim` is read afresh here and already has the status
  // "closed", which is what the host's database is to keep.
  ReactActionHandler.updateDatabase([{ type: 'claim_header', value: claimStringify(screen.claim) }]);
  goBack(screen);
}

/**
 * The second half of a close that `showWarnings` interrupted. The confirmation is taken down
 * before sending, and the screen is left only if the close succeeds.
 */
export async function closeAnyway(screen: ClaimScreen): Promise<void> {
  dismissWarnings(screen);
  if (await closeDespiteWarnings(screen.navigator, screen.claim.document_id ?? 0)) goBack(screen);
}

/** The claim was opened read-only, so this run takes neither its handle nor the screen's option. */
function reopenWith(screen: ClaimScreen, edit: ClaimModification): Promise<void> {
  // The claim is read inside the callback, when its turn has come, so the edit builds on what
  // earlier ones left rather than on the claim as it was at the tap.
  return inTurn(async () => storeDocument(screen, await modifyClaim(screen.claim, [edit])));
}

export async function reviseClaim(screen: ClaimScreen): Promise<void> {
  // The new version starts with nothing but its status. The approved claim around it keeps its
  // own.
  await reopenWith(screen, { path: 'new_version', value: { revision_status: 'incomplete' } });
  // Waits for the reopened document to be stored. Attachments are given as null here, whereas a
  // rejected revision that is resumed passes no such override.
  deriveRevisionCopy(screen, { attachments: null });
}

/** Nothing is sent until the owner saves or submits. */
export const editRejectedClaim = oneAtATime(async (screen: ClaimScreen) => {
  if (!(await confirm({ title: t('HUD.ResumeEditing'), confirmText: t('button.edit') }))) return;
  // When only its revision was rejected, the claim itself stays approved.
  const revision = { ...screen.claim.new_version, revision_status: 'incomplete' };
  // One field is edited in either case. A rejected revision keeps its other contents and just gets
  // the status "incomplete"; a rejected claim has its own `status` set back.
  await reopenWith(
    screen,
    isInRevision(screen) ? { path: 'new_version', value: revision } : { path: 'status', value: 'incomplete' },
  );
  deriveRevisionCopy(screen);
});

export async function switchLinkClose(screen: ClaimScreen): Promise<void> {
  // Flips the stored value: "Y" becomes "N", and whatever `isYes` does not accept becomes "Y". The
  // same value is sent and later stored.
  const link_close = isYes(screen.claim.link_close) ? 'N' : 'Y';
  const request = () => linkCloseFromServer(screen.claim.header_id ?? 0, link_close);
  const { done } = await send(screen.navigator, { busy: t('HUD.Sending'), request });
  // The claim is spread as it is when the answer arrives, so changes made during the request are
  // kept. After a failure the old value stands.
  if (done) storeClaimAsItIs(screen, { ...screen.claim, link_close });
}

/** The picker lists whom the claim waits for, and sends the reminder itself. */
export function remindApprovers(screen: ClaimScreen): void {
  // `application_column_name` tells the picker what it is opened for, and `Root` names the screen
  // it was opened from.
  screen.navigator.push('WorkflowNodePicker', {
    header_id: screen.claim.header_id,
    header_type_id: screen.state.headerTypeId,
    ModalFlag: true,
    application_column_name: 'reminder',
    reminder_time: getHeaderType(screen)?.reminder_time,
    Root: screen.name,
  });
}
