import { useSyncExternalStore } from 'react';
import { store, type AppState } from '.';

/** The whole store, for a short screen that works out all it shows from several slices. */
export function useStoreState(): AppState {
  return useSyncExternalStore(store.subscribe, store.getState);
}
