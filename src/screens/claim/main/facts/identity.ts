/** Tells what is the same in two versions of a claim. */
import type { UnknownRecord } from '@contract/base';
import { claimStringify, isUploaded } from '@/common/claim/upload';
import { asList, asRecord, isPresent, isRecord, sameContent } from '@/common/json';
import { sortedBy, unique } from '@/common/lists';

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

/** The server may work these out again, or to fewer places. */
const WORKED_OUT = ['exchange_rate', 'tax_amount'];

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

/** An upload leaves out some that are 0. */
const isSentNumber = (value: unknown): value is number => typeof value === 'number' && value !== 0;

export function isSame(name: string, one: unknown, other: unknown): boolean {
  if (sameContent(one, other)) return true;
  // The server may keep a tax to the cent only.
  if (isSentNumber(one) && isSentNumber(other)) return name === 'tax_amount' && Math.abs(one - other) < 0.0051;
  return textOf(name, one) === textOf(name, other);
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

const withEngineId = (line: UnknownRecord, id: unknown): UnknownRecord =>
  line['_DE:id'] === id ? line : { ...line, '_DE:id': id };

export const receiptIdsOf = ({ receipts }: UnknownRecord) =>
  asList(receipts).map((receipt) => asRecord(receipt)['receipt_id']);

/** When expenses are merged or split, the server itself puts the new one behind the lines that it has stored. */
function sharesReceipt(sent: UnknownRecord, stored: UnknownRecord): boolean {
  const ids = receiptIdsOf(stored);
  return receiptIdsOf(sent).some((id) => id && ids.includes(id));
}

/**
 * How far a stored line is from one that was sent: 1 for each entry that somebody must have corrected, all figures counting
 * as one, and the share of its columns that differ at all, as the server fills some in and works some out. Below 1 it is
 * stored as it was sent, and from 2 on it is another line.
 */
function distanceOf(sent: UnknownRecord, stored: UnknownRecord, names: readonly string[]): number {
  const byServer = sharesReceipt(sent, stored) ? [...WORKED_OUT, ...RECORD] : WORKED_OUT;
  const filled = names.filter((name) => isPresent(sent[name]) || isPresent(stored[name]));
  const changed = filled.filter((name) => !isSame(name, sent[name], stored[name]));
  const corrected = changed.filter((name) => isPresent(sent[name]) && !byServer.includes(name));
  const entries = unique(corrected.map((name) => (FIGURES.includes(name) ? 'figures' : name)));
  return entries.length + changed.length / (filled.length || 1);
}

/** Whether it may be the same line, corrected by somebody else. */
export const mayBeSame = (...lines: Parameters<typeof distanceOf>): boolean => distanceOf(...lines) < 2;

/** The places of a line among those that are stored and among those that were sent. */
interface Pair {
  place: number;
  origin: number;
  distance: number;
}

const keepsOrder = (one: Pair, others: readonly Pair[]) =>
  others.every((other) => other === one || other.place < one.place === other.origin < one.origin);

/** All that may belong together, the closest first. */
function possiblePairs(
  sent: readonly UnknownRecord[],
  stored: readonly UnknownRecord[],
  names: readonly string[],
): readonly Pair[] {
  const pairsOf = (line: UnknownRecord, place: number) => (from: UnknownRecord, origin: number) => ({
    place,
    origin,
    distance: distanceOf(from, line, names),
  });
  // Most often everything is stored as it was sent, and then a long claim needs no search.
  const inPlace = stored.flatMap((line, place) => (sent[place] ? pairsOf(line, place)(sent[place], place) : []));
  if (sent.length === stored.length && inPlace.every(({ distance }) => distance < 1)) return inPlace;
  // Nor does its unchanged beginning, when lines have been added or deleted since.
  const changed = inPlace.findIndex(({ distance }) => distance > 0);
  const head = inPlace.slice(0, changed < 0 ? undefined : changed);
  const others = stored.flatMap((line, place) =>
    place < head.length
      ? []
      : sent.flatMap((from, origin) => (origin < head.length ? [] : pairsOf(line, place)(from, origin))),
  );
  return sortedBy([...head, ...others.filter(({ distance }) => distance < 2)], ({ distance }) => distance);
}

/** Of the lines that were sent and those that are stored, the closest belong together, and of equal ones those in order. */
function pairUp(sent: readonly UnknownRecord[], stored: readonly UnknownRecord[], names: readonly string[]) {
  const pairs: Pair[] = [];
  let left = possiblePairs(sent, stored, names);
  for (let [first] = left; first; [first] = left) {
    const { distance } = first;
    const closest = left.filter((pair) => pair.distance === distance);
    const { place, origin } = closest.find((pair) => keepsOrder(pair, pairs)) ?? first;
    pairs.push({ place, origin, distance });
    left = left.filter((pair) => pair.place !== place && pair.origin !== origin);
  }
  /** How much is stored as it was sent; 0 if nothing is. */
  const likeness = pairs.reduce((sum, { distance }) => sum + Math.max(0, 1 - distance), 0);
  const origins = new Map(pairs.map(({ place, origin }) => [stored[place], sent[origin]]));
  // What was added elsewhere stands at the end, even if it equals a line that never arrived.
  return { origins, likeness: pairs.every((pair) => keepsOrder(pair, pairs)) ? likeness : likeness / 3 };
}

/**
 * The server knows no id of a new line. One that it has stored meanwhile is told by what was sent of it. An upload arrives
 * as a whole: where one line is stored as it was sent, the others have arrived too, and may have been changed since.
 * Every line gets the engine's id that it has here, if any, and no other line has that: another engine run may have given
 * it away again.
 */
export function recognised(
  stored: readonly UnknownRecord[],
  [saved = [], ...uploads]: readonly (readonly UnknownRecord[])[],
  own: readonly UnknownRecord[],
  names: readonly string[],
): readonly UnknownRecord[] {
  const [findHere, findSaved] = [finderIn([...uploads.flat(), ...own]), finderIn(saved)];
  const lines = stored.map((line) => withEngineId(line, undefined));
  const unknown = lines.filter((line) => !findHere(line) && !findSaved(line));
  // All of `saved` is stored, even where it has no ids yet. Of the uploads nobody knows which have arrived.
  const versions = [saved, ...uploads];
  const findStored = finderIn(versions.flat().filter(isStored));
  const pairs = versions.map((sent) =>
    pairUp(
      sent.filter((line) => !findStored(line)),
      unknown,
      names,
    ),
  );
  /** Of the last upload that has arrived, most is stored as it was sent. */
  const { origins } = pairs.reduce((best, other) => (other.likeness > best.likeness ? other : best));
  const usedIds = own.map((line) => line['_DE:id']);
  return stored.map((line, index) => {
    const plain = lines[index] ?? line;
    const known = findHere(plain) ?? origins.get(plain);
    const id = line['_DE:id'];
    return withEngineId(line, known ? known['_DE:id'] : usedIds.includes(id) ? undefined : id);
  });
}

/** A day of leave stands only once, whoever has added it. */
export function withSameDays(stored: readonly UnknownRecord[], own: readonly UnknownRecord[]): UnknownRecord[] {
  const known = stored.map((day) => day['_DE:id']);
  const left = own.filter((day) => day['line_date'] && !known.includes(day['_DE:id']));
  const ids = new Map(left.map((day) => [day['line_date'], day['_DE:id']]));
  return stored.map((day) => withEngineId(day, ids.get(day['line_date']) ?? day['_DE:id']));
}
