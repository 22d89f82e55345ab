/** The document that uses a receipt. */
import type { ClaimHeader } from '@contract/claim';
import {
  getClaimHeaderDateInfo,
  getCrdDescriptionInfo,
  getShowCrdAmount,
  getShowCrdAmountPrefix,
} from '@/common/claim/documentCard';
import { getClaimStatusTheme } from '@/common/claim/status';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { getClaimById } from '@/services/api/documents';
import { fetchBranchCurrencies } from '@/services/document/lookups';
import { modifyClaim } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import { loadStatuses } from '@/services/setup/headerTypes';
import { store, type AppState } from '@/store';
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

export function readClaimCard(claim: ClaimHeader, state: AppState): ClaimHeaderContainerProps {
  const { status: statuses, branch_gl_ledger } = state.baseDataReducer;
  const typeId = claim.header_type_id ?? 0;
  const type = state.globalConfigReducer.global_header_types.hash[typeId];
  if (!type) return { documentNum: claim.document_num };

  const status = statuses.hash[typeId]?.find(({ status_code }) => status_code === claim.status);
  const currency = branch_gl_ledger[claim.branch_id ?? 0] ?? claim.currency_code;
  const columns = state.claimHeaderCacheReducer.claim_data_cache[claim.header_id ?? 0]?.config?.columns?.hash;
  return {
    documentNum: claim.document_num,
    title: type.type,
    iconUrl: type.attachment_url,
    iconColorTheme: { tintColor: type.tint_color, backgroundColor: type.background_color },
    statusInfo: status && { statusValue: status.status_meaning, statusColor: getClaimStatusTheme(claim.status, null) },
    formulaDescription: {
      description: getCrdDescriptionInfo(claim, type.crd_description),
      amountObj: {
        value: getShowCrdAmount(claim, type.crd_amount),
        amountPrefix: getShowCrdAmountPrefix(claim, type.crd_amount, currency),
        showDate: columns && getClaimHeaderDateInfo(claim, columns['start_datetime'], columns['end_datetime']),
      },
    },
  };
}
