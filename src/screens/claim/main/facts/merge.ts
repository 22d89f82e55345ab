/** Joins what was entered here with what has become of the same claim on the server. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, LinePath } from '@contract/claim';
import { BACKING, CLAIMED_ONCE, isLinePath, LINE_PATHS } from '@/common/claim/linePaths';
import { isValidColumnObjectSource } from '@/common/columns/types';
import { asRecord, asRecords, isPresent, isRecord } from '@/common/json';
import { unique } from '@/common/lists';
import { wasGroupedHere } from '@/services/document/expenses';
import {
  asNew,
  FIGURES,
  finderIn,
  idsOf,
  isKeyedList,
  isSame,
  isStored,
  mayBeSame,
  receiptIdsOf,
  RECORD,
  recognised,
  SERVER_IDS,
  withSameDays,
} from './identity';

interface Versions<Value> {
  own: Value;
  theirs: Value;
  /** The states that both may have started from: first as the server had it, then as it was sent each time since. */
  bases: readonly Value[];
}

/** Something that the merged claim has as it was entered here, and the server has not. */
export interface Entry {
  /** Missing for the header. */
  path?: LinePath;
  line?: UnknownRecord;
  /** Missing for a whole line. */
  name?: string;
  /** Both sides have changed it, or one has removed a line that the other has changed. */
  isContested: boolean;
}

/** The names of the columns that people fill in, in a list of lines or in the header. */
type EnteredNames = (path?: LinePath) => readonly string[];
type Report = (name: string, isContested: boolean) => void;
type ReportRecord = (record: UnknownRecord, isContested: boolean, name?: string) => void;

/** What a line gets without a column being filled in. */
export const ORIGINS = ['type_id', ...BACKING, 'line_date'];

/** A revision gets its id from the server. */
const isSubRecord = (name: string) => isValidColumnObjectSource(name) || name === 'new_version';

const isChangedHere = (name: string, { own, bases }: Versions<unknown>) =>
  bases.some((base) => !isSame(name, base, own));
const isChangedThere = (name: string, { theirs, bases }: Versions<unknown>) =>
  bases.every((base) => !isSame(name, base, theirs));

/** When expenses are merged or split, the server itself puts the new one, with its figures, behind what it has stored. */
const isReplaced = ({ expense_id }: UnknownRecord, bases: readonly UnknownRecord[]) =>
  Boolean(expense_id) &&
  bases.every((base) => base['expense_id'] && !isSame('expense_id', base['expense_id'], expense_id));

/** Whether others have added a receipt to the line. */
const hasGrown = (line: UnknownRecord, bases: readonly UnknownRecord[]) =>
  !wasGroupedHere(line['expense_id']) && receiptIdsOf(line).some((id) => !bases.flatMap(receiptIdsOf).includes(id));

/** The server itself gives a line all of the record's amount. */
const hasTypedAmount = ({ receipt_amount, expenses }: UnknownRecord) =>
  isRecord(expenses) && !isSame('receipt_amount', receipt_amount, expenses['receipt_amount']);

/**
 * When the user has grouped the record behind a line, both sides go on from the group, and no others have changed it. An
 * amount that was typed elsewhere isn't the server's own.
 */
function sinceGrouping(versions: Versions<UnknownRecord>): Versions<UnknownRecord> {
  const { own, theirs, bases } = versions;
  const hasFollowed = bases.every((base) => !isSame('expense_id', base['expense_id'], own['expense_id']));
  if (!wasGroupedHere(theirs['expense_id']) || !isReplaced(theirs, bases) || !hasFollowed) return versions;
  const byServer = hasTypedAmount(theirs) ? RECORD : FIGURES;
  const group = Object.fromEntries(byServer.map((name) => [name, theirs[name]]));
  return { own, theirs, bases: bases.map((base) => ({ ...base, ...group })) };
}

function keepOwn(name: string, versions: Versions<unknown>, report: Report): unknown {
  if (isSame(name, versions.own, versions.theirs)) return versions.theirs;
  report(name, isChangedThere(name, versions));
  return versions.own;
}

const claimsSame = (one: UnknownRecord, other: UnknownRecord) =>
  CLAIMED_ONCE.some((name) => one[name] && one[name] === other[name]);

class Merge {
  readonly entries: Entry[] = [];

  constructor(private readonly enteredNames: EnteredNames) {}

  record(versions: Versions<UnknownRecord>, report: Report): UnknownRecord {
    const { own, theirs, bases } = sinceGrouping(versions);
    const of = (name: string) => ({ own: own[name], theirs: theirs[name], bases: bases.map((base) => base[name]) });
    const keepsFigures =
      FIGURES.some((name) => isChangedHere(name, of(name))) && FIGURES.some((name) => isChangedThere(name, of(name)));
    /** An amount that was typed here goes over to the new record: the server refuses one that is gone. */
    const follows = isReplaced(theirs, bases) && !isChangedHere('expense_id', of('expense_id'));
    const merged = unique([...Object.keys(theirs), ...Object.keys(own)]).map((name) => {
      const keeps = keepsFigures && FIGURES.includes(name) && !(follows && RECORD.includes(name));
      return [name, keeps ? keepOwn(name, of(name), report) : this.value(name, of(name), report)] as const;
    });
    return merged.every(([name, value]) => value === theirs[name]) ? theirs : Object.fromEntries(merged);
  }

