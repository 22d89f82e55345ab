/*
 * Shows one tab of card transactions as a paged list with a filter, and with the controls and
 * bottom bar that suit the tab. The filter fields and the sort preference form the query,
 * usePagedList fetches its pages, and useSelection keeps the ticked records for the bar. The
 * actions themselves are in actFlows. Those that change transactions answer with a boolean, which
 * refreshIf turns into a cleared selection and a reload.
 */
import { StyleSheet } from 'react-native';
import { UserInterfaceEnum } from '@/common/enums';
import { joinTexts } from '@/common/format';
import { isPresent } from '@/common/json';
import { ClaimActionButton, type BottomActionBar } from '@/components/UIComponent/BottomActionBar';
import type { LineContainerProps } from '@/components/UIComponent/cards/cardProps';
import { getTransactionFlowContainerProps } from '@/components/UIComponent/cards/expenseCards';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import { getSelectionRouteParam } from '@/components/UIComponent/filter/selectionRoute';
import { useListFilter } from '@/components/UIComponent/filter/useListFilter';
import { space } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { pageOf } from '@/services/api/answers';
import { fetchPagingTransactionFlow } from '@/services/api/transactions';
import type { Page } from '@/services/lists/Pager';
import { usePagedList, type PagedRows } from '@/services/lists/usePagedList';
import { useSelection } from '@/services/lists/useSelection';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useHandBack, useNavigator, type ScreenParams } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';
import { useSortPreference } from '../useSortPreference';
import { FLOW_STATUS, forward, importIntoExpense, mark, openBinding, withdraw } from './actFlows';
import { FlowCard } from './FlowCard';
import { flowFilterColumns, readDocumentLine, readFlowQuery, type FlowTab, type ListedFlow } from './readFlows';

/**
 * The request and the pager get the same number, so that they agree on how long a page is.
 */
const PAGE_SIZE = 20;

