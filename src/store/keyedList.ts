import type { Id, Maybe } from '@contract/base';
import type { KeyedList } from '@contract/config';
import { asRecords, isPresent } from '@/common/json';

export function emptyKeyedList<Item, Key extends Id = number>(): KeyedList<Item, Key> {
  return { list: [], hash: {} };
}

type KeyOf<Item, Key> = (item: Item) => Maybe<Key>;

/** Newer records replace older ones; an id keeps the place of its first arrival. Records without an id are skipped. */
export function mergeKeyedList<Item extends object, Key extends Id>(
  current: KeyedList<Item, Key>,
  incoming: Maybe<readonly Item[]>,
  keyOf: KeyOf<Item, Key>,
): KeyedList<Item, Key> {
  const items = asRecords(incoming);
  if (items.length === 0) return current;

  const merged = { list: [...current.list], hash: { ...current.hash } };
  for (const item of items) {
    const key = keyOf(item);
    if (!isPresent(key)) continue;
    if (!Object.hasOwn(merged.hash, key)) merged.list.push(key);
    merged.hash[key] = item;
  }
  return merged;
}

/** The records by their key, without those that have none. */
export function indexBy<Item extends object>(
  items: Maybe<readonly Item[]>,
  keyOf: KeyOf<Item, string>,
): Record<string, Item> {
  return Object.fromEntries(
    asRecords(items).flatMap((item) => {
      const key = keyOf(item);
      return key ? [[key, item]] : [];
    }),
  );
}
