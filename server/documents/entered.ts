/** Records that somebody enters while writing a document, which then names them by id. */
import { numberOf, recordsOf } from '../http/input';
import type { Entered } from '../me/stored';
import type { State } from '../state';
import type { Asker } from './access';
import { maySee } from './access';
import type { StoredDocument } from './document';

function names({ content, revision }: StoredDocument, id: number): boolean {
  const records = [content, revision?.new_value ?? {}, ...Object.values(content).flatMap(recordsOf)];
  return records.some((record) => Object.values(record).some((value) => numberOf(value) === id));
}

/** Only those that whoever entered the record can see: writing a stranger's id into a document opens nothing. */
export function documentsNaming(state: State, { id, created_by }: Entered): StoredDocument[] {
  return [...state.documents.values()].filter(
    (document) => maySee({ state, userId: created_by }, document) && names(document, id),
  );
}

/** One's own, and those in a document that one shares with whoever entered them. */
export function mayRead(asker: Asker, entered: Entered): boolean {
  return (
    entered.created_by === asker.userId ||
    documentsNaming(asker.state, entered).some((document) => maySee(asker, document))
  );
}
