import { useMemo, useState } from 'react';
import type { Id } from '@contract/base';

export interface Selection<Row> {
  /**
   * In the order in which they were picked, and only those that are listed: nothing unseen is acted on, unless the
   * selection may be gathered over several searches.
   */
  records: readonly Row[];
  /** All that is listed is picked. */
  all: boolean;
  has(id: Id): boolean;
  toggle(id: Id): void;
  /** For a list that takes one record at most. */
  selectOnly(id: Id): void;
  /** In place of what is picked, in this order. */
  select(ids: Iterable<Id>): void;
  selectAll(): void;
  clear(): void;
  /** Forgets the records that a load has not brought again, so that they don't return selected. */
  keepListed(rows: readonly Row[]): void;
}

interface SelectionOptions {
  /** Picks stay, and are acted on, while a search shows other rows. */
  gathers?: boolean;
  /** Never picked, though listed. */
  taken?: readonly Id[];
}

/** The picked records of a list. `idKey` names the member that tells them apart. */
export function useSelection<Key extends string, Row extends Record<Key, Id>>(
  rows: readonly Row[],
  idKey: Key,
  { gathers = false, taken }: SelectionOptions = {},
): Selection<Row> {
  /** The picked ids, each with the row that it had then. */
  const [picked, setPicked] = useState<ReadonlyMap<Id, Row | undefined>>(new Map());
  const byId = useMemo(() => {
    const free = rows.filter((row) => !taken?.includes(row[idKey]));
    return new Map<Id, Row>(free.map((row) => [row[idKey], row]));
  }, [rows, idKey, taken]);
  return useMemo(() => {
    const pick = (ids: Iterable<Id>) => setPicked(new Map([...ids].map((id) => [id, byId.get(id)])));
    return {
      records: [...picked].flatMap(([id, row]) => byId.get(id) ?? ((gathers && row) || [])),
      all: byId.size > 0 && [...byId.keys()].every((id) => picked.has(id)),
      has: (id) => picked.has(id),
      toggle: (id) =>
        setPicked((before) => {
          const after = new Map(before);
          if (!after.delete(id)) after.set(id, byId.get(id));
          return after;
        }),
      selectOnly: (id) => pick([id]),
      select: pick,
      selectAll: () => setPicked((before) => new Map([...(gathers ? before : []), ...byId])),
      clear: () => pick([]),
      keepListed(loaded) {
        const listed = new Set<Id>(loaded.map((row) => row[idKey]));
        setPicked((before) => new Map([...before].filter(([id]) => listed.has(id))));
      },
    };
  }, [picked, byId, idKey, gathers]);
}
