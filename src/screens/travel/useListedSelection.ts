import { useMemo } from 'react';
import type { Id } from '@contract/base';
import type { LoadKind, PagerState } from '@/services/lists/Pager';
import { useSelection } from '@/services/lists/useSelection';

interface ListedSelectionOptions {
  /** Never picked, though listed. */
  taken?: readonly Id[];
  /** Off for a list that takes one record, which must be in sight. */
  gathers?: boolean;
}

/** A selection that outlives searches and reloads. Hand each answer to `follow`. */
export function useListedSelection<Key extends string, Row extends Record<Key, Id>>(
  rows: readonly Row[],
  idKey: Key,
  { taken, gathers = true }: ListedSelectionOptions = {},
) {
  const free = useMemo(() => rows.filter((row) => !taken?.includes(row[idKey])), [rows, idKey, taken]);
  const selection = useSelection(free, idKey, { gathers });

  /** Forgets what has been used elsewhere: the whole list lacks it, or a look at the same pages misses it. */
  function follow(answer: PagerState<Row>, kind: LoadKind, conditions: object) {
    const isWhole = !answer.hasMore && Object.values(conditions).every((value) => value === undefined);
    if (isWhole || kind === 'reread') selection.keepListed(answer.rows);
  }
  return { selection, follow };
}
