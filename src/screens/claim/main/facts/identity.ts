/** Tells what is the same in two versions of a claim. */
import type { UnknownRecord } from '@contract/base';
import { claimStringify, isUploaded } from '@/common/claim/upload';
import { isPresent, isRecord } from '@/common/json';

const SERVER_IDS = ['line_id', 'id', 'attachment_id'];
/** Lines keep the engine's id from one state to the next, and files their address. */
const KEYS = [...SERVER_IDS, '_DE:id', 'attachment_url', 'delivery_num'];

const isFileList = (value: unknown): value is UnknownRecord[] =>
  Array.isArray(value) && value.some((item) => isRecord(item) && item['attachment_url']);

/** Of a file only the address and the category are entered. The server adds the rest, some of it afresh each time. */
const filesIn = (files: readonly UnknownRecord[]) =>
  files.map(({ attachment_url, attachment_type_id }) => ({ attachment_url, attachment_type_id }));

/** Judged by what an upload would carry, so that the engine's own marks don't count. */
function textOf(name: string, value: unknown): string {
  const record = { [name]: isFileList(value) ? filesIn(value) : value };
  return isUploaded(name) ? claimStringify(record) : JSON.stringify(record);
}

export function isSame(name: string, one: unknown, other: unknown): boolean {
  return one === other || textOf(name, one) === textOf(name, other);
}

const isKeyed = (item: unknown) => isRecord(item) && KEYS.some((key) => item[key]);

/** Whether the records of a list can be found again in another version of it. */
export function isKeyedList(value: unknown): boolean {
  return !isPresent(value) || (Array.isArray(value) && value.every(isKeyed));
}

export function isStored(record: UnknownRecord): boolean {
  return SERVER_IDS.some((id) => record[id]);
}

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

/**
 * The server knows no id of a new line. One that it has stored meanwhile is told by all that was sent of it under
 * `names`, and gets back the engine's id that it had.
 */
export function recognised(
  stored: readonly UnknownRecord[],
  earlier: readonly (readonly UnknownRecord[])[],
  names: readonly string[],
): UnknownRecord[] {
  const finders = earlier.map(finderIn);
  const sent = (earlier.at(-1) ?? []).filter((line) => !isStored(line));
  return stored.map((line) => {
    if (finders.some((find) => find(line))) return line;
    const position = sent.findIndex((other) =>
      names.every((name) => !isPresent(other[name]) || isSame(name, other[name], line[name])),
    );
    const [match] = position < 0 ? [] : sent.splice(position, 1);
    return match ? { ...line, '_DE:id': match['_DE:id'] } : line;
  });
}
