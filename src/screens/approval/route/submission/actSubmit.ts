/** Submits the claim that the server has checked, with what the submitter has inserted into its route. */
import type { ClaimHeader } from '@contract/claim';
import type { RuleResult } from '@contract/rules';
import type { SubmitApproverSequence } from '@contract/workflow';
import { withContent } from '@/common/claim/answered';
import { claimStringify } from '@/common/claim/upload';
import { asRecords, asText } from '@/common/json';
import { isRuleException } from '@/common/rules/levels';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { readClaim } from '@/services/api/answers';
import { submitApproverClaimToServer } from '@/services/api/documents';
import { getOpenDocument } from '@/services/document/openDocument';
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
  // A claim without a status counts as incomplete. With one blocking result, '' is kept back,
  // while 'submitted' goes through whatever the results say.
  return (claim.status || 'incomplete') === 'incomplete' && results.length > 0 ? { claim, results } : undefined;
}

async function offerEditing(navigator: Navigator, { claim, results }: Blocked): Promise<void> {
  // Blank messages are dropped before the numbering, so the lines count 1, 2, 3 without gaps.
  const messages = results.map(({ exception_message }) => asText(exception_message)).filter((text) => text.trim());
  const goesToEdit = await notice({
    title: `${t('claim.Forbidden')} (${results.length})`,
    message: messages.map((text, index) => `${index + 1}. ${text}`).join('\n'),
    buttonText: t('button.goToEdit'),
  });
  // Declining leaves the editor open with its insertions, so the user can submit again.
  if (!goesToEdit) return;
  // If the answer can't be shown, the claim as it was before is still there to be edited.
  const document = getOpenDocument();
  // Being async, it turns an error thrown while reading the claim into a rejection, which the
  // catch below handles, and goBack still runs. Without an open document it does nothing.
  const show = async () => document?.receive(withContent(document.claim, readClaim(claim)));
  await withBusy(show, t('HUD.Processing')).catch(_NetworkError_);
  navigator.goBack();
}

/**
 * Ends in one of three ways: done hands the change back to Root, a blocked claim leads to the
 * offer to edit, and with neither, as after a failed request, the user stays on the editor.
 */
export async function submitWithApprovers(
  navigator: Navigator,
  { Root, position }: SubmitParams,
  insertions: readonly SubmitApproverSequence[],
): Promise<void> {
  const { done, stop } = await send(navigator, {
    busy: t('HUD.Submitting'),
    async request() {
      const versionInfo = (await readLaunchValue('version_info')) ?? '';
      const stamp = stampUpload({ versionInfo }, 'submit_with_approver', position);
      // The claim is read after the await above, so the body holds what is in the slot when the
      // request is built, not at the press. The stamp must exist first, as it goes into the body.
      const body = readApproverSubmitBody(readSlot('main').claim ?? {}, insertions, stamp);
      return submitApproverClaimToServer(claimStringify(body));
    },
    // A request that succeeds can still bring back a claim that wasn't submitted; this check is
    // what tells the two apart.
    stop: (claim) => readBlocked(claim ?? {}),
  });
  if (done) navigator.handBackChange(Root);
  else if (stop) await offerEditing(navigator, stop);
}
