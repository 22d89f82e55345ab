/*
 * Fetches the signed-in user and, by a separate call, the record of an agent, and passes both on
 * to the store and the services.
 */
import type { FndUser, SignedInUser } from '@contract/people';
import { agentOf } from '@/common/users';
import { getInfo, getWebConfigByIds, setInfoData } from '@/services/engine';
import { storeDelegation } from '@/services/launch';
import { store } from '@/store';
import { updateFndUserListDataAction, updateUserDataAction } from '@/store/actions';

export async function loadSignedInUser(): Promise<SignedInUser | undefined> {
  const user = await getInfo<SignedInUser | undefined>('user');
  if (user) store.dispatch(updateUserDataAction(user));
  // Runs without a user too; the delegation is then stored from agentOf(undefined).
  storeDelegation(agentOf(user));
  return user;
}

export async function loadAgent(agentId: number): Promise<void> {
  const users = await getWebConfigByIds<FndUser>('user', [agentId]);
  store.dispatch(updateFndUserListDataAction(users));
  // An id that finds no record leaves the agent info untouched, though the store still gets the
  // empty list.
  if (users[0]) setInfoData('agent', users[0]);
}
