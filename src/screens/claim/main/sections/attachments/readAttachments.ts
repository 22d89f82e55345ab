import { isYes } from '@/common/json';
import { nodeKeepsStored, owesAnswer } from '../../facts/attachmentRights';
import { getApproverNode, getCompanySettings, getUserId } from '../../facts/document';
import { getViewOnlyFlag, isClaimModifiable, mayApproverAttach } from '../../facts/rights';
import type { ClaimView } from '../../screen/types';

function hasQueryToAnswer(view: ClaimView): boolean {
  return !view.state.ApproveHistoryFlag && owesAnswer(view.claim, getUserId(view));
}

/** An approver, and whoever answers a query, may add attachments to a claim that they cannot otherwise edit. */
export function mayAlwaysAttach(view: ClaimView): boolean {
  return !getViewOnlyFlag(view) && (mayApproverAttach(view) || hasQueryToAnswer(view));
}

/** Attachments that the server has stored can be neither removed nor recategorised; new ones can. */
export function keepsStoredAttachments(view: ClaimView): boolean {
  if (nodeKeepsStored(getApproverNode(view)) || hasQueryToAnswer(view)) return true;
  return isClaimModifiable(view) && !isYes(getCompanySettings(view).allow_attachment_deletion_when_modifying);
}
