/*
 * Holds a value outside React and lets components follow it. A set stores the value and then calls
 * the listeners, whereupon useObserved reads it again through get.
 */
import { useSyncExternalStore } from 'react';

export interface Observable<Value> {
  get(): Value;
  /**
   * Needs a new object or array for each change: React compares snapshots with Object.is, so one
   * altered in place causes no redraw.
   */
  set(value: Value): void;
  subscribe(listener: () => void): () => void;
}

/** A value that native calls set and the host's components follow. */
export function observable<Value>(initial: Value): Observable<Value> {
  let current = initial;
  const listeners = new Set<() => void>();
  return {
    get: () => current,
    set(value) {
      current = value;
      listeners.forEach((listener) => listener());
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

export const useObserved = <Value>({ subscribe, get }: Observable<Value>) => useSyncExternalStore(subscribe, get);
