/** Tells what is the same in two versions of a claim: a record by its ids, a value by what an upload would have of it. */
import type { UnknownRecord } from '@contract/base';
import type { LinePath } from '@contract/claim';
import { BACKING } from '@/common/claim/linePaths';
import { claimStringify, isUploaded } from '@/common/claim/upload';
import { asList, asRecord, isPresent, isRecord, sameContent } from '@/common/json';

export interface Versions<Value> {
  own: Value;
  theirs: Value;
  /** The states that both may have started from: first as the server had it, then as it was sent each time since. */
  bases: readonly Value[];
}

/** The names of the columns that people fill in, in a list of lines or in the header. */
export type EnteredNames = (path?: LinePath) => readonly string[];

/** What a line gets without a column being filled in. */
export const ORIGINS = ['type_id', ...BACKING, 'line_date'];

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

export const receiptIdsOf = ({ receipts }: UnknownRecord) =>
  asList(receipts).map((receipt) => asRecord(receipt)['receipt_id']);
