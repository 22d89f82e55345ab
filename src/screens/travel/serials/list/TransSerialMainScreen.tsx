/*
 * Lists serials page by page under a delivering and a delivered tab, and lets the user pick among
 * the delivering ones. Each tab has a paged list of its own, enabled only while it is open, and
 * the query joins the route's scope with the filter's fields. The picks are put in list order and
 * then go to actClaim for an import or to useHandOver for a return or transfer. The route's flags
 * set the mode: LineImportFlag imports one serial into a line, HeaderImportFlag several into the
 * open claim, and neither gives both tabs and a new claim.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { UnknownRecord } from '@contract/base';
import type { TransSerialType } from '@/common/enums';
import { isPresent } from '@/common/json';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { PageFilterContainer } from '@/components/UIComponent/filter/PageFilterContainer';
import { getSelectionRouteParam } from '@/components/UIComponent/filter/selectionRoute';
import { useListFilter } from '@/components/UIComponent/filter/useListFilter';
import { space } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { SegmentedControl } from '@/components/UIComponent/kit/SegmentedControl';
import { PagedList } from '@/components/UIComponent/PagedList';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { getTransSerialDisplayProps } from '@/components/UIComponent/travel/transSerial';
import { TransSerialSummary } from '@/components/UIComponent/travel/TransSerialSummary';
import { t } from '@/i18n';
import { pageOf } from '@/services/api/answers';
import { fetchTransSerial } from '@/services/api/transactions';
import { showFailureOf } from '@/services/failures';
import type { Page, PagerSource } from '@/services/lists/Pager';
import { useImport } from '@/services/lists/useImport';
import { usePagedList, type PagedRows } from '@/services/lists/usePagedList';
import { useSelection } from '@/services/lists/useSelection';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useTheme } from '@/store';
import { SelectableCard } from '../../SelectableCard';
import { claimSerials, importIntoLine } from './actClaim';
import { BorderedContainerCell } from './BorderedContainerCell';
import {
  inListOrder,
  readConditions,
  readSelectionSummary,
  serialFilterColumns,
  type ListedSerial,
} from './readSerials';
import { TransSerialBottomBar } from './TransSerialBottomBar';
import { useHandOver } from './useHandOver';

/**
 * The pager and the request have to agree on this number, so both take it from here. The end text
 * also depends on it: 20 rows show none, 21 do.
 */
const PAGE_SIZE = 10;

interface SerialsOptions extends Pick<PagerSource<UnknownRecord, ListedSerial>, 'onLoaded'> {
  type: TransSerialType;
  enabled: boolean;
  query: UnknownRecord;
}

/**
 * Both tabs use this with a different type, so that they differ in nothing but the serials asked
 * for and the optional onLoaded.
 */
function useSerials({ type, enabled, query, onLoaded }: SerialsOptions): PagedRows<ListedSerial> {
  return usePagedList({
    query,
    enabled,
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more', 'reread'],
    onLoaded,
    idOf: (serial: ListedSerial) => serial.serial_id,
    // False for a row without serial_id. Keys, picks and requests are all built on that id, and
    // the cast in fetchPage to ListedSerial relies on this test.
    admits: ({ serial_id }) => isPresent(serial_id),
    async fetchPage(asked, page_num) {
      // The fixed fields come after the spread, so a condition of the same name can't change the
      // type or the paging.
      const answer = await fetchTransSerial({ ...asked, type, page_size: PAGE_SIZE, page_num });
      return pageOf(answer, page_num) as Page<ListedSerial>;
    },
  });
}

