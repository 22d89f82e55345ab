/*
 * Lists the records that cannot be used yet, lets the user open or delete them, and goes back to
 * the pool once a load finds none. Several triggers load the list again: focus, a notification
 * from the host and a finished deletion among them. Each load ends in onLoaded, which either trims
 * the selection to the rows still listed or leaves the screen. The delete bar shares that
 * selection with the cards.
 */
import { StyleSheet, View } from 'react-native';
import { Button, space } from '@/components/UIComponent/foundation';
import { HeaderBackButton } from '@/components/UIComponent/HeaderButton';
import { BarItem } from '@/components/UIComponent/kit/BarItem';
import { Toolbar } from '@/components/UIComponent/kit/Toolbar';
import { PagedList } from '@/components/UIComponent/PagedList';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { useHostEvent } from '@/services/host/useHostEvent';
import { usePagedList, type PagedRows } from '@/services/lists/usePagedList';
import { useSelection, type Selection } from '@/services/lists/useSelection';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useBackGuard, useNavigator, useOnFocus, type ScreenProps } from '@/services/navigation';
import { fetchNamesOf } from '../../fetchNames';
import { fetchUnusable } from '../list/fetchUnusable';
import { Root, type ListedExpense, type PoolParams } from '../pool';
import { openUnusableRecord } from '../records/actOpen';
import { deleteRecords } from '../records/actRecords';
import { readUnusableCardActions } from '../records/readCard';
import { RECORD_CARD_HEIGHT, RecordCard } from '../records/RecordCard';

/**
 * No total is returned, as fetchUnusable asks for a single page of up to 1000 records. The names
 * are requested without waiting for them, so they do not hold back the rows.
 */
async function fetchRows(query: Pick<PoolParams, 'PurchaseInvoiceFlag'>) {
  const rows = await fetchUnusable(query);
  fetchNamesOf(rows);
  return { rows };
}

/** The records that are being recognised or verified, or have failed at it. When none is left, the pool shows again. */
export function PendingInvoiceScreen({ params }: ScreenProps<'PendingInvoice'>) {
  const navigator = useNavigator();
  // The header button, the back guard and the emptied list all leave through here, so the pool
  // gets its refresh flag on each of these ways.
  const leave = () => navigator.handBack(Root, { ExpenseRefreshFlag: true });
  const list: PagedRows<ListedExpense> = usePagedList({
    query: { PurchaseInvoiceFlag: params.PurchaseInvoiceFlag },
    fetchPage: fetchRows,
    idOf: ({ expense_id }) => expense_id,
    busyFor: ['reload'],
    // The selection is declared further down, which works only because this callback runs after
    // the render body has finished. Moving the call into the render itself would throw.
    onLoaded: ({ rows }) => (rows.length > 0 ? selection.keepListed(rows) : leave()),
  });
  const selection = useSelection(list.rows, 'expense_id');

  useBackGuard(leave);
  // Not every screen that can delete or ungroup a record says so when it returns.
  useOnFocus(() => showFailureOf(list.loaded && list.reload()));
  useReloadWhenUnsure(list.reread);
  // Notifications of other types are ignored.
  useHostEvent('NativeNotification', ({ type }) => type === 'refresh' && list.reload());

  return (
    <ScreenFrame headerLeft={<HeaderBackButton onPress={leave} />}>
      <PagedList
        list={list}
        data={list.rows}
        extraData={selection}
        keyExtractor={({ expense_id }) => String(expense_id)}
        estimatedItemSize={RECORD_CARD_HEIGHT}
        contentContainerStyle={styles.cards}
        empty={<View />}
        renderItem={({ item: record, index }) => (
          <RecordCard
            {...{ record, selection }}
            extraActions={readUnusableCardActions(navigator, record)}
            testID={`PENDING_INVOICE_${index}`}
            onPress={() => openUnusableRecord(navigator, record, params.PurchaseInvoiceFlag)}
          />
        )}
      />
      <DeleteBar selection={selection} refresh={list.reload} />
    </ScreenFrame>
  );
}

/**
 * The refresh it hands to deleteRecords is the list's reload, so deleting the last record also
 * closes the screen through onLoaded.
 */
function DeleteBar({ selection, refresh }: { selection: Selection<ListedExpense>; refresh: () => unknown }) {
  const navigator = useNavigator();
  const { records, all } = selection;
  const any = records.length > 0;
  // The first item both selects and clears. With 2 of 5 records picked the box is unticked, the
  // title ends in "(2)" and a press clears; the next press then selects all.
  return (
    <Toolbar style={styles.bar}>
      <BarItem
        icon={all ? 'CheckboxMark' : 'CheckboxFrame'}
        title={any ? `${t('button.selected')} (${records.length})` : t('button.selectAll')}
        checked={all}
        testID="EXPENSE.select_all"
        onPress={any ? selection.clear : selection.selectAll}
      />
      <Button
        title={t('button.delete')}
        positive={false}
        disabled={!any}
        testID="EXPENSE.remove"
        onPress={() => deleteRecords({ navigator, refresh }, records)}
        style={styles.delete}
      />
    </Toolbar>
  );
}

const styles = StyleSheet.create({
  cards: { paddingTop: space.sm },
  bar: { flexDirection: 'row', justifyContent: 'space-between', paddingTop: space.xs },
  delete: { minWidth: 120 },
});
