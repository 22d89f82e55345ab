/**
 * What all endpoint functions share. Each sends one request and returns its promise: it resolves with
 * the answer `{status, data, headers}` and catches nothing; callers hand failures to `_NetworkError_`.
 */
import type { HttpAnswer, HttpRequest, ServerReply } from '@contract/server';
import { getAjax } from '../engine/data';

type Extras = Pick<HttpRequest, 'params' | 'timeout'>;

/** A body as the value itself or as its JSON text. */
export type Json<Body = object> = Body | string;

export function parsed<Body extends object>(body: Json<Body>): Body {
  return typeof body === 'string' ? JSON.parse(body) : body;
}

/** Reports and mails are dated in UTC+8, given in minutes. */
export const COMPANY_TIME_ZONE = 480;

async function send<Body>(request: HttpRequest): Promise<HttpAnswer<Body>> {
  return getAjax()<Body>(request);
}

function service(root: string) {
  const withBody =
    (method: 'POST' | 'PUT' | 'DELETE') =>
    <Body = ServerReply>(path: string, data?: object, extras?: Extras) =>
      send<Body>({ method, url: root + path, data, ...extras });
  return {
    get: <Body = ServerReply>(path: string, params?: object) => send<Body>({ method: 'GET', url: root + path, params }),
    post: withBody('POST'),
    put: withBody('PUT'),
    delete: withBody('DELETE'),
  };
}

export const documentService = service('iTallyCraftDesk/api/v1/');
export const productService = service('productapi/');
export const mobileService = service('miniapi/');
export const partnerService = service('third/');

export function bodyOf<Body>(answer: HttpAnswer<Body>): Body {
  return answer.data;
}

export function bodyOrEmpty<Item>(answer: HttpAnswer<Item[] | undefined>): Item[] {
  return answer.data || [];
}

export function payloadOrEmpty<Item>(answer: HttpAnswer<ServerReply<Item[]> | undefined>): Item[] {
  return answer.data?.data || [];
}

/** The one-time token with which a request passes after a sensitive-word warning. */
export function confirmation(confirmation_token?: string | null): { confirmation_token?: string } {
  return confirmation_token ? { confirmation_token } : {};
}
