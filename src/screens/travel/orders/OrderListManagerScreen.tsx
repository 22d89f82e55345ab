import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { getOrderItemDisplayProps } from '@/components/UIComponent/expense/orderCard';
import { space } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PagedList } from '@/components/UIComponent/PagedList';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { pageOf } from '@/services/api/answers';
import { fetchPagingOrderList } from '@/services/api/orders';
import { usePagedList, type PagedRows } from '@/services/lists/usePagedList';
import { useSelection } from '@/services/lists/useSelection';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { SelectableCard } from '../SelectableCard';
import { OrderDetailContent } from './OrderDetailContent';
import { openOrderPage } from './orderPage';
import { OrderPickerFilter, type OrderConditions } from './OrderPickerFilter';
import type { ListedOrder } from './readOrders';

const PAGE_SIZE = 30;

/** Picks orders for the binding screen, which saves the binding itself. */
export function OrderListManagerScreen({ params: { Root, BindingOrderIds } }: ScreenProps<'OrderListManager'>) {
  const navigator = useNavigator();
  const logos = useAppSelector((state) => state.expenseReceiptConfigReducer.order_source_logo);
  const [conditions, setConditions] = useState<OrderConditions>({});
  const list: PagedRows<ListedOrder> = usePagedList({
    query: conditions,
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more'],
    idOf: (order: ListedOrder) => order.order_id,
    admits: ({ order_id }) => typeof order_id === 'string',
    async fetchPage(query, page_num) {
      // This list has no total.
      const { rows } = pageOf(await fetchPagingOrderList({ page_size: PAGE_SIZE, page_num, ...query }), page_num);
      return { rows: rows as ListedOrder[] };
    },
  });
  const selection = useSelection(list.rows, 'order_id', { gathers: true, taken: BindingOrderIds });

  const renderOrder = ({ item: order }: { item: ListedOrder }) => (
    <SelectableCard
      disableMarginHorizontal
      disableMarginVertical
      label={order.order_id}
      selected={selection.has(order.order_id)}
      disable={BindingOrderIds?.includes(order.order_id)}
      onPressSelect={() => selection.toggle(order.order_id)}
      onPress={() => openOrderPage(navigator, order)}
    >
      <OrderDetailContent {...getOrderItemDisplayProps(order, logos)} />
    </SelectableCard>
  );

  const handBack = () => navigator.handBack(Root, { selected_order_list: selection.records });
  return (
    <ScreenFrame>
      <OrderPickerFilter onFilter={setConditions}>
        <PagedList
          list={list}
          data={list.rows}
          extraData={selection}
          keyExtractor={({ order_id }) => order_id}
          renderItem={renderOrder}
          contentContainerStyle={styles.cards}
          endText={list.rows.length >= 2 * PAGE_SIZE ? t('OrderList.NoMoreOrder') : undefined}
          empty={<NoDataBackgroundView description={t('MSG.NoAvailableData')} backgroundColor="transparent" />}
        />
        <ClaimActionButton actions={[{ title: t('button.bind'), testID: 'OrderItem.import', onPress: handBack }]} />
      </OrderPickerFilter>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ cards: { paddingTop: space.sm } });
