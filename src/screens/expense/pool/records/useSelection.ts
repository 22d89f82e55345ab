import { useMemo, useState } from 'react';
import { toggledSet } from '@/common/lists';
import { idsOf, type ListedExpense } from '../pool';

export interface Selection {
  /** In the order in which they were picked, and only those that are listed: nothing unseen is acted on. */
  records: readonly ListedExpense[];
  all: boolean;
  has(id: number): boolean;
  toggle(id: number): void;
  selectAll(): void;
  clear(): void;
  /** Forgets the records that a load has not brought again, so that they don't return selected. */
  keepListed(rows: readonly ListedExpense[]): void;
}

export function useSelection(rows: readonly ListedExpense[]): Selection {
  const [ids, setIds] = useState<ReadonlySet<number>>(new Set());
  const byId = useMemo(() => new Map(rows.map((row) => [row.expense_id, row])), [rows]);
  return useMemo(() => {
    const records = [...ids].flatMap((id) => byId.get(id) ?? []);
    return {
      records,
      all: records.length > 0 && records.length === byId.size,
      has: (id) => ids.has(id),
      toggle: (id) => setIds((before) => toggledSet(before, id)),
      selectAll: () => setIds(new Set(byId.keys())),
      clear: () => setIds(new Set()),
      keepListed(loaded) {
        const listed = new Set(idsOf(loaded));
        setIds((before) => new Set([...before].filter((id) => listed.has(id))));
      },
    };
  }, [ids, byId]);
}
