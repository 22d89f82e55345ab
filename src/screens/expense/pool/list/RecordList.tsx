/*
 * Shows one page-wise loaded list of records as cards, with a banner laid over its top. The
 * banner's height is measured after layout and kept in state, and an empty header of that height
 * keeps the first card clear of it. Scrolling feeds a second state, which decides whether the list
 * holds its position when rows arrive. Rows, selection and highlights belong to the parent, and a
 * press on a card goes to openRecord with the pool.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { space } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import type { PagedRows } from '@/services/lists/usePagedList';
import type { Selection } from '@/services/lists/useSelection';
import { ExpenseListStatus, LIST_NAMES, type ListedExpense, type Pool } from '../pool';
import { openRecord } from '../records/actOpen';
import { readCardActions } from '../records/readCard';
import { RECORD_CARD_HEIGHT, RecordCard } from '../records/RecordCard';

/** A shorter list doesn't say that it has ended. */
const LONG_LIST = 200;

interface RecordListProps {
  pool: Pool;
  list: PagedRows<ListedExpense>;
  selection: Selection<ListedExpense>;
  /** Records of these recognitions are highlighted. */
  identificationIds: ReadonlySet<string>;
  /**
   * May render nothing: its wrapper then measures 0 and only the small gap stays above the cards.
   */
  banner: ReactNode;
}

/**
 * The cards under a banner. Polls bring records and change the banner's height while the user reads, so a scrolled
 * list holds on to the cards in sight, and the banner lies over the list instead of pushing it.
 */
export function RecordList(props: RecordListProps) {
  const { pool, list, selection, identificationIds, banner } = props;
  const { status, params } = pool;
  // True as soon as the list is below its top. At the top it stays false, so new records there
  // come into view instead of being held out of sight.
  const [scrolled, setScrolled] = useState(false);
  // Zero until the first layout has been reported, then it follows each change of the banner.
  const [bannerHeight, setBannerHeight] = useState(0);

  function renderCard({ item: record, index }: { item: ListedExpense; index: number }) {
    // Selecting and highlighting exist only in the pending list; elsewhere the card gets undefined
    // for both.
    const isPending = status === ExpenseListStatus.Pending;
    // The set holds strings, so the id is converted first; a number would never match.
    const isFresh = isPending && identificationIds.has(String(record.identification_id));
    return (
      <RecordCard
        record={record}
        selection={isPending ? selection : undefined}
        contentBackgroundColor={isFresh ? Colors.DefaultActionBackground : undefined}
        extraActions={readCardActions(pool, record, index)}
        testID={`EXPENSE._${status}_${index}`}
        onPress={() => openRecord(pool, record)}
      />
    );
  }

  // The text key is put together from the list's name and the kind of record, so each combination
  // needs its own entry among the texts.
  const emptyText = t(`Expense.No${LIST_NAMES[status]}${params.PurchaseInvoiceFlag ? 'PurchaseInvoice' : 'Record'}`);
  // The props are passed as extraData because cards also depend on the selection and the
  // highlighted ids, which can change while the rows stay the same. The banner comes after the
  // list so that it is drawn above it.
  return (
    <View style={styles.fill}>
      <PagedList
        list={list}
        data={list.rows}
        extraData={props}
        keyExtractor={({ expense_id }) => String(expense_id)}
        renderItem={renderCard}
        estimatedItemSize={RECORD_CARD_HEIGHT}
        maintainVisibleContentPosition={{ data: scrolled, size: true }}
        onScroll={({ nativeEvent }) => setScrolled(nativeEvent.contentOffset.y > 0)}
        ListHeaderComponent={<View style={{ height: bannerHeight + space.sm }} />}
        progressViewOffset={bannerHeight}
        endText={list.rows.length > LONG_LIST ? t('Expense.NoMoreRecord') : undefined}
        empty={
          <View style={styles.empty}>
            <NoDataBackgroundView backgroundColor="transparent" backgroudIcon="ExpenseNoData" description={emptyText} />
          </View>
        }
      />
      <View style={styles.banner} onLayout={({ nativeEvent }) => setBannerHeight(nativeEvent.layout.height)}>
        {banner}
      </View>
    </View>
  );
}

/**
 * The banner has no bottom edge, so its height is that of its content. With one it would cover the
 * list, and the measured height would push the cards out of view.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  banner: { position: 'absolute', top: 0, left: 0, right: 0 },
  empty: { paddingTop: 100 },
});
