/** Tells what is changed of a line, or of the header, from what is only repeated. */
import { valueAt } from '@/common/claim/linePaths';
import { asRecords, memberOf, sameContent, sameId } from '@/common/json';
import { readEdit, type EditReader } from './editReader';
import type { Part } from './enterFields';
import { isLeftOver, versionsOf } from './figures';

/** The document as it was last read, and where the line stood then. One that nobody has read is meant as it stands. */
function findFormer({ document, at }: Part, { read }: EditReader) {
  const last = read?.last ?? document;
  const [lines = ''] = at.split('/');
  const id = valueAt(document.claim, `${at}_DE:id`);
  const index = asRecords(memberOf(last.claim, lines)).findIndex((line) => sameId(line['_DE:id'], id));
  const versions = versionsOf(id, lines, read?.all ?? []);
  if (at && index < 0) return { last: document, formerly: at, versions };
  return { last, formerly: at && `${lines}/${index}/`, versions };
}

/**
 * Whoever gives a line back with one field changed means that one: the user may have changed others since it was read.
 * But if it comes back just as it was, and `isAll` that is asked for, it is to be so again.
 */
export async function readChanges(part: Part, isAll: boolean, reader: EditReader): Promise<Part> {
  const { document, at, fields } = part;
  if (Object.keys(fields).length === 1) return part;
  const { last, formerly, versions } = findFormer(part, reader);
  const readings = await Promise.all(
    Object.entries(fields).map(async ([name, value]) => {
      const was = valueAt(last.claim, formerly + name);
      const isSame = sameContent(value, was);
      const { value: stored } = isSame
        ? { value: was }
        : await readEdit({ path: formerly + name, value }, last, reader);
      const isCurrent = sameContent(was, valueAt(document.claim, at + name));
      return { name, value, stored, isSame, isCurrent, isRepeated: sameContent(stored, was) };
    }),
  );
  const stored = Object.fromEntries(readings.map((field) => [field.name, field.stored]));
  const given = readings.filter(({ name }) => !isLeftOver(name, stored, versions));
  // Nobody asks for what is there already, except by giving back all that they have read.
  const isGivenBack = given.some(({ isRepeated, isCurrent }) => isRepeated && isCurrent);
  const isWhole = isAll && given.every(({ isRepeated }) => isRepeated);
  // A name that is repeated may mean another record, once what it depends on has changed.
  const changes = given.filter(({ isSame, isCurrent, isRepeated }) => !isRepeated || (isCurrent && !isSame));
  const meant = isGivenBack && !isWhole ? changes : given;
  return { ...part, fields: Object.fromEntries(meant.map(({ name, value }) => [name, value])) };
}
