/** What the host's pickers answer for the columns of a header or line. */
import type { UnknownRecord } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import { readPickedList } from '@/services/host/pickers';
import { takeAttachments } from './attachmentTyping';
import { isCredentialColumn, recogniseCredential } from './credentials';
import type { DocumentForm } from './form';
import type { Field } from '@/common/columns/values';

/** The host knows a column by its bare name, also one that lives in a sub-record. */
export function withFields(
  values: UnknownRecord,
  findColumn: (name: string) => ColumnDefinition | undefined,
): [Field, unknown][] {
  return Object.entries(values).map(([name, value]) => [findColumn(name) ?? { application_column_name: name }, value]);
}

async function takeCities(form: DocumentForm, column: ColumnDefinition, answer: unknown): Promise<unknown> {
  const cities = readPickedList(answer);
  return form.write(column, () => cities);
}

/** Files and cities come alone, as the JSON text of a list. Gives nothing for a column of any other type. */
export function takeListAnswer(
  form: DocumentForm,
  column: ColumnDefinition | undefined,
  answer: unknown,
  options?: { typing: boolean },
): Promise<unknown> | undefined {
  if (!column) return undefined;
  if (isCredentialColumn(column)) return recogniseCredential(form, column, answer);
  if (column.column_type === 'attachments') return takeAttachments(form, column, answer, options);
  return column.column_type === 'cities' ? takeCities(form, column, answer) : undefined;
}
