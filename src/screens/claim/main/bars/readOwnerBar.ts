/** The bottom bar of the claim's owner, and of somebody it was shared with. */
import { claimInApproval, getClaimTempStatus } from '@/common/claim/status';
import { isYes, sameId } from '@/common/json';
import type { ActionButtonItem, ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import { t } from '@/i18n';
import { getOfferedPlatform, getPlatformItems } from '../facts/booking';
import { getCompanySettings, getHeaderType, getUserId } from '../facts/document';
import { getLinkableExpBooks, hasLinkDocumentConfig, mayAddLinkedDocument } from '../facts/links';
import {
  isClaimChangable,
  isClaimModifiable,
  isClaimRevisionAvailable,
  isClaimRevisionChangable,
  isClaimShareAvailable,
  isDeliveryAddable,
  isInRevision,
  mayOwnerAddApprovers,
} from '../facts/rights';
import { showPlatformBookQuery } from '../owner/actBooking';
import { closeClaim, editRejectedClaim, remindApprovers, reviseClaim, withdrawClaim } from '../owner/actOwner';
import type { ClaimScreen, ClaimView } from '../screen/types';
import { addLinkDocument, addLinkDocumentBook, addNewLinkedDocument } from '../sections/links/actLinks';
import { scanDelivery } from '../sections/people/actDeliveries';
import { editClaimShare } from '../sections/people/actPeople';
import { editApproverList } from '../sections/workflow/actApprovers';
import { save, submit } from '../submit/actSubmit';
import { barButton, extraAction, filled, outlined, present } from './barItems';

/**
 * For a claim or a revision that can still be edited. Saving is always there, while submitting
 * needs the type's staff_flag.
 */
function editButtons(screen: ClaimScreen): ActionButtonItem[] {
  return present([
    barButton(t('button.save'), outlined, 'CLAIM_save', () => save(screen)),
    isYes(getHeaderType(screen)?.staff_flag) &&
      barButton(t('button.submit'), filled, 'CLAIM_submit', () =>
        submit(screen, isInRevision(screen) ? 'revision' : 'claim'),
      ),
  ]);
}

/**
 * Withdrawal is allowed unless the type says "N", so a missing type or setting allows it.
 */
const typeAllowsWithdrawal = (view: ClaimView) => getHeaderType(view)?.allow_withdraw !== 'N';

/**
 * Shared by the claim under approval and the one sent back for modification. The latter passes no
 * testID.
 */
const withdrawButton = (screen: ClaimScreen, testID?: string) =>
  barButton(t('button.withdraw'), outlined, testID, () => withdrawClaim(screen));

/**
 * For a claim that an approver sent back to be modified. There is no separate Save here: the
 * changes go out with the submission.
 */
function modifyButtons(screen: ClaimScreen): ActionButtonItem[] {
  return present([
    typeAllowsWithdrawal(screen) && withdrawButton(screen),
    barButton(t('button.submitModification'), filled, undefined, () => submit(screen, 'modification')),
  ]);
}

/**
 * Takes the status as an argument because statusButtons works with the temporary status, which can
 * differ from claim.status.
 */
function mayWithdraw(view: ClaimView, status: string | undefined): boolean {
  const company = getCompanySettings(view);
  // One approved node is enough. With disable_withdraw_after_approved_step set, a route of
  // approved, approving can no longer be withdrawn, while a route of approving alone still can. A
  // claim without a workflow counts as having no approval.
  const hasApproval = view.claim.workflow?.some((node) => node.status === 'approved');
  return (
    claimInApproval(status) &&
    typeAllowsWithdrawal(view) &&
    !(hasApproval && isYes(company.disable_withdraw_after_approved_step)) &&
    (status !== 'checked' || isYes(company.always_allow_withdraw_before_approved))
  );
}

/**
 * The buttons of a claim that can be neither edited nor modified. The conditions are independent,
 * so an approved claim can offer closing and a new version side by side.
 */
function statusButtons(screen: ClaimScreen): ActionButtonItem[] {
  // An approved claim whose new version has been submitted is treated as submitted here, so it
  // offers Withdraw rather than Close.
  const status = getClaimTempStatus(screen.claim);
  // The type may bring its own wording: a close_name of "Settle" replaces the general title, and
  // an empty or missing name falls back to it.
  const type = getHeaderType(screen);
  return present([
    mayWithdraw(screen, status) && withdrawButton(screen, 'CLAIM_withdraw'),
    status === 'approved' &&
      isYes(type?.close_flag) &&
      barButton(type?.close_name || t('button.close'), outlined, 'CLAIM_close', () => closeClaim(screen)),
    (status === 'approved' || status === 'closed') &&
      isClaimRevisionAvailable(screen) &&
      barButton(type?.revision_name || t('button.versionUpdate'), filled, 'CLAIM_revision', () => reviseClaim(screen)),
    status === 'rejected' && barButton(t('button.edit'), filled, 'CLAIM_edit', () => editRejectedClaim(screen)),
  ]);
}

/**
 * Chooses among three sets that exclude each other.
 */
export function readOwnerButtons(screen: ClaimScreen): ActionButtonItem[] {
  // Editing is tested first, so a claim that can be changed does not show the buttons for its
  // status as well.
  if (isClaimChangable(screen) || isClaimRevisionChangable(screen)) return editButtons(screen);
  return isClaimModifiable(screen) ? modifyButtons(screen) : statusButtons(screen);
}

/**
 * Serves both the reader of a shared claim and the owner, whose list takes these entries in. A
 * claim marked with link_close takes no more linked documents.
 */
export function readSharedExtras(screen: ClaimScreen): ExtraActionItem[] {
  return present([
    mayAddLinkedDocument(screen) &&
      !isYes(screen.claim.link_close) &&
      extraAction(t('claim.extra.action.AddLinkedDocument'), 'BottomActionAdd', () => addNewLinkedDocument(screen)),
    isClaimShareAvailable(screen) &&
      extraAction(t('claim.extra.action.EditShare'), 'BottomActionImport', () => editClaimShare(screen)),
  ]);
}

/**
 * A reminder needs a type that allows it, a claim in approval and somebody to remind: a node that
 * is approving or commenting.
 */
function mayRemind(view: ClaimView): boolean {
  // Either the creator or the submitter may remind, since one person can submit what another
  // created.
  const { status, created_by, submit_user } = view.claim;
  const workflow = view.claim.workflow ?? [];
  return (
    isYes(getHeaderType(view)?.allow_reminder) &&
    claimInApproval(status) &&
    [created_by, submit_user].some((id) => sameId(id, getUserId(view))) &&
    workflow.some((node) => node.status === 'approving' || node.status === 'commenting')
  );
}

/**
 * One entry for linking documents in general, followed by one for each book that can be linked,
 * under the book's name.
 */
function linkingExtras(screen: ClaimScreen): ExtraActionItem[] {
  return present([
    hasLinkDocumentConfig(screen) &&
      extraAction(t('claim.extra.action.AddLinkDocument'), 'BottomActionAdd', () => addLinkDocument(screen)),
    ...getLinkableExpBooks(screen).map((book) =>
      extraAction(book.book_name ?? '', 'BottomActionAdd', () => addLinkDocumentBook(screen, book)),
    ),
  ]);
}

/**
 * However many platform items there are, they share one entry, and showPlatformBookQuery takes
 * over from there.
 */
function bookingExtra(screen: ClaimScreen): ExtraActionItem | undefined {
  // The second item is read just to learn whether there is more than one.
  const [first, second] = getPlatformItems(screen, 'header');
  if (!first) return undefined;
  const kind = t(getOfferedPlatform(screen) === 'book' ? 'Booking.Booking' : 'Booking.Query');
  // A single item called Rail gives an entry "Rail". With two items, or one without a title, the
  // general word for booking or querying stands in.
  return extraAction((!second && first.title) || kind, 'ApproveViewReport', () => showPlatformBookQuery(screen));
}

/**
 * The order here is the order in the bar. Linking is offered only while the claim can be changed,
 * and the other entries each bring their own condition. A booking entry that is undefined is
 * dropped by present.
 */
export function readOwnerExtras(screen: ClaimScreen): ExtraActionItem[] {
  return present([
    mayOwnerAddApprovers(screen) &&
      extraAction(t('claim.extra.action.EditExtraApprover'), 'BottomActionEdit', () => editApproverList(screen)),
    ...readSharedExtras(screen),
    isDeliveryAddable(screen) && extraAction(t('claim.extra.action.ScanBarCode'), 'BottomActionScan', scanDelivery),
    ...(isClaimChangable(screen) ? linkingExtras(screen) : []),
    bookingExtra(screen),
    mayRemind(screen) && extraAction(t('button.remind'), 'ApproverReminder', () => remindApprovers(screen)),
  ]);
}
