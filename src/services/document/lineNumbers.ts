import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { isLinePath } from '@/common/claim/linePaths';
import { asRecord, asRecords, isPresent, sameContent, sameId } from '@/common/json';
import { refusal } from './editReader';
import { withoutIdentity } from './newLine';

const isSame = (one: UnknownRecord, other: UnknownRecord) => sameId(one['_DE:id'], other['_DE:id']);

/** A save gives new lines other ids. What was entered in them stays. */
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

  const unknown = lines.filter((other) => !former.some((read) => isSame(read, other)));
  const alike = unknown.filter((other) => isAlike(line, other));
  if (alike.length > 0) {
    const before = former.filter((read) => isAlike(line, read));
    const found = before.length === alike.length ? alike[before.indexOf(line)] : undefined;
    if (!found) throw refusal();
    return lines.indexOf(found);
  }
  // It may have been corrected since.
  const inPlace = former.length === lines.length ? lines[number] : undefined;
  if (!inPlace || !unknown.includes(inPlace) || former.some((read) => isAlike(read, inPlace))) throw refusal();
  return number;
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
