/** One field of the header: whether it can be edited, and what it shows. */
import type { ColumnDefinition } from '@contract/columns';
import { isInputColumn } from '@/common/columns/types';
import { LongHintCount } from '@/common/enums';
import { getValueDisplay } from '@/components/columns/display';
import {
  isHeaderColumnEditable,
  isHeaderRevisionColumnEditable,
  keepsStoredAttachments,
} from '../../facts/columnRights';
import { getHeaderNormalizeValue, getRevisionCopy } from '../../facts/document';
import { getSubmitDepartFullPathEnabled, isInRevision } from '../../facts/rights';
import type { ClaimView } from '../../screen/types';

/**
 * The value is a parameter and is not read from the view, so the version history can show old
 * values through the same function.
 */
export function getHeaderValueDisplay(
  view: ClaimView,
  column: ColumnDefinition,
  value: unknown,
  readOnly: boolean,
): string {
  return getValueDisplay(view.store, column, value, { readOnly, fullPath: getSubmitDepartFullPathEnabled(view) });
}

/**
 * The name, the column type and the kind of claim must all match. `showExtraInfo` asks the same
 * question, so the button and its action agree.
 */
export function showsLeaveBalance({ claim }: ClaimView, column: ColumnDefinition): boolean {
  const isLeaveType = column.application_column_name === 'absence_id' && column.column_type === 'absence_type';
  return isLeaveType && claim.internal_type === 'request_absence';
}

function hasExtraInfo(view: ClaimView, column: ColumnDefinition): boolean {
  // A hint of exactly `LongHintCount` characters is not long yet, and a missing one counts as 0.
  const hasLongHint = (column.hint?.length ?? 0) > LongHintCount;
  // The last two cases mirror the branches of `showExtraInfo`. A new branch there needs its case
  // here too, or a field with a short hint gets no button for it.
  return hasLongHint || column.application_column_name === 'invoice_to_person_flag' || showsLeaveBalance(view, column);
}

/** Fields of the project or the transport may have the name of one of the header's own. */
function isMarkedInvalid({ state }: ClaimView, { source, application_column_name: name }: ColumnDefinition): boolean {
  return state.invalidHeaderColumns.some((item) => item.applicationColumnName === name && item.source === source);
}

/**
 * `revision` tells which copy the row shows, not whether the claim is being revised. During a
 * revision both kinds of row are on the screen, and the value and the right to edit must come from
 * the same copy.
 */
export function readField(view: ClaimView, column: ColumnDefinition, revision: boolean) {
  const editable = (revision ? isHeaderRevisionColumnEditable : isHeaderColumnEditable)(view, column);
  const value = getHeaderNormalizeValue(revision ? getRevisionCopy(view) : view.claim, column);
  const isAttachments = column.column_type === 'attachments';
  // Invalid marks go to the copy being worked on: in a revision the former fields stay unmarked.
  // An input field that is read-only gets no information button, whatever its hint.
  return {
    value,
    editable,
    display: getHeaderValueDisplay(view, column, value, !editable).trim(),
    invalid: revision === isInRevision(view) && isMarkedInvalid(view, column),
    hasExtraInfo: (editable || !isInputColumn(column.column_type)) && hasExtraInfo(view, column),
    keepsStored: isAttachments && !revision && keepsStoredAttachments(view),
    downloadMark: isAttachments ? view.state.attachment_session_uuid : '',
  };
}
