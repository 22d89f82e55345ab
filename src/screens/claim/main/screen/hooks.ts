import { useRef, useSyncExternalStore } from 'react';
import { shallowEqual } from 'react-redux';
import type { ClaimScreen } from './types';

/** Draws the calling component again at every change of the screen. For the few parts that exist once. */
export function useScreenChanges(screen: ClaimScreen): void {
  useSyncExternalStore(screen.subscribe, screen.version);
}

/**
 * Draws the calling component again only when what `read` gives is no longer the same, member by member. For cells.
 * `read` must not make new lists, records or functions below the first level.
 */
export function useScreenValue<Value>(screen: ClaimScreen, read: (screen: ClaimScreen) => Value): Value {
  const last = useRef<{ value: Value }>(undefined);
  return useSyncExternalStore(screen.subscribe, () => {
    const value = read(screen);
    if (!last.current || !shallowEqual(last.current.value, value)) last.current = { value };
    return last.current.value;
  });
}
