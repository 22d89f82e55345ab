/** The user's preferences: the `user_interface` profile, which the server stores and replaces as one text. */
import type { UserInterface } from '@contract/api/profile';
import { asRecord, isYes } from '@/common/json';
import { onOpening } from '@/common/opening';
import { ignoreFailure } from '@/common/promises';
import { store, useAppSelector, type AppState } from '@/store';
import { updateProfileCodeAction } from '@/store/actions';
import { fetchProfileCode, fetchUserInterface, updateUserInterface } from './api/profile';
import { readFirst } from './sending';

export interface SortOption {
  /** The profile key again. */
  section: string;
  value: string;
  value_meaning: string;
}

/** A preference with the values that it can take. */
export interface SortConfigSection {
  title: string;
  /** The key of the `user_interface` profile that stores the choice. */
  key: string;
  data: SortOption[];
  /** Until a choice is stored the order is the server's own, so no option may be shown as chosen. */
  startsUnchosen?: boolean;
}

const NO_PREFERENCES: UserInterface = {};

function selectPreferences(state: AppState): UserInterface {
  return state.baseDataReducer.profile.user_interface ?? NO_PREFERENCES;
}

export function getPreferences(): UserInterface {
  return selectPreferences(store.getState());
}

/** Whether the user has turned off the chips of the filter bars. */
export const areFilterChipsOff = () => isYes(getPreferences()['disable_mobile_base_filter']);

export function usePreferences(): UserInterface {
  return useAppSelector(selectPreferences);
}

let underWay: Promise<unknown> = Promise.resolve();
let lastSave = underWay;
onOpening(() => {
  underWay = lastSave = Promise.resolve();
});

/** Resolves when the loads and saves that were asked for so far have ended, well or not. */
export function preferencesSettled(): Promise<unknown> {
  return underWay;
}

/** A save has its turn alone; else the later of two saves would drop the change of the earlier. */
function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
  const turn = underWay.then(work);
  underWay = lastSave = turn.catch(ignoreFailure);
  return turn;
}

/** Loads wait for saves, but not for each other. */
function load(fetchEntries: typeof fetchProfileCode): Promise<void> {
  const loaded = lastSave.then(async () => void store.dispatch(updateProfileCodeAction(await fetchEntries())));
  underWay = Promise.allSettled([underWay, loaded]).then(() => undefined);
  return loaded;
}

/** Loads the company's settings, the invoice settings and the preferences into the store. */
export function refreshProfile(): Promise<void> {
  return load(fetchProfileCode);
}

/** Loads the preferences alone into the store. */
export function refreshPreferences(): Promise<void> {
  return load(fetchUserInterface);
}

/**
 * Lays `changes` over the preferences as the server has them now, writes them back and puts them
 * into the store. When they cannot be read it rejects, and nothing is written. `alongside` is a write that goes out
 * with theirs.
 */
export function savePreferences(changes: UserInterface, alongside?: () => Promise<unknown>): Promise<UserInterface> {
  return inTurn(async () => {
    const [stored] = await readFirst(fetchUserInterface());
    const merged = { ...asRecord(stored?.value), ...changes };
    const value = JSON.stringify(merged);
    await Promise.all([updateUserInterface(value), alongside?.()]);
    store.dispatch(updateProfileCodeAction([{ profile_code: 'user_interface', value }]));
    return merged;
  });
}
