/** Edits from outside, as the engine takes them. */
import type { UnknownRecord } from '@contract/base';
import type { DocumentLine } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { BACKING, isLinePath, valueAt } from '@/common/claim/linePaths';
import { findColumn } from '@/common/columns/findColumn';
import { isEmptyColumnValue } from '@/common/format';
import { asNumber, asRecord, asRecords, isPresent, memberOf, sameContent, sameId } from '@/common/json';
import { groupBy } from '@/common/lists';
import { UnknownValueError } from '@/services/engine';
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

/** What fills a new line and gives it its columns, in the order in which one builds on the other. */
const ORIGINS = ['type_id', 'item_index', 'link_header_id', ...BACKING];

/** These belong to a line's expense, and go with it. */
const EVIDENCE = ['expenses', 'receipts'];

/** What tells one line from another. A new one gets its own. */
const IDENTITY = /^(_DE:.*|line_id|id)$/;

/** These are worked out from the others. */
const FOLLOWING = ['exchange_rate', 'tax_amount'];

/** The chat also reads lines without their ids. By its rate and tax one is taken for the line that it repeats. */
function repeats(given: UnknownRecord, line: DocumentLine): boolean {
  const figures = FOLLOWING.filter((name) => asNumber(given[name]));
  const isSame = (name: string) => sameContent(given[name], line[name]);
  return figures.length > 0 && sameId(given['type_id'], line.type_id) && figures.every(isSame);
}

/** The first edit of a new line appends it. */
function appending(lines: string, [first, ...others]: Edits): Edits {
  if (!first) return [{ path: `${lines}/__NEXT__`, value: {} }];
  return [{ ...first, path: first.path.replace('__LAST__', '__NEXT__') }, ...others];
}

/** Only a line without a type tells which types there are. */
async function readType(lines: string, given: unknown, { attempt, exchange }: EditReader): Promise<unknown> {
  if (isEmptyColumnValue(given) || isPresent(asNumber(given))) return given;
  const blank = await attempt(appending(lines, []));
  const [type] = await exchange([{ path: `${lines}/__LAST__/type_id`, value: given }], blank);
  return type?.value;
}

/** A new line is made as people make it: from a type, a record or another line, and then field by field. */
function planOf(lines: string, given: UnknownRecord, copied: DocumentLine | undefined) {
  const editsOf = (names: readonly string[]) =>
    names.map((name) => ({ path: `${lines}/__LAST__/${name}`, value: given[name] }));
  // What a copy keeps isn't set again, so that its rate and tax follow another currency and amount.
  const isKept = (name: string) => sameContent(given[name], copied?.[name]);
  const copy = Object.entries(copied ?? {}).filter(([name]) => name in given && isKept(name));
  const changed = Object.keys(given).filter((name) => !isKept(name) && !IDENTITY.test(name));
  const origins = ORIGINS.filter((name) => isPresent(given[name]));
  return {
    origin: Object.fromEntries(origins.map((name) => [name, given[name]])),
    start: [
      ...(copied ? [{ path: `${lines}/__NEXT__`, value: Object.fromEntries(copy) }] : []),
      ...editsOf(origins.filter((name) => changed.includes(name))),
    ],
    fields: editsOf(changed.filter((name) => !ORIGINS.includes(name))),
  };
}

async function readNewLine({ path, value }: ClaimModification, document: StoredDocument, reader: EditReader) {
  const [lines = '', , field] = path.split('/');
  const { '_DE:id': id, ...whole } = field ? { [field]: value } : asRecord(value);
  const given: UnknownRecord = { ...whole, type_id: await readType(lines, whole['type_id'], reader) };
  if (!isPresent(given['expense_id'])) for (const name of EVIDENCE) delete given[name];
  const copied = asRecords<DocumentLine>(memberOf(document.claim, lines)).find((line) =>
    isPresent(id) ? sameId(line['_DE:id'], id) : repeats(given, line),
  );
  const { origin, start, fields } = planOf(lines, given, copied);
  if (!reader.takes({ path: `${lines}/__NEXT__`, value: origin }, document)) throw refusal();
  if (fields.length === 0) return appending(lines, start);

  const trial = await reader.attempt(appending(lines, start));
  const byRight = groupBy(fields, (edit) => reader.takes(edit, trial));
  const taken = await reader.exchange(byRight.get(true) ?? [], trial);
  const { claim } = await reader.attempt(appending(lines, [...start, ...taken]));
  const isMissing = (edit: ClaimModification) => !sameContent(edit.value, valueAt(claim, edit.path));

  // What else is given must be what the line gets anyway. A line that is gone by now had some that only it could have.
  const isGone = isPresent(id) && !copied;
  const others = await reader.exchange(byRight.get(false) ?? [], trial);
  const missing = others.find((edit) => isMissing(edit) && !(isGone && !isPresent(valueAt(claim, edit.path))));
  const column = missing && findColumn(trial.config, missing.path);
  if (missing) throw column ? new UnknownValueError(column, missing.value) : refusal();
  // One field may have undone another, such as the currency the rate.
  return appending(lines, [...start, ...taken, ...taken.filter(isMissing)]);
}

/** Rejects when the document doesn't take one of them. */
export async function readEdits(edits: Edits, document: StoredDocument, reader: EditReader): Promise<Edits> {
  const read = edits.map(async (edit) => {
    const [lines = '', place, field] = edit.path.split('/');
    if (isLinePath(lines) && place === '__NEXT__' && field !== '_DE:id') return readNewLine(edit, document, reader);
    if (!reader.takes(edit, document)) throw refusal();
    return reader.exchange([edit], document);
  });
  return (await Promise.all(read)).flat();
}
