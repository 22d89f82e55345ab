import type { ApprovalDecision } from '@contract/api/approval';
import { asRecord, isNonEmptyText } from '@/common/json';
import { t } from '@/i18n';
import { submitBatchApproval } from '@/services/api/approval';
import { _HandleError_, ensureAccepted, ensureNotBlocked, isChangedMeanwhile, refusal } from '@/services/failures';
import { _HandleHud_, withBusy } from '@/services/host/hud';
import { RequestFailure } from '@/services/http/RequestFailure';
import { describeSensitiveWords, getApprovalSensitiveResult } from '@/services/approval/sensitiveWords';
import { getApprovalRuleResults } from '../decision/sendDecision';

function reasonOf(failure: unknown): string | undefined {
  if (isChangedMeanwhile(failure)) return t('MSG.ErrorNeedRefresh');
  const { resMsg, detail } = asRecord(failure instanceof RequestFailure && failure.response?.data);
  return [resMsg, detail].find(isNonEmptyText);
}

/** Warnings don't count as a refusal: a company may let documents that have some be decided in a batch. */
async function send(decision: ApprovalDecision): Promise<void> {
  const result = ensureAccepted(await submitBatchApproval(decision)).data?.data;
  ensureNotBlocked(getApprovalRuleResults(result));
  const finding = getApprovalSensitiveResult(result);
  if (finding) throw refusal(describeSensitiveWords(finding.matchedWords));
}

async function sendInTurn(decisions: readonly ApprovalDecision[]): Promise<{ done: number; reason?: string }> {
  let done = 0;
  try {
    for (const decision of decisions) {
      await send(decision);
      done += 1;
      _HandleHud_('loading', `${t('HUD.Processing')} (${done}/${decisions.length})`);
    }
    return { done };
  } catch (failure) {
    return { done, reason: reasonOf(failure) };
  }
}

/** Sends the decisions one after another until one is not taken, and tells how many were, and the server's reason. */
export async function sendBatch(decisions: readonly ApprovalDecision[]): Promise<void> {
  const { done, reason } = await withBusy(() => sendInTurn(decisions), t('HUD.Processing'));
  _HandleError_(`${done}${t('Approval.BatchOperatedMsg')}`, reason, t('button.close'));
}
