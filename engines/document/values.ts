import type { UnknownRecord } from '@contract/base';

export function isRecord(value: unknown): value is UnknownRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Nothing was entered. 0 and false are values. */
export function isBlank(value: unknown): boolean {
  if (typeof value === 'string') return value.trim() === '';
  return value === null || value === undefined || (Array.isArray(value) && value.length === 0);
}

const TYPED_NUMBER = /^[+-]?((\d+|\d{1,3}(,\d{3})+)(\.\d*)?|\.\d+)$/;

/** A number, or a text as people type numbers: "12.", ".5", "1,200.50". */
export function readNumber(value: unknown): number | undefined {
  if (typeof value === 'number') return Number.isFinite(value) ? value : undefined;
  if (typeof value !== 'string' || !TYPED_NUMBER.test(value.trim())) return undefined;
  return readNumber(Number(value.replaceAll(',', '')));
}

/** What a value counts for in a calculation. */
export const numberOf = (value: unknown): number => readNumber(value) ?? 0;

/** A record id; the server writes 0 for none. */
export const idOf = (value: unknown): number | undefined => readNumber(value) || undefined;

export const textOf = (value: unknown): string => (value === null || value === undefined ? '' : String(value));

/** The records of a list, or of its JSON text. Anything else holds none. */
export function recordsOf(value: unknown): UnknownRecord[] {
  if (typeof value !== 'string') return Array.isArray(value) ? value.filter(isRecord) : [];
  try {
    const parsed: unknown = JSON.parse(value);
    return Array.isArray(parsed) ? recordsOf(parsed) : [];
  } catch {
    return [];
  }
}

/** Those of the named members that hold a value. */
export function pickPresent(record: UnknownRecord, names: readonly string[]): UnknownRecord {
  return Object.fromEntries(names.filter((name) => !isBlank(record[name])).map((name) => [name, record[name]]));
}

export function omit(record: UnknownRecord, isLeftOut: (name: string) => boolean): UnknownRecord {
  return Object.fromEntries(Object.entries(record).filter(([name]) => !isLeftOut(name)));
}

export function groupBy<Item, Key>(items: readonly Item[], keyOf: (item: Item) => Key): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>();
  for (const item of items) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}
