/** Takes what the owner has entered into the company's keeping. */
import { randomUUID } from 'node:crypto';
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import { isProposal } from '../approval/route';
import { findType } from '../company/documentTypes';
import { bindExpenses } from '../expenses/binding';
import { badRequest, changedMeanwhile, notFound } from '../http/refusal';
import type { State } from '../state';
import { fiscalDay } from '../values';
import type { Asker } from './access';
import { withAttachmentIds } from './attachments';
import type { StoredDocument } from './document';
import { isEditable } from './document';

/** Keeps the ids that the document's lines had, and gives every other line a new one. */
function numbered<Line extends DocumentLine>(
  state: State,
  key: 'line_id' | 'id',
  lines: readonly Line[] = [],
  before: readonly DocumentLine[] = [],
): Line[] {
  // An id is kept only if this document had it before. With former ids 11 and 12, sent lines with
  // 11, 99 and no id keep 11 and get two new ids.
  const known = before.map((line) => line[key]);
  return lines.map((line) => ({ ...line, [key]: known.includes(line[key]) ? line[key] : state.newId('line') }));
}

/**
 * Does not ask whether the document may be changed; saveDraft and submitChanges settle that before
 * they call it.
 */
export function replaceContent(state: State, document: StoredDocument, content: ClaimHeader): void {
  // Comes before the content is touched, so if binding throws, the former content and
  // last_update_date still stand.
  bindExpenses(state, document, content.claim_line ?? []);
  // Taken before the assignment below, which needs the former lines to recognise their ids.
  const before = document.content;
  const withIds = <Line extends DocumentLine>(key: 'line_id' | 'id', lines?: Line[], former?: DocumentLine[]) =>
    numbered(state, key, lines, former);
  // The numbered lists come after the spread and so replace the lists as sent. A list that was not
  // sent becomes an empty one, which also removes its former lines.
  document.content = {
    ...withAttachmentIds(state, content),
    claim_line: withIds('line_id', content.claim_line, before.claim_line).map((line) => withAttachmentIds(state, line)),
    time_line: withIds('line_id', content.time_line, before.time_line),
    custom_line: withIds('id', content.custom_line, before.custom_line),
    budget_line: withIds('id', content.budget_line, before.budget_line),
    budget_adjustment_line: withIds('id', content.budget_adjustment_line, before.budget_adjustment_line),
    budget_transfer_line: withIds('id', content.budget_transfer_line, before.budget_transfer_line),
  };
  document.last_update_date = Date.now();
}

/**
 * Refuses an unknown type before any id is drawn, then builds an empty draft and fills it through
 * replaceContent like any later save.
 */
export function createDocument({ state, userId }: Asker, content: ClaimHeader, creation_key?: string): StoredDocument {
  const type = findType(content.header_type_id);
  if (!type) throw notFound();
  const now = Date.now();
  // Drawn ahead because the number is built from it: type code, first four characters of the
  // fiscal day, then the id without its first digit. Code TE, a day beginning 2030 and id 10057
  // give TE20300057.
  const document_id = state.newId('document');
  const document: StoredDocument = {
    header_id: state.newId('header'),
    document_id,
    document_num: `${type.type_code}${fiscalDay(now).slice(0, 4)}${`${document_id}`.slice(1)}`,
    header_type_id: type.type_id,
    owner: userId,
    signature: randomUUID(),
    creation_key,
    status: 'incomplete',
    creation_date: now,
    last_update_date: now,
    content: {},
    route: [],
    earlierRoutes: [],
    findings: [],
    earlierRevisions: [],
  };
  // The content is still empty here, so each numbered line gets a new id. The document enters the
  // state only afterwards, so a failure in this step leaves no half-made document behind.
  replaceContent(state, document, content);
  state.documents.set(document.header_id, document);
  return document;
}

/**
 * The common gate for saving, submitting and removing. The lock is tested first to give a waiting
 * owner its own message; endLocks has to clear the lock before it calls submit, which would
 * otherwise be refused here.
 */
export function requireEditable(document: StoredDocument): void {
  if (document.lock) throw badRequest('The document is still being checked.', '单据正在校验中。');
  if (!isEditable(document.status)) throw changedMeanwhile();
}

export function saveDraft(state: State, document: StoredDocument, content: ClaimHeader): void {
  // Must come first, since everything after it changes the document.
  requireEditable(document);
  replaceContent(state, document, content);
  // A proposed route was laid out for the former content and is dropped with it; preSubmit can lay
  // out a new one. Any other route stays.
  if (isProposal(document.route)) document.route = [];
  document.status = 'incomplete';
  document.lockOutcome = undefined;
}
