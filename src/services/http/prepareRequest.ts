/*
 * Turns a caller's request into the complete one that the transport sends. The path is resolved
 * first, since whether it is absolute decides about base address and hash. Query and headers are
 * then built from the settings, and the hash comes last because it covers the finished address and
 * body. The parameters are returned as well, for failure reports.
 */
import type { AjaxSettings, HttpRequest } from '@contract/server';
import { isAbsoluteAddress, joinAddress, withQuery } from '../addresses';
import { languageHeaders } from './headers';
import { requestHash } from './requestHash';
import type { OutgoingRequest } from './transport';

const DEFAULT_TIMEOUT_MS = 30_000;

let lastCacheBuster = 0;

/** Strictly rising, also within one millisecond and when the clock goes back. */
function nextCacheBuster(): number {
  // With a last value of 1000 and a clock at 900 this gives 1001.
  lastCacheBuster = Math.max(Date.now(), lastCacheBuster + 1);
  return lastCacheBuster;
}

function resolvePath(path: string, resolver: AjaxSettings['urlResolver']): string {
  const resolved = resolver?.(path);
  return (typeof resolved === 'string' && resolved.trim()) || path;
}

function bodyText(data: unknown): string | undefined {
  if (data === undefined || data === null) return undefined;
  // Text passes as it is, so JSON the caller has already written is not quoted a second time.
  return typeof data === 'string' ? data : JSON.stringify(data);
}

/** Completes a caller's request with the address, language, token and hash that the settings ask for. */
export function prepareRequest(request: HttpRequest, settings: AjaxSettings): OutgoingRequest & { params: object } {
  const { baseUrl, lang, token } = settings;
  const method = request.method ?? 'GET';
  const path = resolvePath(request.url, settings.urlResolver);
  const base = isAbsoluteAddress(path) ? undefined : baseUrl;
  const body = bodyText(request.data);

  // Later entries win: the settings' language replaces a `locale` of the caller's.
  const params = {
    ...request.params,
    ...(lang && { locale: lang }),
    ...(method === 'GET' && { _: nextCacheBuster() }),
  };
  const outgoing: OutgoingRequest = {
    method,
    url: withQuery(base ? joinAddress(base, path) : path, params),
    headers: {
      ...(body !== undefined && { 'content-type': 'application/json' }),
      ...(lang && languageHeaders(lang)),
      ...(token && { authorization: `Bearer ${token}` }),
      ...settings.headers,
    },
    body,
    timeout: request.timeout ?? DEFAULT_TIMEOUT_MS,
  };
  if (settings.doHash && token && base) outgoing.headers['x-request-hash'] = requestHash(outgoing, token);
  return { ...outgoing, params };
}
