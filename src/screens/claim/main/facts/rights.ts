/** What the user may do with the document. Rooms ask here, and never test the mode flags themselves. */
import type { ClaimHeader } from '@contract/claim';
import type { ConfiguredBlock } from '@contract/engine';
import {
  claimChangable,
  claimShareAvailable,
  getModifyingFlag,
  isClaimInRevisionProgress,
} from '@/common/claim/status';
import { isColumnShown, listColumns } from '@/common/columns/definition';
import { asRecord, isYes } from '@/common/json';
import { nodeMayAttach, owesAnswer } from './attachmentRights';
import { ClaimLockStatus } from '../screen/enums';
import type { ClaimView, DocumentView } from '../screen/types';
import {
  getApproverColumnDetail,
  getApproverNode,
  getCompanySettings,
  getHeaderDocumentColumns,
  getHeaderStatus,
  getHeaderType,
  getStatusEntry,
  getUserId,
} from './document';

export function getViewOnlyFlag({ params }: Pick<ClaimView, 'params'>): boolean {
  return Boolean(params.RelatedViewOnly || params.ViewOnlyFlag);
}

/** As an approver, now or in the history. */
export function isInApproval({ state }: DocumentView): boolean {
  return state.ApproveFlag || state.ApproveHistoryFlag;
}

function isOnlyReading(view: ClaimView): boolean {
  return getViewOnlyFlag(view) || view.state.ShareFlag;
}

export function isOwner(view: ClaimView): boolean {
  return !isOnlyReading(view) && !isInApproval(view);
}

/** The server is still working on it. */
export function isLocked({ state }: ClaimView): boolean {
  return state.lockStatus === ClaimLockStatus.Locked;
}

function takesChanges(view: ClaimView, claim: ClaimHeader): boolean {
  return !isLocked(view) && claim.internal_type !== 'payment';
}

/** The owner may change it: it has not been submitted, or was withdrawn. */
export function isClaimChangable(view: ClaimView, claim = view.claim): boolean {
  return isOwner(view) && takesChanges(view, claim) && claimChangable(claim.status);
}

export function isClaimRevisionChangable(view: ClaimView, claim = view.claim): boolean {
  const status = claim.new_version?.revision_status;
  return isOwner(view) && takesChanges(view, claim) && Boolean(status) && claimChangable(status);
}

/** Whether approval has come to where this user changes the claim: an approver with column rights, or it was sent back. */
export function isUpForChanges(view: ClaimView, claim = view.claim): boolean {
  if (isOnlyReading(view) || view.state.ApproveHistoryFlag) return false;
  if (getApproverColumnDetail(view)) return true;
  return getModifyingFlag(claim.status, claim.workflow, getUserId(view), claim.path_status);
}

/** It may be changed in the course of its approval. What is entered while the server works on it would be lost. */
export function isClaimModifiable(view: ClaimView): boolean {
  return !isLocked(view) && isUpForChanges(view);
}

/** Changeable or modifiable. */
export function isClaimEditable(view: ClaimView): boolean {
  return isClaimChangable(view) || isClaimModifiable(view);
}

/** Whether lines may be added to a block, and deleted from it. */
export function isBlockOpen(view: ClaimView, block: ConfiguredBlock | undefined): boolean {
  if (isYes(block?.read_only)) return false;
  const takesModifications = block?.name === 'custom_line' && isYes(block.modify_flag) && !view.state.ApproveFlag;
  return isClaimChangable(view) || (takesModifications && isClaimModifiable(view));
}

export function isInRevision({ claim }: ClaimView): boolean {
  return isClaimInRevisionProgress(claim);
}

export function isClaimRevisionAvailable(view: ClaimView): boolean {
  return (
    isOwner(view) &&
    isYes(getHeaderType(view)?.revision_flag) &&
    claimShareAvailable(view.claim.status) &&
    !isInRevision(view) &&
    listColumns(getHeaderDocumentColumns(view)).some((column) => isColumnShown(column) && isYes(column.revision_flag))
  );
}

/** Whether the approver's node lets them add attachments, whatever its column rights. */
export function mayApproverAttach(view: DocumentView): boolean {
  return nodeMayAttach(getApproverNode(view), isYes(getCompanySettings(view).cc_allows_attachments));
}

export function hasQueryToAnswer(view: ClaimView): boolean {
  return !view.state.ApproveHistoryFlag && owesAnswer(view.claim, getUserId(view));
}

/** An approver, and whoever answers a query, may add attachments to a claim that they cannot otherwise edit. */
export function mayAlwaysAttach(view: ClaimView): boolean {
  return !getViewOnlyFlag(view) && (mayApproverAttach(view) || hasQueryToAnswer(view));
}

export function getDeliverySetup({ store }: ClaimView) {
  return asRecord(store.baseDataReducer.user_data.company?.delivery_setup);
}

export function isDeliveryEditable(view: ClaimView): boolean {
  const { enabled_flag, link_type } = getDeliverySetup(view);
  const companyDelivers = isYes(enabled_flag) && Boolean(link_type) && link_type !== 'N' && link_type !== 'C';
  return (
    isOwner(view) &&
    companyDelivers &&
    isYes(getHeaderType(view)?.delivery_flag) &&
    isYes(getStatusEntry(view)?.delivery_enabled)
  );
}

/** "OO" is one delivery for one document. */
export function isDeliveryAddable(view: ClaimView): boolean {
  return isDeliveryEditable(view) && !(getDeliverySetup(view)['link_type'] === 'OO' && hasDeliveryData(view));
}

export function isClaimShareAvailable(view: ClaimView): boolean {
  if (getViewOnlyFlag(view) || isInApproval(view) || !isYes(getHeaderType(view)?.share_flag)) return false;
  const mayPassOn = hasShareData(view) && !view.claim.share?.some(({ share_type }) => share_type === 'AU');
  if (view.state.ShareFlag && !mayPassOn) return false;
  return !isYes(getStatusEntry(view)?.link_close) && claimShareAvailable(getHeaderStatus(view));
}

export function hasDeliveryData({ claim }: ClaimView): boolean {
  return Boolean(claim.deliveries?.length);
}

export function hasShareData({ claim }: ClaimView): boolean {
  return Boolean(claim.share?.length);
}

export function getSubmitDepartFullPathEnabled(view: ClaimView): boolean {
  return isInApproval(view) && isYes(getCompanySettings(view).submit_department_display_full_path);
}

export function mayOwnerAddApprovers(view: ClaimView): boolean {
  if (isClaimChangable(view)) return getHeaderType(view)?.submit_approver_flag === 'S';
  return isClaimModifiable(view) && isYes(getCompanySettings(view).submit_modification_add_approver_enabled);
}
