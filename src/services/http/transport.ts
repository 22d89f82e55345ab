/*
 * Sends a completed request through axios and puts both outcomes into the client's own shapes. An
 * answer of any status comes back with its headers as plain text under lower-case names, for the
 * caller to judge. Whatever is thrown passes through `toFailure` and leaves as a `RequestFailure`.
 */
import type { HttpAnswer, HttpMethod } from '@contract/server';
import axios, { AxiosError, isAxiosError } from 'axios';
import type { Headers } from './headers';
import { RequestFailure } from './RequestFailure';

/** A request with nothing left to add. */
export interface OutgoingRequest {
  method: HttpMethod;
  url: string;
  headers: Headers;
  body?: string;
  timeout: number;
}

/** Resolves with whatever the server answers, at any status; rejects only when there is no answer. */
export type Transport = <Body>(request: OutgoingRequest) => Promise<HttpAnswer<Body>>;

function toFailure(error: unknown): RequestFailure {
  if (!isAxiosError(error)) return new RequestFailure('other', error instanceof Error ? error.message : String(error));
  if (error.code === AxiosError.ETIMEDOUT) return new RequestFailure('timeout', error.message);
  return new RequestFailure(error.request ? 'network' : 'other', error.message);
}

export const sendOverNetwork: Transport = async ({ method, url, headers, body, timeout }) => {
  try {
    // The empty `transformRequest` lets the body leave as the very text that was hashed. Without
    // `clarifyTimeoutError` a timeout would carry axios's general abort code and be taken for a
    // network failure.
    const response = await axios.request({
      method,
      url,
      headers,
      timeout,
      data: body,
      transformRequest: [],
      validateStatus: null,
      transitional: { clarifyTimeoutError: true },
    });
    const answerHeaders = Object.entries(response.headers).map(([name, value]) => [name.toLowerCase(), String(value)]);
    return {
      status: response.status,
      statusText: response.statusText,
      data: response.data,
      headers: Object.fromEntries(answerHeaders),
    };
  } catch (error) {
    throw toFailure(error);
  }
};
