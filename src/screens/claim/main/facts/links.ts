/** The documents before and after this one, and its ledger. */
import type { LedgerConfig } from '@contract/api/ledgers';
import type { LinkableBook } from '@contract/api/links';
import type { ClaimHeader } from '@contract/claim';
import type { FollowingHeaderType, LedgerReference } from '@contract/engine';
import { claimCreatable } from '@/common/claim/documentTypes';
import { findLinkableBooks } from '@/common/claim/links';
import { claimLinkedAvailable } from '@/common/claim/status';
import { asList, asNumber, asRecords, isRecord, isYes, memberOf } from '@/common/json';
import { getChangingTypeIds, ledgersGranting } from '@/common/ledgers';
import { unique } from '@/common/lists';
import type { ClaimView } from '../screen/types';
import {
  getHeaderStatus,
  getHeaderType,
  getHeaderTypeId,
  getLineData,
  getStatusEntry,
  isRequestType,
} from './document';
import { getViewOnlyFlag, isInApproval } from './rights';

/**
 * An id that gives 0 or no number becomes an empty list, which flatMap drops: [5, 0, 5] ends as
 * [5].
 */
const distinctIds = (ids: readonly unknown[]) => unique(ids.flatMap((id) => asNumber(id) || []));

/** `first`, then those of `more` that it doesn't hold yet. */
function joinDocuments(first: ClaimHeader[], more: unknown): ClaimHeader[] {
  // Records are compared with `first` by header_id, so where both hold a document, the record in
  // `first` is the one that stays.
  const isNew = (document: ClaimHeader) => !first.some(({ header_id }) => header_id === document.header_id);
  return [...first, ...asRecords<ClaimHeader>(more).filter(isNew)];
}

/**
 * Looks at the header's own links. Links that only lines carry are found by getLinkDocumentArray.
 */
export function hasLinkDocument({ claim }: ClaimView): boolean {
  return Boolean(claim.link_header_id) || asList(claim.link_header_list).length > 0;
}

export function hasLinkDocumentConfig({ misc }: ClaimView): boolean {
  return Boolean(misc.precedingHeaderTypes?.some(({ enabled }) => isYes(enabled)));
}

/** The records of the preceding documents. */
function getLinkDocuments({ claim }: ClaimView): ClaimHeader[] {
  const headers = asRecords<ClaimHeader>([claim.link_header, ...asList(claim.link_header_array)]);
  return joinDocuments(headers, claim.link_line);
}

/**
 * An advance line's link counts in one of two ways: as a preceding document on a request, or as an
 * advance to repay on other claims. The two getters below test isRequestType in opposite ways, so
 * no advance gets into both through its line.
 */
function advanceHeaderIds(view: ClaimView): number[] {
  const advances = getLineData(view, 'claim_line').filter(({ internal_type }) => internal_type === 'advance');
  return distinctIds(advances.map(({ link_header_id }) => link_header_id));
}

/** The server may send the whole record in place of an id. */
export function getLinkedHeaderIds({ link_header_list }: ClaimHeader): unknown[] {
  // Entries that are no records pass through as they are, so callers must still expect gaps and
  // duplicates; getLinkDocumentArray removes them with distinctIds.
  return asList(link_header_list).map((entry) => (isRecord(entry) ? entry['header_id'] : entry));
}

/** The ids of the preceding documents. */
export function getLinkDocumentArray(view: ClaimView): number[] {
  // A line counts here by its link_line_id; a link_header_id alone is not enough.
  const linkedLines = getLineData(view, 'claim_line').filter(
    (line) => line.link_line_id && line.internal_type !== 'advance',
  );
  // The header's links come first, then those of the lines. With link_header_id 4, the list [4, {
  // header_id: 6 }] and a line linked to 6, the result is [4, 6].
  return distinctIds([
    view.claim.link_header_id,
    ...getLinkedHeaderIds(view.claim),
    ...linkedLines.map(({ link_header_id }) => link_header_id),
    ...(isRequestType(view) ? advanceHeaderIds(view) : []),
  ]);
}

