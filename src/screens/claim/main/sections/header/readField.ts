/** One field of the header: whether it can be edited, and what it shows. */
import type { ColumnDefinition } from '@contract/columns';
import { isColumnChangable, isColumnRevisionChangable } from '@/common/columns/definition';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { isInputColumn } from '@/common/columns/types';
import { LongHintCount } from '@/common/enums';
import { asNumber, isYes } from '@/common/json';
import { getFndUser } from '@/common/users';
import { t } from '@/i18n';
import { getHeaderNormalizeValue, getRevisionCopy } from '../../facts/document';
import {
  getSubmitDepartFullPathEnabled,
  isClaimEditable,
  isClaimRevisionChangable,
  isInRevision,
} from '../../facts/rights';
import type { ClaimView } from '../../screen/types';
import { keepsStoredAttachments, mayAlwaysAttach } from '../attachments/readAttachments';

export function isHeaderColumnEditable(view: ClaimView, column: ColumnDefinition): boolean {
  if (column.column_type === 'attachments' && mayAlwaysAttach(view)) return isColumnChangable(column);
  return !isInRevision(view) && isClaimEditable(view) && isColumnChangable(column);
}

export function isHeaderRevisionColumnEditable(view: ClaimView, column: ColumnDefinition): boolean {
  return isClaimRevisionChangable(view) && isColumnRevisionChangable(column);
}

/** The department's path from the top, such as "Sales/East". */
export function getDepartmentName(view: ClaimView, departmentId: unknown): string | undefined {
  const { hash } = view.store.baseDataReducer.departments;
  const path = new Set<(typeof hash)[number]>();
  let department = hash[asNumber(departmentId) ?? 0];
  while (department && !path.has(department)) {
    path.add(department);
    department = hash[department.supervisor_id ?? 0];
  }
  return (
    [...path]
      .map(({ department_name }) => department_name)
      .toReversed()
      .join('/') || undefined
  );
}

/** An amount that can be edited shows its bare number. */
export function getHeaderValueDisplay(
  view: ClaimView,
  column: ColumnDefinition,
  value: unknown,
  readOnly: boolean,
): string {
  const { claimHeaderReducer, baseDataReducer } = view.store;
  const display = getBaseColumnValueDisplay(value, column, claimHeaderReducer.global_display_info, readOnly);
  if (column.application_column_name === 'submit_department' && getSubmitDepartFullPathEnabled(view)) {
    return getDepartmentName(view, value) ?? display;
  }
  const user = column.column_type === 'user' ? getFndUser(baseDataReducer.fnd_user_list, value) : undefined;
  return user && !isYes(user.enabled) ? `${display} (${t('ColumnType.User.Resign')})` : display;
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
