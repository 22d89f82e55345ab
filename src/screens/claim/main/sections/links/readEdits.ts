/** The edits that link a document to the claim, and those that take the link out again. */
import type { BookEntry } from '@contract/api/links';
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification, DocumentMisc } from '@contract/engine';
import { findPrecedingType } from '@/common/claim/links';
import { sameId } from '@/common/json';
import { getLinkedHeaderIds } from '../../facts/links';

export function getLinkModification(misc: DocumentMisc, document: ClaimHeader): ClaimModification[] {
  switch (findPrecedingType(misc, document.header_type_id)?.link_type) {
    case 'H':
    case 'HL':
      return [
        { path: 'link_header_id', value: document.header_id },
        { path: 'link_header', value: document },
      ];
    case 'L':
      return [{ path: 'link_line/__NEXT__', value: document }];
    case 'MH':
      return [{ path: 'link_header_list/__NEXT__', value: document.header_id }];
    default:
      return [];
  }
}

/** A new claim line for the entry of a line book. `document` is the one that the entry stands in. */
export function getBookLineModification(
  { header_id, book_line }: BookEntry,
  document: ClaimHeader,
): ClaimModification[] {
  return (document.claim_line ?? [])
    .filter(({ line_id }) => sameId(line_id, book_line?.line_id))
    .flatMap(({ type_id, line_id }) => [
      { path: 'claim_line/__NEXT__/link_header_id', value: header_id },
      { path: 'claim_line/__LAST__/type_id', value: type_id },
      { path: 'claim_line/__LAST__/link_line_id', value: line_id },
    ]);
}

const cleared = (path: string): ClaimModification => ({ path, value: null });

export function getUnlinkModification(
  claim: ClaimHeader,
  misc: DocumentMisc,
  { header_id, header_type_id }: ClaimHeader,
): ClaimModification[] {
  // From the last one backwards, so that each index still means its line.
  const lines = (claim.claim_line ?? [])
    .flatMap((line, index) => (sameId(line.link_header_id, header_id) ? cleared(`claim_line/${index}`) : []))
    .reverse();
  switch (findPrecedingType(misc, header_type_id)?.link_type) {
    case 'H':
      return [cleared('link_header_id'), cleared('link_header')];
    case 'HL':
      // Another document may have taken its place in the header, and stays there.
      return sameId(claim.link_header_id, header_id) ? [...lines, cleared('link_header_id')] : lines;
    case 'L':
      return lines;
    case 'MH': {
      const index = getLinkedHeaderIds(claim).findIndex((id) => sameId(id, header_id));
      return index < 0 ? [] : [cleared(`link_header_list/${index}`)];
    }
    default:
      return [];
  }
}
