import { useSyncExternalStore } from 'react';
import { useStore } from 'react-redux';
import type { AppState } from '.';

/** The whole store, for a short screen that works out all it shows from several slices. */
export function useStoreState(): AppState {
  const store = useStore<AppState>();
  return useSyncExternalStore(store.subscribe, store.getState);
}
