/** What the user may do with one column of the header. */
import type { ColumnDefinition } from '@contract/columns';
import { isColumnChangable, isColumnRevisionChangable } from '@/common/columns/definition';
import { isYes } from '@/common/json';
import type { ClaimView } from '../screen/types';
import { nodeKeepsStored } from './attachmentRights';
import { getApproverNode, getCompanySettings } from './document';
import {
  hasQueryToAnswer,
  isClaimEditable,
  isClaimModifiable,
  isClaimRevisionChangable,
  isInRevision,
  mayAlwaysAttach,
} from './rights';

/** The files of an approver or answerer go up with the claim itself, also while a revision is being decided. */
export function attachesToClaim(view: ClaimView, column: ColumnDefinition | undefined): boolean {
  return column?.column_type === 'attachments' && mayAlwaysAttach(view) && !isClaimRevisionChangable(view);
}

/** Attachments that the server has stored can be neither removed nor recategorised; new ones can. */
export function keepsStoredAttachments(view: ClaimView): boolean {
  if (nodeKeepsStored(getApproverNode(view)) || hasQueryToAnswer(view)) return true;
  return isClaimModifiable(view) && !isYes(getCompanySettings(view).allow_attachment_deletion_when_modifying);
}

export function isHeaderColumnEditable(view: ClaimView, column: ColumnDefinition): boolean {
  if (attachesToClaim(view, column)) return isColumnChangable(column);
  return !isInRevision(view) && isClaimEditable(view) && isColumnChangable(column);
}

export function isHeaderRevisionColumnEditable(view: ClaimView, column: ColumnDefinition): boolean {
  return isClaimRevisionChangable(view) && isColumnRevisionChangable(column);
}
