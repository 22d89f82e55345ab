import { useMemo, useState } from 'react';
import type { Id } from '@contract/base';
import { toggledSet } from '@/common/lists';

export interface Selection<Row> {
  /** In the order in which they were picked, and only those that are listed: nothing unseen is acted on. */
  records: readonly Row[];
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

/** The picked records of a list. `idKey` names the member that tells them apart. */
export function useSelection<Key extends string, Row extends Record<Key, Id>>(
  rows: readonly Row[],
  idKey: Key,
): Selection<Row> {
  const [ids, setIds] = useState<ReadonlySet<Id>>(new Set());
  const byId = useMemo(() => new Map<Id, Row>(rows.map((row) => [row[idKey], row])), [rows, idKey]);
  return useMemo(() => {
    const records = [...ids].flatMap((id) => byId.get(id) ?? []);
    return {
      records,
      all: records.length > 0 && records.length === byId.size,
      has: (id) => ids.has(id),
      toggle: (id) => setIds((before) => toggledSet(before, id)),
      selectOnly: (id) => setIds(new Set([id])),
      select: (picked) => setIds(new Set(picked)),
      selectAll: () => setIds(new Set(byId.keys())),
      clear: () => setIds(new Set()),
      keepListed(loaded) {
        const listed = new Set<Id>(loaded.map((row) => row[idKey]));
        setIds((before) => new Set([...before].filter((id) => listed.has(id))));
      },
    };
  }, [ids, byId, idKey]);
}
