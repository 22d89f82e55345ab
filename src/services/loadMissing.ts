import { store, type StoreAction } from '@/store';

/** A list or table of the store, and how to get the action that fills it. */
export type Need = [held: object, load: () => Promise<StoreAction>];

/** Fills those that are empty: all of them, or after a failure none. Answers whether any was empty. */
export async function loadMissing(needs: readonly Need[]): Promise<boolean> {
  const missing = needs.filter(([held]) => Object.keys(held).length === 0);
  for (const action of await Promise.all(missing.map(([, load]) => load()))) store.dispatch(action);
  return missing.length > 0;
}
