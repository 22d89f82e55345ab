import { ignoreFailure } from '@/common/promises';
import { PureClaimHeaderContainer } from '@/components/UIComponent/kit/PureClaimHeaderContainer';
import { readClaimCard } from '@/components/UIComponent/kit/readClaimCard';
import { t } from '@/i18n';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator } from '@/services/navigation';
import { useStoreState } from '@/store/useStoreState';
import { loadClaim } from './claimCard';
import { Section } from './Section';

/** Missing until the document has loaded, and when it can't be. */
export function ClaimSection({ documentId }: { documentId: number }) {
  const navigator = useNavigator();
  const state = useStoreState();
  const { data: claim } = useLoad({ query: documentId, load: loadClaim, onFailure: ignoreFailure });
  if (!claim) return null;

  const open = () =>
    navigator.push('ClaimMain', {
      headerId: claim.header_id ?? 0,
      documentId: claim.document_id ?? 0,
      headerTypeId: claim.header_type_id ?? 0,
      GoBackFlag: true,
    });
  return (
    <Section caption={t('VatReceiptDetail.receipt.Claim')}>
      <PureClaimHeaderContainer {...readClaimCard(claim, state)} marginHorizontal={0} onPress={open} />
    </Section>
  );
}
