/** Where a column's value lives in a header or line: in the record itself, or in one of its sub-records. */
import type { UnknownRecord } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { ClaimModification } from '@contract/engine';
import { isValidColumnObjectSource } from './types';
import { asRecord } from '../json';

export type Field = Pick<ColumnDefinition, 'application_column_name' | 'source'>;

export function valueIn(record: UnknownRecord, { application_column_name, source }: Field): unknown {
  return (isValidColumnObjectSource(source) ? asRecord(record[source]) : record)[application_column_name];
}

/** The edits that give fields their values, with paths that start at the record. A sub-record is written whole, once. */
export function valueEdits(record: UnknownRecord, values: readonly [Field, unknown][]): ClaimModification[] {
  const edits = new Map<string, unknown>();
  for (const [{ application_column_name: name, source }, value] of values) {
    if (isValidColumnObjectSource(source))
      edits.set(source, { ...asRecord(edits.get(source) ?? record[source]), [name]: value });
    else edits.set(name, value);
  }
  return [...edits].map(([path, value]) => ({ path, value }));
}
