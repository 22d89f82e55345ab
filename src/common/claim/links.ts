/** How a document may be linked to earlier ones. The claim screen, the line editor and the link pickers all ask this. */
import type { DocumentBook } from '@contract/api/ledgers';
import type { LinkableBook } from '@contract/api/links';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentMisc, LinkType, PrecedingHeaderType } from '@contract/engine';
import { asRecords, isYes, sameId } from '../json';

/** The first entry for that type decides, enabled or not. */
export function findPrecedingType(misc: DocumentMisc, typeId: unknown): PrecedingHeaderType | undefined {
  return misc.precedingHeaderTypes?.find(({ type_id }) => sameId(type_id, typeId));
}

export function enabledPrecedingTypes(misc: DocumentMisc): PrecedingHeaderType[] {
  return (misc.precedingHeaderTypes ?? []).filter(({ type_id, enabled }) => type_id && isYes(enabled));
}

/** A new link of these types replaces the one before. */
export const isHeaderLink = (linkType: LinkType | undefined) => linkType === 'H' || linkType === 'HL';

/** Links of these types add up. */
export const isMultipleLink = (linkType: LinkType | undefined) => linkType === 'MH' || linkType === 'L';

/** The books whose entries may precede the document; with `only`, by that link type. */
export function findLinkableBooks(books: readonly DocumentBook[], misc: DocumentMisc, only?: LinkType): LinkableBook[] {
  const entries = enabledPrecedingTypes(misc).filter(({ link_type }) => !only || link_type === only);
  return books.flatMap((book) => {
    const entry = entries.find((it) => it.type_id === book.header_type_id && it.link_source === book.book_id);
    if (!entry) return [];
    const _create_next_link_status = book.create_next_link_status?.[0] === 'closed' ? 'closed' : 'pending';
    return { ...book, link_type: entry.link_type, link_override: entry.link_override, _create_next_link_status };
  });
}

/** The records that a document carries of those before and after it. */
export function linkedRecordsOf(claim: ClaimHeader): ClaimHeader[] {
  const { link_header, link_header_list, link_header_array, link_line, linked_header, linked_line } = claim;
  return [[link_header], link_header_list, link_header_array, link_line, linked_header, linked_line].flatMap((list) =>
    asRecords<ClaimHeader>(list),
  );
}
