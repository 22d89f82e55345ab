/** The documents that the open one is linked to. */
import type { Id, UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult, DocumentOption } from '@contract/engine';
import { asList, asRecords, asText, isNonEmptyText, isPresent, isYes } from '@/common/json';
import { store } from '@/store';
import { updateClaimDataCacheAction } from '@/store/actions';
import { unreadable } from '../api/answers';
import { getClaimById, getLinkClaimDetail } from '../api/documents';
import { modifyClaim } from '../engine';
import { _NetworkError_ } from '../failures';
import { withBusy } from '../host/hud';

/** The short record that a claim carries of one of its preceding documents. */
export function findCarriedDocument(claim: ClaimHeader, headerId: number): ClaimHeader | undefined {
  const carried = [claim.link_header, ...asList(claim.link_header_array), ...asList(claim.link_line)];
  return asRecords<ClaimHeader>(carried).find(({ header_id }) => header_id === headerId);
}

/** The document, if the cache of linked claims holds it ready to be shown. */
export function findCached(headerId: unknown): ClaimHeader | undefined {
  const cached = store.getState().claimHeaderCacheReducer.claim_data_cache[String(headerId)];
  return cached?.config && cached.claim;
}

type Sighting = Pick<ClaimHeader, 'header_id' | 'status' | 'total_amount' | 'last_update_date'>;

/** Whether the cache holds the document as its card shows it. It may have been changed or decided on since. */
export function isCachedAs(card: Sighting): boolean {
  const cached = findCached(card.header_id);
  const telling = ['status', 'total_amount', 'last_update_date'] as const;
  return cached !== undefined && telling.every((name) => !isPresent(card[name]) || card[name] === cached[name]);
}

/** Keeps a document, read-only, in the cache of linked claims. */
export async function cacheClaim(
  header_id: Id,
  claim: ClaimHeader,
  option?: DocumentOption,
): Promise<DocumentEngineResult> {
  const result = await modifyClaim(claim, [], { ...option, readOnly: true });
  store.dispatch(updateClaimDataCacheAction({ ...result, header_id }));
  return result;
}

/** Fetches the document of a short record into the cache. */
export async function cacheDocument(
  header_id: number,
  { header_id_signature, document_id }: ClaimHeader,
  optionOf?: (claim: ClaimHeader) => DocumentOption,
): Promise<DocumentEngineResult> {
  const claim = await (isNonEmptyText(header_id_signature)
    ? getLinkClaimDetail(header_id_signature)
    : getClaimById(document_id ?? header_id));
  return cacheClaim(header_id, claim, optionOf?.(claim));
}

/** The document that the host's picker names. A shared one is asked for by its header id. */
export async function obtainPickedDocument({
  header_id,
  document_id,
  share_flag,
}: UnknownRecord): Promise<ClaimHeader> {
  const cached = findCached(header_id);
  if (cached) return cached;
  if (!header_id) throw unreadable();
  const isShared = isYes(share_flag);
  const claim = await getClaimById(asText(isShared ? header_id : document_id), isShared);
  return (await cacheClaim(Number(header_id), claim)).claim;
}

/**
 * The line editor shows the line that a line is linked to, so that line's document has to be at hand before it opens.
 * Answers false, having shown why, when the document could not be loaded.
 */
export async function ensureLinkedDocument(
  claim: ClaimHeader,
  headerId: number,
  onLoaded?: (document: DocumentEngineResult) => void,
): Promise<boolean> {
  const isCached = store.getState().claimHeaderCacheReducer.claim_data_cache[headerId];
  const record = !isCached && findCarriedDocument(claim, headerId);
  if (!record) return true;
  try {
    const document = await withBusy(cacheDocument(headerId, record));
    onLoaded?.(document);
    return true;
  } catch (failure) {
    _NetworkError_(failure);
    return false;
  }
}
