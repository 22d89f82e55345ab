/** Lookups in the user cache. */
import type { Profile } from '@contract/api/profile';
import type { Id, Maybe } from '@contract/base';
import type { FndUser, SignedInUser } from '@contract/people';
import { isYes } from './json';

export type UserCache = Maybe<{ hash?: Record<Id, FndUser | undefined> }>;

export function getFndUser(cache: UserCache, userId: unknown): FndUser | undefined {
  const id = typeof userId === 'string' ? parseInt(userId, 10) : userId;
  return typeof id === 'number' ? cache?.hash?.[id] : undefined;
}

export function getFndUserFullName(cache: UserCache, userId: unknown): string {
  return getFndUser(cache, userId)?.full_name ?? '';
}

/** The id of whoever acts for this user, if anybody does. */
export function agentOf(user: SignedInUser | undefined): number | undefined {
  return typeof user?.agent_id === 'number' ? user.agent_id : undefined;
}

/** The company may keep travel booking from those who act for somebody else. */
export function mayBookTravel({ user_data, profile }: { user_data: SignedInUser; profile: Profile }): boolean {
  return agentOf(user_data) === undefined || !isYes(profile.company_interface?.disable_agent_document_booking);
}

/** "Name (number)", or the name alone for somebody without an employee number. */
export function formatNameAndNumber(user: Pick<FndUser, 'full_name' | 'employee_number'>): string {
  const name = user.full_name ?? '';
  return user.employee_number ? `${name} (${user.employee_number})` : name;
}

export function getFndUserFullNameNumber(cache: UserCache, userId: unknown): string {
  const user = getFndUser(cache, userId);
  return user ? formatNameAndNumber(user) : '';
}

/** The names of those among the users whom the cache holds. */
export function joinFullNames(cache: UserCache, userIds: readonly unknown[]): string {
  return userIds
    .map((id) => getFndUserFullName(cache, id))
    .filter(Boolean)
    .join(', ');
}

/** @public */
export function getFndUserEmail(cache: UserCache, userId: unknown): string {
  return getFndUser(cache, userId)?.email_address ?? '';
}
