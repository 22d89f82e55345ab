import { useRef } from 'react';
import type { ClaimHeader } from '@contract/claim';
import type { ExpenseRecord } from '@contract/expense';
import { PureClaimHeaderContainer } from '@/components/UIComponent/kit/PureClaimHeaderContainer';
import { readClaimCard } from '@/components/UIComponent/kit/readClaimCard';
import { t } from '@/i18n';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { useLoad, type Load } from '@/services/loading/useLoad';
import { useNavigator, useOnFocus } from '@/services/navigation';
import { useStoreState } from '@/store/useStoreState';
import { loadClaimOf } from './claimCard';
import { Section } from './Section';

/**
 * The document that uses a record, as it stands whenever the screen shows: the user may have changed it from here.
 * `reload` is for the user's own press.
 */
export function useClaimCard({ expense_id, document_id }: ExpenseRecord = {}): Load<ClaimHeader | undefined> {
  const isAwaited = useRef(false);
  const claim: Load<ClaimHeader | undefined> = useLoad({
    query: { expense_id, document_id },
    load: loadClaimOf,
    enabled: Boolean(document_id),
    // A card that stays in sight could pass for the present one, and a press wants an answer.
    onFailure: (failure) => (claim.data || isAwaited.current) && _NetworkError_(failure),
  });
  useOnFocus(() => showFailureOf(claim.data && claim.reload()));
  const reload = () => {
    isAwaited.current = true;
    return claim.reload();
  };
  return { ...claim, reload };
}

/** Missing until the document has loaded, and when it can't be. */
export function ClaimSection({ record }: { record: ExpenseRecord }) {
  const { data: claim } = useClaimCard(record);
  if (!claim) return null;
  return (
    <Section caption={t('VatReceiptDetail.receipt.Claim')}>
      <ClaimCard claim={claim} />
    </Section>
  );
}

/** Blank while there is no document. */
export function ClaimCard({ claim, onPressMissing }: { claim?: ClaimHeader; onPressMissing?: () => unknown }) {
  const navigator = useNavigator();
  const state = useStoreState();
  if (!claim) return <PureClaimHeaderContainer marginHorizontal={0} onPress={onPressMissing} />;

  const open = () =>
    navigator.push('ClaimMain', {
      headerId: claim.header_id ?? 0,
      documentId: claim.document_id ?? 0,
      headerTypeId: claim.header_type_id ?? 0,
      GoBackFlag: true,
    });
  return <PureClaimHeaderContainer {...readClaimCard(claim, state)} marginHorizontal={0} onPress={open} />;
}
