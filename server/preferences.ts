/*
 * Gives a user's preferences out of the shared state and creates them with defaults on first use.
 */
import type { Caller } from './http/call';
import type { Preferences } from './state';

/**
 * The type is part of the key because ids of different types may be equal. The id 7 and the text
 * '7' give the same key.
 */
export const favouriteKey = (type: string, id: string | number) => `${type}:${id}`;

export function preferencesOf({ state, userId }: Pick<Caller, 'state' | 'userId'>): Preferences {
  const preferences = state.preferences.get(userId) ?? {
    profiles: new Map([['user_interface', '{}']]),
    shortcuts: [],
    favourites: new Set(),
    noticeDismissed: false,
  };
  // Without this, changes that a caller makes to a newly created record would be lost.
  state.preferences.set(userId, preferences);
  return preferences;
}
