/** Edits from outside. Whatever their order, the document holds afterwards what they give. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { isLinePath, valueAt } from '@/common/claim/linePaths';
import { findColumn } from '@/common/columns/findColumn';
import { isEmptyColumnValue } from '@/common/format';
import { asList, asNumber, asRecord, isPresent } from '@/common/json';
import { sortedBy } from '@/common/lists';
import type { StoredDocument } from '@/store';
import { refusal, type EditReader } from './editReader';
import { enterFields } from './enterFields';
import { getLinesOfExpense } from './lineBindings';
import { followNumbers } from './lineNumbers';
import { startLine, withoutIdentity } from './newLine';

type Edits = readonly ClaimModification[];

/** What is given of the header, whose place is empty, or of the line at a place such as "claim_line/2". */
interface Given {
  place: string;
  fields: UnknownRecord;
}

/** Only a column makes such a name a field. */
const COMMAND = /^(link_|__)|(^|\/)_(?!_)/;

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

/** One receipt would be claimed twice. */
function withoutUsedRecord(
  fields: UnknownRecord,
  { claim }: DocumentEngineResult,
  isDeleted: (place: string) => boolean,
): UnknownRecord {
  const holders = getLinesOfExpense(claim, asNumber(fields['expense_id']));
  return holders.some(({ path, index }) => !isDeleted(`${path}/${index}`)) ? { ...fields, expense_id: null } : fields;
}

const isDeletion = ({ path, value }: ClaimModification) => /^\w+\/\d+$/.test(path) && isEmptyColumnValue(value);

/**
 * What is given of one line, or of the header, belongs together wherever it stands. Numbered lines are deleted last, from
 * the last one on, so that the other numbers hold.
 */
export async function runOutsideEdits(edits: Edits, start: StoredDocument, reader: EditReader) {
  const before = await reader.run(start, []);
  const known = [...(reader.read?.all ?? []), before.claim];
  const numbered = followNumbers(edits, reader.read?.last ?? before.claim, before.claim);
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
      const entries = given.filter((other) => other.place === place).flatMap(({ fields }) => Object.entries(fields));
      const fields = Object.fromEntries(entries);
      const former = place ? valueAt(document.claim, place) : document.claim;
      const part = former
        ? { document, at: place && `${place}/`, fields: withoutIdentity(fields), former: asRecord(former) }
        : await startLine(
            place.replace(/\/.*/, ''),
            withoutUsedRecord(fields, document, isDeleted),
            document,
            known,
            reader,
          );
      document = await enterFields(part, reader);
      rest = rest.filter((_, index) => given[index]?.place !== place);
    }
  }
  return document;
}
