/** The entries that the share manager works on: where they come from, and what goes back. */
import type { ShareEntry, ShareType, StaffListValue } from '@contract/claim';
import { asNumbers, asList, asRecords, isYes } from '@/common/json';
import type { ScreenParams } from '@/services/navigation';
import type { ShareDataType } from '@/services/navigation/params/claimSide';

export type ShareParams = ScreenParams<'ShareManager'>;
export type Audience = 'none' | 'specific' | 'all';

export interface ShareItem extends ShareEntry {
  /** The id of the user, department or position. */
  id: number;
  /** The id of the record that it was made from. */
  key?: number;
  /** A share with all users has none, and stands in no section. */
  data_type?: ShareDataType;
}

export const SHARE_TYPES = {
  user: 'U',
  department: 'D',
  position: 'P',
  user_exclude: 'UE',
} as const satisfies Record<ShareDataType, ShareType>;

const KINDS: readonly ShareDataType[] = ['user', 'department', 'position', 'user_exclude'];

export const kindNamed = (name: unknown) => KINDS.find((kind) => kind === name);

export const isUserKind = (kind: ShareDataType | undefined) => kind === 'user' || kind === 'user_exclude';

export const ofKind = (items: readonly ShareItem[], kind: ShareDataType) =>
  items.filter(({ data_type }) => data_type === kind);

export const idsOfKind = (items: readonly ShareItem[], kind: ShareDataType) => ofKind(items, kind).map(({ id }) => id);

export function itemsOf(records: readonly ShareEntry[] = []): ShareItem[] {
  return records.map((record) => ({
    ...record,
    key: record.id,
    id: record.share_id ?? 0,
    data_type: KINDS.find((kind) => SHARE_TYPES[kind] === record.share_type),
  }));
}

function itemsOfStaff({ department_list, user_list }: StaffListValue): ShareItem[] {
  const items: ShareItem[] = [
    ...asRecords(department_list).map(({ department_id: id, child_include_flag: child_include }) => ({
      data_type: 'department' as const,
      id,
      child_include,
    })),
    ...asRecords(user_list).map(({ user_id: id }) => ({ data_type: 'user' as const, id })),
  ];
  return items.filter(({ id }) => Number.isInteger(id));
}

interface Start {
  offered: readonly Audience[];
  /** The sections under "specific". */
  kinds: readonly ShareDataType[];
  audience: Audience;
  items: ShareItem[];
  /** Shown, and not the user's to change. */
  fixed: ShareItem[];
}

export function readStart(params: ShareParams): Start {
  if (params.StaffListFlag) {
    const staff = isYes(params.StaffListData?.staff_flag) ? params.StaffListData : undefined;
    return {
      offered: ['all', 'specific'],
      kinds: ['department', 'user'],
      audience: staff ? 'specific' : 'all',
      items: itemsOfStaff(staff ?? {}),
      fixed: [],
    };
  }
  const { SpecificOnly, SpecificItems: kinds = KINDS } = params;
  const [items, fixed] = [itemsOf(params.ShareItems), itemsOf(params.UneditableItems)];
  const audience = SpecificOnly || items.length + fixed.length > 0 ? 'specific' : 'none';
  return { offered: SpecificOnly ? ['specific'] : ['none', 'specific'], kinds, audience, items, fixed };
}

/** The picked ids that none of `items` stands for. */
export function newIds(items: readonly ShareItem[], kind: ShareDataType, picked: unknown): number[] {
  const held = idsOfKind(items, kind);
  return asNumbers(asList(picked)).filter((id) => !held.includes(id));
}

/** The items of one kind give way to those of `ids`; one that stays keeps its creator, date and child departments. */
export function withPicked(
  items: readonly ShareItem[],
  kind: ShareDataType,
  ids: readonly number[],
  created_by: number,
): ShareItem[] {
  const held = ofKind(items, kind);
  return [
    ...ids.map((id) => held.find((item) => item.id === id) ?? { data_type: kind, id, created_by }),
    ...items.filter(({ data_type }) => data_type !== kind),
  ];
}

export function withChildrenSwitched(items: readonly ShareItem[], departmentId: number): ShareItem[] {
  return items.map((item) =>
    item.data_type === 'department' && item.id === departmentId
      ? { ...item, child_include: isYes(item.child_include) ? 'N' : 'Y' }
      : item,
  );
}

export function staffListOf(audience: Audience, items: readonly ShareItem[]): StaffListValue {
  if (audience === 'all') return { staff_flag: 'N' };
  return {
    staff_flag: 'Y',
    department_list: ofKind(items, 'department').map(({ id, child_include }) => ({
      department_id: id,
      ...(child_include && { child_include_flag: child_include }),
    })),
    user_list: idsOfKind(items, 'user').map((user_id) => ({ user_id })),
  };
}

/** It replaces the claim's list, so it must also hold what no section shows: a share with all users. */
export function claimShareOf(
  params: ShareParams,
  audience: Audience,
  items: readonly ShareItem[],
  created_by: number,
): ShareEntry[] {
  if (audience === 'none') return [];
  const { headerId: header_id, ShareItems = [], UneditableItems = [] } = params;
  const edited = items.flatMap((item) =>
    item.data_type
      ? [{ ...item, header_id, share_id: item.id, share_type: SHARE_TYPES[item.data_type], created_by }]
      : [],
  );
  return [...edited, ...ShareItems.filter(({ share_type }) => share_type === 'AU'), ...UneditableItems];
}
