/** The ways to the share manager. */
import { unique } from '@/common/lists';
import { t } from '@/i18n';
import { settleForChild } from '@/services/document/editing';
import { getUserId } from '../../facts/document';
import { updateClaim } from '../../opening/fetchClaim';
import type { ClaimScreen } from '../../screen/types';
import { getStaffList } from './readPeople';

/**
 * Somebody with whom the claim is shared can change only the entries of their own. The list replaces the one on the
 * server, where a colleague may have passed the claim on since it was read, or its owner have taken it back.
 */
export async function editClaimShare(screen: ClaimScreen): Promise<void> {
  if (!(await settleForChild(screen)) || !(await updateClaim(screen)) || !screen.navigator.isFocused()) return;
  const { claim, state } = screen;
  const userId = getUserId(screen);
  const entries = claim.share ?? [];
  const ShareItems = entries.filter(({ created_by }) => !state.ShareFlag || created_by === userId);
  screen.navigator.push('ShareManager', {
    ShareItems,
    UneditableItems: entries.filter((entry) => !ShareItems.includes(entry)),
    SpecificOnly: state.ShareFlag,
    ClaimShareFlag: true,
    Root: screen.name,
    ExcludeUsers: unique([claim.created_by, userId].flatMap((id) => id || [])),
    headerId: claim.header_id,
  });
}

export async function editStaffList(screen: ClaimScreen): Promise<void> {
  if (!(await settleForChild(screen))) return;
  screen.navigator.push('ShareManager', {
    title: t('claim.StaffList.AssignUsers'),
    StaffListData: getStaffList(screen),
    StaffListFlag: true,
    Root: screen.name,
    InitParams: { source: 'project_json', application_column_name: 'staff_list' },
  });
}
