/** These belong to the connection and are the transport's to set. */
const CONNECTION_HEADERS = new Set([
  'host',
  'content-length',
  'connection',
  'transfer-encoding',
  'content-encoding',
  'keep-alive',
  'proxy-authenticate',
  'proxy-authorization',
  'te',
  'trailer',
  'upgrade',
]);

export type Headers = Record<string, string>;

/** The headers with lower-case names, without those that have no value or belong to the connection. */
export function sanitizeHeaders(headers: Record<string, string | null | undefined> | undefined): Headers | undefined {
  if (!headers) return undefined;
  const kept: Headers = {};
  for (const [givenName, value] of Object.entries(headers)) {
    const name = givenName.toLowerCase();
    if (value !== null && value !== undefined && !CONNECTION_HEADERS.has(name)) kept[name] = value;
  }
  return kept;
}

export function sameHeaders(one: Headers = {}, other: Headers = {}): boolean {
  const names = Object.keys(one);
  return names.length === Object.keys(other).length && names.every((name) => one[name] === other[name]);
}

export function languageHeaders(lang: string): Headers {
  const tag = lang.replace('_', '-');
  const dash = tag.indexOf('-');
  const family = dash > 0 ? `,${tag.slice(0, dash)};q=0.8` : '';
  return { 'accept-language': `${tag}${family},*;q=0.2`, locale: lang };
}
