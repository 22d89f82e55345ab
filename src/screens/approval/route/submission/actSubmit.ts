/** Submits the claim that the server has checked, with what the submitter has inserted into its route. */
import type { ClaimHeader } from '@contract/claim';
import type { RuleResult } from '@contract/rules';
import type { SubmitApproverSequence } from '@contract/workflow';
import { claimChangable } from '@/common/claim/status';
import { claimStringify } from '@/common/claim/upload';
import { asRecords, asText } from '@/common/json';
import { isRuleException } from '@/common/rules/levels';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { readClaim } from '@/services/api/answers';
import { getClaimById, submitApproverClaimToServer } from '@/services/api/documents';
import { getOpenDocument, isUnread, sendUnread } from '@/services/document/openDocument';
import { readSlot } from '@/services/document/slots';
import { readApproverSubmitBody, stampUpload } from '@/services/document/uploadStamp';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { readLaunchValue } from '@/services/launch';
import type { Navigator, ScreenParams } from '@/services/navigation';
import { send } from '@/services/sending';

export type SubmitParams = Pick<ScreenParams<'WorkflowEdit'>, 'Root' | 'position'>;

interface Blocked {
  claim: ClaimHeader;
  results: RuleResult[];
}

/** Warnings were accepted with the request, so only blocking results keep a claim back. */
function readBlocked(claim: ClaimHeader): Blocked | undefined {
  const results = asRecords<RuleResult>(claim.val_rule_result).filter(isRuleException);
  return (claim.status || 'incomplete') === 'incomplete' && results.length > 0 ? { claim, results } : undefined;
}

async function offerEditing(navigator: Navigator, { claim, results }: Blocked): Promise<void> {
  const messages = results.map(({ exception_message }) => asText(exception_message)).filter((text) => text.trim());
  const goesToEdit = await notice({
    title: `${t('claim.Forbidden')} (${results.length})`,
    message: messages.map((text, index) => `${index + 1}. ${text}`).join('\n'),
    buttonText: t('button.goToEdit'),
  });
  if (!goesToEdit) return;
  // If the answer can't be shown, the claim as it was before is still there to be edited.
  const show = async () => getOpenDocument()?.receive(readClaim(claim));
  await withBusy(show, t('HUD.Processing')).catch(_NetworkError_);
  navigator.goBack();
}

/** When the answer to the last attempt was lost, the claim tells whether that has gone through after all. */
async function findSubmitted({ document_id }: ClaimHeader): Promise<ClaimHeader | undefined> {
  const stored = document_id && isUnread() ? await getClaimById(document_id) : undefined;
  return claimChangable(stored?.status) ? undefined : stored;
}

/** What the last attempt has inserted into a claim's route. */
const sentWith = new WeakMap<ClaimHeader, string>();

export async function submitWithApprovers(
  navigator: Navigator,
  { Root, position }: SubmitParams,
  insertions: readonly SubmitApproverSequence[],
): Promise<void> {
  const picked = JSON.stringify(insertions);
  let isTooLate = false;
  let isChanged = false;
  const { done, stop } = await send(navigator, {
    busy: t('HUD.Submitting'),
    async request() {
      const claim = readSlot('main').claim ?? {};
      const submitted = await findSubmitted(claim);
      if (submitted) {
        isTooLate = picked !== (sentWith.get(claim) ?? '[]');
        return { data: submitted };
      }
      // The server has checked another state, for which the route was made and the warnings were accepted.
      isChanged = (await getOpenDocument()?.isCurrent()) === false;
      if (isChanged) throw new Error(t('MSG.ErrorNeedRefresh'));
      const versionInfo = (await readLaunchValue('version_info')) ?? '';
      const stamp = stampUpload({ versionInfo }, 'submit_with_approver', position);
      const body = readApproverSubmitBody(claim, insertions, stamp);
      sentWith.set(claim, picked);
      return sendUnread(claim, () => submitApproverClaimToServer(claimStringify(body)));
    },
    stop: (claim) => readBlocked(claim ?? {}),
  });
  if (isTooLate) await notice({ title: `${t('Claim.movedOn')}\n${t('claim.action.workflow')}` });
  if (done) navigator.handBackChange(Root);
  else if (stop) await offerEditing(navigator, stop);
  else if (isChanged) navigator.goBack();
}
