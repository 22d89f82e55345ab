/** Where a column's value lives in a header or line: in the record itself, or in one of its sub-records. */
import type { UnknownRecord } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { ClaimModification } from '@contract/engine';
import { isValidColumnObjectSource } from '@/common/columns/types';
import { asRecord } from '@/common/json';

export type Field = Pick<ColumnDefinition, 'application_column_name' | 'source'>;

export function valueIn(record: UnknownRecord, { application_column_name, source }: Field): unknown {
  return (isValidColumnObjectSource(source) ? asRecord(record[source]) : record)[application_column_name];
}

/** The edit that gives a field its value, with a path that starts at the record. A sub-record is written whole. */
export function valueEdit(
  record: UnknownRecord,
  { application_column_name: name, source }: Field,
  value: unknown,
): ClaimModification {
  if (!isValidColumnObjectSource(source)) return { path: name, value };
  return { path: source, value: { ...asRecord(record[source]), [name]: value } };
}
