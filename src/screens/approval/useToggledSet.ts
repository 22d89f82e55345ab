import { useState } from 'react';
import { toggledSet } from '@/common/lists';

/** The keys of what the user has folded in or out; empty at first. */
export function useToggledSet<Key>(): [keys: ReadonlySet<Key>, toggle: (key: Key) => void] {
  const [keys, setKeys] = useState<ReadonlySet<Key>>(new Set());
  return [keys, (key) => setKeys((before) => toggledSet(before, key))];
}
