/** Tells what is changed of a line, or of the header, from what is only repeated. */
import type { UnknownRecord } from '@contract/base';
import { valueAt } from '@/common/claim/linePaths';
import { asRecords, isPresent, memberOf, sameContent, sameId } from '@/common/json';
import { readEdit, type EditReader } from './editReader';
import type { Part } from './enterFields';
import { isFigure } from './figures';

/** The document as it was last read, and where the line stood then. One that nobody has read is meant as it stands. */
function findFormer({ document, at }: Part, { read }: EditReader) {
  const last = read?.last ?? document;
  const [lines = ''] = at.split('/');
  const id = valueAt(document.claim, `${at}_DE:id`);
  const index = asRecords(memberOf(last.claim, lines)).findIndex((line) => sameId(line['_DE:id'], id));
  if (at && index < 0) return { last: document, formerAt: at };
  return { last, formerAt: at && `${lines}/${index}/` };
}

/**
 * Whoever gives a line back with one field changed means that one: the user may have changed others since it was read.
 */
export async function readChanges(part: Part, reader: EditReader): Promise<Part> {
  const { document, at, fields } = part;
  const { last, formerAt } = findFormer(part, reader);
  const isSameLine = (record: UnknownRecord) => !at || sameId(record['_DE:id'], valueAt(document.claim, `${at}_DE:id`));
  const readings = await Promise.all(
    Object.entries(fields).map(async ([name, value]) => {
      const was = valueAt(last.claim, formerAt + name);
      // An id always means the same record, whatever else changes. A name may not.
      const { value: stored, column } = sameContent(value, was)
        ? { value: was }
        : await readEdit({ path: formerAt + name, value }, last, reader);
      const isRepeated = sameContent(stored, was);
      const isCurrent = sameContent(was, valueAt(document.claim, at + name));
      return { name, value, isCurrent, isRepeated, hasScope: isPresent(column?.scope) };
    }),
  );
  // Who gives nothing but what the user has changed since wants it back as it was.
  const isUndone = readings.every(({ isRepeated, isCurrent }) => isRepeated && !isCurrent);
  // A name that is repeated may mean another record, once what it depends on has changed, and a figure may be meant to stay.
  const changes = readings.filter(
    ({ name, isRepeated, isCurrent, hasScope }) =>
      !isRepeated || isUndone || (isCurrent && (hasScope || isFigure(name))),
  );
  return {
    ...part,
    fields: Object.fromEntries(changes.map(({ name, value }) => [name, value])),
    // Another line's figures are no repetition here.
    repeatable: part.repeatable.filter(isSameLine),
  };
}
