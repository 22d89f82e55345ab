/** The marks, notes and feedback that people leave on rule results. */
import type { Asker } from '../documents/access';
import { hasReached, visible } from '../documents/access';
import type { Finding, StoredDocument } from '../documents/document';
import type { Fields } from '../http/input';
import { listOf, numberOf, parsed, textOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import { MARK } from './findings';

/**
 * Goes through the documents until one holds a matching finding, and only then applies the asker's
 * right to see that document. No match at all ends in notFound.
 */
function findFinding(asker: Asker, test: (finding: Finding) => boolean) {
  for (const document of asker.state.documents.values()) {
    const finding = document.findings.find(test);
    if (finding) return { document: visible(asker, document), finding };
  }
  throw notFound();
}

const byResultId = (asker: Asker, id: unknown) => findFinding(asker, ({ result_id }) => result_id === numberOf(id));

/**
 * The state before the change is undefined when there was no earlier entry.
 */
function writeRecord(asker: Asker, finding: Finding, type: string, from: string | undefined, to: string, time: number) {
  finding.records.push({
    id: asker.state.newId('other'),
    type,
    created_by: asker.userId,
    creation_date: time,
    original_state: from,
    target_state: to,
  });
}

function mark(asker: Asker, finding: Finding, category: unknown): void {
  const next = Object.values(MARK).find((known) => known === numberOf(category));
  // Compared with undefined because 0 is a mark as well.
  if (next === undefined) throw badRequest('There is no such mark.', '标记无效。');
  // Written before the mark changes, since the record needs the old one.
  writeRecord(asker, finding, 'exception_category_update', `${finding.mark ?? MARK.none}`, `${next}`, Date.now());
  finding.mark = next;
}

/** A note and its attachments carry the same time, by which the client shows them as one entry. */
function annotate(asker: Asker, finding: Finding, request: Fields): void {
  const time = Date.now();
  // Both parts are compared on each call, and one that is missing counts as empty. A request with
  // notes alone therefore records attachments saved earlier as removed.
  const parts = [
    { kind: 'notes', value: textOf(request['notes']).trim(), empty: '' },
    { kind: 'attachments', value: JSON.stringify(listOf(parsed(request['attachments']))), empty: '[]' },
  ];
  for (const { kind, value, empty } of parts) {
    // Only the asker's own latest entry counts, so two people can each have a first note. "Seen"
    // finds nothing before it and is recorded as new; "Seen twice" then finds "Seen" and becomes
    // an update.
    const before = finding.records.findLast(
      ({ type, created_by }) => type.startsWith(kind) && created_by === asker.userId,
    )?.target_state;
    // Nothing is recorded when the value is unchanged, nor for an empty first entry.
    if (value === (before ?? empty)) continue;
    writeRecord(asker, finding, `${kind}_${before === undefined ? 'new' : 'update'}`, before, value, time);
  }
}

/** The owner may explain a result in a note; only those on the route may mark it. */
export function saveAudit(asker: Asker, request: Fields): void {
  const { document, finding } = byResultId(asker, request['result_id']);
  // A request either marks or annotates: once a category is given, notes in the same request are
  // not read.
  if (request['exception_category'] === undefined) return annotate(asker, finding, request);
  if (!hasReached(asker, document)) throw forbidden();
  mark(asker, finding, request['exception_category']);
}

/**
 * Anybody who may see the document can leave feedback; being on its route is not required.
 */
export function addFeedback(asker: Asker, request: Fields): void {
  byResultId(asker, request['result_id']).finding.feedback.push({
    id: asker.state.newId('other'),
    user_id: asker.userId,
    content: textOf(request['content']),
  });
}

export function cancelFeedback(asker: Asker, feedbackId: unknown): void {
  // Both the id and the author must match, so somebody else's feedback is answered as not found.
  const isIt = ({ id, user_id }: Finding['feedback'][number]) =>
    id === numberOf(feedbackId) && user_id === asker.userId;
  const { finding } = findFinding(asker, ({ feedback }) => feedback.some(isIt));
  finding.feedback = finding.feedback.filter((entry) => !isIt(entry));
}

/**
 * Each entry carries the result_id of its finding, because flattening the list would lose that
 * link. Feedback from others is left out.
 */
export const ownFeedback = ({ userId }: Asker, document: StoredDocument) =>
  document.findings.flatMap(({ result_id, feedback }) =>
    feedback.filter(({ user_id }) => user_id === userId).map(({ id, content }) => ({ id, result_id, content })),
  );
