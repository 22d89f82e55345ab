/*
 * Lets the user pick open advances from a paged, filtered list and import them into the claim as
 * repayments. The filter fields and the preferred order form the query, and each page is fetched
 * for the claim then in the main slot. Ticked ids live in the selection; the rows they match give
 * the totals, enable the confirm button and are what gets imported. A successful import hands
 * control back to the screen named by params.Root.
 */
import { StyleSheet, View } from 'react-native';
import type { OpenAdvance } from '@contract/api/documents';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import { getSelectionRouteParam } from '@/components/UIComponent/filter/selectionRoute';
import { useListFilter } from '@/components/UIComponent/filter/useListFilter';
import { hairline, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PagedList } from '@/components/UIComponent/PagedList';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { pageOf } from '@/services/api/answers';
import { fetchPagingRepayment, fetchPagingSupplierRepayment } from '@/services/api/documentLists';
import { readSlot } from '@/services/document/slots';
import { useImport } from '@/services/lists/useImport';
import { usePagedList, type PagedRows } from '@/services/lists/usePagedList';
import { useSelection, type Selection } from '@/services/lists/useSelection';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { usePreferences } from '@/services/preferences';
import { useAppSelector } from '@/store';
import { importRepayments } from './actRepay';
import { filterSourceColumns, isSupplierRepayment, readCard, readOrder, readScope, readTotals } from './readRepayment';

/**
 * Two full pages make 40 rows, which is not yet above LONG_LIST; the closing text appears from row
 * 41 on.
 */
const PAGE_SIZE = 20;
/** A shorter list is seen to end. */
const LONG_LIST = 40;
/**
 * The filter's selection route and the filter container get the same name.
 */
const source = 'ClaimRepayment';

/** The open advances, the user's own or those of the claim's suppliers, out of which the claim gets repayments. */
export function RepaymentPicker({ params }: ScreenProps<'RepaymentPicker'>) {
  const navigator = useNavigator();
  const leave = () => navigator.handBack(params.Root);
  const types = useAppSelector((state) => state.globalConfigReducer.global_header_types.hash);
  const { fields, barProps } = useListFilter(
    () => generateFilterColums(filterSourceColumns(), true),
    (condition) => getSelectionRouteParam(condition, 'RepaymentPicker', { source }),
  );

  // Filter and order are both part of the query, next to each other, so they reach the request
  // together.
  const list: PagedRows<OpenAdvance> = usePagedList({
    query: { ...fields, ...readOrder(usePreferences()) },
    pageSize: PAGE_SIZE,
    busyFor: ['reload'],
    idOf: ({ line_id }) => line_id,
    // The slot is read at each fetch, not at render, so a page is asked for with the claim as it
    // stands then. Whether the claim is a supplier's decides the endpoint.
    async fetchPage(query, page_num) {
      const document = readSlot('main');
      const fetch = isSupplierRepayment(params, document) ? fetchPagingSupplierRepayment : fetchPagingRepayment;
      const scope = readScope(params, document, types[params.HeaderTypeId ?? 0]);
      // The query is spread last, so a filter field wins over a key of the same name in the scope.
      return pageOf(await fetch({ page_size: PAGE_SIZE, page_num, ...scope, ...query }), page_num);
    },
    // More rows leave the ticks alone, while any other load replaces the list and drops them. The
    // selection is declared further down, which works as long as this callback is not run during
    // the render itself.
    onLoaded(_state, kind) {
      if (kind !== 'more') selection.clear();
    },
  });
  const selection: Selection<OpenAdvance> = useSelection(list.rows, 'line_id');
  // Taken from the loaded rows, so an id without a row counts neither in the totals nor in the
  // import, and the order is that of the list, not of the ticking.
  const picked = list.rows.filter(({ line_id }) => selection.has(line_id));
  const { importDisabled, start } = useImport(selection.clear);

  // The screen is left on success alone; otherwise the user stays with the list. The result is
  // also passed on to start.
  async function repay() {
    const imported = await importRepayments(picked);
    if (imported) leave();
    return imported;
  }

  // What this draws depends on the selection, which is not part of the rows. The list therefore
  // gets it as extraData; without that a tick might not show. Advances whose ids are in
  // LinkLineIds cannot be ticked.
  const renderAdvance = ({ item, index }: { item: OpenAdvance; index: number }) => (
    <ClaimHeaderContainer
      {...readCard(item, types[item.header_type_id ?? 0])}
      testID={`CLAIM_repayment_${index}`}
      selectable
      selected={selection.has(item.line_id)}
      selectDisable={params.LinkLineIds?.includes(item.line_id)}
      onPressSelect={() => selection.toggle(item.line_id)}
    />
  );

  // The button appears as soon as there are rows but stays disabled until one is picked, and also
  // while importDisabled is set.
  const confirm = {
    title: t('button.confirm'),
    testID: 'CLAIM_repayment_import',
    disable: importDisabled || picked.length === 0,
    onPress: () => start(repay),
  };

  return (
    <ScreenFrame title={params.title ?? ''}>
      <PageFilterContainer {...barProps} source={source}>
        <PagedList
          list={list}
          data={list.rows}
          extraData={selection}
          keyExtractor={({ line_id }) => String(line_id)}
          renderItem={renderAdvance}
          contentContainerStyle={styles.cards}
          empty={<NoDataBackgroundView description={t('MSG.NoAvailableData')} backgroundColor="transparent" />}
          endText={list.rows.length > LONG_LIST ? t('claim.MyDocument.NoMoreDocument') : undefined}
        />
        {picked.length > 0 && (
          <View style={styles.totals}>
            {readTotals(picked).map((line) => (
              <Text key={line} color={ink.normal}>
                {line}
              </Text>
            ))}
          </View>
        )}
        {list.rows.length > 0 && <ClaimActionButton actions={[confirm]} />}
      </PageFilterContainer>
    </ScreenFrame>
  );
}

/**
 * The totals sit below the list, not over it, so they need a line and a background but no absolute
 * position.
 */
const styles = StyleSheet.create({
  cards: { paddingTop: space.sm },
  totals: {
    gap: space.xxs,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    backgroundColor: surface.card,
    borderTopWidth: hairline,
    borderTopColor: surface.line,
  },
});