/** The bank serials that were published to the user. Opened from a claim or a line, it imports them into that. */
export function TransSerialMainScreen({ params }: ScreenProps<'TransSerialMain'>) {
  const { HeaderImportFlag, LineImportFlag, used } = params;
  const navigator = useNavigator();
  const { primary } = useTheme().theme;
  // Without the tab control, which both import modes hide, this stays at 'delivering', the only
  // tab whose serials can be picked.
  const [tab, setTab] = useState<TransSerialType>('delivering');
  const isOpenTab = tab === 'delivering';
  const { fields, barProps } = useListFilter(
    serialFilterColumns,
    (condition) => getSelectionRouteParam(condition, 'TransSerialMain', { source: 'TransSerialMain' }),
    tab,
  );
  const query = readConditions(params.scope, fields);
  const delivering = useSerials({
    type: 'delivering',
    enabled: isOpenTab,
    query,
    onLoaded({ rows }, kind) {
      // Only a reread trims the picks to the rows that came back; after a reload or a further page
      // they are left alone, which is how picks can outlast a new search. selection is declared
      // further down, so this may run only once the render is past that line, as it does after a
      // load.
      if (kind === 'reread') selection.keepListed(rows);
    },
  });
  const delivered = useSerials({ type: 'delivered', enabled: !isOpenTab, query });
  const list = isOpenTab ? delivering : delivered;
  useReloadWhenUnsure(delivering.reread);

  // Built on the delivering rows whichever tab is open, since the cards of the other tab offer no
  // selection.
  const selection = useSelection(delivering.rows, 'serial_id', {
    taken: used,
    gathers: !LineImportFlag,
  });
  // What is sent follows the order on screen, not the order of the taps.
  const picked = inListOrder(selection.records, delivering.rows);
  // Runs after a successful return or transfer. The clear is needed because a reload doesn't trim
  // the picks, so serials just given away would stay selected. The reload is returned so that
  // useHandOver can report its failure.
  const handOver = useHandOver(picked, () => {
    selection.clear();
    return delivering.reload();
  });
  // Whoever turns back from the new claim finds the picks that it has not used.
  const { importDisabled, start } = useImport(() => showFailureOf(delivering.reread()));
  // One flag for both bars: there must be a pick, and no import may be holding the buttons
  // disabled.
  const enabled = picked.length > 0 && !importDisabled;

  // A press on the card opens the detail, while selecting has a handler of its own. In line mode
  // that is selectOnly, as just one serial is imported; otherwise it is toggle. Serials listed in
  // the route's used are shown disabled.
  function renderSerial({ item: serial }: { item: ListedSerial }) {
    const { serial_id } = serial;
    const card = {
      testID: `TransSerial_${serial.trans_serial_num}`,
      onPress: () => navigator.push('TransSerialDetail', { serial_id }),
      children: <TransSerialSummary {...getTransSerialDisplayProps(serial)} />,
    };
    if (!isOpenTab) return <BorderedContainerCell {...card} />;
    return (
      <SelectableCard
        {...card}
        label={serial.customer_account_name ?? undefined}
        selected={selection.has(serial_id)}
        disable={used?.includes(serial_id)}
        onPressSelect={() => (LineImportFlag ? selection.selectOnly : selection.toggle)(serial_id)}
      />
    );
  }

  // The count and the sums are read from the whole selection, including picks that the current
  // search hides, and these are sent too. When all are selected, the select-all button clears
  // instead.
  const bottom = LineImportFlag ? (
    <ClaimActionButton
      actions={[
        {
          title: t('button.import'),
          disable: !enabled,
          // picked[0] is undefined without a pick. The button is disabled then, and importIntoLine
          // answers false for it as well.
          onPress: () => start(() => importIntoLine(navigator, picked[0])),
        },
      ]}
    />
  ) : (
    <TransSerialBottomBar
      {...handOver}
      {...readSelectionSummary(selection.records)}
      enabled={enabled}
      selectAll={selection.all}
      onPressSelectAll={selection.all ? selection.clear : selection.selectAll}
      onPressImportTransSerial={() => start(() => claimSerials(navigator, picked, HeaderImportFlag))}
    />
  );

  const nothing = t(isOpenTab ? 'TransSerial.NoDeliveringTrans' : 'TransSerial.NoDeliveredTrans');
  // The list is keyed by tab, so each tab starts with a fresh one, and selection is its extraData
  // so that rows redraw when only the picks change. The bar needs delivering rows: if a search
  // finds none, it unmounts and forgets that a transfer was begun, while the receivers live on in
  // useHandOver.
  return (
    <ScreenFrame>
      {!HeaderImportFlag && !LineImportFlag && (
        <SegmentedControl
          selectedIndex={isOpenTab ? 0 : 1}
          firstTitle={t('TransSerial.Delivering')}
          secondTitle={t('TransSerial.Delivered')}
          onFirstClick={() => setTab('delivering')}
          onSecondClick={() => setTab('delivered')}
          activateTextColor={primary}
        />
      )}
      <PageFilterContainer {...barProps}>
        <PagedList
          key={tab}
          list={list}
          data={list.rows}
          extraData={selection}
          keyExtractor={({ serial_id }) => String(serial_id)}
          renderItem={renderSerial}
          contentContainerStyle={styles.cards}
          endText={list.rows.length > 2 * PAGE_SIZE ? t('claim.MyDocument.NoMoreDocument') : undefined}
          empty={<NoDataBackgroundView description={nothing} backgroundColor="transparent" />}
        />
        {isOpenTab && list.rows.length > 0 && bottom}
      </PageFilterContainer>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ cards: { paddingTop: space.sm } });
