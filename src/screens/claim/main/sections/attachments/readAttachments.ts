import { isYes } from '@/common/json';
import { getApproverNode, getCompanySettings, getUserId } from '../../facts/document';
import { getViewOnlyFlag, isClaimModifiable, mayApproverAttach } from '../../facts/rights';
import type { ClaimView } from '../../screen/types';

function hasQueryToAnswer(view: ClaimView): boolean {
  const me = getUserId(view);
  if (view.state.ApproveHistoryFlag || !me || view.claim.status === 'rejected') return false;
  return Boolean(view.claim.workflow?.some(({ user_id, status }) => user_id === me && status === 'answering'));
}

/** An approver, and whoever answers a query, may add attachments to a claim that they cannot otherwise edit. */
export function mayAlwaysAttach(view: ClaimView): boolean {
  if (getViewOnlyFlag(view)) return false;
  return getApproverNode(view) ? mayApproverAttach(view) : hasQueryToAnswer(view);
}

/** Attachments that the server has stored can be neither removed nor recategorised; new ones can. */
export function keepsStoredAttachments(view: ClaimView): boolean {
  const nodeType = getApproverNode(view)?.type;
  if ((nodeType && nodeType !== 'A') || hasQueryToAnswer(view)) return true;
  return isClaimModifiable(view) && !isYes(getCompanySettings(view).allow_attachment_deletion_when_modifying);
}
