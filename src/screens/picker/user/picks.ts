/** Whom the user picker holds, and whom it lists. */
import type { Id } from '@contract/base';
import type { FndUser } from '@contract/people';
import { uniqueBy } from '@/common/lists';
import { toggled } from '@/components/UIComponent/filter/conditions/selection';
import type { UserPickerParams } from '@/services/navigation/params/picker';
import { isListed } from '../selection';

export interface Picks {
  /** In the order of picking. */
  ids: readonly Id[];
  /** Everybody held on opening or picked since, also if given up again: a row shouldn't vanish under the finger. */
  records: readonly FndUser[];
  selectAll: boolean;
}

const idOf = ({ user_id }: FndUser) => user_id;

export function withRecords(picks: Picks, records: readonly FndUser[]): Picks {
  return { ...picks, records: uniqueBy([...picks.records, ...records], idOf) };
}

export function withIds(picks: Picks, ids: readonly Id[]): Picks {
  return { ...picks, ids, selectAll: picks.selectAll && ids.length > 0 };
}

export function withToggled(picks: Picks, user: FndUser): Picks {
  return withRecords(withIds(picks, toggled(picks.ids, user.user_id)), [user]);
}

/** Picks everybody found, or nobody if they all were picked already. Uneditable users stay as they are. */
export function withAllToggled(picks: Picks, found: readonly FndUser[], params: UserPickerParams): Picks {
  const isLocked = (id: Id) => isListed(params.UneditableUsers, id);
  const pickable = listedUsers(found, params).filter(({ user_id }) => !isLocked(user_id));
  if (pickable.length === 0) return picks;
  const isHeld = heldTest(picks);
  const picked = pickable.every(({ user_id }) => isHeld(user_id)) ? [] : pickable;
  return {
    ids: [...picks.ids.filter(isLocked), ...picked.map(idOf)],
    records: [...picks.records.filter(({ user_id }) => isLocked(user_id)), ...picked],
    selectAll: picked.length > 0,
  };
}

/** "Select all" holds up to a thousand, too many to search through for each row. */
export function heldTest({ ids }: Picks): (id: Id) => boolean {
  const held = new Set(ids.map(String));
  return (id) => held.has(String(id));
}

export function listedUsers(users: readonly FndUser[], { ExcludeUsers }: UserPickerParams): FndUser[] {
  return uniqueBy(users, idOf).filter(({ user_id }) => user_id && !isListed(ExcludeUsers, user_id));
}
