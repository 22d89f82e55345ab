/** The documents that precede a document, and those that follow it. */
import type { ClaimHeader } from '@contract/claim';
import type { Caller } from '../http/call';
import { idsOf, textOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import { distinct } from '../lists';
import type { State } from '../state';
import type { Asker } from './access';
import { maySee } from './access';
import { presentCard } from './cards';
import type { StoredDocument } from './document';
import { isApproved, typeOf } from './document';

const headerLinks = (content: ClaimHeader) => idsOf([content.link_header_id, ...idsOf(content.link_header_list)]);

/** The link of a repayment names an advance, not a preceding document. */
const lineLinks = ({ claim_line = [] }: ClaimHeader) =>
  distinct(claim_line.flatMap((line) => (line.internal_type !== 'advance' && line.link_header_id) || []));

const precedingIds = (content: ClaimHeader) => [...headerLinks(content), ...lineLinks(content)];

function followers(state: State, { header_id }: StoredDocument, linksOf: typeof precedingIds): StoredDocument[] {
  return [...state.documents.values()].filter(
    ({ status, content }) => status !== 'cancelled' && linksOf(content).includes(header_id),
  );
}

/** Whoever may see a document may read those that it links to. */
const maySeeAsLinked = (asker: Asker, document: StoredDocument) =>
  [document, ...followers(asker.state, document, precedingIds)].some((known) => maySee(asker, known));

export function bySignature(asker: Asker, signature: unknown): StoredDocument {
  const document = [...asker.state.documents.values()].find((known) => known.signature === textOf(signature));
  if (!document) throw notFound();
  if (!maySeeAsLinked(asker, document)) throw forbidden();
  return document;
}

/** A draft may keep a link that has been closed meanwhile; it cannot be submitted with it. */
export function requireLinkable({ state, userId }: Asker, content: ClaimHeader, submitting: boolean): void {
  for (const id of precedingIds(content)) {
    const document = state.documents.get(id);
    if (document?.owner !== userId) throw forbidden();
    const fits = typeOf(document).following_types?.some(({ type_id }) => type_id === content.header_type_id);
    if (!fits || (submitting && (!isApproved(document) || document.link_close))) {
      const number = document.document_num;
      throw badRequest(`${number} cannot be linked.`, `${number} 不可关联。`);
    }
  }
}

const presentLink = ({ language }: Caller, document: StoredDocument) => ({
  ...presentCard(document, language),
  header_id_signature: document.signature,
});

export function presentPreceding(caller: Caller, content: ClaimHeader) {
  const records = (ids: readonly number[]) =>
    ids.flatMap((id) => caller.state.documents.get(id) ?? []).map((document) => presentLink(caller, document));
  return {
    link_header: records(idsOf(content.link_header_id))[0],
    link_header_array: records(idsOf(content.link_header_list)),
    link_line: records(lineLinks(content)),
  };
}

export function presentFollowing(caller: Caller, document: StoredDocument) {
  const records = (linksOf: typeof precedingIds) =>
    followers(caller.state, document, linksOf)
      .filter((follower) => maySee(caller, follower))
      .map((follower) => presentLink(caller, follower));
  return typeOf(document).following_types
    ? { linked_header: records(headerLinks), linked_line: records(lineLinks) }
    : {};
}
