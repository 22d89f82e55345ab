import { FlatList, StyleSheet } from 'react-native';
import type { InvoiceDetailItem } from '@contract/expense';
import { asRecords } from '@/common/json';
import { space } from '@/components/UIComponent/foundation';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { ColumnPage } from '../columnInfo/CustomColumnInfo';
import { getItemsColumns, readItemCard } from './readItems';

const useTexts = () => useAppSelector((state) => state.claimHeaderReducer.global_display_info);

/** The goods and services of a receipt. */
export function InvoiceDetailItems({ params: { Items, ViewOnlyFlag } }: ScreenProps<'InvoiceDetailItems'>) {
  const navigator = useNavigator();
  const texts = useTexts();
  const open = (DataSource: InvoiceDetailItem, itemId: number) =>
    navigator.push('InvoiceDetailItemsDetail', { itemId, ColumnArray: getItemsColumns(), DataSource, ViewOnlyFlag });
  return (
    <ScreenFrame>
      <FlatList
        data={asRecords<InvoiceDetailItem>(Items)}
        extraData={texts}
        contentContainerStyle={styles.cards}
        renderItem={({ item, index }) => (
          <ClaimHeaderContainer
            {...readItemCard(item, texts)}
            testID={`invoice_detail_items_${index}`}
            onPress={() => open(item, index)}
          />
        )}
      />
    </ScreenFrame>
  );
}

export function InvoiceDetailItemsDetail({ params }: ScreenProps<'InvoiceDetailItemsDetail'>) {
  const texts = useTexts();
  return (
    <ColumnPage title={t('ReceiptItems.title')} columns={params.ColumnArray} record={params.DataSource} texts={texts} />
  );
}

const styles = StyleSheet.create({
  cards: { paddingTop: space.sm, paddingBottom: space.xxl },
});
