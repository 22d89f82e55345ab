/** A new line from outside is made as people make it: from a type, a record or another line, and then field by field. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimLine, DocumentLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { BACKING, valueAt } from '@/common/claim/linePaths';
import { isEmptyColumnValue } from '@/common/format';
import { asNumber, asRecord, asRecords, isPresent, memberOf, sameContent, sameId } from '@/common/json';
import type { StoredDocument } from '@/store';
import { refusal, type EditReader } from './editReader';

type Edits = readonly ClaimModification[];

/** What fills a new line and gives it its columns, in the order in which one builds on the other. */
const ORIGINS = ['type_id', 'item_index', 'link_header_id', ...BACKING];

/** These belong to a line's expense, and go with it. */
const EVIDENCE = ['expenses', 'receipts'];

/** What tells one line from another. A new one gets its own. */
const IDENTITY = /^(_DE:.*|line_id|id)$/;

/** A claim line works these out from its other fields. */
export const isFollowing = ({ path }: ClaimModification) => /^claim_line\/\w+\/(exchange_rate|tax_amount)$/.test(path);

/**
 * Whether a line that wasn't there before has got that field from its currency or its tax code. What it is given may then
 * belong to the line that it repeats. Only a receipt's tax is shared out by hand.
 */
export function isWorkedOut({ path }: ClaimModification, { claim = {} }: StoredDocument, before: StoredDocument) {
  const line: ClaimLine = asRecord(valueAt(claim, path.replace(/\/\w+$/, '')));
  if (asRecords(before.claim?.claim_line).some((known) => sameId(known['_DE:id'], line['_DE:id']))) return false;
  if (path.endsWith('/exchange_rate')) return isPresent(line.exchange_rate);
  return isPresent(line.tax_amount) && Boolean(line.tax_code_id) && !line.expense_id;
}

/** The first edit of a new line appends it. */
function appending(lines: string, [first, ...others]: Edits): Edits {
  if (!first) return [{ path: `${lines}/__NEXT__`, value: {} }];
  return [{ ...first, path: first.path.replace('__LAST__', '__NEXT__') }, ...others];
}

/** Only a line without a type tells which types there are. */
async function readType(lines: string, given: unknown, document: StoredDocument, { run, exchange }: EditReader) {
  if (isEmptyColumnValue(given) || isPresent(asNumber(given))) return given;
  const blank = await run(document, appending(lines, []));
  const [type] = await exchange([{ path: `${lines}/__LAST__/type_id`, value: given }], blank);
  return type?.value;
}

/** Answers the edits that start the line, and those that are left for its fields. */
export async function readNewLine({ path, value }: ClaimModification, document: StoredDocument, reader: EditReader) {
  const [lines = '', , field] = path.split('/');
  const { '_DE:id': id, ...whole } = field ? { [field]: value } : asRecord(value);
  const given: UnknownRecord = { ...whole, type_id: await readType(lines, whole['type_id'], document, reader) };
  if (!isPresent(given['expense_id'])) for (const name of EVIDENCE) delete given[name];
  const origins = ORIGINS.filter((name) => isPresent(given[name]));
  const origin = Object.fromEntries(origins.map((name) => [name, given[name]]));
  if (!reader.takes({ path: `${lines}/__NEXT__`, value: origin }, document)) throw refusal();

  const copied = asRecords<DocumentLine>(memberOf(document.claim, lines)).find((line) => sameId(line['_DE:id'], id));
  const editOf = (name: string) => ({ path: `${lines}/__LAST__/${name}`, value: given[name] });
  const isKept = (name: string) => copied && name in given && sameContent(given[name], copied[name]);
  // It gets another type only afterwards, and so loses what that type doesn't have.
  const copy = Object.entries(copied ?? {}).filter(([name]) => name === 'type_id' || isKept(name));
  const changed = (names: readonly string[]) =>
    names.filter((name) => !isKept(name) && !IDENTITY.test(name)).map(editOf);
  return {
    start: appending(lines, [
      ...(copied ? [{ path: `${lines}/__LAST__`, value: Object.fromEntries(copy) }] : []),
      ...changed(origins),
    ]),
    fields: changed(Object.keys(given).filter((name) => !ORIGINS.includes(name))),
    /** The chat gives back a line that has been deleted. */
    isGone: isPresent(id) && !copied,
  };
}
