/** A new line from outside is made as people make it: from a type, a record or another line, and then field by field. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { BACKING } from '@/common/claim/linePaths';
import { isEmptyColumnValue } from '@/common/format';
import { asNumber, isPresent, sameContent } from '@/common/json';
import { readEdit, refusal, type EditReader } from './editReader';
import type { Part } from './enterFields';
import { isLeftOver, versionsOf } from './figures';

/** What fills a new line and gives it its columns, in the order in which one builds on the other. */
const ORIGINS = ['type_id', 'item_index', 'link_header_id', ...BACKING];

/** These belong to the record behind a line, and come with it. */
const EVIDENCE: Record<string, readonly string[]> = {
  expense_id: ['expenses', 'receipts'],
  serial_id: ['trans_serial'],
  trip_record_id: ['trip_record_vo'],
};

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

/** Appends the line, and answers what is left to enter. It may copy a line that is `known`, also one that is gone. */
export async function startLine(
  lines: string,
  given: UnknownRecord,
  document: DocumentEngineResult,
  known: readonly ClaimHeader[],
  reader: EditReader,
): Promise<Part> {
  const { '_DE:id': id, ...fields } = given;
  fields['type_id'] = await readType(lines, fields['type_id'], document, reader);
  for (const [record, evidence] of Object.entries(EVIDENCE))
    if (!isPresent(fields[record])) for (const name of evidence) delete fields[name];
  const origins = ORIGINS.filter((name) => isPresent(fields[name]));
  const origin = only(fields, (name) => origins.includes(name));
  if (!reader.takes({ path: `${lines}/__NEXT__`, value: origin }, document)) throw refusal();

  const versions = versionsOf(id, lines, known);
  const [copied] = versions;
  const repeated = only(copied ?? {}, (name, value) => name in fields && sameContent(fields[name], value));
  // The tax of a receipt stays with it.
  const losesTax = isPresent(copied?.['expense_id']) && !isPresent(fields['expense_id']);
  const copy = only(repeated, (name) => !(losesTax && name === 'tax_amount'));
  // It gets another type only afterwards, and so loses what that type doesn't have.
  const type = only(copied ?? origin, (name) => name === 'type_id');
  const changed = origins.filter((name) => !(name in copy));
  const started = await reader.run(document, [
    { path: `${lines}/__NEXT__`, value: { ...copy, ...type } },
    ...changed.map((name) => ({ path: `${lines}/__LAST__/${name}`, value: fields[name] })),
  ]);

  const entered = [...Object.keys(repeated), ...ORIGINS, ...Object.values(EVIDENCE).flat()];
  const left = only(withoutIdentity(fields), (name) => !entered.includes(name) && !isLeftOver(name, fields, versions));
  const mayRepeatFigures = isPresent(reader.read) && !copied;
  return { document: started, at: `${lines}/__LAST__/`, fields: left, isNew: true, mayRepeatFigures };
}
