/** One field of the header: whether it can be edited, and what it shows. */
import type { ColumnDefinition } from '@contract/columns';
import { isColumnChangable, isColumnRevisionChangable } from '@/common/columns/definition';
import { isInputColumn } from '@/common/columns/types';
import { LongHintCount } from '@/common/enums';
import { getValueDisplay } from '@/components/columns/display';
import { getHeaderNormalizeValue, getRevisionCopy } from '../../facts/document';
import {
  getSubmitDepartFullPathEnabled,
  isClaimEditable,
  isClaimRevisionChangable,
  isInRevision,
  mayAlwaysAttach,
} from '../../facts/rights';
import type { ClaimView } from '../../screen/types';
import { keepsStoredAttachments } from '../attachments/readAttachments';

/** The files of an approver or answerer go up with the claim itself, also while a revision is being decided. */
export function attachesToClaim(view: ClaimView, column: ColumnDefinition | undefined): boolean {
  return column?.column_type === 'attachments' && mayAlwaysAttach(view) && !isClaimRevisionChangable(view);
}

export function isHeaderColumnEditable(view: ClaimView, column: ColumnDefinition): boolean {
  if (attachesToClaim(view, column)) return isColumnChangable(column);
  return !isInRevision(view) && isClaimEditable(view) && isColumnChangable(column);
}

export function isHeaderRevisionColumnEditable(view: ClaimView, column: ColumnDefinition): boolean {
  return isClaimRevisionChangable(view) && isColumnRevisionChangable(column);
}

export function getHeaderValueDisplay(
  view: ClaimView,
  column: ColumnDefinition,
  value: unknown,
  readOnly: boolean,
): string {
  return getValueDisplay(view.store, column, value, { readOnly, fullPath: getSubmitDepartFullPathEnabled(view) });
}

export function showsLeaveBalance({ claim }: ClaimView, column: ColumnDefinition): boolean {
  const isLeaveType = column.application_column_name === 'absence_id' && column.column_type === 'absence_type';
  return isLeaveType && claim.internal_type === 'request_absence';
}

function hasExtraInfo(view: ClaimView, column: ColumnDefinition): boolean {
  const hasLongHint = (column.hint?.length ?? 0) > LongHintCount;
  return hasLongHint || column.application_column_name === 'invoice_to_person_flag' || showsLeaveBalance(view, column);
}

export function readField(view: ClaimView, column: ColumnDefinition, revision: boolean) {
  const editable = (revision ? isHeaderRevisionColumnEditable : isHeaderColumnEditable)(view, column);
  const value = getHeaderNormalizeValue(revision ? getRevisionCopy(view) : view.claim, column);
  const isAttachments = column.column_type === 'attachments';
  return {
    value,
    editable,
    display: getHeaderValueDisplay(view, column, value, !editable).trim(),
    invalid:
      revision === isInRevision(view) && view.state.invalidHeaderColumns.includes(column.application_column_name),
    hasExtraInfo: (editable || !isInputColumn(column.column_type)) && hasExtraInfo(view, column),
    keepsStored: isAttachments && !revision && keepsStoredAttachments(view),
    downloadMark: isAttachments ? view.state.attachment_session_uuid : '',
  };
}
