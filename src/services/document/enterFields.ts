/** Enters what is given from outside of the header or of one line. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { valueAt } from '@/common/claim/linePaths';
import { findColumn } from '@/common/columns/findColumn';
import { asRecord, isYes, sameContent } from '@/common/json';
import { UnknownValueError } from '@/services/engine';
import { readEdit, type EditReader, type Reading } from './editReader';
import { isFigure, isLeftOver } from './figures';

export interface Part {
  document: DocumentEngineResult;
  /** Where its fields are: empty for the header, or such as "claim_line/2/". */
  at: string;
  fields: UnknownRecord;
  /** What the chat has read. A field that is the same there may only be repeated. */
  repeatable: readonly UnknownRecord[];
}

/** A type brings columns, a value in one of them may bring another column, and that the list for a third. */
const MOST_ROUNDS = 4;

const holds = ({ claim }: DocumentEngineResult, { path, value }: Reading) => sameContent(value, valueAt(claim, path));

const takes = (document: DocumentEngineResult, edit: Reading, reader: EditReader) =>
  !edit.failure && reader.takes(edit, document);

async function read(edit: Reading, known: Reading | undefined, document: DocumentEngineResult, reader: EditReader) {
  const column = findColumn(document.config, edit.path);
  // A name is looked up again only if its column has changed: another list may have another record of that name.
  if (known && known.column === column) return known;
  return holds(document, edit) ? { ...edit, column } : readEdit(edit, document, reader);
}

/** Sets what the document doesn't hold yet, and looks again: a field may give another its column, its list or its value. */
async function enter(edits: readonly ClaimModification[], start: DocumentEngineResult, reader: EditReader) {
  let document = start;
  let readings: Reading[] = [];
  for (let round = 0; round < MOST_ROUNDS; round++) {
    readings = await Promise.all(edits.map((edit, index) => read(edit, readings[index], document, reader)));
    const open = readings.filter((edit) => !holds(document, edit) && takes(document, edit, reader));
    if (open.length === 0) break;
    const entered = open.map(({ path, value }) => ({ path, value }));
    document = await reader.run(document, entered);
  }
  return { document, readings };
}

/**
 * Refuses what the document neither holds nor takes in the end, unless that was only repeated. What else was `given`, also
 * of fields that stay as they are, tells whether it was.
 */
export async function enterFields(
  { document, at, fields, repeatable }: Part,
  given: UnknownRecord,
  reader: EditReader,
) {
  const edits = Object.entries(fields).map(([name, value]) => ({ path: at + name, value }));
  const nameOf = ({ path }: ClaimModification) => path.slice(at.length);

  const others = await enter(
    edits.filter((edit) => !isFigure(nameOf(edit))),
    document,
    reader,
  );
  const line = asRecord(valueAt(others.document.claim, at));
  const told = await Promise.all(
    edits.filter((edit) => isFigure(nameOf(edit))).map((edit) => readEdit(edit, others.document, reader)),
  );
  const figures = await enter(
    told.filter((edit) => !isLeftOver(nameOf(edit), edit.value, line, { given, read: repeatable })),
    others.document,
    reader,
  );

  const result = figures.document;
  for (const edit of [...others.readings, ...figures.readings]) {
    if (holds(result, edit) || takes(result, edit, reader)) continue;
    const column = findColumn(result.config, edit.path);
    const isOpen = column && !isYes(column.read_only);
    // What comes alone is asked for.
    const isRepeated =
      Object.keys(given).length > 1 && repeatable.some((record) => sameContent(record[nameOf(edit)], edit.value));
    if (!isOpen && isRepeated) continue;
    const named = column ?? { application_column_name: nameOf(edit), column_type: '' };
    reader.refuse(edit.failure ?? new UnknownValueError(named, edit.value));
  }
  return result;
}
