/** Edits from outside, as the engine takes them. */
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { isLinePath, valueAt } from '@/common/claim/linePaths';
import { asRecord, isPresent, sameId } from '@/common/json';
import { groupBy } from '@/common/lists';
import type { StoredDocument } from '@/store';

type Edits = readonly ClaimModification[];

export interface EditReader {
  takes(edit: ClaimModification, document: StoredDocument): boolean;
  /** Gives edits their stored values, by the document's columns. It may leave some out. */
  exchange(edits: Edits, document: StoredDocument): Promise<Edits>;
  /** Runs edits on the document and keeps nothing. */
  attempt(edits: Edits): Promise<DocumentEngineResult>;
}

const refusal = () => new Error('The document takes no such change.');

/**
 * Only a trial with its type shows which columns a new line has. Its fields are then given at once: of amounts, rates
 * and taxes that are set one by one, each would change the others.
 */
async function readNewLine({ path, value }: ClaimModification, document: StoredDocument, reader: EditReader) {
  const [lines = '', , field] = path.split('/');
  const { type_id, '_DE:id': copied, '_DE:index': _index, ...fields } = field ? { [field]: value } : asRecord(value);
  const start = { path: `${lines}/__NEXT__`, value: type_id ? { type_id } : {} };
  if (!reader.takes(start, document)) throw refusal();
  const trial = await reader.attempt([start]);

  const members = Object.entries(fields).map(([name, value]) => ({ path: `${lines}/__LAST__/${name}`, value }));
  const byRight = groupBy(members, (member) => reader.takes(member, trial));
  const taken = await reader.exchange(byRight.get(true) ?? [], trial);
  const given = Object.fromEntries(taken.map((member) => [member.path.split('/').at(-1), member.value]));
  const edit = { path, value: field ? given[field] : { ...start.value, ...given } };

  // A copy brings along what only the other line can have. What else is not taken must be what the line gets anyway.
  const others = (byRight.get(false) ?? []).filter((member) => isPresent(member.value));
  if (others.length === 0 || copied) return edit;
  const { claim } = await reader.attempt([edit]);
  if (!others.every((member) => sameId(member.value, valueAt(claim, member.path)))) throw refusal();
  return edit;
}

/** Rejects when the document doesn't take one of them. */
export async function readEdits(edits: Edits, document: StoredDocument, reader: EditReader): Promise<Edits> {
  const read = edits.map(async (edit) => {
    const [lines = '', place, field] = edit.path.split('/');
    const hasFields = field !== 'type_id' && field !== '_DE:id';
    if (isLinePath(lines) && place === '__NEXT__' && hasFields) return readNewLine(edit, document, reader);
    if (!reader.takes(edit, document)) throw refusal();
    return reader.exchange([edit], document);
  });
  return (await Promise.all(read)).flat();
}
