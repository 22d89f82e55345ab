/** The bridge reads addresses itself: what the platform's parser accepts differs between phones. */
import { accept, refuse, type Checked } from './protocol';
import { hasControlCharacter } from './text';

export type QueryEntry = [key: string, value: string];

/**
 * search and hash include their leading mark, or are empty when nothing follows it. host is the
 * hostname with any port that isn't the default. origin is the text "null" for schemes outside
 * DEFAULT_PORTS or without a host.
 */
export interface ParsedUrl {
  protocol: string;
  username: string;
  password: string;
  hostname: string;
  /** Empty for the scheme's default port. */
  port: string;
  host: string;
  origin: string;
  pathname: string;
  search: string;
  hash: string;
}

type Authority = Pick<ParsedUrl, 'username' | 'password' | 'hostname' | 'port'>;
type Place = Pick<ParsedUrl, 'pathname' | 'search' | 'hash'>;

/** For reading a relative text. It never leaves the client. */
export const PLACEHOLDER_ORIGIN = 'https://assistant.invalid';
const MAX_WEB_URL_LENGTH = 4096;

/**
 * Besides the ports, the keys decide which schemes get an origin and which are read as having a
 * host even without the two slashes.
 */
const DEFAULT_PORTS = new Map([
  ['http:', '80'],
  ['https:', '443'],
  ['ws:', '80'],
  ['wss:', '443'],
  ['ftp:', '21'],
]);
const NO_AUTHORITY: Authority = { username: '', password: '', hostname: '', port: '' };

/**
 * Splits at the first mark only, so "a=b=c" gives "a" and "b=c". Without the mark the second part
 * is empty.
 */
function splitAt(text: string, mark: string): [before: string, after: string] {
  const index = text.indexOf(mark);
  return index < 0 ? [text, ''] : [text.slice(0, index), text.slice(index + 1)];
}

function splitPlace(text: string): Place {
  // The fragment has to come off first, since a question mark after the # belongs to it: "p#a?b"
  // has no query.
  const [beforeFragment, fragment] = splitAt(text, '#');
  const [pathname, query] = splitAt(beforeFragment, '?');
  return { pathname, search: query && `?${query}`, hash: fragment && `#${fragment}` };
}

/**
 * For "/a/./b/../c" the list grows to a, b, loses b and ends as "/a/c". A ".." at the top pops an
 * empty list, so a path can't climb above the root.
 */
