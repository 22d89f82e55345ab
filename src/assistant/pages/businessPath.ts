/** The pages of the web front end that the chat may name by a relative path. */
import { accept, refuse, type Checked, type PageTarget } from './protocol';
import { hasControlCharacter } from './text';
import { parseUrl, PLACEHOLDER_ORIGIN, queryEntries, safeWebUrl } from './url';

const MAX_PATH_LENGTH = 4096;

type Rule = (value: string) => boolean;

/**
 * Takes 0 and 42 but not 042, and nothing above 9007199254740991, beyond which two ids could turn
 * into the same number.
 */
const isId: Rule = (value) => /^(0|[1-9]\d*)$/.test(value) && Number.isSafeInteger(Number(value));
const isDate: Rule = (value) => /^\d{4}-\d\d-\d\d$/.test(value);
const upTo = (length: number) => (value: string) => value.length <= length;
const isLink: Rule = (value) => !hasControlCharacter(value) && !value.includes('\\');

/** A page takes no key but its own, so a token or a password can't ride along. */
const PAGES = {
  'claim-detail.html': { required: { type: isId, id: isId } },
  'approval-claimdetail.html': { required: { 'path-id': isId } },
  'finance-detail.html': { required: { 'apr-id': isId } },
  'white-page.html': {
    required: { platform: upTo(256), destination: upTo(256) },
    optional: {
      header_id: isId,
      line_id: isId,
      dep_city: upTo(128),
      arr_city: upTo(128),
      start_date: isDate,
      end_date: isDate,
    },
  },
  'external-uri.html': { required: { uri: isLink } },
} satisfies Record<string, PageKeys>;

interface PageKeys {
  /**
   * These must all be present. Optional ones may be missing, but once given they must pass their
   * rule too.
   */
  required: Record<string, Rule>;
  optional?: Record<string, Rule>;
}

export interface BusinessPath {
  page: keyof typeof PAGES;
  query: Record<string, string>;
  /** The page's name and the query as it was written. */
  path: string;
}

/**
 * Only the table's own keys count, so an inherited name such as toString is no page.
 */
const isPage = (name: string): name is BusinessPath['page'] => Object.hasOwn(PAGES, name);

export function readBusinessPath(path: unknown): BusinessPath | undefined {
  if (typeof path !== 'string' || path.length > MAX_PATH_LENGTH || hasControlCharacter(path)) return undefined;
  // A path that parses without a base carries a scheme of its own and isn't relative.
  const isRelative = !/^\s*\/|\\|#|:\/\//.test(path) && !parseUrl(path);
  const parsed = isRelative ? parseUrl(path, PLACEHOLDER_ORIGIN) : undefined;
  const page = parsed?.pathname.slice(1) ?? '';
  // The origin is compared after parsing, so a path that led away from the placeholder is refused,
  // as is one that didn't parse.
  if (parsed?.origin !== PLACEHOLDER_ORIGIN || !isPage(page)) return undefined;

  const { required, optional }: PageKeys = PAGES[page];
  const rules = new Map(Object.entries({ ...required, ...optional }));
  const entries = queryEntries(parsed);
  const query = Object.fromEntries(entries);
  // Each key must be known, with a value that isn't empty and passes its rule.
  // claim-detail.html?type=1&id=42 is sound. With a second id there are three entries but two
  // keys, so it is refused, as it is without the type.
  const isSound =
    entries.every(([key, value]) => value && rules.get(key)?.(value)) &&
    entries.length === Object.keys(query).length &&
    Object.keys(required).every((key) => key in query);
  return isSound ? { page, query, path: page + parsed.search } : undefined;
}

export function validateBusinessPath(path: unknown): Checked<string> {
  const read = readBusinessPath(path);
  return read ? accept(read.path) : refuse('page.unsupported');
}

const FRONT_END = '/webfront/';

/** The business path that a link to the company's own web front end stands for. */
export function resolvePageLink(url: unknown, baseUrl: string): PageTarget | undefined {
  const link = safeWebUrl(url).ok ? parseUrl(url) : undefined;
  // The whole origin must match, so another scheme or port on the same host is not the company's
  // front end.
  if (!link || link.origin !== parseUrl(baseUrl)?.origin || !link.pathname.startsWith(FRONT_END)) return undefined;
  // From /webfront/claim-detail.html?type=1&id=42 the first ten characters are cut, and the rest
  // must pass as a business path. A fragment is left out, as only the path and the query are
  // joined.
  const checked = validateBusinessPath(link.pathname.slice(FRONT_END.length) + link.search);
  return checked.ok ? { kind: 'vantora', path: checked.value } : undefined;
}
