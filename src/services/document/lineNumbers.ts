import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { isLinePath } from '@/common/claim/linePaths';
import { asRecord, asRecords, sameId } from '@/common/json';
import { refusal } from './editReader';

/** Whoever numbers the lines as they stood in `read` means the same lines in `now`, wherever they are by then. */
export function followNumbers(edits: readonly ClaimModification[], read: ClaimHeader, now: ClaimHeader) {
  return edits.map((edit) => {
    const [, path = '', digits = '', field = ''] = /^(\w+)\/(\d+)(\/.*)?$/.exec(edit.path) ?? [];
    if (!isLinePath(path)) return edit;
    const [former, lines] = [asRecords(read[path]), asRecords(now[path])];
    const placeOf = (id: unknown) => lines.findIndex((line) => sameId(line['_DE:id'], id));
    const number = Number(digits);
    const line = former[number];
    const place = [asRecord(edit.value)['_DE:id'], line?.['_DE:id']].map(placeOf).find((index) => index >= 0);
    // A save has given new lines other ids.
    const isUnknown = !former.some((other) => sameId(other['_DE:id'], lines[number]?.['_DE:id']));
    const isInPlace = former.length === lines.length && isUnknown;
    if (line && place === undefined && !isInPlace) throw refusal();
    const added = number - former.length + lines.length;
    return { ...edit, path: `${path}/${place ?? (line ? number : added)}${field}` };
  });
}