/** The ids of the advances that the claim repays. */
export function getLinkAdvanceArray(view: ClaimView): number[] {
  // Stays empty as long as the claim has no internal_type.
  return view.claim.internal_type && !isRequestType(view) ? advanceHeaderIds(view) : [];
}

export function getLinkDocumentInfo(view: ClaimView, headerId: number): ClaimHeader | undefined {
  // The record that came with the claim goes before the cached one. The cache helps where the
  // claim holds just an id; if neither has the document, the result is undefined.
  const carried = getLinkDocuments(view).find(({ header_id }) => header_id === headerId);
  return carried ?? view.store.claimHeaderCacheReducer.claim_data_cache[headerId]?.claim;
}

/** The records of the following documents. */
export function getLinkedDocument({ claim }: ClaimView): ClaimHeader[] {
  return joinDocuments(asRecords<ClaimHeader>(claim.linked_header), claim.linked_line);
}

function getClaimLinkedAvailable(view: ClaimView): boolean {
  if (getViewOnlyFlag(view) || isInApproval(view) || isYes(getStatusEntry(view)?.link_close)) return false;
  return claimLinkedAvailable(getHeaderStatus(view));
}

/**
 * A limit of 0, null or undefined means no limit. Otherwise the count must stay below it, so that
 * one more still fits: 2 of 3 passes, 3 of 3 doesn't.
 */
const isBelow = (count: number, limit: number | null | undefined) => !limit || count < limit;

/** The types of following document that can still be created. */
export function getLinkedAvailable(view: ClaimView): FollowingHeaderType[] {
  const preceding = getLinkDocuments(view);
  // Two limits apply. All preceding documents count against the limit of the following type
  // itself, and those of this document's own type against the limit of the configured entry. With
  // three preceding documents, one of them of the own type, an entry limit of 2 passes, but a type
  // limit of 3 rules the type out.
  const ofOwnType = preceding.filter(({ header_type_id }) => header_type_id === getHeaderTypeId(view));
  return (view.misc.followingHeaderTypes ?? []).filter(({ type_id, request_link_num }) => {
    const type = view.store.globalConfigReducer.global_header_types.hash[type_id];
    return (
      claimCreatable(type) &&
      isBelow(preceding.length, type?.request_link_num) &&
      isBelow(ofOwnType.length, request_link_num)
    );
  });
}

/**
 * Needs a type that can still be created, and room under claim_link_num for one more following
 * document.
 */
function hasLinkedDocumentConfig(view: ClaimView): boolean {
  return (
    getLinkedAvailable(view).length > 0 && isBelow(getLinkedDocument(view).length, getHeaderType(view)?.claim_link_num)
  );
}

export function mayAddLinkedDocument(view: ClaimView): boolean {
  return getClaimLinkedAvailable(view) && hasLinkedDocumentConfig(view);
}

/** The ledgers that a document of this type may change. */
export function getChangableLederTypes(view: ClaimView): LedgerConfig[] {
  return ledgersGranting(view.store.baseDataReducer.ledger_config, getChangingTypeIds, getHeaderTypeId(view));
}

export function getLinkLedgerId({
  claim,
}: Pick<ClaimView, 'claim'>): Required<Pick<LedgerReference, 'ledger_header_id' | 'ledger_config_id'>> | undefined {
  // Both ids or nothing: if either is missing or 0, callers get undefined and never half a
  // reference.
  const ledger_header_id = asNumber(memberOf(claim._link_ledger_id, 'ledger_header_id'));
  const ledger_config_id = asNumber(memberOf(claim._link_ledger_id, 'ledger_config_id'));
  return ledger_header_id && ledger_config_id ? { ledger_header_id, ledger_config_id } : undefined;
}

/** The books whose entries may precede a document of this type. */
export function getLinkableExpBooks({ store, misc }: ClaimView): LinkableBook[] {
  return findLinkableBooks(store.baseDataReducer.exp_book, misc);
}
