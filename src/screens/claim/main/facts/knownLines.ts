/**
 * Knows the claim's lines again in what the server has stored of them, and gives each the engine's id that it has here.
 * The server knows no id of a new line: it is told by what was sent of it.
 */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import { isLinePath, LINE_PATHS } from '@/common/claim/linePaths';
import { asRecords, isPresent } from '@/common/json';
import { sortedBy, unique } from '@/common/lists';
import {
  FIGURES,
  finderIn,
  idsOf,
  isSame,
  isStored,
  ORIGINS,
  receiptIdsOf,
  RECORD,
  type EnteredNames,
  type Versions,
} from './identity';

type Lines = readonly UnknownRecord[];

/** The server may work these out again, or to fewer places. */
const WORKED_OUT = ['exchange_rate', 'tax_amount'];

const withEngineId = (line: UnknownRecord, id: unknown): UnknownRecord =>
  line['_DE:id'] === id ? line : { ...line, '_DE:id': id };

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
function possiblePairs(sent: Lines, stored: Lines, names: readonly string[]): readonly Pair[] {
  const pairOf = (line: UnknownRecord, place: number, from: UnknownRecord, origin: number): Pair => ({
    place,
    origin,
    distance: distanceOf(from, line, names),
  });
  // Most often everything is stored as it was sent, and then a long claim needs no search.
  const inPlace = stored.flatMap((line, place) => (sent[place] ? pairOf(line, place, sent[place], place) : []));
  if (sent.length === stored.length && inPlace.every(({ distance }) => distance < 1)) return inPlace;
  // Nor does its unchanged beginning, when lines have been added or deleted since.
  const changed = inPlace.findIndex(({ distance }) => distance > 0);
  const head = inPlace.slice(0, changed < 0 ? undefined : changed);
  const others = stored.flatMap((line, place) =>
    sent.flatMap((from, origin) => (Math.min(place, origin) < head.length ? [] : pairOf(line, place, from, origin))),
  );
  return sortedBy([...head, ...others.filter(({ distance }) => distance < 2)], ({ distance }) => distance);
}

/** Of the lines that were sent and those that are stored, the closest belong together, and of equal ones those in order. */
function pairUp(sent: Lines, stored: Lines, names: readonly string[]) {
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
 * The lines that were sent, for stored ones that nobody here knows by an id. An upload arrives as a whole: where one line is
 * stored as it was sent, the others have arrived too, and may have been changed since.
 */
function originsOf(unknown: Lines, versions: readonly Lines[], names: readonly string[]) {
  const findStored = finderIn(versions.flat().filter(isStored));
  const pairings = versions.map((sent) => {
    const withoutId = sent.filter((line) => !findStored(line));
    return pairUp(withoutId, unknown, names);
  });
  // Of the last upload that has arrived, most is stored as it was sent.
  return pairings.reduce((best, other) => (other.likeness > best.likeness ? other : best)).origins;
}

/**
 * Every stored line gets the engine's id that it has here, if any, and no other has that: another engine run may have given
 * it away again. One that only `saved` has was deleted here.
 */
function withIdsFromHere({ own, theirs, bases }: Versions<Lines>, names: readonly string[]): Lines {
  const [saved = [], ...uploads] = bases;
  const [findHere, findSaved] = [finderIn([...uploads.flat(), ...own]), finderIn(saved)];
  const plain = theirs.map((line) => withEngineId(line, undefined));
  const unknown = plain.filter((line) => !findHere(line) && !findSaved(line));
  // All of `saved` is stored, even where it has no ids yet. Of the uploads nobody knows which have arrived.
  const origins = originsOf(unknown, [saved, ...uploads], names);
  const usedIds = own.map((line) => line['_DE:id']);
  return theirs.map((line, index) => {
    const itself = plain[index] ?? line;
    const known = findHere(itself) ?? origins.get(itself);
    const id = line['_DE:id'];
    return withEngineId(line, known ? known['_DE:id'] : usedIds.includes(id) ? undefined : id);
  });
}

/** A day of leave stands only once, whoever has added it. */
function withSameDays(stored: Lines, own: Lines): Lines {
  const known = stored.map((day) => day['_DE:id']);
  const left = own.filter((day) => day['line_date'] && !known.includes(day['_DE:id']));
  const ids = new Map(left.map((day) => [day['line_date'], day['_DE:id']]));
  return stored.map((day) => withEngineId(day, ids.get(day['line_date']) ?? day['_DE:id']));
}

/** What the server has, where each line keeps the engine's id that it has here, and so stays the same line. */
export function withEngineIds({ own, theirs, bases }: Versions<ClaimHeader>, enteredNames: EnteredNames): ClaimHeader {
  const lists = LINE_PATHS.filter(isLinePath).flatMap((path) => {
    const linesOf = (claim: ClaimHeader) => asRecords(claim[path]);
    const versions = { own: linesOf(own), theirs: linesOf(theirs), bases: bases.map(linesOf) };
    const known = withIdsFromHere(versions, [...ORIGINS, ...enteredNames(path)]);
    const lines = path === 'time_line' ? withSameDays(known, versions.own) : known;
    return lines.every((line, index) => line === versions.theirs[index]) ? [] : [[path, lines]];
  });
  return lists.length > 0 ? { ...theirs, ...Object.fromEntries(lists) } : theirs;
}

/** A copy with the ids that its new lines have got, by what was sent of it and what has been stored since. */
export function withStoredIds(copy: ClaimHeader, sent: ClaimHeader, stored: ClaimHeader, enteredNames: EnteredNames) {
  const known = withEngineIds({ own: sent, theirs: stored, bases: [sent] }, enteredNames);
  const paths = LINE_PATHS.filter(isLinePath).filter((path) => copy[path]);
  const lists = paths.map((path) => {
    const find = finderIn(asRecords(known[path]));
    return [path, asRecords(copy[path]).map((line) => ({ ...line, ...idsOf(find(line)) }))] as const;
  });
  return { ...copy, ...Object.fromEntries(lists) };
}
