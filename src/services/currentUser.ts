/**
 * The signed-in user's record. It changes on the server only, and the store's copy follows by being read again. Its
 * lists are sent whole, so one that is built on an outdated copy would undo the change before it.
 */
import type { SignedInUser } from '@contract/people';
import { asRecords, isRecord } from '@/common/json';
import { onOpening } from '@/common/opening';
import { t } from '@/i18n';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import { findCurrentUser, updateCurrentUser } from './api/me';
import { clearWebConfigData } from './engine';
import { readFirst } from './sending';

let changesSent = 0;
let changesRead = 0;
onOpening(() => (changesRead = changesSent));

const storedUser = () => store.getState().baseDataReducer.user_data;

/** Also when the start could not load the record at all. */
export const isUserOutdated = () => changesRead < changesSent || storedUser().user_id === undefined;

/** Reads the record and stores it, unless a later state is stored already. */
export async function rereadUser(): Promise<SignedInUser> {
  const changesBefore = changesSent;
  const user = (await findCurrentUser()).data?.data;
  if (!isRecord(user)) throw new Error(t('MSG.ServerError'));
  if (changesBefore >= changesRead) {
    changesRead = changesBefore;
    store.dispatch(updateUserDataAction(user));
  }
  return storedUser();
}

/** The record with every change in it that was sent from here. */
export async function upToDateUser(): Promise<SignedInUser> {
  return isUserOutdated() ? rereadUser() : storedUser();
}

/** Wraps every request that changes the record. One that fails may have arrived all the same. */
export function changingUser<Answer>(request: Promise<Answer>): Promise<Answer> {
  return request.finally(() => {
    changesSent += 1;
    // Documents take the payee's accounts from the data engine.
    clearWebConfigData('user_account');
  });
}

export type UserListName = 'bank_accounts' | 'user_cards';
export type UserListEntry<Name extends UserListName> = NonNullable<SignedInUser[Name]>[number];

export const listOfUser = <Name extends UserListName>(user: SignedInUser, name: Name) =>
  asRecords<UserListEntry<Name>>(user[name]);

/** Sends what `changesOf` makes of the record, and answers that. */
export async function saveUser(changesOf: (user: SignedInUser) => SignedInUser) {
  const changes = changesOf(await readFirst(upToDateUser()));
  await changingUser(updateCurrentUser(changes));
  return changes;
}

export function saveUserList<Name extends UserListName>(
  name: Name,
  change: (list: UserListEntry<Name>[]) => UserListEntry<Name>[],
) {
  return saveUser((user) => ({ user_id: user.user_id, [name]: change(listOfUser(user, name)) }));
}
