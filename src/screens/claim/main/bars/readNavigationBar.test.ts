/*
 * Checks which entries the menu has for each status and way of opening a claim, and in which
 * order. One document type and one printable status in the store serve all the rows.
 */
import { expect, it } from 'vitest';
import type { ClaimStatus } from '@contract/claim';
import { store } from '@/store';
import { updateGlobalExpHeaderTypeAction, updateStatusDataAction } from '@/store/actions';
import type { ClaimRouteParams } from '../screen/state';
import { testScreen } from '../screen/testScreen';
import { readMenu, type MenuEntry } from './readNavigationBar';

store.dispatch(updateGlobalExpHeaderTypeAction({ type_id: 11, enabled: 'Y', staff_flag: 'Y' }));
// Only "approved" has a print_flag, so report and mail can appear in no other status.
store.dispatch(updateStatusDataAction({ headerTypeId: 11, data: [{ status_code: 'approved', print_flag: 'Y' }] }));

it.each<[ClaimStatus, ClaimRouteParams, MenuEntry[]]>([
  ['incomplete', {}, ['settings']],
  ['submitted', {}, ['copy']],
  ['approved', {}, ['report', 'mail', 'copy']],
  ['approved', { ShareFlag: true }, ['report', 'mail']],
  ['approved', { ApproveFlag: true }, []],
  ['approved', { ViewOnlyFlag: true }, []],
])('the menu of a claim that is %s, opened with %j', (status, params, entries) => {
  // The valid line type is there for the settings entry, which needs at least one. It shows for
  // the incomplete claim and not for the others, as they can no longer be changed.
  expect(
    readMenu(testScreen({ claim: { status, header_type_id: 11 }, misc: { validNormalType: [1] } }, params)),
  ).toEqual(entries);
});