  private value(name: string, versions: Versions<unknown>, report: Report): unknown {
    const { own, theirs, bases } = versions;
    if (SERVER_IDS.includes(name) || !isChangedHere(name, versions) || isSame(name, own, theirs)) return theirs;
    if (isSubRecord(name))
      return this.record({ own: asRecord(own), theirs: asRecord(theirs), bases: bases.map(asRecord) }, report);
    const all = [own, theirs, ...bases];
    if (!all.some(Array.isArray) || !all.every(isKeyedList)) return keepOwn(name, versions, report);

    const lists = { own: asRecords(own), theirs: asRecords(theirs), bases: bases.map((base) => asRecords(base)) };
    if (!isLinePath(name)) return this.list(lists, [], (_record, isContested) => report(name, isContested));
    return this.list(lists, [...ORIGINS, ...this.enteredNames(name)], (line, isContested, field) =>
      this.entries.push({ path: name, line, name: field, isContested }),
    );
  }

  /** A record has been changed if it differs in one of `names`. */
  private list({ own, theirs, bases }: Versions<UnknownRecord[]>, names: readonly string[], report: ReportRecord) {
    const [findHere, findThere] = [finderIn(own), finderIn(theirs)];
    const finders = bases.map(finderIn);
    const earlierOf = (record: UnknownRecord) => finders.map((find) => find(record)).filter(isPresent);
    /** The place of the first base that has it. */
    const firstWith = (record: UnknownRecord) => finders.findIndex((find) => find(record));
    /** Column by column, as the server may have taken only some of what was sent. */
    const isChanged = (record: UnknownRecord, isColumnChanged: typeof isChangedHere, among = names) =>
      among.some((name) => {
        const bases = earlierOf(record).map((base) => base[name]);
        return isColumnChanged(name, { own: record[name], theirs: record[name], bases });
      });

    const added = theirs.filter((record) => !findHere(record) && earlierOf(record).length === 0);
    /** It may have arrived and been corrected elsewhere, so that the claim now has it twice. */
    const mayBeStored = (sent: UnknownRecord) => added.some((record) => mayBeSame(sent, record, names));
    /**
     * An upload arrives as a whole, so others have deleted this one where another is stored that was first sent with it or
     * later. Or they have added an equal one: then it must not get lost.
     */
    const mayBeDeleted = (sent: UnknownRecord) =>
      firstWith(sent) > 0 && theirs.some((record) => firstWith(record) >= firstWith(sent));
    /** Another phone has added the same receipt: its amount would count twice. */
    const isAddedThere = (record: UnknownRecord) =>
      added.some((other) => BACKING.some((name) => record[name] && other[name] === record[name]));

    /** Two phones may have added the same record, which the claim can't hold twice. */
    function takeSame(record: UnknownRecord): UnknownRecord | undefined {
      const place = added.findIndex((other) => claimsSame(record, other));
      return place < 0 ? undefined : { ...added.splice(place, 1)[0], '_DE:id': record['_DE:id'] };
    }

    const mine = own.flatMap((record) => {
      const known = findThere(record);
      const there = known ?? takeSame(record);
      const earlier = earlierOf(record);
      const isSavedBefore = firstWith(record) === 0;
      if (there) {
        if (!isSavedBefore && isAddedThere(record)) report(record, true);
        const bases = known || isSavedBefore ? earlier : [];
        const versions = { own: record, theirs: there, bases: bases.length > 0 ? bases : [{}] };
        return this.record(versions, (name, isContested) => report(record, isContested, name));
      }
      // A file that an expense has brought along has an id before it is first saved.
      const isRemovedThere =
        names.length > 0 ? isSavedBefore || earlier.some(isStored) : isSavedBefore && isStored(record);
      if (isRemovedThere && !isChanged(record, isChangedHere)) return [];
      const mayHaveArrived = mayBeDeleted(record) || earlier.some(mayBeStored);
      report(record, isRemovedThere || mayHaveArrived || isAddedThere(record));
      return isRemovedThere ? asNew(record) : record;
    });
    const removedHere = theirs.filter((record) => !findHere(record) && earlierOf(record).length > 0);
    const notByServer = names.filter((name) => !FIGURES.includes(name));
    const changedSince = removedHere.filter((record) => {
      const earlier = earlierOf(record);
      const isByServer = isReplaced(record, earlier) && !hasGrown(record, earlier);
      const byPeople = hasTypedAmount(record) ? [...notByServer, 'receipt_amount'] : notByServer;
      return isChanged(record, isChangedThere, isByServer ? byPeople : names);
    });
    for (const record of changedSince) report(record, true);
    // Who has deleted a line and added its record again has it already.
    const isBack = (record: UnknownRecord) => own.some((line) => !isStored(line) && claimsSame(line, record));
    return [...mine, ...changedSince.filter((record) => !isBack(record)), ...added];
  }
}

/** What the server has, where each line keeps the engine's id that it has here, and so stays the same line. */
export function withEngineIds({ own, theirs, bases }: Versions<ClaimHeader>, enteredNames: EnteredNames): ClaimHeader {
  const lists = LINE_PATHS.filter(isLinePath).flatMap((path) => {
    const linesOf = (claim: ClaimHeader) => asRecords(claim[path]);
    const stored = linesOf(theirs);
    const names = [...ORIGINS, ...enteredNames(path)];
    const known = recognised(stored, bases.map(linesOf), linesOf(own), names);
    const lines = path === 'time_line' ? withSameDays(known, linesOf(own)) : known;
    return lines.every((line, index) => line === stored[index]) ? [] : [[path, lines]];
  });
  return lists.length > 0 ? { ...theirs, ...Object.fromEntries(lists) } : theirs;
}

/** Answers `theirs` itself when nothing that was entered here has to be added. */
export function mergeClaims(versions: Versions<ClaimHeader>, enteredNames: EnteredNames) {
  const merge = new Merge(enteredNames);
  const claim: ClaimHeader = merge.record(
    { ...versions, theirs: withEngineIds(versions, enteredNames) },
    (name, isContested) => merge.entries.push({ name, isContested }),
  );
  return { claim, entries: merge.entries };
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
