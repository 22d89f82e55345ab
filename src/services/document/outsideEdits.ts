/** Edits from outside, in any order. What a chat only repeats of the claim that it has read is no edit. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { CLAIMED_ONCE, isLinePath, LINE_PATHS, valueAt } from '@/common/claim/linePaths';
import { findColumn } from '@/common/columns/findColumn';
import { isEmptyColumnValue } from '@/common/format';
import { asList, asNumbers, asRecord, asRecords, isPresent, memberOf, sameId } from '@/common/json';
import { sortedBy } from '@/common/lists';
import type { StoredDocument } from '@/store';
import { refusal, type ClaimsRead, type EditReader } from './editReader';
import { enterFields } from './enterFields';
import { followNumbers } from './lineNumbers';
import { startLine, withoutIdentity } from './newLine';
import { readChanges } from './readChanges';

type Edits = readonly ClaimModification[];

/** What is given of the header, whose place is empty, or of the line at a place such as "claim_line/2". */
interface Given {
  place: string;
  fields: UnknownRecord;
}

/** A command of the engine, unless a column has that name. */
const COMMAND = /^(link_|__)|(^|\/)_(?!_|DE:(id|index)$)/;

/** Reads each edit as if those before it were made, up to the first deletion or command: it may change which line is last. */
function readGiven(edits: Edits, { claim, config }: DocumentEngineResult): Given[] {
  const lengths: Record<string, number> = {};
  const given: Given[] = [];
  for (const { path, value } of edits) {
    if (COMMAND.test(path) && !findColumn(config, path)) break;
    const [, lines = '', index, name] = /^(\w+)\/(__NEXT__|__LAST__|\d+)(?:\/([^/]+))?$/.exec(path) ?? [];
    if (isLinePath(lines)) {
      const fields = name ? { [name]: value } : asRecord(value);
      const length = lengths[lines] ?? asList(claim[lines]).length;
      const number = index === '__NEXT__' ? length : index === '__LAST__' ? length - 1 : Number(index);
      if (number < 0 || (index !== '__NEXT__' && Object.keys(fields).length === 0)) break;
      lengths[lines] = Math.max(length, number + 1);
      given.push({ place: `${lines}/${number}`, fields });
    } else if (!path.includes('/') && !isLinePath(path)) given.push({ place: '', fields: { [path]: value } });
    else break;
  }
  return given;
}

/** How many lines hold a record that another one has already. */
const countShared = (claim: ClaimHeader) =>
  CLAIMED_ONCE.reduce((sum, name) => {
    const held = LINE_PATHS.flatMap((path) => asNumbers(asRecords(claim[path]).map((line) => line[name])));
    return sum + held.length - new Set(held).size;
  }, 0);

/** A new line, which may be a copy, comes without what another line claims already. */
function withoutUsedRecords(fields: UnknownRecord, claim: ClaimHeader, isDeleted: (place: string) => boolean) {
  const kept = LINE_PATHS.flatMap((path) =>
    asRecords(claim[path]).filter((_line, index) => !isDeleted(`${path}/${index}`)),
  );
  const used = CLAIMED_ONCE.filter((name) => kept.some((line) => sameId(line[name], fields[name])));
  return { ...fields, ...Object.fromEntries(used.map((name) => [name, null])) };
}

/** Whether the last line, unless the edits append it, may be another one than those who call it so have in mind. */
function isLastUnknown(edits: Edits, { last, afterEdits }: ClaimsRead, now: ClaimHeader): boolean {
  if (!last) return false;
  return LINE_PATHS.some((lines) => {
    const place = `${lines}/__LAST__`;
    const idIn = (claim: ClaimHeader = {}) => valueAt(claim, `${place}/_DE:id`);
    const first = edits.find(({ path }) => path.startsWith(`${lines}/__`));
    return (
      first?.path.startsWith(place) && ![last.claim, afterEdits?.()].some((claim) => sameId(idIn(claim), idIn(now)))
    );
  });
}

const isDeletion = ({ path, value }: ClaimModification) => /^\w+\/\d+$/.test(path) && isEmptyColumnValue(value);

/**
 * What is given of one line, or of the header, belongs together wherever it stands. Numbered lines are deleted last, from
 * the last one on, so that the other numbers hold.
 */
export async function runOutsideEdits(edits: Edits, start: StoredDocument, reader: EditReader) {
  const before = await reader.run(start, []);
  const known = reader.read ? [...reader.read.all, before.claim] : [];
  const numbered = followNumbers(edits, (reader.read?.last ?? before).claim, before.claim);
  if (reader.read && isLastUnknown(edits, reader.read, before.claim)) throw refusal();
  const deletions = numbered.filter(isDeletion);
  if (deletions.some(({ path }) => !isPresent(valueAt(before.claim, path)))) throw refusal();
  const isDeleted = (place: string) => deletions.some(({ path }) => path === place);
  let rest = [
    ...numbered.filter((edit) => !isDeletion(edit)),
    ...sortedBy(deletions, ({ path }) => -Number(path.split('/')[1])),
  ];
  let document = before;
  for (let [first] = rest; first; [first] = rest) {
    const given = readGiven(rest, document);
    const place = given[0]?.place;
    if (place === undefined) {
      if (!reader.takes(first, document)) throw refusal();
      document = await reader.run(document, [first]);
      rest = rest.slice(1);
    } else {
      if (isDeleted(place)) throw refusal();
      const own = given.filter((other) => other.place === place);
      const fields = Object.fromEntries(own.flatMap((other) => Object.entries(other.fields)));
      const lines = place.replace(/\/.*/, '');
      const repeatable = lines ? known.flatMap((claim) => asRecords<UnknownRecord>(memberOf(claim, lines))) : known;
      const isNew = place && !valueAt(document.claim, place);
      const unclaimed = () => (reader.read ? withoutUsedRecords(fields, document.claim, isDeleted) : fields);
      const part = isNew
        ? await startLine(lines, unclaimed(), document, repeatable, reader)
        : await readChanges(
            { document, at: place && `${place}/`, fields: withoutIdentity(fields), repeatable },
            reader,
          );
      document = await enterFields(part, fields, reader);
      rest = rest.filter((_, index) => given[index]?.place !== place);
    }
  }
  if (reader.read && countShared(document.claim) > countShared(before.claim)) throw refusal();
  return document;
}
