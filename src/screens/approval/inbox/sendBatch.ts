import type { ApprovalDecision } from '@contract/api/approval';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { submitBatchApproval } from '@/services/api/approval';
import { _HandleError_, ensureNotBlocked, isChangedMeanwhile, refusal, showFailureOf } from '@/services/failures';
import { _HandleHud_ } from '@/services/host/hud';
import { describeSensitiveWords, getApprovalSensitiveResult, send, type Sender } from '@/services/sending';
import { getApprovalRuleResults } from '../decision/sendDecision';

/** Warnings don't count as a refusal: a company may let documents that have some be decided in a batch. */
async function decide(decision: ApprovalDecision): Promise<void> {
  const result = (await submitBatchApproval(decision)).data?.data;
  ensureNotBlocked(getApprovalRuleResults(result));
  const finding = getApprovalSensitiveResult(result);
  if (finding) throw refusal(describeSensitiveWords(finding.matchedWords));
}

/**
 * Sends the decisions one after another until one is not taken, and tells how many were, and then why the next was
 * not. Answers how many were taken.
 */
export async function sendBatch(from: Sender, decisions: readonly ApprovalDecision[]): Promise<number> {
  let taken = 0;
  const tellCount = () => notice({ title: `${taken}${t('Approval.BatchOperatedMsg')}`, buttonText: t('button.close') });
  const { done } = await send(from, {
    busy: t('HUD.Processing'),
    async request() {
      for (const decision of decisions) {
        await decide(decision);
        taken += 1;
        _HandleHud_('loading', `${t('HUD.Processing')} (${taken}/${decisions.length})`);
      }
    },
    tell(failure, asUsual) {
      const tellReason = () => (isChangedMeanwhile(failure) ? _HandleError_(t('MSG.ErrorNeedRefresh')) : asUsual());
      showFailureOf(tellCount().then(tellReason));
    },
  });
  if (done) showFailureOf(tellCount());
  return taken;
}
