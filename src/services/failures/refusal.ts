import type { UnknownRecord } from '@contract/base';
import { asRecords, isRecord } from '@/common/json';
import { isRuleException, type RuleResults } from '@/common/rules/levels';
import { generateRuleMessages } from '@/common/rules/summary';
import { t } from '@/i18n';
import { RequestFailure } from '../http/RequestFailure';

export const ResCode = {
  Done: 200000,
  /** The success code of a resolved external link. */
  PageToOpen: 10000,
  ChangedMeanwhile: 13,
} as const;

const NEED_REFRESH_TITLE = 'Error_Need_Refresh';

function bodyOf(reply: unknown): unknown {
  const isAnswer = isRecord(reply) && typeof reply.status === 'number' && 'data' in reply && !('resCode' in reply);
  return isAnswer ? reply.data : reply;
}

/**
 * Whether the server said no in spite of a 2xx status: the body carries another code than the
 * operation's own. Takes the answer or its body. Bodies without the envelope are never refusals.
 */
export function refused(reply: unknown, successCode: number = ResCode.Done): boolean {
  const body = bodyOf(reply);
  return isRecord(body) && typeof body.resCode === 'number' && body.resCode !== successCode;
}

/**
 * Passes an answer on unless it is a refusal, which it throws as a failure that `_NetworkError_` shows
 * with the server's reason: `await deleteExpense(id).then(ensureAccepted)`.
 */
export function ensureAccepted<Reply>(reply: Reply, successCode: number = ResCode.Done): Reply {
  const body = bodyOf(reply);
  if (!isRecord(body) || !refused(body, successCode)) return reply;
  throw refusal((typeof body.resMsg === 'string' && body.resMsg) || t('MSG.ServerError'), body);
}

/** Rule results that block are a refusal too, whatever the code. For callers that have no place to list them. */
export function ensureNotBlocked(results: RuleResults): void {
  const blocking = asRecords(results).filter(isRuleException);
  if (blocking.length > 0) throw refusal(generateRuleMessages(blocking).join('\n') || t('RuleResult.ForbiddenHint'));
}

/** The failure that stands for a 2xx answer in which the server said no. */
export function refusal(reason: string, body: UnknownRecord = {}): RequestFailure {
  // As `detail`, the reason is shown by the alert with a title too, which does not read `resMsg`.
  const data = { ...body, detail: body.detail || reason };
  return new RequestFailure('answered', reason, { status: 200, headers: {}, data, url: '', request: {} });
}

/** Whether the request failed because the document has changed on the server and must be loaded again. */
export function isChangedMeanwhile(failure: unknown): boolean {
  const body = failure instanceof RequestFailure ? failure.response?.data : undefined;
  return isRecord(body) && (body.resCode === ResCode.ChangedMeanwhile || body.title === NEED_REFRESH_TITLE);
}
