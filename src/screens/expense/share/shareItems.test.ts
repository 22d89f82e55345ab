/*
 * Follows share entries from the params of the screen to what is handed back. readStart reads
 * them, withPicked and withChildrenSwitched change them, and claimShareOf or staffListOf writes
 * the result. The functions take and return plain values, so the cases chain them without a screen
 * or a store.
 */
import type { ShareEntry, StaffListValue } from '@contract/claim';
import { expect, it } from 'vitest';
import { claimShareOf, newIds, readStart, staffListOf, withChildrenSwitched, withPicked } from './shareItems';

/**
 * 'AU' matches none of the SHARE_TYPES, so its item gets no data_type, and claimShareOf has to
 * take the entry from the params.
 */
const allUsers: ShareEntry = { id: 1, share_type: 'AU', share_id: 0, created_by: 7 };
const excluded: ShareEntry = { id: 2, share_type: 'UE', share_id: 30, created_by: 8 };
const sales: ShareEntry = { id: 3, share_type: 'D', share_id: 40, child_include: 'Y', created_by: 8 };

it('keeps a share with all users, which no section shows, unless the claim is shared with no one', () => {
  const params = { ClaimShareFlag: true, headerId: 5, ShareItems: [allUsers, excluded] };
  const { audience, items } = readStart(params);
  // The record's id 2 moves to key, and id becomes the user's 30. created_by changes from 8 to 7,
  // the id passed in.
  expect(claimShareOf(params, audience, items, 7)).toEqual([
    { ...excluded, key: 2, id: 30, data_type: 'user_exclude', header_id: 5, created_by: 7 },
    allUsers,
  ]);
  expect(claimShareOf(params, 'none', items, 7)).toEqual([]);
});

it('takes a pick in its order, keeps what stays, and leaves the entries of others as they are', () => {
  const foreign: ShareEntry = { id: 4, share_type: 'D', share_id: 41, created_by: 9 };
  const params = { SpecificOnly: true, headerId: 5, ShareItems: [excluded, sales], UneditableItems: [foreign] };
  const { items, fixed } = readStart(params);
  // 41 is held by the fixed entry, so newIds leaves [42, 40]; 40 is already there and keeps its
  // 'Y'.
  const picked = withPicked(items, 'department', newIds(fixed, 'department', [42, 41, 40]), 8);
  const sent = claimShareOf(params, 'specific', picked, 8);
  expect(sent.map((entry) => [entry.share_id, entry.child_include])).toEqual([
    [42, undefined],
    [40, 'Y'],
    [30, undefined],
    [41, undefined],
  ]);
  // toBe asks for the very same object, so a rebuilt copy would fail.
  expect(sent.at(-1)).toBe(foreign);
});

it.each<[StaffListValue, StaffListValue]>([
  [{}, { staff_flag: 'N' }],
  [{ staff_flag: 'Y' }, { staff_flag: 'Y', department_list: [], user_list: [] }],
  [
    {
      staff_flag: 'Y',
      department_list: [{ department_id: 4 }, { department_id: 5 }],
      user_list: [{ user_id: 1.5 }, { user_id: 5 }],
    },
    {
      staff_flag: 'Y',
      department_list: [{ department_id: 4 }, { department_id: 5, child_include_flag: 'Y' }],
      user_list: [{ user_id: 5 }],
    },
  ],
])('hands the staff list %j back', (StaffListData, expected) => {
  const { audience, items } = readStart({ StaffListFlag: true, StaffListData });
  // The user id 1.5 is no integer and drops out. toStrictEqual also tells a missing key from an
  // undefined one, so department 4 must have no child_include_flag at all.
  expect(staffListOf(audience, withChildrenSwitched(items, 5))).toStrictEqual(expected);
});
