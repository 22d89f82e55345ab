/** The forms that all requests to the company server and all of its answers share. */
import type { UnknownRecord } from './base';

/** The JSON body of an answer. */
export interface ServerReply<Data = unknown> {
  /** 200000: done. 10000: a page to open. 13, in a failed answer: changed meanwhile. */
  resCode: number;
  resMsg?: string;
  /** A refusal, and some successes, carry none. */
  data?: Data;
}

/** The body of an answer with a status outside 200-299. */
export interface FailureReply {
  resCode?: number;
  resMsg?: string;
  /** "Error_Need_Refresh" means the same as `resCode` 13. */
  title?: string;
  detail?: string;
  error?: string;
  data?: unknown;
}

/** A page to open: a form of `data` posted to `url` ("form", "post"), or else `url` itself. */
export interface ExternalPageReply extends ServerReply<UnknownRecord> {
  contentType?: string;
  url?: string;
}

export interface PageRequest {
  /** Counted from 1. */
  page_num: number;
  page_size: number;
}

export interface Page<Row> {
  page_info: Row[];
  total_count: number;
}

export type PagedReply<Row> = ServerReply<Page<Row>>;

/** A request for one page of a list, with the fields of the list's filter beside the paging. */
export interface ListQuery extends Partial<PageRequest> {
  sorts?: { field: string; order: string; alias?: string }[];
  [filterField: string]: unknown;
}

export type HttpMethod = 'GET' | 'POST' | 'PUT' | 'DELETE';

export interface HttpRequest {
  method?: HttpMethod;
  /** A path below the server root, or an absolute address. */
  url: string;
  params?: object;
  /** A record or list is sent as JSON, a text unchanged. */
  data?: unknown;
  /** In milliseconds. */
  timeout?: number;
  /** What the body of a success may be, beside JSON or nothing: plain text, or a web page too. */
  allows?: 'text' | 'page';
  /** The `resCode` of a success, where it isn't 200000. */
  successCode?: number;
}

export interface HttpAnswer<Body = ServerReply> {
  status: number;
  statusText?: string;
  data: Body;
  /** Names are in lower case. */
  headers: Record<string, string>;
}

/** Sends one request. It rejects unless the answer has a status from 200 to 299, can be read and is no refusal. */
export type Ajax = <Body = ServerReply>(request: HttpRequest) => Promise<HttpAnswer<Body>>;

export interface CachedAnswer {
  request: HttpRequest;
  /** The body to answer with, or an `Error` to reject with. */
  responseData: unknown;
}

export interface AjaxSettings {
  baseUrl?: string;
  lang?: string;
  token?: string;
  urlResolver?: (path: string) => unknown;
  headers?: Record<string, string>;
  hasCache?: boolean;
  cache?: Map<string, unknown>;
  doHash?: boolean;
}

/** The one HTTP client, as the data engine is handed it. */
export interface AjaxWrapper {
  getAjax(): Ajax;
  getLang(): string;
  setBaseUrl(address: string): void;
  setUrlResolver(resolver: AjaxSettings['urlResolver']): void;
  setLang(lang: string | undefined): void;
  setToken(token: string | undefined): void;
  setHeaders(headers: Record<string, string | null | undefined> | undefined): void;
  setCache(answers: CachedAnswer[]): void;
  setHash(enabled: boolean): void;
  clearCache(): void;
}
