/** The documents that precede a document, and those that follow it. */
import type { ClaimHeader } from '@contract/claim';
import { findType } from '../company/documentTypes';
import type { Caller } from '../http/call';
import { idsOf, textOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import { isInLedgerOf } from '../ledgers/access';
import { distinct } from '../lists';
import type { State } from '../state';
import type { Asker } from './access';
import { isSharedWith, maySee } from './access';
import { presentCard } from './cards';
import type { StoredDocument } from './document';
import { isApproved, isBinding, typeOf } from './document';

/**
 * The single link comes before the list.
 */
const headerLinks = (content: ClaimHeader) => idsOf([content.link_header_id, ...idsOf(content.link_header_list)]);

/** The link of a repayment names an advance, not a preceding document. */
const lineLinks = ({ claim_line = [] }: ClaimHeader) =>
  distinct(claim_line.flatMap((line) => (line.internal_type !== 'advance' && line.link_header_id) || []));

/**
 * Unlike `lineLinks`, this keeps the advances that repayment lines name.
 */
const linesAndAdvances = ({ claim_line = [] }: ClaimHeader) =>
  distinct(claim_line.flatMap((line) => line.link_header_id || []));

/**
 * Used where a document builds on another, for ownership and limits. A repaid advance is therefore
 * not counted.
 */
const precedingIds = (content: ClaimHeader) => [...headerLinks(content), ...lineLinks(content)];

/**
 * Used for reading: whoever sees a repayment can also open the advance that it names.
 */
const linkedIds = (content: ClaimHeader) => [...headerLinks(content), ...linesAndAdvances(content)];

/**
 * Searches all documents, since links are stored only on the following side. `linksOf` decides
 * which links count, and cancelled documents have let go of theirs.
 */
function followers(state: State, { header_id }: StoredDocument, linksOf: typeof precedingIds): StoredDocument[] {
  return [...state.documents.values()].filter(
    ({ status, content }) => status !== 'cancelled' && linksOf(content).includes(header_id),
  );
}

/** Whoever may see a document may read those that it links to. */
const maySeeAsLinked = (asker: Asker, document: StoredDocument) =>
  [document, ...followers(asker.state, document, linkedIds)].some((known) => maySee(asker, known));

/**
 * An unknown signature is not found, and a known one is refused unless the asker sees the
 * document, sees one that links to it, or reaches it through a ledger.
 */
export function bySignature(asker: Asker, signature: unknown): StoredDocument {
  const document = [...asker.state.documents.values()].find((known) => known.signature === textOf(signature));
  if (!document) throw notFound();
  if (!maySeeAsLinked(asker, document) && !isInLedgerOf(asker, document)) throw forbidden();
  return document;
}

/**
 * Narrower than reading: having sight of a document through a link doesn't allow building on it.
 */
export const mayBuildOn = (asker: Asker, document: StoredDocument) =>
  document.owner === asker.userId || isSharedWith(asker, document);

/** Whether the document takes one more follower of that type. Drafts don't count, and neither does the one that asks. */
function takesFollower(state: State, document: StoredDocument, typeId: unknown, askingId?: number): boolean {
  // The limit belongs to the pair of types, so followers of one type don't use up the places of
  // another. Without a limit any number fits.
  const limit = typeOf(document).following_types?.find(({ type_id }) => type_id === typeId)?.request_link_num;
  const others = followers(state, document, precedingIds).filter(
    (other) => other.header_id !== askingId && other.header_type_id === typeId && isBinding(other),
  );
  // With a limit of 1, one other binding follower already makes this false, because 1 < 1 fails.
  return isApproved(document) && !document.link_close && others.length < (limit ?? Infinity);
}

/** A draft may keep a link that has been closed meanwhile; it cannot be submitted with it. */
export function requireLinkable(asker: Asker, content: ClaimHeader, submitting: boolean, headerId?: number): void {
  const { state } = asker;
  // A document that is linked in the header and again on a line counts once towards the limit
  // below.
  const ids = distinct(precedingIds(content));
  for (const id of ids) {
    const document = state.documents.get(id);
    // An id that doesn't exist gets the same refusal as a document that the asker may not build
    // on.
    if (!document || !mayBuildOn(asker, document)) throw forbidden();
    // The type must fit even in a draft; only room for another follower waits until submission.
    const fits = typeOf(document).following_types?.some(({ type_id }) => type_id === content.header_type_id);
    if (!fits || (submitting && !takesFollower(state, document, content.header_type_id, headerId))) {
      const number = document.document_num;
      throw badRequest(`${number} cannot be linked.`, `${number} 不可关联。`);
    }
  }
  // This limit is on the asking side: how many documents one of this type may link, while
  // `takesFollower` limits how many may follow a single document.
  const limit = findType(content.header_type_id)?.request_link_num ?? Infinity;
  if (submitting && ids.length > limit)
    throw badRequest(`At most ${limit} documents can be linked.`, `最多可关联 ${limit} 张单据。`);
}

/** With the figures from which the client writes the card itself. */
export function presentLink({ language }: Caller, document: StoredDocument) {
  const { total_amount, advance_amount, branch_id, start_datetime, end_datetime } = document.content;
  return {
    ...presentCard(document, language),
    ...{ total_amount, advance_amount, branch_id, start_datetime, end_datetime },
    _description: document.content.description,
    created_by: document.owner,
    header_id_signature: document.signature,
  };
}

export function presentPreceding(caller: Caller, content: ClaimHeader) {
  // Ids without a stored document are dropped, so the lists can be shorter than the links.
  const records = (ids: readonly number[]) =>
    ids.flatMap((id) => caller.state.documents.get(id) ?? []).map((document) => presentLink(caller, document));
  return {
    link_header: records(idsOf(content.link_header_id))[0],
    link_header_array: records(idsOf(content.link_header_list)),
    link_line: records(linesAndAdvances(content)),
  };
}

export function presentFollowing(caller: Caller, document: StoredDocument) {
  // Shows only followers that the caller may see, so there can be fewer here than `takesFollower`
  // counts.
  const records = (linksOf: typeof precedingIds) =>
    followers(caller.state, document, linksOf)
      .filter((follower) => maySee(caller, follower))
      .map((follower) => presentLink(caller, follower));
  const header_type_id_and_num = typeOf(document).following_types?.map(({ type_id, request_link_num }) => ({
    exp_type_id: type_id,
    request_link_num,
  }));
  // A type that nothing can follow gives an empty object, not empty lists. Repayments don't appear
  // in `linked_line`, because `lineLinks` skips them.
  return header_type_id_and_num
    ? { linked_header: records(headerLinks), linked_line: records(lineLinks), header_type_id_and_num }
    : {};
}
