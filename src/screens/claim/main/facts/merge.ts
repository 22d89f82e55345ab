/** Joins what was entered here with what has become of the same claim on the server. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, LinePath } from '@contract/claim';
import { BACKING, CLAIMED_ONCE, isLinePath } from '@/common/claim/linePaths';
import { isValidColumnObjectSource } from '@/common/columns/types';
import { asRecord, asRecords, isPresent, isRecord } from '@/common/json';
import { unique } from '@/common/lists';
import { wasGroupedHere } from '@/services/document/expenses';
import {
  asNew,
  FIGURES,
  finderIn,
  isKeyedList,
  isSame,
  isStored,
  ORIGINS,
  receiptIdsOf,
  RECORD,
  SERVER_IDS,
  type EnteredNames,
  type Versions,
} from './identity';
import { mayBeSame, withEngineIds } from './knownLines';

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

type Report = (name: string, isContested: boolean) => void;
type ReportRecord = (record: UnknownRecord, isContested: boolean, name?: string) => void;

/** A revision gets its id from the server. */
const isSubRecord = (name: string) => isValidColumnObjectSource(name) || name === 'new_version';

/** Nobody knows which of the bases the server had last: what differs from one of them may be new to it. */
const isChangedHere = (name: string, { own, bases }: Pick<Versions<unknown>, 'own' | 'bases'>) =>
  bases.some((base) => !isSame(name, base, own));
/** And what equals one of them may have come from here. */
const isChangedThere = (name: string, { theirs, bases }: Pick<Versions<unknown>, 'theirs' | 'bases'>) =>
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

/** Whether people have changed a line elsewhere, in one of `names`. The server's own new figures don't count. */
function isEditedThere(line: UnknownRecord, bases: readonly UnknownRecord[], names: readonly string[]): boolean {
  const isByServer = isReplaced(line, bases) && !hasGrown(line, bases);
  const typed = hasTypedAmount(line) ? ['receipt_amount'] : [];
  const entered = isByServer ? [...names.filter((name) => !FIGURES.includes(name)), ...typed] : names;
  return entered.some((name) => isChangedThere(name, { theirs: line[name], bases: bases.map((base) => base[name]) }));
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
    // An amount is right only with its currency, rate and tax: where both sides have changed any, all are kept from here.
    const keepsFigures =
      FIGURES.some((name) => isChangedHere(name, of(name))) && FIGURES.some((name) => isChangedThere(name, of(name)));
    // An amount that was typed here goes over to the new record: the server refuses one that is gone.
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

  /**
   * What both sides have is joined column by column. What only one has was either added there, and stays, or removed by the
   * other, and goes unless one of `names` has been changed in it. Files have no such names.
   */
  private list({ own, theirs, bases }: Versions<UnknownRecord[]>, names: readonly string[], report: ReportRecord) {
    const [findHere, findThere] = [finderIn(own), finderIn(theirs)];
    const finders = bases.map(finderIn);
    const earlierOf = (record: UnknownRecord) => finders.map((find) => find(record)).filter(isPresent);
    /** The place of the first base that has it; -1 for none. */
    const firstWith = (record: UnknownRecord) => finders.findIndex((find) => find(record));

    const onlyThere = theirs.filter((record) => !findHere(record));
    const removedHere = onlyThere.filter((record) => firstWith(record) >= 0);
    const added = onlyThere.filter((record) => firstWith(record) < 0);

    /** Two phones may have added the same record, which the claim can't hold twice. */
    function takeSame(record: UnknownRecord): UnknownRecord | undefined {
      const place = added.findIndex((other) => claimsSame(record, other));
      return place < 0 ? undefined : { ...added.splice(place, 1)[0], '_DE:id': record['_DE:id'] };
    }
    /** Another phone has added the same receipt: its amount would count twice. */
    const isAddedThere = (record: UnknownRecord) =>
      added.some((other) => BACKING.some((name) => record[name] && other[name] === record[name]));
    /** It may have arrived and been corrected elsewhere, so that the claim now has it twice. */
    const mayBeStored = (sent: UnknownRecord) => added.some((record) => mayBeSame(sent, record, names));
    /** The last upload that must have arrived, as a line is stored that it was the first to have. */
    const lastArrived = Math.max(0, ...theirs.map(firstWith));
    /**
     * An upload arrives as a whole, so others have deleted what is missing of it. Or they have just added a line that equals
     * one of it, and then the missing ones must not get lost.
     */
    const mayBeDeleted = (sent: UnknownRecord) => firstWith(sent) > 0 && firstWith(sent) <= lastArrived;

    const mine = own.flatMap((record) => {
      const known = findThere(record);
      const there = known ?? takeSame(record);
      const earlier = earlierOf(record);
      const isSavedBefore = firstWith(record) === 0;
      if (there) {
        if (!isSavedBefore && isAddedThere(record)) report(record, true);
        // Another phone's own line hasn't started from what was sent from here.
        const common = known || isSavedBefore ? earlier : [];
        const versions = { own: record, theirs: there, bases: common.length > 0 ? common : [{}] };
        return this.record(versions, (name, isContested) => report(record, isContested, name));
      }
      // A file that an expense has brought along has an id before it is first saved.
      const isRemovedThere = isSavedBefore && (names.length > 0 || isStored(record));
      const isChanged = names.some((name) =>
        isChangedHere(name, { own: record[name], bases: earlier.map((base) => base[name]) }),
      );
      if (isRemovedThere && !isChanged) return [];
      const mayHaveArrived = mayBeDeleted(record) || earlier.some(mayBeStored);
      report(record, isRemovedThere || mayHaveArrived || isAddedThere(record));
      return isRemovedThere ? asNew(record) : record;
    });

    const editedSince = removedHere.filter((record) => isEditedThere(record, earlierOf(record), names));
    for (const record of editedSince) report(record, true);
    // Who has deleted a line and added its record again has it already.
    const isBack = (record: UnknownRecord) => own.some((line) => !isStored(line) && claimsSame(line, record));
    return [...mine, ...editedSince.filter((record) => !isBack(record)), ...added];
  }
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
