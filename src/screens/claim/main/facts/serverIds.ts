/** The ids that the server gives lines and files. Sent without them, they would be stored once more. */
import type { UnknownRecord } from '@contract/base';
import { isRecord } from '@/common/json';

const ID_NAMES = ['line_id', 'id', 'attachment_id', 'header_id'];

const idOf = ({ line_id, id, attachment_id }: UnknownRecord) => line_id || id || attachment_id;
const recordsIn = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : []);

/** Lines keep the engine's id from one state to the next, and files their address. */
function isSame(one: UnknownRecord, other: UnknownRecord): boolean {
  return ['_DE:id', 'attachment_url'].some((name) => one[name] && one[name] === other[name]);
}

/**
 * The records of `own` with the ids that they have got since they were `sent`. Those that were new then are `stored`
 * in the same order.
 */
export function withServerIds(own: unknown, sent: unknown, stored: unknown): unknown {
  if (!Array.isArray(own)) return own;
  const [before, after] = [recordsIn(sent), recordsIn(stored)];
  const newBefore = before.filter((record) => !idOf(record));
  const newAfter = after.filter((record) => !before.some((known) => idOf(known) === idOf(record)));

  return own.map((record: unknown) => {
    const then = isRecord(record) && before.find((other) => isSame(record, other));
    if (!then) return record;
    const now = idOf(then) ? after.find((other) => idOf(other) === idOf(then)) : newAfter[newBefore.indexOf(then)];
    if (!now) return record;
    const members = Object.entries(record).map(([name, value]) => [name, withServerIds(value, then[name], now[name])]);
    const ids = ID_NAMES.filter((name) => now[name]).map((name) => [name, now[name]]);
    return Object.fromEntries([...members, ...ids]);
  });
}
