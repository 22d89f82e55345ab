import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { isLinePath } from '@/common/claim/linePaths';
import { asRecord, asRecords, sameId } from '@/common/json';
import { refusal } from './editReader';

/** A line keeps the engine's id for as long as the claim is open. */
const isSame = (one: UnknownRecord, other: UnknownRecord) => sameId(one['_DE:id'], other['_DE:id']);

/** Where the line at `number` of `read` stands in `now`. */
function findPlace(path: LinePath, number: number, read: ClaimHeader, now: ClaimHeader): number {
  const [former, lines] = [asRecords(read[path]), asRecords(now[path])];
  const line = former[number];
  if (!line) return number - former.length + lines.length;
  const place = lines.findIndex((other) => isSame(line, other));
  if (place < 0) throw refusal();
  return place;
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
    if (told >= 0 && told !== place) throw refusal();
    return { ...edit, path: `${path}/${place}${field}` };
  });
}
