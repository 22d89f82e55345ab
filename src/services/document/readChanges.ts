/** Tells what is changed of a line, or of the header, from what is only repeated. */
import { valueAt } from '@/common/claim/linePaths';
import { asRecords, memberOf, sameContent, sameId } from '@/common/json';
import { readEdit, type EditReader } from './editReader';
import type { Part } from './enterFields';

/** The document as it was read, and where the line stood then. One that nobody has read is meant as it stands. */
function findFormer({ document, at }: Part, { read }: EditReader) {
  const last = read?.last ?? document;
  if (!at) return { last, formerly: at };
  const [lines = ''] = at.split('/');
  const id = valueAt(document.claim, `${at}_DE:id`);
  const index = asRecords(memberOf(last.claim, lines)).findIndex((line) => sameId(line['_DE:id'], id));
  return index < 0 ? { last: document, formerly: at } : { last, formerly: `${lines}/${index}/` };
}

/**
 * Whoever gives a line back with one field changed means that one: the user may have changed others since it was read.
 * But if it comes back just as it was, and `isAll` that is asked for, it is to be so again.
 */
export async function readChanges(part: Part, isAll: boolean, reader: EditReader): Promise<Part> {
  const { document, at, fields } = part;
  const { last, formerly } = findFormer(part, reader);
  const given = Object.entries(fields).map(([name, value]) => {
    const was = valueAt(last.claim, formerly + name);
    const isCurrent = sameContent(was, valueAt(document.claim, at + name));
    return { name, value, was, isCurrent, isSame: sameContent(value, was) };
  });
  const keep = (changes: typeof given) => ({
    ...part,
    fields: Object.fromEntries(changes.map(({ name, value }) => [name, value])),
  });
  if (given.every(({ isCurrent }) => isCurrent)) return keep(given.filter(({ isSame }) => !isSame));

  const readings = given.map(({ name, value }) => readEdit({ path: formerly + name, value }, last, reader));
  const stored = await Promise.all(readings);
  const repeated = given.filter(({ isSame, was }, index) => isSame || sameContent(stored[index]?.value, was));
  // Nobody asks for what is there already, except by giving back all that they have read.
  const isGivenBack = repeated.some(({ isCurrent }) => isCurrent);
  if (!isGivenBack || (isAll && repeated.length === given.length)) return part;
  // A name that is repeated may mean another record, once what it depends on has changed.
  return keep(given.filter((field) => !repeated.includes(field) || (field.isCurrent && !field.isSame)));
}
