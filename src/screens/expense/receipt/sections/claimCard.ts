/** The document that uses a receipt. */
import type { ClaimHeader } from '@contract/claim';
import type { ExpenseRecord } from '@contract/expense';
import { getClaimById } from '@/services/api/documents';
import { fetchRemoteExpense } from '@/services/api/expenses';
import { fetchBranchCurrencies } from '@/services/document/lookups';
import { modifyClaim } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import { RequestFailure } from '@/services/http/RequestFailure';
import { loadStatuses } from '@/services/setup/headerTypes';
import { store } from '@/store';
import { updateClaimDataCacheAction } from '@/store/actions';

/** Only the engine knows the columns by which the card shows the document's period. */
async function loadColumns(claim: ClaimHeader): Promise<void> {
  const result = await modifyClaim(claim, [], { readOnly: true });
  const { header_id } = result.claim;
  if (header_id) store.dispatch(updateClaimDataCacheAction({ ...result, header_id }));
}

/** A colleague who was forwarded the record may have put it on a document that isn't the user's to see. */
function unlessForbidden(failure: unknown): undefined {
  if (!(failure instanceof RequestFailure && failure.response?.status === 403)) throw failure;
}

/**
 * Nothing once the document has let go of the record. Answers with the document at once; the rest of its card reaches
 * the store later, or stays missing.
 */
export async function loadClaimOf(record: ExpenseRecord): Promise<ClaimHeader | undefined> {
  const [{ document_id } = record] = record.expense_id ? await fetchRemoteExpense(record.expense_id) : [];
  if (!document_id) return undefined;
  const claim = await getClaimById(document_id).catch(unlessForbidden);
  if (!claim) return undefined;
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
