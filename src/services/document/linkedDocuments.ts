/** The documents that the open one is linked to. */
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult } from '@contract/engine';
import { asList, asRecords, isNonEmptyText } from '@/common/json';
import { store } from '@/store';
import { updateClaimDataCacheAction } from '@/store/actions';
import { getClaimById, getLinkClaimDetail } from '../api/documents';
import { modifyClaim } from '../engine';
import { _NetworkError_ } from '../failures';
import { withBusy } from '../host/hud';

/** The short record that a claim carries of one of its preceding documents. */
function findCarriedDocument(claim: ClaimHeader, headerId: number): ClaimHeader | undefined {
  const carried = [claim.link_header, ...asList(claim.link_header_array), ...asList(claim.link_line)];
  return asRecords<ClaimHeader>(carried).find(({ header_id }) => header_id === headerId);
}

/** Fetches a document and keeps it, read-only, in the cache of linked claims. */
export async function cacheDocument(
  header_id: number,
  { header_id_signature, document_id = 0 }: ClaimHeader,
): Promise<DocumentEngineResult> {
  const claim = await (isNonEmptyText(header_id_signature)
    ? getLinkClaimDetail(header_id_signature)
    : getClaimById(document_id));
  const result = await modifyClaim(claim, [], { readOnly: true });
  store.dispatch(updateClaimDataCacheAction({ ...result, header_id }));
  return result;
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
