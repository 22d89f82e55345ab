import type { ColumnDefinition } from '@contract/columns';
import type { HeaderType } from '@contract/config';
import type { Company } from '@contract/people';
import type { WorkflowStatus } from '@contract/workflow';
import { asRecords, isNonEmptyText, isYes } from '@/common/json';
import { t, type TextKey } from '@/i18n';
import type { ApprovalNoteInfo } from '@/services/navigation/params/approval';

const DECISIONS: Partial<Record<WorkflowStatus, { title: TextKey; column?: string }>> = {
  approved: { title: 'button.approve', column: 'note_approve' },
  rejected: { title: 'button.reject', column: 'note_reject' },
  confirmed: { title: 'button.confirmCopy' },
};

/** How document types want a decision's comment asked for. The last type's texts win; any type can require it. */
export function readNoteInfo(
  types: readonly HeaderType[],
  decision: WorkflowStatus,
  company: Company | undefined,
): ApprovalNoteInfo {
  const info: ApprovalNoteInfo = { approval_status: decision };
  const known = DECISIONS[decision];
  if (!known) return info;
  info.title = t(known.title);
  const companyRequires = decision === 'rejected' && isYes(company?.reject_note_flag);
  for (const type of known.column ? types : []) {
    const column = asRecords<ColumnDefinition>(type.columns).find(
      ({ application_column_name }) => application_column_name === known.column,
    );
    if (!column) continue;
    if (isNonEmptyText(column.default_value)) info.input_text = column.default_value;
    if (column.end_user_column_name) info.title = column.end_user_column_name;
    if (column.hint) info.placeholder = column.hint;
    if (isYes(column.required_flag) || companyRequires) info.required_flag = 'Y';
  }
  return info;
}
