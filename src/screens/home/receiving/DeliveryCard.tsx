/*
 * Draws one scanned delivery as a claim card. The delivery's status is looked up in the store's
 * status list, and a press on the card opens the claim for viewing only. Selecting and removing
 * are left to the callbacks, since the list belongs to the screen.
 */
import { getStatusInfo } from '@/common/delivery';
import { getAmountFormat } from '@/common/format';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import { t } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';
import type { DeliveryItem } from './useReceiving';

interface DeliveryCardProps {
  item: DeliveryItem;
  /**
   * The index in the list, used for test ids alone: the first card is `Finance_delivery_0`. It
   * shifts when a card above is removed, so it can't identify a delivery.
   */
  position: number;
  selected: boolean;
  onSelect: () => void;
  onRemove: () => void;
}

export function DeliveryCard({ item, position, selected, onSelect, onRemove }: DeliveryCardProps) {
  const navigator = useNavigator();
  const theme = useTheme();
  const statuses = useAppSelector((state) => state.baseDataReducer.delivery_status);
  const status = getStatusInfo(item.delivery_status, statuses, theme);
  // A missing amount and an amount of 0 both leave the figure and its prefix out; the card then
  // shows just the time of adding.
  const amount = item.total_amount
    ? { value: getAmountFormat(item.total_amount), amountPrefix: t('Delivery.ClaimReceiptAmount') }
    : {};

  function showClaim() {
    // A number that the server doesn't know gets a card without a document, so there is no claim
    // to open.
    if (!item.document_id) return;
    navigator.push('ClaimMain', {
      ViewOnlyFlag: true,
      DeliveryFlag: true,
      headerId: item.header_id,
      headerTypeId: item.header_type_id,
      documentId: item.document_id,
      GoBackFlag: true,
      Root: 'FinanceDelivery',
    });
  }

  return (
    <ClaimHeaderContainer
      testID={`Finance_delivery_${position}`}
      title={item.delivery_num}
      documentNum={item.document_num}
      creator={item.creator && t('Delivery.ClaimCreator') + item.creator}
      statusInfo={status.value ? { statusValue: status.value, statusColor: status.theme } : undefined}
      formulaDescription={{
        description: item.branch_department_name,
        amountObj: { ...amount, showDate: item.add_time },
      }}
      actions={[
        {
          name: t('button.remove'),
          testID: `delivery_${position}_remove`,
          theme: theme.action.negative,
          onPress: onRemove,
        },
      ]}
      selectable
      selected={selected}
      onPressSelect={onSelect}
      onPress={showClaim}
    />
  );
}
