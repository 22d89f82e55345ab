import { useEffect, useEffectEvent, useMemo } from 'react';
import type { Id } from '@contract/base';
import { useSelection } from '@/services/lists/useSelection';

/** A selection that forgets what a load no longer brings, and never holds what is `taken` already. */
export function useListedSelection<Key extends string, Row extends Record<Key, Id>>(
  rows: readonly Row[],
  idKey: Key,
  taken?: readonly Id[],
) {
  const free = useMemo(() => rows.filter((row) => !taken?.includes(row[idKey])), [rows, idKey, taken]);
  const selection = useSelection(free, idKey);
  const keepListed = useEffectEvent(selection.keepListed);
  useEffect(() => keepListed(free), [free]);
  return selection;
}
