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
  /** Everybody held on opening or picked since, also if given up again. */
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

/** Picks everybody found, or gives them up if "select all" has picked them. All others stay as they are. */
export function withAllToggled(picks: Picks, found: readonly FndUser[], params: UserPickerParams): Picks {
  const pickable = listedUsers(found, params).filter(({ user_id }) => !isListed(params.UneditableUsers, user_id));
  if (pickable.length === 0) return picks;
  const isHeld = heldTest(picks);
  const added = pickable.filter(({ user_id }) => !isHeld(user_id));
  if (added.length > 0 || !picks.selectAll)
    return { ...withRecords(picks, pickable), ids: [...picks.ids, ...added.map(idOf)], selectAll: true };

  const isGivenUp = heldTest({ ids: pickable.map(idOf) });
  return {
    ids: picks.ids.filter((id) => !isGivenUp(id)),
    records: picks.records.filter(({ user_id }) => !isGivenUp(user_id)),
    selectAll: false,
  };
}

/** "Select all" holds up to a thousand, too many to search through for each row. */
export function heldTest({ ids }: Pick<Picks, 'ids'>): (id: Id) => boolean {
  const held = new Set(ids.map(String));
  return (id) => held.has(String(id));
}

export function listedUsers(users: readonly FndUser[], { ExcludeUsers }: UserPickerParams): FndUser[] {
  return uniqueBy(users, idOf).filter(({ user_id }) => user_id && !isListed(ExcludeUsers, user_id));
}
