/** What the navigation bar shows, and what its menu offers. */
import { claimCreatable } from '@/common/claim/documentTypes';
import { claimChangable, claimInApproval, claimShareAvailable, getClaimStatusColor } from '@/common/claim/status';
import type { IconName } from '@/common/icons';
import { isYes } from '@/common/json';
import { getFndUserFullNameNumber } from '@/common/users';
import {
  getCompanySettings,
  getExpHeaderType,
  getHeaderStatus,
  getHeaderType,
  getMiscValidLineTypes,
  getStatusEntry,
} from '../facts/document';
import { getViewOnlyFlag, isClaimChangable, isInApproval, isOwner } from '../facts/rights';
import { ClaimInitialStatus } from '../screen/enums';
import type { ClaimView } from '../screen/types';

/**
 * The names double as keys of the table that holds each entry's title and action.
 */
export type MenuEntry = 'report' | 'mail' | 'settings' | 'copy';

/**
 * Gathers the bar's title, colour and second line. An approver sees whose claim it is, and
 * everybody else sees the meaning of its status.
 */
export function readTitle(view: ClaimView) {
  const status = getHeaderStatus(view);
  const isLoaded = view.state.InitialStatus === ClaimInitialStatus.Completed;
  // Until the claim has loaded the name stays empty, as created_by cannot be relied on before
  // that.
  const creator = isLoaded
    ? getFndUserFullNameNumber(view.store.baseDataReducer.fnd_user_list, view.claim.created_by)
    : '';
  return {
    title: getHeaderType(view)?.type ?? '',
    statusColor: status && getClaimStatusColor(status),
    description: isInApproval(view) ? creator : getStatusEntry(view)?.status_meaning,
  };
}

/**
 * Copying is for the owner, of a claim that is in approval or has reached a status in which it
 * could be shared. Company and type can each forbid it, and the type must still allow new claims.
 */
function mayCopy(view: ClaimView): boolean {
  const status = getHeaderStatus(view);
  const type = getExpHeaderType(view);
  return (
    isOwner(view) &&
    (claimInApproval(status) || claimShareAvailable(status)) &&
    !isYes(getCompanySettings(view).disable_claim_duplication) &&
    claimCreatable(type) &&
    !isYes(type?.not_allow_copy)
  );
}

/**
 * Gives the entries in the order in which the menu shows them. Viewers, approvers and claims that
 * are still loading get none.
 */
export function readMenu(view: ClaimView): MenuEntry[] {
  if (getViewOnlyFlag(view) || isInApproval(view) || view.state.InitialStatus !== ClaimInitialStatus.Completed)
    return [];
  // One flag of the status entry governs both the report and the mail. Without an entry for the
  // status neither is offered.
  const printable = isYes(getStatusEntry(view)?.print_flag);
  // The settings need line types to act on, so a claim that takes no claim lines does not offer
  // them.
  const takesLines = getMiscValidLineTypes(view, 'claim_line').length > 0;
  const offers: [MenuEntry, boolean][] = [
    ['report', printable],
    // Despite its name, it is "N" that hides the entry.
    ['mail', printable && getCompanySettings(view).hide_mail !== 'N'],
    ['settings', isClaimChangable(view) && claimChangable(getHeaderStatus(view)) && takesLines],
    ['copy', mayCopy(view)],
  ];
  // Filtering keeps the order of the list above. An approved claim of its owner gives report,
  // mail, copy, as the settings fall out.
  return offers.filter(([, isOffered]) => isOffered).map(([entry]) => entry);
}

/**
 * A lone copy or settings entry shows its own icon. Two or more entries, a lone report or mail,
 * and an empty menu all get the general one.
 */
export function menuIcon([first, ...others]: readonly MenuEntry[]): IconName {
  if (others.length === 0 && first === 'copy') return 'CopyClaim';
  return others.length === 0 && first === 'settings' ? 'SettingIcon' : 'MoreApps';
}
