/** Small list helpers. None of them changes the list it is given. */

/** A copy sorted by rising rank; a later rank decides only between items that the earlier ones leave equal. */
export function sortedBy<Item>(items: readonly Item[], ...ranks: ((item: Item) => number)[]): Item[] {
  return [...items].sort((one, other) => ranks.reduce((order, rank) => order || rank(one) - rank(other), 0));
}

/** The items by key; keys and items keep the order of their first appearance. */
export function groupBy<Item, Key>(items: readonly Item[], keyOf: (item: Item) => Key): Map<Key, [Item, ...Item[]]> {
  const groups = new Map<Key, [Item, ...Item[]]>();
  for (const item of items) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

export function unique<Item>(items: readonly Item[]): Item[] {
  return [...new Set(items)];
}

/** The first item of each id. An id that came as a number equals the same one as a text. */
export function uniqueBy<Item>(items: readonly Item[], idOf: (item: Item) => unknown): Item[] {
  const seen = new Set<string>();
  return items.filter((item) => {
    const id = String(idOf(item));
    return !seen.has(id) && seen.add(id);
  });
}

/** A copy of the set without the key if it held it, and with it if it didn't. */
export function toggledSet<Key>(keys: ReadonlySet<Key> | undefined, key: Key): Set<Key> {
  const copy = new Set(keys);
  return copy.delete(key) ? copy : copy.add(key);
}
