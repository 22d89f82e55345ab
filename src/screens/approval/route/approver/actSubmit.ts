/** What the approver editor's main button does. */
import { isYes } from '@/common/json';
import { getExtraApproverGroups } from '@/common/workflow/additions';
import { t, type TextKey } from '@/i18n';
import { _HandleError_, type Question } from '@/services/alerts';
import { confirmation } from '@/services/api/request';
import { approvalRegression, submitNewAddApprover } from '@/services/api/workflow';
import { multiLineFlag, rememberSuccessive } from '@/services/approval/decisions';
import { getOpenDocument } from '@/services/document/openDocument';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import { send, type Sent } from '@/services/sending';
import { leavesUser, type ApproverForm, type Params } from './readForm';
import { generateApproverBody, getApprovalRegressionParam, readEntries } from './readRequests';

/** Each becomes a step of its own, after those that are there. They reach the server with the claim. */
export async function addToClaim(navigator: Navigator, form: ApproverForm): Promise<void> {
  const document = getOpenDocument();
  if (!document) throw new Error(t('MSG.ServerError'));
  const added = readEntries(form).map((entry) => [entry]);
  const editing = document.edit((latest, run) =>
    run(latest, [{ path: 'sequence_array', value: [...getExtraApproverGroups(latest.claim), ...added] }]),
  );
  await withBusy(editing, t('HUD.Processing'));
  navigator.goBack();
}

const QUESTIONS: Partial<Record<ApproverForm['order_type'], TextKey>> = {
  before: 'Approver.Alert.confirmToAddApprover',
  transfer: 'Approver.Alert.confirmToTranfer',
};

/** The document leaves the user without what they have entered in it: only a decision or a save takes that along. */
function questionOfLeaving(title: TextKey): Question {
  return { title: t(title), message: getOpenDocument()?.hasUnsavedEntries() ? t('MSG.AllUnsavedChangesWillLost') : '' };
}

function sendAddition(navigator: Navigator, params: Params, form: ApproverForm) {
  const question = QUESTIONS[form.order_type];
  return send(navigator, {
    ask: question && questionOfLeaving(question),
    busy: t('HUD.Submitting'),
    request: (token) => submitNewAddApprover(generateApproverBody(params, form, isYes(multiLineFlag())), token),
    sensitive: (body) => body,
  });
}

async function sendBack(navigator: Navigator, params: Params, form: ApproverForm): Promise<Sent<unknown>> {
  if (isYes(params.require_reason) && form.reason.trim() === '') {
    _HandleError_(t('ApprovalNote.placeholderRequired'));
    return { done: false };
  }
  return send(navigator, {
    ask: questionOfLeaving('Approver.Alert.confirmToFallback'),
    busy: t('HUD.Processing'),
    request: (token) => approvalRegression({ ...getApprovalRegressionParam(params, form), ...confirmation(token) }),
    sensitive: (body) => body?.data,
  });
}

export function sendChange(navigator: Navigator, params: Params, form: ApproverForm): Promise<Sent<unknown>> {
  return (params.EditType === 'fallback' ? sendBack : sendAddition)(navigator, params, form);
}

/** Who is still to decide returns to the document; anybody else goes on to the next one, or to where it was opened. */
export function leaveChanged(navigator: Navigator, params: Params, form: ApproverForm, successive: boolean): void {
  rememberSuccessive(successive);
  if (!leavesUser(params, form)) navigator.handBackChange(params.Path ?? params.Root);
  else if (successive) navigator.handBack(navigator.topClaim(), { SuccessiveActiveFlag: true });
  else navigator.handBackChange(params.Root);
}
