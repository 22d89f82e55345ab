/*
 * Builds the comment screen's settings for a decision: a status and title, overlaid with the
 * fields that each document type yields, in the order of the types. Without types, only the status
 * and title remain.
 */
import type { ColumnDefinition } from '@contract/columns';
import type { HeaderType } from '@contract/config';
import type { Company } from '@contract/people';
import type { WorkflowStatus } from '@contract/workflow';
import { asRecords } from '@/common/json';
import { readNoteField } from '@/common/workflow/noteField';
import { t, type TextKey } from '@/i18n';
import type { ApprovalNoteInfo } from '@/services/navigation/params/approval';

/**
 * A status that isn't listed, such as 'commented', leaves the title undefined.
 */
const TITLES: Partial<Record<WorkflowStatus, TextKey>> = {
  approved: 'button.approve',
  rejected: 'button.reject',
  confirmed: 'button.confirmCopy',
};

const columnOf = (type: HeaderType) => (name: string) =>
  asRecords<ColumnDefinition>(type.columns).find((column) => column.application_column_name === name);

/** How document types want a decision's comment asked for. The last type's texts win; any type can require it. */
export function readNoteInfo(
  types: readonly HeaderType[],
  decision: WorkflowStatus,
  company: Company | undefined,
): ApprovalNoteInfo {
  const title = TITLES[decision];
  const fields = types.map((type) => readNoteField(decision, columnOf(type), company));
  // `Object.assign` copies a key even when its value is undefined, so an earlier type's field
  // lasts only if later results leave that key out.
  return Object.assign({ approval_status: decision, title: title && t(title) }, ...fields);
}
