import { useState } from 'react';

/** The keys of what the user has folded in or out; empty at first. */
export function useToggledSet<Key>(): [keys: ReadonlySet<Key>, toggle: (key: Key) => void] {
  const [keys, setKeys] = useState<ReadonlySet<Key>>(new Set());
  const toggle = (key: Key) =>
    setKeys((before) => {
      const after = new Set(before);
      if (!after.delete(key)) after.add(key);
      return after;
    });
  return [keys, toggle];
}
