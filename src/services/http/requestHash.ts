/*
 * Computes a short checksum of a request from its method, canonical address, token and body. Both
 * ends have to feed in the same bytes in the same order, so the query is normalised before it is
 * joined with the rest. `requestHash` expects a finished request, because a later change to
 * address or body would no longer match.
 */
import type { OutgoingRequest } from './transport';

const HASHED_BODY_BYTES = 1024;
const FNV_OFFSET = 0x811c9dc5;
const FNV_PRIME = 0x01000193;

const utf8 = (text: string) => new TextEncoder().encode(text);

function compareBytes(one: string, other: string): number {
  const [left, right] = [utf8(one), utf8(other)];
  for (const [index, byte] of left.entries()) {
    const rival = right[index];
    if (byte !== rival) return rival === undefined ? 1 : byte - rival;
  }
  return left.length - right.length;
}

/** Path and query in the one spelling that client and server agree on: decoded, sorted, without the cache-buster. */
export function canonicalTarget(address: string): string {
  const rest = /^(?:https?:\/\/|(?!https?:\/\/))[^\s/]+\/(.*)$/is.exec(address)?.[1];
  if (rest === undefined) return '';
  const [path, query = ''] = rest.split('?');
  const pairs = query
    .split('&')
    .map((item) => {
      // Splits before decoding, so an encoded `&` or `=` stays part of its value.
      const [name = '', value = ''] = item.split('=').map(decodeURIComponent);
      return { name, value };
    })
    .filter(({ name, value }) => value !== '' && name !== '_')
    .sort((one, other) => compareBytes(one.name, other.name) || compareBytes(one.value, other.value))
    .map(({ name, value }) => `${name}=${value}`);
  return pairs.length > 0 ? `/${path}?${pairs.join('&')}` : `/${path}`;
}

function hashedBody({ method, headers, body }: OutgoingRequest): Uint8Array | [] {
  const contentType = headers['content-type'];
  const isJson = !contentType || contentType.includes('application/json');
  return body && method !== 'GET' && isJson ? utf8(body).subarray(0, HASHED_BODY_BYTES) : [];
}

/** The value of "X-Request-Hash": 32-bit FNV-1a over method, target, token and the start of a JSON body. */
export function requestHash(request: OutgoingRequest, token: string): string {
  const bytes = [...utf8(request.method + canonicalTarget(request.url) + token), ...hashedBody(request)];
  // `Math.imul` keeps the low 32 bits exact, which a plain product beyond 2^53 could lose.
  const hash = bytes.reduce((sum, byte) => Math.imul(sum ^ byte, FNV_PRIME), FNV_OFFSET);
  // The sum may be negative: -1 becomes 4294967295 and so "ffffffff", while 255 is padded to
  // "000000ff".
  return (hash >>> 0).toString(16).padStart(8, '0');
}
