import type { HttpAnswer, HttpRequest } from '@contract/server';
import { isRecord, parseJson } from '@/common/json';
import type { FailureKind } from './RequestFailure';

export const ResCode = {
  Done: 200000,
  /** The success code of a resolved external link. */
  PageToOpen: 10000,
  ChangedMeanwhile: 13,
} as const;

const WEB_PAGE = /^\s*<|<(html|head|body|meta|script)[\s>]/i;

function isReadable(body: unknown, allows: HttpRequest['allows']): boolean {
  if (typeof body !== 'string' || body.trim() === '' || parseJson(body) !== undefined) return true;
  return allows === 'page' || (allows === 'text' && !WEB_PAGE.test(body));
}

/** How an answer is a failure, if it is one. A body without a `resCode` refuses nothing. */
export function judgeAnswer(
  { allows, successCode = ResCode.Done }: HttpRequest,
  { status, data }: HttpAnswer<unknown>,
): FailureKind | undefined {
  if (status < 200 || status >= 300) return 'answered';
  if (!isReadable(data, allows)) return 'unreadable';
  return isRecord(data) && typeof data['resCode'] === 'number' && data['resCode'] !== successCode
    ? 'refused'
    : undefined;
}
