/** Edits from outside. Whatever their order, the document holds afterwards what they give. */
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { isLinePath, valueAt } from '@/common/claim/linePaths';
import { findColumn } from '@/common/columns/findColumn';
import { isPresent, sameContent } from '@/common/json';
import { UnknownValueError } from '@/services/engine';
import type { StoredDocument } from '@/store';
import { refusal, type EditReader } from './editReader';
import { isFollowing, isWorkedOut, readNewLine } from './newLine';

type Edits = readonly ClaimModification[];

/** The line that an edit adds, or of which it sets a field. None for the header, a deletion or a command. */
function lineOf(path: string): string | undefined {
  const [lines = '', place, field] = path.split('/');
  const isGiven = field ? !field.startsWith('_DE:') : place === '__NEXT__';
  return isLinePath(lines) && isGiven ? `${lines}/${place}` : undefined;
}

/** What is given of one line belongs together. What follows on a new line or type needs its columns. */
function splitIntoBatches(edits: Edits): Edits[] {
  const batches: ClaimModification[][] = [];
  let before = '__NEXT__';
  for (const edit of edits) {
    if (/__NEXT__|\/type_id$/.test(before) || lineOf(before) !== lineOf(edit.path)) batches.push([]);
    batches.at(-1)?.push(edit);
    before = edit.path;
  }
  return batches;
}

async function setFields(fields: Edits, document: StoredDocument, reader: EditReader, isGone = false) {
  const { exchange, run, repeated } = reader;
  const lastOfEach = [...new Map(fields.map((edit) => [edit.path, edit])).values()];
  const isOpen = (edit: ClaimModification) => reader.takes(edit, document);
  const open = await exchange(lastOfEach.filter(isOpen), document);
  const closed = await exchange(
    lastOfEach.filter((edit) => !isOpen(edit)),
    document,
  );

  const entered = open.filter((edit) => !isFollowing(edit));
  const first = await run(document, entered);
  const isMissing = ({ path, value }: ClaimModification, { claim }: DocumentEngineResult) =>
    !sameContent(value, valueAt(claim, path));
  const rest = [
    // One field may have undone another, such as the original amount the one that is claimed.
    ...entered.filter((edit) => isMissing(edit, first)),
    ...open.filter((edit) => isFollowing(edit) && !(repeated && isWorkedOut(edit, first, repeated))),
  ];
  const result = rest.length > 0 ? await run(first, rest) : first;

  // What the user can't set must be what the line has anyway. A line that is gone had some fields that only it could have.
  const isLost = ({ path }: ClaimModification) => isGone && !isPresent(valueAt(result.claim, path));
  const missing = closed.find((edit) => isMissing(edit, result) && !isLost(edit));
  const column = missing && findColumn(result.config, missing.path);
  if (missing) throw column ? new UnknownValueError(column, missing.value) : refusal();
  return result;
}

async function runBatch(batch: Edits, document: StoredDocument, reader: EditReader) {
  const [first] = batch;
  const line = first && lineOf(first.path);
  if (first && line?.endsWith('/__NEXT__')) {
    const { start, fields, isGone } = await readNewLine(first, document, reader);
    return setFields(fields, await reader.run(document, start), reader, isGone);
  }
  if (line) return setFields(batch, document, reader);
  if (!batch.every((edit) => reader.takes(edit, document))) throw refusal();
  return reader.run(document, await reader.exchange(batch, document));
}

/** Each batch runs on what the one before has left. It rejects when the document doesn't take one of the edits. */
export async function runOutsideEdits(edits: Edits, start: StoredDocument, reader: EditReader) {
  let result: DocumentEngineResult | undefined;
  for (const batch of splitIntoBatches(edits)) result = await runBatch(batch, result ?? start, reader);
  return result ?? reader.run(start, []);
}
