import { asRecord, asRecords } from '@/common/json';
import { isRuleException, type RuleResults } from '@/common/rules/levels';
import { generateRuleMessages } from '@/common/rules/summary';
import { t } from '@/i18n';
import { ResCode } from '../http/judgeAnswer';
import { RequestFailure, type FailureKind } from '../http/RequestFailure';

export const NEED_REFRESH_TITLE = 'Error_Need_Refresh';
export const SIGN_IN_EXPIRED = 401;
const GATEWAY_FAILURES = [502, 504];
const MISSING = [404, 410];

export const kindOf = (failure: unknown): FailureKind => (failure instanceof RequestFailure ? failure.kind : 'other');

/** Whether the server said no in spite of a 2xx status. */
export const isRefusal = (failure: unknown): failure is RequestFailure => kindOf(failure) === 'refused';

/** The failure that stands for an answer which the HTTP client let pass, but whose content says no. */
export function refusal(reason: string): RequestFailure {
  const response = { status: 200, headers: {}, data: { detail: reason }, url: '', request: {} };
  return new RequestFailure('refused', reason, response);
}

/** Rule results that block are a refusal too, whatever the code. For callers that have no place to list them. */
export function ensureNotBlocked(results: RuleResults): void {
  const blocking = asRecords(results).filter(isRuleException);
  if (blocking.length > 0) throw refusal(generateRuleMessages(blocking).join('\n') || t('RuleResult.ForbiddenHint'));
}

export function saysChangedMeanwhile(body: unknown): boolean {
  const { resCode, title } = asRecord(body);
  return resCode === ResCode.ChangedMeanwhile || title === NEED_REFRESH_TITLE;
}

/** Whether the request failed because the document has changed on the server and must be loaded again. */
export const isChangedMeanwhile = (failure: unknown): boolean =>
  failure instanceof RequestFailure && saysChangedMeanwhile(failure.response?.data);

const statusOf = (failure: unknown) => (failure instanceof RequestFailure ? failure.response?.status : undefined);

/** The user must be told of this at once, even when nobody waits for the answer. */
export const isSignInExpired = (failure: unknown): boolean => statusOf(failure) === SIGN_IN_EXPIRED;

/** Whether the server no longer has what the request was about. */
export const isOfMissing = (failure: unknown): boolean => MISSING.includes(statusOf(failure) ?? 0);

/** Whether the server may have carried the request out: nothing tells a lost request from a lost answer. */
export function mayHaveArrived(failure: unknown): boolean {
  if (!(failure instanceof RequestFailure) || failure.isOfReading) return false;
  const { kind, response } = failure;
  return kind === 'network' || kind === 'timeout' || GATEWAY_FAILURES.includes(response?.status ?? 0);
}
