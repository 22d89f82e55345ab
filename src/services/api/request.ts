/**
 * What all endpoint functions share. Each sends one request and returns its promise: it resolves with
 * the answer `{status, data, headers}` and catches nothing. A refusal and an answer that can't be read reject too.
 */
import type { HttpMethod, HttpRequest, ServerReply } from '@contract/server';
import { getAjax } from '../engine/data';

type Extras = Pick<HttpRequest, 'params' | 'timeout' | 'allows' | 'successCode'>;

/** A body as the value itself or as its JSON text. */
export type Json<Body = object> = Body | string;

export function parsed<Body extends object>(body: Json<Body>): Body {
  return typeof body === 'string' ? JSON.parse(body) : body;
}

/** Reports and mails are dated in UTC+8, given in minutes. */
export const COMPANY_TIME_ZONE = 480;

function verbs<Usual>(root: string, common?: Extras) {
  const call = async <Body>(method: HttpMethod, path: string, rest: Partial<HttpRequest>) =>
    getAjax()<Body>({ method, url: root + path, ...common, ...rest });
  const withBody =
    (method: HttpMethod) =>
    <Body = Usual>(path: string, data?: object, extras?: Extras) =>
      call<Body>(method, path, { data, ...extras });
  return {
    get: <Body = Usual>(path: string, params?: object, extras?: Extras) =>
      call<Body>('GET', path, { params, ...extras }),
    post: withBody('POST'),
    put: withBody('PUT'),
    delete: withBody('DELETE'),
  };
}

/** `unread` is for operations of which only success or failure counts, so that a bare "OK" will do as their answer. */
const service = (root: string) => ({ ...verbs<ServerReply>(root), unread: verbs<unknown>(root, { allows: 'text' }) });

export const documentService = service('iTallyCraftDesk/api/v1/');
export const productService = service('productapi/');
export const mobileService = service('miniapi/');
export const partnerService = service('third/');

/** The one-time token with which a request passes after a sensitive-word warning. */
export function confirmation(confirmation_token?: string | null): { confirmation_token?: string } {
  return confirmation_token ? { confirmation_token } : {};
}
