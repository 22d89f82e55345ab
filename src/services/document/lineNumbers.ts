import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { isLinePath } from '@/common/claim/linePaths';
import { asRecord, asRecords, isPresent, sameContent, sameId } from '@/common/json';
import { refusal } from './editReader';
import { withoutIdentity } from './newLine';

const SERVER_IDS = ['line_id', 'id'];

const isStored = (line: UnknownRecord) => SERVER_IDS.some((name) => line[name]);
const isSame = (one: UnknownRecord, other: UnknownRecord) =>
  ['_DE:id', ...SERVER_IDS].some((name) => sameId(one[name], other[name]));

/** What was entered in a line stays when it is saved. */
const isAlike = (read: UnknownRecord, now: UnknownRecord) =>
  Object.entries(withoutIdentity(read)).every(
    ([name, value]) => !isPresent(value) || typeof value === 'object' || sameContent(value, now[name]),
  );

/** The server gives their lines no ids, so the engine counts them anew each time. */
const WITHOUT_IDS = ['budget_adjustment_line', 'budget_transfer_line', 'budget_breakdown_line'];

/** Where the line at `number` of `read` stands in `now`. It may be gone, or be no longer told from another. */
function findPlace(path: LinePath, number: number, read: ClaimHeader, now: ClaimHeader): number {
  const [former, lines] = [asRecords(read[path]), asRecords(now[path])];
  const line = former[number];
  if (!line) return number - former.length + lines.length;
  const place = lines.findIndex((other) => isSame(line, other));
  if (place >= 0) return place;
  // Only a save gives a line another id, and only if it was new.
  const mayBeRenamed = (one: UnknownRecord, wasSaved: boolean) =>
    WITHOUT_IDS.includes(path) || isStored(one) === wasSaved;
  const lost = former.filter((one) => !lines.some((other) => isSame(one, other)));
  const unknown = lines.filter((one) => !former.some((other) => isSame(one, other)));
  const before = lost.filter((one) => mayBeRenamed(one, false) && isAlike(line, one));
  const after = unknown.filter((one) => mayBeRenamed(one, true) && isAlike(line, one));
  const found = before.length === after.length ? after[before.indexOf(line)] : undefined;
  // What is added goes to the end.
  if (!found || unknown.indexOf(found) > lost.indexOf(line)) throw refusal();
  return lines.indexOf(found);
}

/** Whoever numbers the lines as they stood in `read` means the same lines in `now`, wherever they are by then. */
export function followNumbers(edits: readonly ClaimModification[], read: ClaimHeader, now: ClaimHeader) {
  return edits.map((edit) => {
    const [, path = '', digits = '', field = ''] = /^(\w+)\/(\d+)(\/.*)?$/.exec(edit.path) ?? [];
    if (!isLinePath(path)) return edit;
    const lines = asRecords(now[path]);
    const place = findPlace(path, Number(digits), read, now);
    // A record that tells another line than its number does may be meant for either.
    const told = lines.findIndex((line) => isSame(line, asRecord(edit.value)));
    if (isPresent(lines[place]) && told >= 0 && told !== place) throw refusal();
    return { ...edit, path: `${path}/${place}${field}` };
  });
}
