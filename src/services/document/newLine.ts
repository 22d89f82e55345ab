/** A new line from outside is made as people make it: from a type, a record or another line, and then field by field. */
import type { UnknownRecord } from '@contract/base';
import type { DocumentEngineResult } from '@contract/engine';
import { BACKING, valueAt } from '@/common/claim/linePaths';
import { isEmptyColumnValue } from '@/common/format';
import { asNumber, asRecord, isPresent, sameContent, sameId } from '@/common/json';
import { readEdit, refusal, type EditReader } from './editReader';
import type { Part } from './enterFields';
import { isFigure } from './figures';

/** What fills a new line and gives it its columns, in the order in which one builds on the other. */
const ORIGINS = ['type_id', 'item_index', 'link_header_id', ...BACKING];

/** These belong to the record behind a line, and come with it. */
const EVIDENCE = ['expenses', 'receipts', 'trans_serial', 'trip_record_vo'];

/** What tells one line from another. A new one gets its own. */
const IDENTITY = /^(_DE:.*|line_id|id)$/;

/** Only a line without a type tells which types there are. */
async function readType(lines: string, given: unknown, document: DocumentEngineResult, reader: EditReader) {
  if (isEmptyColumnValue(given) || isPresent(asNumber(given))) return given;
  const blank = await reader.run(document, [{ path: `${lines}/__NEXT__`, value: {} }]);
  const { value, failure } = await readEdit({ path: `${lines}/__LAST__/type_id`, value: given }, blank, reader);
  if (!failure) return value;
  reader.refuse(failure);
  return undefined;
}

const only = (record: UnknownRecord, isWanted: (name: string, value: unknown) => unknown): UnknownRecord =>
  Object.fromEntries(Object.entries(record).filter(([name, value]) => isWanted(name, value)));

export const withoutIdentity = (fields: UnknownRecord) => only(fields, (name) => !IDENTITY.test(name));

/** Appends the line, and answers what is left to enter. It may copy one of those that are `repeatable`, also one that is gone. */
export async function startLine(
  lines: string,
  given: UnknownRecord,
  document: DocumentEngineResult,
  repeatable: readonly UnknownRecord[],
  reader: EditReader,
): Promise<Part> {
  const fields = only(withoutIdentity(given), (name) => !EVIDENCE.includes(name));
  fields['type_id'] = await readType(lines, fields['type_id'], document, reader);
  const origins = ORIGINS.filter((name) => isPresent(fields[name]));
  const origin = only(fields, (name) => origins.includes(name));
  // A chat that miscounts the lines has no new one in mind.
  if (reader.read && lines === 'claim_line' && origins.length === 0) throw refusal();
  if (!reader.takes({ path: `${lines}/__NEXT__`, value: origin }, document)) throw refusal();
  // Only a copy brings what no column lets anyone enter. It gets another type afterwards, and loses what that doesn't have.
  const copied = repeatable.find((line) => sameId(line['_DE:id'], given['_DE:id'])) ?? origin;
  const copy = only(
    copied,
    (name, value) => name === 'type_id' || (!isFigure(name) && sameContent(fields[name], value)),
  );
  const started = await reader.run(document, [
    { path: `${lines}/__NEXT__`, value: copy },
    ...origins.map((name) => ({ path: `${lines}/__LAST__/${name}`, value: fields[name] })),
  ]);
  const at = `${lines}/__LAST__/`;
  const left = only(fields, (name) => !ORIGINS.includes(name));
  // Who fills in all fields may also give the figures that every line starts with.
  return { document: started, at, fields: left, repeatable: [...repeatable, asRecord(valueAt(started.claim, at))] };
}
