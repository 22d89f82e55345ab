/*
 * Shows the items of a receipt as cards, and one item as a page of columns. Pressing a card pushes
 * the second screen with the item and its column definitions in the params. Both screens look up
 * the wording of tax rates through the same hook, and readItems supplies the columns and the
 * cards.
 */
import { FlatList, StyleSheet } from 'react-native';
import type { InvoiceDetailItem } from '@contract/expense';
import { asRecords } from '@/common/json';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { space } from '@/components/UIComponent/foundation';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { codedValuesOf } from '@/services/document/codedValues';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { ColumnPage } from '../columnInfo/CustomColumnInfo';
import { getItemsColumns, readItemCard } from './readItems';

/**
 * Gathers the coded tax rates of all items into one call of useDisplayTexts. The column is
 * described just far enough for codedValuesOf to treat the rate as a tax code.
 */
function useRateTexts(items: readonly InvoiceDetailItem[]) {
  const column = { application_column_name: 'TaxRate', column_type: 'tax_code' };
  return useDisplayTexts(items.flatMap(({ TaxRate }) => codedValuesOf(column, TaxRate)));
}

/** The goods and services of a receipt. */
export function InvoiceDetailItems({ params: { Items, ViewOnlyFlag } }: ScreenProps<'InvoiceDetailItems'>) {
  const navigator = useNavigator();
  const items = asRecords<InvoiceDetailItem>(Items);
  const texts = useRateTexts(items);
  // itemId is the item's position in the list, not an id of its own. The columns are built at the
  // press, and the item is passed along as it is.
  const open = (DataSource: InvoiceDetailItem, itemId: number) =>
    navigator.push('InvoiceDetailItemsDetail', { itemId, ColumnArray: getItemsColumns(), DataSource, ViewOnlyFlag });
  // The cards depend on the texts as well as on the items, hence extraData: FlatList can't tell
  // from `data` alone that a text has arrived.
  return (
    <ScreenFrame>
      <FlatList
        data={items}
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
  // The params carry the item but no texts, so this screen looks them up itself. The array around
  // the single item lets it share the list's hook.
  const texts = useRateTexts([params.DataSource]);
  return (
    <ColumnPage title={t('ReceiptItems.title')} columns={params.ColumnArray} record={params.DataSource} texts={texts} />
  );
}

const styles = StyleSheet.create({
  cards: { paddingTop: space.sm, paddingBottom: space.xxl },
});
