/** Guarded readers for whatever comes from outside. None of them throws. */
import type { UnknownRecord } from '@contract/base';

/** The value of a JSON text; undefined for a broken text and for anything that is no text. */
export function parseJson(text: unknown): unknown {
  if (typeof text !== 'string') return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** True for a record, false for lists and null. */
export function isRecord(value: unknown): value is UnknownRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Neither null nor undefined; 0, false and the empty text are present. */
export function isPresent<T>(value: T): value is NonNullable<T> {
  return value !== null && value !== undefined;
}

export function isNonEmptyText(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}

export function isYes(flag: unknown): boolean {
  return flag === 'Y';
}

function decoded(value: unknown): unknown {
  return typeof value === 'string' ? parseJson(value) : value;
}

/** A record, given as such or as JSON text; otherwise an empty one. */
export function asRecord(value: unknown): UnknownRecord {
  const record = decoded(value);
  return isRecord(record) ? record : {};
}

/** A list, given as such or as JSON text; otherwise an empty one. The items are not checked. */
export function asList<Item = unknown>(value: readonly Item[] | string | null | undefined): Item[];
export function asList<Item = unknown>(value: unknown): Item[];
export function asList(value: unknown): unknown[] {
  const list = decoded(value);
  return Array.isArray(list) ? list : [];
}

/** Like `asList`, without the items that are no records. */
export function asRecords<Item extends object = UnknownRecord>(
  value: readonly Item[] | string | null | undefined,
): Item[];
export function asRecords<Item extends object = UnknownRecord>(value: unknown): Item[];
export function asRecords(value: unknown): UnknownRecord[] {
  return asList(value).filter(isRecord);
}

/** A text as it is, a number written out; otherwise the empty text. */
export function asText(value: unknown): string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' && Number.isFinite(value) ? String(value) : '';
}

const DECIMAL_TEXT = /^[+-]?(\d+(\.\d*)?|\.\d+)(e[+-]?\d+)?$/i;

/** A finite number, given as such or as decimal text; otherwise undefined. */
export function asNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' && DECIMAL_TEXT.test(value.trim()) ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
}

/** The numbers among the values, each read like `asNumber`. */
export function asNumbers(values: readonly unknown[]): number[] {
  return values.map(asNumber).filter(isPresent);
}

/** Whether two ids, each a number or a text, name the same record. A missing id equals nothing. */
export function sameId(one: unknown, other: unknown): boolean {
  const text = asText(one);
  return text !== '' && text === asText(other);
}

const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : (value ?? ''));

/**
 * Whether a value as it was entered and as a server holds it are the same: a number that was typed may still be a text, a
 * server may trim a text, and what was emptied may be left out.
 */
function sameValue(one: unknown, other: unknown): boolean {
  if (trimmed(one) === trimmed(other)) return true;
  return typeof one !== typeof other && isPresent(asNumber(one)) && asNumber(one) === asNumber(other);
}

/** Like `sameValue`, and records and lists go by what they hold. */
export function sameContent(one: unknown, other: unknown): boolean {
  if (sameValue(one, other)) return true;
  const holders = [one, other].filter((value) => trimmed(value) !== '');
  if (!holders.every((value) => typeof value === 'object')) return false;
  const names = new Set(holders.flatMap((holder) => Object.keys(holder as object)));
  return [...names].every((name) => sameContent(memberOf(one, name), memberOf(other, name)));
}

/** The member of a record or list; never one that it only inherits, such as "constructor". */
export function memberOf(holder: unknown, name: string): unknown {
  if (typeof holder !== 'object' || holder === null || !Object.hasOwn(holder, name)) return undefined;
  return Reflect.get(holder, name);
}

/**
 * The value at a path such as "a/b/1". With `readJsonTexts`, a text that is stepped through is read
 * as JSON first; the final value is returned as it is.
 */
export function valueOnPath(record: unknown, path: unknown, readJsonTexts = false): unknown {
  if (typeof record !== 'object' || record === null || typeof path !== 'string') return undefined;
  let value: unknown = record;
  for (const segment of path.split('/').filter(Boolean)) {
    value = memberOf(readJsonTexts ? decoded(value) : value, segment);
  }
  return value;
}