function resolveDots(path: string): string {
  const kept: string[] = [];
  for (const segment of path.replace(/^\//, '').split('/')) {
    if (segment === '..') kept.pop();
    else if (segment !== '.') kept.push(segment);
  }
  return `/${kept.join('/')}`;
}

function assemble(protocol: string, { username, password, hostname, port }: Authority, place: Place): ParsedUrl {
  const host = port ? `${hostname}:${port}` : hostname;
  const origin = host && DEFAULT_PORTS.has(protocol) ? `${protocol}//${host}` : 'null';
  // Without a host the path isn't a hierarchy, as in "tel:", and stays as written. The resolved
  // pathname must follow the spread of place, which would otherwise overwrite it.
  const pathname = host ? resolveDots(place.pathname) : place.pathname;
  return { protocol, username, password, hostname, port, host, origin, ...place, pathname };
}

function parseAuthorityAndPath(protocol: string, text: string): ParsedUrl | undefined {
  // The pattern also matches the end of the text, so end is never -1.
  const end = text.search(/[/?#]|$/);
  // Without an @ the index is -1: Math.max then gives empty user information, and at + 1 starts
  // the host at 0.
  const at = text.slice(0, end).lastIndexOf('@');
  const [username, password] = splitAt(text.slice(0, Math.max(at, 0)), ':');
  const hostAndPort = text.slice(at + 1, end);
  // An IPv6 address has colons of its own, so a bracketed host ends at its bracket and not at a
  // colon.
  const form = hostAndPort.startsWith('[') ? /^(\[[^\]]*\])(?::([^]*))?$/ : /^([^]*?)(?::([^:]*))?$/;
  const [, hostname, digits = ''] = form.exec(hostAndPort) ?? [];
  if (!hostname || !/^\d*$/.test(digits)) return undefined;
  // Strips leading zeros but keeps a last digit: "0443" becomes "443", "000" becomes "0".
  const number = digits.replace(/^0+(?=\d)/, '');
  const port = number === DEFAULT_PORTS.get(protocol) ? '' : number;
  return assemble(
    protocol,
    { username, password, hostname: hostname.toLowerCase(), port },
    splitPlace(text.slice(end)),
  );
}

/**
 * What the text leaves out comes from the base: "?n=2" keeps the path, and "#f" keeps path and
 * query. A text of bare marks gives undefined.
 */
function parseRelative(text: string, base: ParsedUrl): ParsedUrl | undefined {
  if (text.startsWith('//')) return parseAuthorityAndPath(base.protocol, text.slice(2));
  const { pathname, search, hash } = splitPlace(text);
  if (!(pathname || search || hash)) return undefined;
  if (!pathname) return assemble(base.protocol, base, { pathname: base.pathname, search: search || base.search, hash });
  // The folder runs up to the last slash, so "r" against "/p/q" becomes "/p/r".
  const folder = pathname.startsWith('/') ? '' : base.pathname.slice(0, base.pathname.lastIndexOf('/') + 1);
  return assemble(base.protocol, base, { pathname: folder + pathname, search, hash });
}

export function parseUrl(input: unknown, base?: string): ParsedUrl | undefined {
  const text = typeof input === 'string' ? input.trim() : '';
  const root = base === undefined ? undefined : parseUrl(base);
  // A base that can't be read, or has no host, makes the whole result undefined, even if the input
  // is absolute.
  if (!text || (base !== undefined && !root?.host)) return undefined;

  const protocol = /^[a-z][a-z\d+.-]*:/i.exec(text)?.[0].toLowerCase();
  if (!protocol) return root && parseRelative(text, root);
  const rest = text.slice(protocol.length);
  if (DEFAULT_PORTS.has(protocol)) return parseAuthorityAndPath(protocol, rest.replace(/^[/\\]+/, ''));
  if (rest.startsWith('//')) return parseAuthorityAndPath(protocol, rest.slice(2));
  return assemble(protocol, NO_AUTHORITY, splitPlace(rest));
}

function percentDecoded(text: string): string | undefined {
  try {
    return decodeURIComponent(text);
  } catch {
    // Callers differ on this case: queryEntries keeps the raw text, safeWebUrl refuses the
    // address.
    return undefined;
  }
}

export function queryEntries({ search }: ParsedUrl): QueryEntry[] {
  // The plus is replaced before decoding, so that an escaped one, %2B, remains a plus.
  const decoded = (part: string) => percentDecoded(part.replaceAll('+', ' ')) ?? part;
  const pieces = search.slice(1).split('&').filter(Boolean);
  return pieces.map((piece) => splitAt(piece, '=')).map(([key, value]) => [decoded(key), decoded(value)]);
}

/** Half a surrogate pair, as cutting a text may leave it, has no bytes in UTF-8. */
const wellFormed = (text: string) => text.replace(/[\ud800-\udfff]/gu, '\ufffd');

/**
 * encodeURIComponent throws on half a surrogate pair, so each part is repaired first.
 */
export const writeEntry = (entry: QueryEntry) => entry.map((part) => encodeURIComponent(wellFormed(part))).join('=');

/** Never writes the user information or the fragment. */
export function serializeUrl(parsed: ParsedUrl, entries = queryEntries(parsed)): string {
  const { protocol, host, pathname } = parsed;
  const query = entries.map(writeEntry).join('&');
  return `${protocol}${host && `//${host}`}${pathname}${query && `?${query}`}`;
}

export function isPlainWebAddress({ protocol, host, username, password }: ParsedUrl): boolean {
  return (protocol === 'http:' || protocol === 'https:') && host !== '' && !username && !password;
}

/** The canonical form of an address that the panel may load. Many a page keeps its route in the fragment. */
export function safeWebUrl(url: unknown): Checked<string> {
  // Applied to the address as written and as decoded, so an escaped line break is refused like a
  // plain one. A failed decoding arrives as undefined and is refused too.
  const isClean = (text?: string) => text !== undefined && !hasControlCharacter(text) && !/[\s\u0085\\]/.test(text);
  const isReadable =
    typeof url === 'string' && url.length <= MAX_WEB_URL_LENGTH && isClean(url) && isClean(percentDecoded(url));
  const parsed = isReadable ? parseUrl(url) : undefined;
  if (!parsed || !isPlainWebAddress(parsed) || queryEntries(parsed).some(([key, value]) => !key || !value))
    return refuse('page.invalid_target');
  // The fragment is added by hand, as written, because serializeUrl leaves it out.
  return accept(serializeUrl(parsed) + parsed.hash);
}
