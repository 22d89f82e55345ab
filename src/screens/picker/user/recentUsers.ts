/** The people that the user picked last. The host keeps their ids, newest first. */
import type { UnknownRecord } from '@contract/base';
import type { FndUser } from '@contract/people';
import { isPresent } from '@/common/json';
import { unique } from '@/common/lists';
import { validateWebConfigs } from '@/services/engine';
import { _SetUserDefault_, readUserDefault } from '@/services/host/userDefaults';
import { parseIds } from '@/services/lists/pickerSources';
import type { UserPickerParams } from '@/services/navigation/params/picker';
import { isListed, readHeldIds } from '../selection';

const KEY = 'user_history_ids';
const MOST_KEPT = 20;
/**
 * More than the 20 that are kept, so that ids which turn out invalid or excluded can be made up
 * for by later ones.
 */
const MOST_CHECKED = 51;

/**
 * Drops 0 and repeats. An id keeps its first place, so whatever the callers put in front ranks
 * highest.
 */
const distinctIds = (ids: readonly unknown[]) => unique(parseIds(ids).filter(Boolean));

async function readStoredIds(): Promise<string[]> {
  // Nothing stored yet reads as an empty list.
  return (await readUserDefault(KEY))?.split(',') ?? [];
}

/** Held, preferred and recent users, as far as they are valid within the scope. */
export async function fetchRecentUsers(params: UserPickerParams, scope: UnknownRecord): Promise<FndUser[]> {
  const { selected, MultiFlag, PreferedUserIds = [], ExcludeUsers } = params;
  // The order decides who survives the two cuts below: held users first, then the preferred, then
  // the stored ones.
  const ids = distinctIds([...readHeldIds(selected, MultiFlag), ...PreferedUserIds, ...(await readStoredIds())]);
  if (ids.length === 0) return [];
  const candidates = ids.slice(0, MOST_CHECKED).map((id) => ({ id, scope }));
  const valid = (await validateWebConfigs<FndUser>('user', candidates)).filter(isPresent);
  // The excluded go before the cut to 20, so they take no places.
  return valid.filter(({ user_id }) => !isListed(ExcludeUsers, user_id)).slice(0, MOST_KEPT);
}

/**
 * Puts the new ids in front and lets the oldest fall off after 20. Picking 5 with "3,5" stored
 * gives "5,3".
 */
export async function rememberUsers(picked: readonly unknown[]): Promise<void> {
  // A pick that was given up arrives as an empty list and leaves the stored ids alone.
  if (picked.length === 0) return;
  const ids = distinctIds([...picked, ...(await readStoredIds())]);
  _SetUserDefault_([{ key: KEY, value: ids.slice(0, MOST_KEPT).join(',') }]);
}
