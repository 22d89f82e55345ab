/** Edits from outside. Whatever their order, the document holds afterwards what they give. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { isLinePath } from '@/common/claim/linePaths';
import { isEmptyColumnValue } from '@/common/format';
import { asList, asRecord } from '@/common/json';
import { sortedBy } from '@/common/lists';
import type { StoredDocument } from '@/store';
import { refusal, type EditReader } from './editReader';
import { enterFields } from './enterFields';
import { startLine } from './newLine';

type Edits = readonly ClaimModification[];

/** What is given of the header, whose place is empty, or of the line at a place such as "claim_line/2". */
interface Given {
  place: string;
  fields: UnknownRecord;
}

/** Reads each edit as if those before it were made, up to the first deletion or command: it may change which line is last. */
function readGiven(edits: Edits, { claim }: DocumentEngineResult): Given[] {
  const lengths: Record<string, number> = {};
  const given: Given[] = [];
  for (const { path, value } of edits) {
    const [, lines = '', index, name] = /^(\w+)\/(__NEXT__|__LAST__|\d+)(?:\/(?!_DE:)([^/]+))?$/.exec(path) ?? [];
    if (isLinePath(lines)) {
      const fields = name ? { [name]: value } : asRecord(value);
      const length = lengths[lines] ?? asList(claim[lines]).length;
      const number = index === '__NEXT__' ? length : index === '__LAST__' ? length - 1 : Number(index);
      if (number < 0 || (index !== '__NEXT__' && Object.keys(fields).length === 0)) break;
      lengths[lines] = Math.max(length, number + 1);
      given.push({ place: `${lines}/${number}`, fields });
    } else if (/^(?!_|link_)[^/]+$/.test(path) && !isLinePath(path)) {
      given.push({ place: '', fields: { [path]: value } });
    } else break;
  }
  return given;
}

async function setFields({ place, fields }: Given, document: DocumentEngineResult, reader: EditReader) {
  const [lines = '', index] = place.split('/');
  if (!isLinePath(lines)) return enterFields({ document, at: '', fields, former: document.claim }, reader);
  const former = asList<UnknownRecord>(document.claim[lines])[Number(index)];
  if (former) return enterFields({ document, at: `${place}/`, fields, former }, reader);
  return enterFields(await startLine(lines, fields, document, reader), reader);
}

const isDeletion = ({ path, value }: ClaimModification) => /^\w+\/\d+$/.test(path) && isEmptyColumnValue(value);

/**
 * What is given of one line, or of the header, belongs together wherever it stands. A number means the line that had it
 * before the first edit, so numbered lines are deleted last, from the last one on.
 */
export async function runOutsideEdits(edits: Edits, start: StoredDocument, reader: EditReader) {
  const deletions = sortedBy(edits.filter(isDeletion), ({ path }) => -Number(path.split('/')[1]));
  let rest = [...edits.filter((edit) => !isDeletion(edit)), ...deletions];
  let document = await reader.run(start, []);
  for (let [first] = rest; first; [first] = rest) {
    const given = readGiven(rest, document);
    const place = given[0]?.place;
    if (place === undefined) {
      if (!reader.takes(first, document)) throw refusal();
      document = await reader.run(document, [first]);
      rest = rest.slice(1);
      continue;
    }
    if (deletions.some(({ path }) => path === place)) throw refusal();
    const fields = given.filter((other) => other.place === place).flatMap((other) => Object.entries(other.fields));
    document = await setFields({ place, fields: Object.fromEntries(fields) }, document, reader);
    rest = rest.filter((_, index) => given[index]?.place !== place);
  }
  return document;
}
