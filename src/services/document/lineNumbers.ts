import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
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

/** Where the line at `number` of `former` stands among `lines`. It may be gone, or be no longer told from another. */
function findPlace(number: number, former: readonly UnknownRecord[], lines: readonly UnknownRecord[]): number {
  const line = former[number];
  if (!line) return number - former.length + lines.length;
  const place = lines.findIndex((other) => isSame(line, other));
  if (place >= 0) return place;
  // Only a save gives a line another id, and only if it was new.
  const isUnknownTo = (all: readonly UnknownRecord[]) => (one: UnknownRecord) =>
    !all.some((other) => isSame(one, other));
  const before = former.filter((read) => !isStored(read) && isAlike(line, read)).filter(isUnknownTo(lines));
  const now = lines.filter((other) => isStored(other) && isAlike(line, other)).filter(isUnknownTo(former));
  const found = before.length === now.length ? now[before.indexOf(line)] : undefined;
  if (!found) throw refusal();
  return lines.indexOf(found);
}

/** Whoever numbers the lines as they stood in `read` means the same lines in `now`, wherever they are by then. */
export function followNumbers(edits: readonly ClaimModification[], read: ClaimHeader, now: ClaimHeader) {
  return edits.map((edit) => {
    const [, path = '', digits = '', field = ''] = /^(\w+)\/(\d+)(\/.*)?$/.exec(edit.path) ?? [];
    if (!isLinePath(path)) return edit;
    const lines = asRecords(now[path]);
    const place = findPlace(Number(digits), asRecords(read[path]), lines);
    // A record that tells another line than its number does may be meant for either.
    const told = lines.findIndex((line) => isSame(line, asRecord(edit.value)));
    if (isPresent(lines[place]) && told >= 0 && told !== place) throw refusal();
    return { ...edit, path: `${path}/${place}${field}` };
  });
}
