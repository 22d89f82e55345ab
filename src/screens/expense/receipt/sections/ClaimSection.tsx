import { useRef } from 'react';
import type { ClaimHeader } from '@contract/claim';
import type { ExpenseRecord } from '@contract/expense';
import { readClaimCard } from '@/components/UIComponent/cards/readClaimCard';
import { PureClaimHeaderContainer } from '@/components/UIComponent/kit/PureClaimHeaderContainer';
import { Loaded } from '@/components/UIComponent/Loaded';
import { t } from '@/i18n';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { useLoad, type Load } from '@/services/loading/useLoad';
import { useNavigator, useOnFocus } from '@/services/navigation';
import { useStoreState } from '@/store/useStoreState';
import { loadClaimOf } from './claimCard';
import { Section } from './Section';

/** The document that uses a record, as it stands whenever the screen shows: the user may have changed it from here. */
export function useClaimCard({ expense_id, document_id }: ExpenseRecord = {}): Load<ClaimHeader | undefined> {
  const isAwaited = useRef(false);
  const claim: Load<ClaimHeader | undefined> = useLoad({
    query: { expense_id, document_id },
    load: loadClaimOf,
    enabled: Boolean(document_id),
    // An old card could pass for the present one, and who presses wants the reason. Else the section itself says it.
    onFailure: (failure) => (claim.data || isAwaited.current) && _NetworkError_(failure),
  });
  useOnFocus(() => showFailureOf(claim.status !== 'loading' && claim.reload()));
  async function reload() {
    isAwaited.current = true;
    await claim.reload();
    isAwaited.current = false;
  }
  return { ...claim, reload };
}

export function ClaimSection({ record }: { record: ExpenseRecord }) {
  const load = useClaimCard(record);
  if (!record.document_id || isUnused(load)) return null;
  return (
    <Section caption={t('VatReceiptDetail.receipt.Claim')}>
      <ClaimCard load={load} />
    </Section>
  );
}

/** The document has let go of the record since, or isn't the user's to see. */
export const isUnused = ({ status, data }: Load<ClaimHeader | undefined>) => status === 'ready' && !data;

export function ClaimCard({ load }: { load: Load<ClaimHeader | undefined> }) {
  const navigator = useNavigator();
  const state = useStoreState();
  const open = (claim: ClaimHeader) =>
    navigator.push('ClaimMain', {
      headerId: claim.header_id ?? 0,
      documentId: claim.document_id ?? 0,
      headerTypeId: claim.header_type_id ?? 0,
      GoBackFlag: true,
    });
  return (
    <Loaded inline load={load} placeholder={<PureClaimHeaderContainer previewFlag marginHorizontal={0} />}>
      {(claim) =>
        claim && (
          <PureClaimHeaderContainer {...readClaimCard(claim, state)} marginHorizontal={0} onPress={() => open(claim)} />
        )
      }
    </Loaded>
  );
}
