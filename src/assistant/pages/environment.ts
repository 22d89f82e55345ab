/** Tells the chat page where the user is, without anything that could sign somebody in. */
import { ENVIRONMENT_NAMESPACE, NAVIGATION_VERSION } from './protocol';
import { withoutControlCharacters } from './text';
import {
  isPlainWebAddress,
  parseUrl,
  PLACEHOLDER_ORIGIN,
  queryEntries,
  serializeUrl,
  writeEntry,
  type ParsedUrl,
  type QueryEntry,
} from './url';

export interface EnvironmentReport {
  title: string;
  route: string;
  embeddedView: { state: 'open'; kind: 'web'; title: string; route: string; loaded: boolean } | { state: 'closed' };
}

/**
 * These are counts of UTF-16 code units, except entries, which counts query entries. routeRead
 * bounds what is parsed, route what is reported.
 */
const LIMITS = { title: 256, routeRead: 1024, route: 512, entries: 8, key: 128, value: 64 };
const SENSITIVE = /token|auth|secret|password|cookie|userinfo/i;

const cleaned = (text: unknown, length: number) =>
  typeof text === 'string' ? withoutControlCharacters(text).slice(0, length) : '';

const withoutLeadingSlashes = (path: string) => path.replace(/^\/+/, '');

function withHarmlessQuery(base: string, parsed: ParsedUrl): string {
  // Control characters go before the key is tested, so one placed inside a word can't hide it from
  // the pattern. Sorting makes the report independent of the order in the address.
  const entries = queryEntries(parsed)
    .map(([key, value]): QueryEntry => [cleaned(key, LIMITS.key), cleaned(value, LIMITS.value)])
    .filter(([key]) => key && !SENSITIVE.test(key))
    .sort(([key, value], [otherKey, otherValue]) => key.localeCompare(otherKey) || value.localeCompare(otherValue))
    .slice(0, LIMITS.entries);
  let route = base;
  for (const [index, entry] of entries.entries()) {
    const longer = `${route}${index === 0 ? '?' : '&'}${writeEntry(entry)}`;
    // An entry is added whole or not at all, so no percent escape is cut in two. The final slice
    // matters only for a base that is too long by itself.
    if (longer.length > LIMITS.route) break;
    route = longer;
  }
  return route.slice(0, LIMITS.route);
}

export function sanitizeRoute(route: unknown): string {
  const text = cleaned(route, LIMITS.routeRead);
  const [path = ''] = text.split(/[?#]/);
  // Tests the text up to the first equals sign, for a bare "token=abc" that has no question mark.
  // Without an equals sign indexOf gives -1, and the slice is empty.
  if (!text || SENSITIVE.test(path.slice(0, path.indexOf('=') + 1))) return '';

  const absolute = parseUrl(text);
  // The empty list leaves the query out of the base, as it is added back filtered.
  if (absolute) return isPlainWebAddress(absolute) ? withHarmlessQuery(serializeUrl(absolute, []), absolute) : '';
  const relative = parseUrl(text, PLACEHOLDER_ORIGIN);
  if (relative) return withHarmlessQuery(withoutLeadingSlashes(relative.pathname), relative);
  // Reached by text that has no readable host, such as "//[x", which is reported as "[x".
  return withoutLeadingSlashes(path).slice(0, LIMITS.route);
}

/**
 * Builds new objects field by field, so further properties of the input don't travel to the chat
 * page.
 */
function sanitizeEnvironment({ title, route, embeddedView: view }: EnvironmentReport): EnvironmentReport {
  return {
    title: cleaned(title, LIMITS.title),
    route: sanitizeRoute(route),
    embeddedView:
      view.state === 'open'
        ? {
            state: 'open',
            kind: 'web',
            title: cleaned(view.title, LIMITS.title),
            route: sanitizeRoute(view.route),
            loaded: view.loaded,
          }
        : { state: 'closed' },
  };
}

export function createEnvironmentEnvelope(input: EnvironmentReport) {
  return { namespace: ENVIRONMENT_NAMESPACE, version: NAVIGATION_VERSION, payload: sanitizeEnvironment(input) };
}
