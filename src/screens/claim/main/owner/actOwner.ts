/** What the owner does with a claim that is no longer a draft. */
import type { ClaimModification } from '@contract/engine';
import { claimStringify } from '@/common/claim/upload';
import { isYes } from '@/common/json';
import { isRuleException, isRuleWarning } from '@/common/rules/levels';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { closeClaimFromServer, linkCloseFromServer, withdrawClaimFromServer } from '@/services/api/documents';
import { closeDespiteWarnings } from '@/services/document/closing';
import { inTurn } from '@/services/document/editing';
import { modifyClaim } from '@/services/engine';
import { _NetworkError_, ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { deriveRevisionCopy, storeClaimAsItIs, storeDocument } from '../bridge/write';
import { getHeaderType } from '../facts/document';
import { isInRevision } from '../facts/rights';
import { showExceptions, showWarnings } from '../rules/actRules';
import { goBack } from '../screen/leave';
import { oneAtATime } from '../screen/oneAtATime';
import type { ClaimScreen } from '../screen/types';
import { uploadRevision } from '../submit/actUpload';

export function confirmWithdrawal(): Promise<boolean> {
  return confirm({ title: t('HUD.ConfirmToWithdraw'), destructive: true });
}

export const withdrawClaim = oneAtATime(async (screen) => {
  if (!(await confirmWithdrawal())) return;
  const busyText = t('HUD.Withdrawing');
  if (isInRevision(screen)) return uploadRevision(screen, 'withdrawed', busyText);
  ensureAccepted(await withBusy(withdrawClaimFromServer(screen.claim.document_id ?? 0), busyText));
  goBack(screen);
});

async function sendClose(screen: ClaimScreen) {
  const answer = await withBusy(closeClaimFromServer(screen.claim.document_id ?? 0), t('HUD.Closing'));
  return ensureAccepted(answer).data?.data?.val_rule_result ?? [];
}

export const closeClaim = oneAtATime(async (screen) => {
  const ownName = getHeaderType(screen)?.close_name;
  const question = ownName ? { title: ownName } : { title: t('HUD.ConfirmToClose'), confirmText: t('button.close') };
  if (!(await confirm({ ...question, destructive: true }))) return;

  const val_rule_result = await sendClose(screen);
  const isBlocked = val_rule_result.some(isRuleException);
  if (isBlocked || val_rule_result.some(isRuleWarning)) {
    storeClaimAsItIs(screen, { ...screen.claim, val_rule_result });
    return (isBlocked ? showExceptions : showWarnings)(screen, 'expclosed');
  }
  storeClaimAsItIs(screen, { ...screen.claim, status: 'closed' });
  ReactActionHandler.updateDatabase([{ type: 'claim_header', value: claimStringify(screen.claim) }]);
  goBack(screen);
});

export function dismissCloseWarnings(screen: ClaimScreen): void {
  screen.setState({ SubmitWarningConfirmFlag: false, valRuleEvent: null });
}

/** Leaves either way: the list that it returns to shows what has become of the claim. */
export const closeAnyway = oneAtATime(async (screen) => {
  dismissCloseWarnings(screen);
  await withBusy(closeDespiteWarnings(screen.claim.document_id ?? 0), t('HUD.Closing')).catch((failure: unknown) =>
    _NetworkError_(failure),
  );
  goBack(screen);
});

/** The claim was opened read-only, so this run takes neither its handle nor the screen's option. */
function reopenWith(screen: ClaimScreen, edit: ClaimModification): Promise<void> {
  return inTurn(async () => storeDocument(screen, await modifyClaim(screen.claim, [edit])));
}

export async function reviseClaim(screen: ClaimScreen): Promise<void> {
  await reopenWith(screen, { path: 'new_version', value: { revision_status: 'incomplete' } });
  deriveRevisionCopy(screen, { attachments: null });
}

/** Nothing is sent until the owner saves or submits. */
export const editRejectedClaim = oneAtATime(async (screen) => {
  if (!(await confirm({ title: t('HUD.ResumeEditing'), confirmText: t('button.edit') }))) return;
  // When only its revision was rejected, the claim itself stays approved.
  const revision = { ...screen.claim.new_version, revision_status: 'incomplete' };
  await reopenWith(
    screen,
    isInRevision(screen) ? { path: 'new_version', value: revision } : { path: 'status', value: 'incomplete' },
  );
  deriveRevisionCopy(screen);
});

export async function switchLinkClose(screen: ClaimScreen): Promise<void> {
  const link_close = isYes(screen.claim.link_close) ? 'N' : 'Y';
  try {
    ensureAccepted(await withBusy(linkCloseFromServer(screen.claim.header_id ?? 0, link_close), t('HUD.Sending')));
    storeClaimAsItIs(screen, { ...screen.claim, link_close });
  } catch {
    // The switch stays where it was, which tells the user.
  }
}

/** The picker lists whom the claim waits for, and sends the reminder itself. */
export function remindApprovers(screen: ClaimScreen): void {
  screen.navigator.push('WorkflowNodePicker', {
    header_id: screen.claim.header_id,
    header_type_id: screen.state.headerTypeId,
    ModalFlag: true,
    application_column_name: 'reminder',
    reminder_time: getHeaderType(screen)?.reminder_time,
    Root: screen.name,
  });
}
