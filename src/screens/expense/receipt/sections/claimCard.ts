/** The document that uses a receipt. */
import type { ClaimHeader } from '@contract/claim';
import { getClaimById } from '@/services/api/documents';
import { fetchBranchCurrencies } from '@/services/document/lookups';
import { modifyClaim } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import { loadStatuses } from '@/services/setup/headerTypes';
import { store } from '@/store';
import { updateClaimDataCacheAction } from '@/store/actions';

/** Only the engine knows the columns by which the card shows the document's period. */
async function loadColumns(claim: ClaimHeader): Promise<void> {
  const result = await modifyClaim(claim, [], { readOnly: true });
  const { header_id } = result.claim;
  if (header_id) store.dispatch(updateClaimDataCacheAction({ ...result, header_id }));
}

/** Answers with the document at once; the rest of its card reaches the store later, or stays missing. */
export async function loadClaim(documentId: number): Promise<ClaimHeader> {
  const claim = await getClaimById(documentId);
  const typeId = claim.header_type_id;
  showFailureOf(
    Promise.allSettled([
      fetchBranchCurrencies(claim),
      typeof typeId === 'number' && loadStatuses(typeId),
      loadColumns(claim),
    ]),
  );
  return claim;
}
