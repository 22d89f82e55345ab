import { FlatList, ScrollView, StyleSheet } from 'react-native';
import type { InvoiceDetailItem } from '@contract/expense';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { asRecords } from '@/common/json';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { ink, space, surface } from '@/components/UIComponent/foundation';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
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
    <ScreenFrame title={t('ReceiptItems.title')} style={styles.page}>
      <ScrollView>
        {params.ColumnArray.map((column) => (
          <ClaimViewOnlyInfoCell
            key={column.application_column_name}
            column={column}
            titleColor={ink.muted}
            value={getBaseColumnValueDisplay(params.DataSource[column.application_column_name], column, texts, true)}
          />
        ))}
      </ScrollView>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  cards: { paddingTop: space.sm, paddingBottom: space.xxl },
});
