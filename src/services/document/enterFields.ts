/** Enters what is given from outside of the header or of one line. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { valueAt } from '@/common/claim/linePaths';
import { findColumn } from '@/common/columns/findColumn';
import { asNumber, asRecord, isPresent, sameContent } from '@/common/json';
import { UnknownValueError } from '@/services/engine';
import { readEdit, type EditReader, type Reading } from './editReader';
import { isFigure, isWorkedOut } from './figures';

export interface Part {
  document: DocumentEngineResult;
  /** Where its fields are: empty for the header, or such as "claim_line/2/". */
  at: string;
  fields: UnknownRecord;
  isNew?: boolean;
  /** The rate and the tax may have been worked out for another line. */
  mayRepeatFigures?: boolean;
}

/** A type may bring a column, that another one, and this the list for a third. */
const MOST_ROUNDS = 4;

const holds = ({ claim }: DocumentEngineResult, { path, value }: Reading) => sameContent(value, valueAt(claim, path));

const takes = (document: DocumentEngineResult, edit: Reading, reader: EditReader) =>
  !edit.failure && reader.takes(edit, document);

async function read(edit: Reading, known: Reading | undefined, document: DocumentEngineResult, reader: EditReader) {
  const column = findColumn(document.config, edit.path);
  // Only another column may know a name differently.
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

/** Refuses what the document neither holds nor takes in the end. */
export async function enterFields({ document, at, fields, isNew, mayRepeatFigures }: Part, reader: EditReader) {
  const edits = Object.entries(fields).map(([name, value]) => ({ path: at + name, value }));
  const nameOf = ({ path }: ClaimModification) => path.slice(at.length);

  const others = await enter(
    edits.filter(({ path }) => !isFigure(path)),
    document,
    reader,
  );
  const line = asRecord(valueAt(others.document.claim, at));
  const figures = await enter(
    edits.filter((edit) => isFigure(edit.path) && !(mayRepeatFigures && isWorkedOut(nameOf(edit), line))),
    others.document,
    reader,
  );

  const result = figures.document;
  for (const edit of [...others.readings, ...figures.readings]) {
    if (holds(result, edit) || takes(result, edit, reader)) continue;
    const column = findColumn(result.config, edit.path);
    const own = valueAt(result.claim, edit.path);
    // A new line works out its own amounts, and what no column shows. Nothing comes of an amount if it stays at 0.
    if (isNew && (column ? column.column_type === 'amount' && asNumber(own) : isPresent(own))) continue;
    const named = column ?? { application_column_name: nameOf(edit), column_type: '' };
    reader.refuse(edit.failure ?? new UnknownValueError(named, edit.value));
  }
  return result;
}
