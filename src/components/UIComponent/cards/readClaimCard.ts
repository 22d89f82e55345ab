/** The card of a document that came whole, or as the record that another one carries of it. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import {
  getClaimHeaderDateInfo,
  getCrdDescriptionInfo,
  getShowCrdAmount,
  getShowCrdAmountPrefix,
} from '@/common/claim/documentCard';
import { getClaimStatusTheme } from '@/common/claim/status';
import { formatDatetimeLocal } from '@/common/dates';
import { t } from '@/i18n';
import type { AppState } from '@/store';
import type { ClaimHeaderContainerProps } from '../kit/documentCard';

/** Who made a document and when it was submitted, as far as that is known. */
export function readOrigin(
  creator: Maybe<string>,
  submitDate: unknown,
): Pick<ClaimHeaderContainerProps, 'creator' | 'extraDate'> {
  // An empty creator gives no text, not a bare label. The date needs a number: 0 is still
  // formatted, while null or a string leaves it out.
  return {
    creator: creator ? `${t('Approval.Creator')}: ${creator}` : undefined,
    extraDate:
      typeof submitDate === 'number' ? `${t('Approval.SubmitDate')}: ${formatDatetimeLocal(submitDate)}` : undefined,
  };
}

/**
 * Everything but the document number depends on the configured document type, so a claim whose
 * type isn't in the store gets a card with its number alone.
 */
export function readClaimCard(claim: ClaimHeader, state: AppState): ClaimHeaderContainerProps {
  const { status: statuses, branch_gl_ledger } = state.baseDataReducer;
  const typeId = claim.header_type_id ?? 0;
  const type = state.globalConfigReducer.global_header_types.hash[typeId];
  if (!type) return { documentNum: claim.document_num };

  // Statuses are listed per document type, so the same code can read differently in two types.
  // Without a match the card has no status mark.
  const status = statuses.hash[typeId]?.find(({ status_code }) => status_code === claim.status);
  // The currency found for the branch wins over the claim's own, which serves only when the branch
  // has no entry.
  const currency = branch_gl_ledger[claim.branch_id ?? 0] ?? claim.currency_code;
  // Column definitions come from the cached copy of this claim. If it isn't cached, showDate stays
  // undefined and the rest of the card is still filled.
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
