import { isYes } from '@/common/json';
import { nodeKeepsStored } from '../../facts/attachmentRights';
import { getApproverNode, getCompanySettings } from '../../facts/document';
import { hasQueryToAnswer, isClaimModifiable } from '../../facts/rights';
import type { ClaimView } from '../../screen/types';

/** Attachments that the server has stored can be neither removed nor recategorised; new ones can. */
export function keepsStoredAttachments(view: ClaimView): boolean {
  if (nodeKeepsStored(getApproverNode(view)) || hasQueryToAnswer(view)) return true;
  return isClaimModifiable(view) && !isYes(getCompanySettings(view).allow_attachment_deletion_when_modifying);
}
