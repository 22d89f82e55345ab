import type { Maybe } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { Company } from '@contract/people';
import type { WorkflowStatus } from '@contract/workflow';
import { isNonEmptyText, isYes } from '../json';

/** How a decision's comment is asked for. What a document type leaves open is missing. */
export interface NoteField {
  title?: string;
  input_text?: string;
  placeholder?: string;
  required_flag?: 'Y';
}

/** The header columns through which a company words and requires the comment. */
const NOTE_COLUMNS: Partial<Record<WorkflowStatus, string>> = { approved: 'note_approve', rejected: 'note_reject' };

/** `findColumn` looks a header column of the document type up by its name. */
export function readNoteField(
  decision: WorkflowStatus,
  findColumn: (name: string) => ColumnDefinition | undefined,
  company: Maybe<Company>,
): NoteField {
  const name = NOTE_COLUMNS[decision];
  const column = name && findColumn(name);
  if (!column) return {};
  const companyRequires = decision === 'rejected' && isYes(company?.reject_note_flag);
  const field: NoteField = {};
  if (column.end_user_column_name) field.title = column.end_user_column_name;
  if (isNonEmptyText(column.default_value)) field.input_text = column.default_value;
  if (column.hint) field.placeholder = column.hint;
  if (isYes(column.required_flag) || companyRequires) field.required_flag = 'Y';
  return field;
}
