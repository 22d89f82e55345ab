/** Runs the checks on the phone. A fault is told in one alert, which offers the way to mend it. */
import { ignoreFailure } from '@/common/promises';
import { t, type TextKey } from '@/i18n';
import { _HandleError_, confirm, notice } from '@/services/alerts';
import { showFailureOf } from '@/services/failures';
import { store } from '@/store';
import { updateDocumentRuleResultAction } from '@/store/actions';
import { checkOpenClaim } from '../bridge/edit';
import { showActionDetail } from '../list/actList';
import type { ClaimScreen } from '../screen/types';
import { editAttachmentCategory } from '../sections/header/actHeader';
import { addNewLine } from '../sections/lines/actAdd';
import { showLineDetailByPath, validExpenseItemizeHandler } from '../sections/lines/actOpen';
import { addLinkDocument } from '../sections/links/actLinks';
import { recalculateTaxes } from './actUpload';
import type { Fault, Remedy } from './faults';
import { readApprovalFault, readEngineFault, readSubmitFault } from './readChecks';

/**
 * Remedies that aren't listed here get 'button.goToEdit' in tell. 'pickPreceding' never looks
 * here, because tell gives it a notice with a button of its own.
 */
const BUTTONS: Partial<Record<Remedy['kind'], TextKey>> = {
  addCustomLine: 'button.add',
  addBudgetLine: 'button.add',
};

/**
 * Hands back whatever the opened place returns, so that tell can await it and a rejection there
 * reaches showFailureOf in passes.
 */
function follow(screen: ClaimScreen, remedy: Remedy): unknown {
  switch (remedy.kind) {
    case 'section':
      return showActionDetail(screen, remedy.section);
    case 'attachmentCategories':
      return editAttachmentCategory(screen, remedy.column, true);
    case 'line':
      return showLineDetailByPath(screen, remedy.path, remedy.index, true);
    case 'allocation':
      return validExpenseItemizeHandler(screen, remedy.index);
    case 'addCustomLine':
      return addNewLine(screen, 'custom_line', { validate: true, customTypeId: remedy.typeId });
    case 'addBudgetLine':
      return addNewLine(screen, 'budget_line', { validate: true });
    case 'pickPreceding':
      return addLinkDocument(screen);
    case 'nowhere':
      return undefined;
  }
}

/**
 * Without a remedy there is nothing to choose, so the fault is only told. With one, the user's
 * answer decides whether follow runs.
 */
async function tell(screen: ClaimScreen, { title, message, remedy }: Fault): Promise<void> {
  if (!remedy) return _HandleError_(title, message);
  const wantsToMend =
    remedy.kind === 'pickPreceding'
      ? notice({ title, message, buttonText: t('button.pick') })
      : confirm({ title, message, confirmText: t(BUTTONS[remedy.kind] ?? 'button.goToEdit') });
  if (await wantsToMend) await follow(screen, remedy);
}

/**
 * The marks are replaced on each run, so a run without a fault clears those of the run before. The
 * alert isn't awaited: the verdict comes back at once, and a caller that shows a busy display
 * doesn't keep it up until the user has answered.
 */
function passes(screen: ClaimScreen, fault: Fault | undefined): boolean {
  screen.setState({ invalidHeaderColumns: fault?.invalidColumns ?? [] });
  if (fault) showFailureOf(tell(screen, fault));
  return !fault;
}

/** An engine whose check breaks down doesn't keep the user from submitting: the server checks again. */
async function passesEngineCheck(screen: ClaimScreen): Promise<boolean> {
  const results = await checkOpenClaim(screen).catch(ignoreFailure);
  if (!results) return true;
  screen.lease.borrow(() => store.dispatch(updateDocumentRuleResultAction(results)));
  // A fault stops here, so the taxes are recalculated only for a claim that the engine lets
  // through. Unlike a broken check, a failed recalculation isn't swallowed: it rejects and ends
  // the submission.
  if (!passes(screen, readEngineFault(screen, results))) return false;
  await recalculateTaxes(screen);
  return true;
}

/**
 * The order matters: readSubmitFault reads the screen after the recalculation has been awaited,
 * and isn't run at all once the engine has found a fault, so at most one alert appears. With
 * headerOnly the engine check and the recalculation are both skipped.
 */
export async function passesSubmitChecks(screen: ClaimScreen, headerOnly: boolean): Promise<boolean> {
  return (headerOnly || (await passesEngineCheck(screen))) && passes(screen, readSubmitFault(screen, headerOnly));
}

/** Before a decision or an answer that carries the approver's edits. */
export function passesApprovalChecks(screen: ClaimScreen): boolean {
  return passes(screen, readApprovalFault(screen));
}
