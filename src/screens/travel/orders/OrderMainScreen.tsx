import { StyleSheet } from 'react-native';
import type { ThirdPartyOrderRecord } from '@contract/orders';
import { UserInterfaceEnum } from '@/common/enums';
import { ignoreFailure } from '@/common/promises';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import { useListFilter } from '@/components/UIComponent/filter/useListFilter';
import { space } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PagedList } from '@/components/UIComponent/PagedList';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { pageOf } from '@/services/api/answers';
import { getMyOrderList, getMyRepaymentOrderList } from '@/services/api/orders';
import { usePagedList } from '@/services/lists/usePagedList';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { store } from '@/store';
import { useSortPreference } from '../useSortPreference';
import { OrderCard } from './OrderCard';
import { openOrderPage } from './orderPage';
import { loadPlatforms, useOrderLogos } from './platforms';
import { orderFilterColumns, readOrderBys, readPickerRoute } from './readOrders';

const PAGE_SIZE = 20;

/** Each platform numbers its orders by itself. */
const keyOf = ({ source, order_id }: ThirdPartyOrderRecord) => `${source}/${order_id}`;

/** The user's orders on the booking platforms, or those that are to be repaid. */
export function OrderMainScreen({ params }: ScreenProps<'OrderMain'>) {
  const isRepayment = params.type === 'repayment';
  const navigator = useNavigator();
  useOrderLogos();
  useLoad({ load: loadPlatforms, onFailure: ignoreFailure });
  const sortBy = useSortPreference(UserInterfaceEnum.OrderSortBy);
  const { fields, barProps } = useListFilter(
    () => orderFilterColumns(isRepayment),
    (condition) => readPickerRoute(condition, store.getState().expenseReceiptConfigReducer),
  );
  const fetchOrders = isRepayment ? getMyRepaymentOrderList : getMyOrderList;
  const list = usePagedList({
    query: { ...fields, ...(!isRepayment && readOrderBys(sortBy)) },
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more'],
    idOf: keyOf,
    fetchPage: async (query, page_num) =>
      pageOf(await fetchOrders({ page_size: PAGE_SIZE, page_num, ...query }), page_num),
  });

  return (
    <ScreenFrame title={params.title || t('Home.MyOrder')}>
      <PageFilterContainer {...barProps}>
        <PagedList
          list={list}
          data={list.rows}
          keyExtractor={keyOf}
          renderItem={({ item }) => (
            <OrderCard
              item={item}
              type={isRepayment ? 'repayment' : 'common'}
              action={() => openOrderPage(navigator, item, { tellsPayer: true })}
            />
          )}
          contentContainerStyle={styles.cards}
          endText={list.rows.length > 2 * PAGE_SIZE ? t('claim.MyDocument.NoMoreDocument') : undefined}
          empty={<NoDataBackgroundView description={t('Tips.NoOrder')} backgroundColor="transparent" />}
        />
      </PageFilterContainer>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ cards: { paddingBottom: space.md } });
