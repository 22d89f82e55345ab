/** Whether one more document may be linked. A limit of 0 is a limit. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { HeaderType } from '@contract/config';
import type { DocumentMisc } from '@contract/engine';
import { findPrecedingType, isHeaderLink, isMultipleLink } from '@/common/claim/links';
import { asList, asRecords, isPresent, sameId } from '@/common/json';
import { unique } from '@/common/lists';

export interface Linking {
  /** The open document. */
  claim: ClaimHeader;
  misc: DocumentMisc;
  /** Full configurations, by type id. */
  types: Partial<Record<string, HeaderType>>;
  /** What is selected so far, in both tabs. */
  selected: readonly ClaimHeader[];
}

const isReached = (limit: Maybe<number>, count: number) => isPresent(limit) && limit <= count;

const countDistinct = (documents: ClaimHeader[]) =>
  unique(documents.map(({ header_id }) => header_id).filter(Boolean)).length;

/** A selected header link would replace the present one; beside each other selected document that one counts again. */
function countOwnLinks({ claim, misc, selected }: Linking): number {
  const beside = selected
    .map(({ header_type_id }) => findPrecedingType(misc, header_type_id)?.link_type)
    .filter((linkType) => linkType && !isHeaderLink(linkType));
  const headers = claim.link_header_id ? (selected.length === 0 ? 1 : beside.length) : 0;
  const ids = [
    ...selected.map(({ header_id }) => header_id),
    ...Array.from({ length: headers }, () => claim.link_header_id),
    ...asList(claim.link_header_list),
  ];
  const ofLines = (claim.claim_line ?? [])
    .filter((line) => line.internal_type !== 'advance' && line.link_header_id && !ids.includes(line.link_header_id))
    .map(({ link_header_id }) => link_header_id);
  return ids.length + unique(ofLines).length;
}

export function isClaimLinkAvailable(linking: Linking, candidate: ClaimHeader): boolean {
  const ownTypeId = linking.claim.header_type_id;
  const ownType = ownTypeId && linking.types[ownTypeId];
  const candidateType = candidate.header_type_id && linking.types[candidate.header_type_id];
  if (!ownType || !candidateType) return false;

  const followers = [...asRecords(candidate.linked_header), ...asRecords(candidate.linked_line)];
  const ofOwnType = followers.filter(({ header_type_id }) => header_type_id === ownTypeId);
  const perType = candidate.header_type_id_and_num?.find(({ exp_type_id }) => sameId(exp_type_id, ownTypeId));
  return !(
    isReached(candidateType.claim_link_num, countDistinct(followers)) ||
    isReached(ownType.request_link_num, countOwnLinks(linking)) ||
    isReached(perType?.request_link_num, countDistinct(ofOwnType))
  );
}

/** The selection of one tab after a press on `candidate`; none when the limits refuse it. */
export function selectionAfter(
  linking: Linking,
  inTab: readonly ClaimHeader[],
  candidate: ClaimHeader,
): readonly ClaimHeader[] | undefined {
  const grows = isMultipleLink(findPrecedingType(linking.misc, candidate.header_type_id)?.link_type);
  const others = inTab.filter(({ header_id }) => header_id !== candidate.header_id);
  if (others.length < inTab.length) return grows ? others : inTab;
  if (!isClaimLinkAvailable(linking, candidate)) return undefined;
  return grows ? [...inTab, candidate] : [candidate];
}