/** One tab of the card transactions, with a filter and a selection of its own. */
export function FlowList({ tab, params }: { tab: FlowTab; params: ScreenParams<'TransactionFlowManager'> }) {
  const navigator = useNavigator();
  const { negative } = useTheme().action;
  const userId = useAppSelector((state) => state.baseDataReducer.user_data.user_id);
  // Undefined until the screen around the list has loaded the statuses. readDocumentLine then
  // falls back to an empty list.
  const statuses = useAppSelector((state) => state.baseDataReducer.status.hash[0]);
  const { fields, barProps } = useListFilter(flowFilterColumns, (condition) =>
    getSelectionRouteParam(condition, 'TransactionFlowManager', { source: 'TransactionFlow' }),
  );
  // The written type breaks a circle in type inference: onLoaded uses `selection`, which is itself
  // made from list.rows.
  const list: PagedRows<ListedFlow> = usePagedList({
    query: readFlowQuery(tab, fields, useSortPreference(UserInterfaceEnum.TransactionFlowSortBy)),
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more'],
    idOf: (flow: ListedFlow) => flow.id_val,
    // Keys, ticks and requests all go by id_val, so a row without one cannot be handled here. This
    // check is what backs the cast to ListedFlow in fetchPage.
    admits: ({ id_val }) => isPresent(id_val),
    async fetchPage(query, page_num) {
      const answer = await fetchPagingTransactionFlow({ page_size: PAGE_SIZE, page_num, ...query });
      return pageOf(answer, page_num) as Page<ListedFlow>;
    },
    // Only a reread trims the selection to the listed rows. After a reload, as for a new search,
    // or a further page, ticks on rows that do not show are left alone. `selection` is declared
    // below, which works because this runs only once a page has arrived.
    onLoaded: ({ rows }, kind) => kind === 'reread' && selection.keepListed(rows),
  });
  // The ids in BindingFlowIds are already taken by the binding that opened the screen; controlsOf
  // disables ticking for the same ids.
  const selection = useSelection(list.rows, 'id_val', { gathers: true, taken: params.BindingFlowIds });

  // False or undefined means nothing has changed, and the ticks stay. Otherwise they go before the
  // reload, so that the bar cannot act on changed records while the list is loading.
  async function refreshIf(changed: boolean | undefined) {
    if (!changed) return;
    selection.clear();
    await list.reload();
  }
  // Forwarding ends here: the user picker comes back with RefreshFlag.
  useHandBack<'TransactionFlowManager'>(({ RefreshFlag }) => refreshIf(RefreshFlag));
  // Takes reread and not refreshIf, so the selection is trimmed by onLoaded instead of being
  // cleared.
  useReloadWhenUnsure(list.reread);

  // Gives a card what its tab allows: a withdraw button in 'giving', a link to the binding in
  // 'used', and a tick box in 'pending' and 'obsoleted'.
  function controlsOf(flow: ListedFlow, index: number): Partial<LineContainerProps> {
    const { id_val, expense_id } = flow;
    if (tab === 'giving') {
      const onPress = () => withdraw(navigator, flow).then(refreshIf);
      return {
        extraActions: [
          { name: t('button.withdraw'), theme: negative, testID: `TransactionFlow.withdraw.${index}`, onPress },
        ],
      };
    }
    if (tab === 'used') {
      const chip = { name: t('TransactionFlow.BindingDetail'), testID: `TransactionFlow.binding.${index}` };
      // Without an expense there is no binding to open, so the card gets no button.
      return expense_id ? { extraActions: [{ ...chip, onPress: () => openBinding(navigator, expense_id) }] } : {};
    }
    return {
      selectable: true,
      selected: selection.has(id_val),
      selectLabel: joinTexts([flow.merchant_name, flow.transaction_date], ', '),
      selectDisable: params.BindingFlowIds?.includes(id_val),
      onPressSelect: () => selection.toggle(id_val),
    };
  }

  // Works on the ticked records, so its buttons are disabled while there are none.
  function bottomBar(): BottomActionBar {
    const { records } = selection;
    const disable = records.length === 0;
    // Some may have been ticked before a search, and not show now.
    const note = disable ? undefined : t('component.Selected') + records.length;
    // `status` is the one the records are to get, not the one they have. Restoring gives the test
    // id TRANSACTION.invalid_0, obsoleting TRANSACTION.invalid_2.
    const marking = (title: string, status: number) => ({
      title,
      disable,
      testID: `TRANSACTION.invalid_${status}`,
      onPress: () => mark(navigator, records, status).then(refreshIf),
    });
    if (tab === 'obsoleted') return { note, actions: [marking(t('button.cancelObsolete'), FLOW_STATUS.unused)] };
    // The 'used' and 'giving' tabs have no ticks, and their cards carry the controls, so the bar
    // stays empty.
    if (tab !== 'pending') return {};
    const importing = {
      title: t('button.import'),
      disable,
      testID: 'TRANSACTION.import_expense',
      // No refresh follows, because importing only hands the records back to another screen.
      onPress: () => importIntoExpense(navigator, params, records),
    };
    // When the screen was opened for an import, Import takes the place of Obsolete, while Forward
    // stays in both cases.
    return {
      note,
      actions: [params.ExpenseImportFlag ? importing : marking(t('button.obsolete'), FLOW_STATUS.private)],
      extraActions: [
        {
          title: t('button.forward'),
          iconInfo: { source: 'ExpenseForward' },
          disable,
          testID: 'EXPENSE.forward',
          // Only opens the picker, so there is no result to pass to refreshIf yet.
          onPress: () => forward(navigator, records),
        },
      ],
    };
  }

  // The tab's controls are spread after the general card props, so they win where both set the
  // same one.
  const renderFlow = ({ item: flow, index }: { item: ListedFlow; index: number }) => (
    <FlowCard
      {...getTransactionFlowContainerProps(flow, userId, readDocumentLine(flow, statuses))}
      {...controlsOf(flow, index)}
      flow={flow}
      testID={`Container_${flow.id_val}_${index}`}
    />
  );

  // Ticking a card or loading the statuses leaves the rows themselves unchanged, so both go into
  // extraData to have the cards drawn again. The end text needs more than two pages' worth of
  // rows: 41 rows show it, 40 do not.
  return (
    <PageFilterContainer {...barProps}>
      <PagedList
        list={list}
        data={list.rows}
        extraData={[selection, statuses]}
        keyExtractor={({ id_val }) => String(id_val)}
        renderItem={renderFlow}
        contentContainerStyle={styles.cards}
        endText={list.rows.length > 2 * PAGE_SIZE ? t('TransactionFlow.NoMoreFlow') : undefined}
        empty={<NoDataBackgroundView description={t(`TransactionFlow.nodata.${tab}`)} backgroundColor="transparent" />}
      />
      <ClaimActionButton {...bottomBar()} />
    </PageFilterContainer>
  );
}

const styles = StyleSheet.create({ cards: { paddingTop: space.sm } });
