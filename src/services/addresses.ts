/** Every address is built here, so that no value can break out of its place. */
import { originOf } from '@/common/pageScripts';

export function isAbsoluteAddress(address: string): boolean {
  return /^https?:\/\//i.test(address);
}

/** The token travels encrypted, or to where it goes anyway: the origin of one of the company's own roots. */
export function mayCarryToken(address: string, ownRoots: readonly string[]): boolean {
  const origin = originOf(address);
  return origin !== undefined && (origin.startsWith('https:') || ownRoots.map(originOf).includes(origin));
}

/** A script, inline data or a file of the phone. Whatever opens a link may first drop its blanks and line breaks. */
export function isUnsafeLink(address: string): boolean {
  return /^(javascript|data|file):/i.test(address.replace(/[\s\p{Cc}]/gu, ''));
}

/** A link for the system names the web or another app. */
export function isSystemLink(address: string): boolean {
  return /^[a-z][a-z\d+.-]*:/i.test(address) && !isUnsafeLink(address);
}

/** Joins with exactly one "/" between the two. */
export function joinAddress(root: string, path: string): string {
  return path ? `${root.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}` : root;
}

/** A path whose inserted values are percent-encoded: encodedPath`claims/${id}`. */
export function encodedPath(parts: TemplateStringsArray, ...values: (string | number)[]): string {
  return String.raw(parts, ...values.map(encodeURIComponent));
}

function queryValue(value: unknown): string {
  return encodeURIComponent(typeof value === 'object' ? JSON.stringify(value) : String(value));
}

/**
 * Appends the query to the very end of the address: after a "#/page" route it belongs to that route,
 * where the hosted pages look for it. Absent values are left out; a list repeats its name.
 */
export function withQuery(address: string, query: object = {}): string {
  const pairs = Object.entries(query).flatMap(([name, value]: [string, unknown]) =>
    [value]
      .flat()
      .filter((item) => item !== undefined && item !== null)
      .map((item) => `${encodeURIComponent(name)}=${queryValue(item)}`),
  );
  if (pairs.length === 0) return address;
  const lastPart = address.slice(address.lastIndexOf('#') + 1);
  return `${address}${lastPart.includes('?') ? '&' : '?'}${pairs.join('&')}`;
}

export function buildAddress(root: string, path: string, query?: object): string {
  return withQuery(joinAddress(root, path), query);
}
