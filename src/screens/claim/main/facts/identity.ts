/** Tells what is the same in two versions of a claim. */
import type { UnknownRecord } from '@contract/base';
import { claimStringify, isUploaded } from '@/common/claim/upload';
import { asList, asRecord, isPresent, isRecord, sameValue } from '@/common/json';
import { groupBy } from '@/common/lists';

export const SERVER_IDS = ['line_id', 'id', 'attachment_id'];
/** Lines keep the engine's id from one state to the next, and files their address. */
const KEYS = [...SERVER_IDS, '_DE:id', 'attachment_url', 'delivery_num'];

/** What a line has of the record behind it, whatever it claims. */
export const RECORD = ['expense_id', 'expenses', 'receipts', 'receipt_date'];

/** An amount is right only together with the others, and follows them. */
export const FIGURES = [
  ...RECORD,
  'receipt_amount',
  'receipt_currency',
  'rate_ref',
  'exchange_rate',
  'tax_code_id',
  'tax_amount',
];

/** The server may work out the others again, or to fewer places. */
const isEntered = (name: string) => !['exchange_rate', 'tax_amount'].includes(name);

const isFileList = (value: unknown): value is UnknownRecord[] =>
  Array.isArray(value) && value.some((item) => isRecord(item) && item['attachment_url']);

/** Of a file only the address and the category are entered. The server adds the rest, some of it afresh each time. */
const filesIn = (files: readonly UnknownRecord[]) =>
  files.map(({ attachment_url, attachment_type_id }) => ({ attachment_url, attachment_type_id }));

/** What an upload has of the records behind a line, which may hold more or less each time that they are read. */
function recordsBehind(name: string, value: unknown): unknown {
  if (name === 'expenses') return [value].flat().map((expense) => asRecord(expense)['expense_id']);
  return name === 'receipts' ? claimStringify({ claim_line: [{ receipts: value }] }) : value;
}

/** Judged by what an upload would carry, so that the engine's own marks don't count. */
function textOf(name: string, value: unknown): string {
  const record = { [name]: isFileList(value) ? filesIn(value) : recordsBehind(name, value) };
  return isUploaded(name) ? claimStringify(record) : JSON.stringify(record);
}

export function isSame(name: string, one: unknown, other: unknown): boolean {
  return sameValue(one, other) || textOf(name, one) === textOf(name, other);
}

const isKeyed = (item: unknown) => isRecord(item) && KEYS.some((key) => item[key]);

/** Whether the records of a list can be found again in another version of it. */
export function isKeyedList(value: unknown): boolean {
  return !isPresent(value) || (Array.isArray(value) && value.every(isKeyed));
}

export function isStored(record: UnknownRecord): boolean {
  return SERVER_IDS.some((id) => record[id]);
}

/** The ids that the server has given. */
export const idsOf = (record: UnknownRecord = {}): UnknownRecord =>
  Object.fromEntries(SERVER_IDS.filter((id) => record[id]).map((id) => [id, record[id]]));

/** For a line that the server no longer has: under its old ids it would be an unknown one. */
export function asNew(record: UnknownRecord): UnknownRecord {
  const kept = Object.entries(record).filter(([name]) => !SERVER_IDS.includes(name));
  return Object.fromEntries(kept.map(([name, value]) => [name, isFileList(value) ? value.map(asNew) : value]));
}

/** Finds the record that stands for the same thing in another version of the list. */
export function finderIn(records: readonly UnknownRecord[]) {
  const keysOf = (record: UnknownRecord) => KEYS.filter((key) => record[key]).map((key) => `${key} ${record[key]}`);
  const byKey = new Map(records.flatMap((record) => keysOf(record).map((key) => [key, record] as const)));
  return (record: UnknownRecord): UnknownRecord | undefined =>
    keysOf(record)
      .map((key) => byKey.get(key))
      .find(isPresent);
}

const withEngineId = (line: UnknownRecord, id: unknown): UnknownRecord => ({ ...line, '_DE:id': id });

type IsPair = (sent: UnknownRecord, stored: UnknownRecord, names: readonly string[]) => boolean;

/** Whether it holds all but one entry, or all but the figures. */
export const isCorrected: IsPair = (sent, stored, names) => {
  const filled = names.filter((name) => isPresent(sent[name]));
  const others = filled.filter((name) => !isSame(name, sent[name], stored[name]));
  return others.length < filled.length && (others.length <= 1 || others.every((name) => FIGURES.includes(name)));
};

const receiptIdsOf = ({ receipts }: UnknownRecord) =>
  asList(receipts).map((receipt) => asRecord(receipt)['receipt_id']);

/** When expenses are merged or split, the server itself puts the new one behind the lines that it has stored. */
function sharesReceipt(sent: UnknownRecord, stored: UnknownRecord): boolean {
  const ids = receiptIdsOf(stored);
  return receiptIdsOf(sent).some((id) => id && ids.includes(id));
}

/**
 * The server knows no id of a new line. One that it has stored meanwhile is told by all that was sent of it. An upload
 * arrives as a whole: where one line has, the others have too, and may have been changed since.
 * Every line gets the engine's id that it has here, if any: another engine run may have given that to another line.
 */
export function recognised(
  stored: readonly UnknownRecord[],
  earlier: readonly (readonly UnknownRecord[])[],
  own: readonly UnknownRecord[],
  names: readonly string[],
): UnknownRecord[] {
  const [saved = [], ...uploads] = earlier;
  const finders = [own, ...uploads].map(finderIn);
  const findSaved = finderIn(saved);
  const engineIds = new Map<UnknownRecord, unknown>();
  const unknown = stored.filter((line) => {
    const asStored = withEngineId(line, undefined);
    const known = finders.map((find) => find(asStored)).filter(isPresent);
    const id = known.map((version) => version['_DE:id']).find(isPresent);
    if (id) engineIds.set(line, id);
    return known.length === 0 && !findSaved(asStored);
  });
  /** What was sent of each new line, which may have been several times. */
  const waiting = groupBy(uploads.flat(), (line) => line['_DE:id']);
  for (const [id, versions] of waiting) if (versions.some(isStored)) waiting.delete(id);
  function pairUp(isPair: IsPair, told = names) {
    for (const line of unknown.filter((other) => !engineIds.has(other))) {
      const pair = [...waiting].find(([, versions]) => versions.some((sent) => isPair(sent, line, told)));
      if (!pair) continue;
      waiting.delete(pair[0]);
      engineIds.set(line, pair[0]);
    }
  }
  const isWhole: IsPair = (sent, line, told) =>
    told.every((name) => !isPresent(sent[name]) || isSame(name, sent[name], line[name]));
  pairUp(isWhole);
  const entered = names.filter(isEntered);
  pairUp(isWhole, entered);
  const besidesRecord = entered.filter((name) => !RECORD.includes(name));
  pairUp((sent, line, told) => sharesReceipt(sent, line) && isWhole(sent, line, told), besidesRecord);
  if (unknown.some((line) => engineIds.has(line))) pairUp(isCorrected);
  return stored.map((line) => withEngineId(line, engineIds.get(line)));
}

/** A day of leave stands only once, whoever has added it. */
export function withSameDays(stored: readonly UnknownRecord[], own: readonly UnknownRecord[]): UnknownRecord[] {
  const ids = new Map(own.filter((day) => day['line_date']).map((day) => [day['line_date'], day['_DE:id']]));
  return stored.map((day) => withEngineId(day, ids.get(day['line_date']) ?? day['_DE:id']));
}
