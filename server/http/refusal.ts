/*
 * Lets a request be refused from deep inside the logic by throwing an error that carries an HTTP
 * status and its wording in both languages. The language is picked only when `body` builds the
 * reply, so the throwing code need not know the caller's.
 */
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { Language } from '../language';
import { sayIn } from '../language';

const NEED_REFRESH_CODE = 13;

/** Thrown by the company's logic where a request cannot be carried out. */
export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    english: string,
    private readonly chinese: string = english,
    private readonly extra: object = {},
  ) {
    super(english);
  }

  body(language: Language): object {
    const detail = sayIn[language](this.message, this.chinese);
    // `extra` is spread last and so can replace a member: `changedMeanwhile` answers with
    // `resCode` 13 instead of 400 * 1000 = 400000.
    return { resCode: this.status * 1000, resMsg: detail, detail, ...this.extra };
  }
}

export const badRequest = (english: string, chinese?: string) => new Refusal(400, english, chinese);

export const forbidden = () => new Refusal(403, 'You are not allowed to do this.', '您无权执行此操作。');

export const notFound = () => new Refusal(404, 'This record does not exist any more.', '该记录已不存在。');

export const signInExpired = () => new Refusal(401, 'Please sign in again.', '请重新登录。');

export const changedMeanwhile = () =>
  new Refusal(400, 'The document has been changed meanwhile. Please refresh it.', '单据已被修改，请刷新后重试。', {
    resCode: NEED_REFRESH_CODE,
    title: 'Error_Need_Refresh',
  });
