/*
 * Pages through output invoices under a filter, lets the user tick several, and writes them into
 * the open document. Closing a filter condition raises a count that serves as the list's query,
 * while fetchPage reads the conditions from the filter itself. Loaded rows are passed to the
 * selection, whose records importChosen adds to the ones the opener brought. Names and master data
 * for the cards are fetched alongside, without holding up the list.
 */
import { useReducer, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { OutputInvoiceRecord } from '@contract/expense';
import { ignoreFailure } from '@/common/promises';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { NumberedInvoice } from '@/components/UIComponent/expense/NumberedInvoice';
import { getOutputInvoiceProps, numberOf, showOutputInvoice } from '@/components/UIComponent/expense/outputInvoices';
import { Button, space, surface, Text } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { SelectableContainerCell } from '@/components/UIComponent/kit/SelectableContainerCell';
import { PagedList } from '@/components/UIComponent/PagedList';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { pageOf } from '@/services/api/answers';
import { fetchPagingOutputInvoice } from '@/services/api/receipts';
import { importIntoDocument } from '@/services/document/importing';
import { usePagedList } from '@/services/lists/usePagedList';
import { useSelection, type Selection } from '@/services/lists/useSelection';
import { useLoad } from '@/services/loading/useLoad';
import { useFinishing, useNavigator, type ScreenProps } from '@/services/navigation';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { useAppSelector, useUserId } from '@/store';
import { fetchNamesOf } from '../fetchNames';
import { SummaryBar } from '../SummaryBar';
import { Filtered } from './Filtered';
import { InvoiceFilter } from './InvoiceFilter';

const PAGE_SIZE = 20;
/** A shorter list doesn't say that it has ended. */
const LONG_LIST = 40;

/** Picks earlier output invoices for the open request to cancel or reverse them. */
export function RequestInvoice({ params: { scope, used = [], original = [] } }: ScreenProps<'RequestInvoice'>) {
  const { navigator, disabled, finish } = useFinishing();
  const { width } = useWindowDimensions();
  // The initializer runs once, so one filter lasts as long as the screen. No setter is taken,
  // because the filter changes in place.
  const [filter] = useState(() => new InvoiceFilter());
  // The filter remains the same object whatever is chosen in it, so it can't show that something
  // changed. This count can: it rises each time an editor closes.
  const [confirmations, confirmFilter] = useReducer((count: number) => count + 1, 0);
  // A failure is ignored here, so missing master data doesn't stop the user from picking invoices.
  useLoad({
    load: () => loadMissing(commonNeeds('receipt_type', 'invoice_type', 'accumulation_type')),
    onFailure: ignoreFailure,
  });

  const list = usePagedList({
    query: confirmations,
    async fetchPage(_query, page_num) {
      // The filter's fields come after the scope and win over it: with amount_from 100 in the
      // scope and 200 in the filter, 200 is sent. Unset conditions have no key in fieldsFor, so
      // the scope's value then stands. Passing the page number matters, as page 1 is what makes
      // the filter read its conditions anew.
      const body = { page_size: PAGE_SIZE, page_num, ...scope, ...filter.fieldsFor(page_num) };
      const page = pageOf(await fetchPagingOutputInvoice(body), page_num);
      // Not awaited on purpose of order: the page is returned at once, and the names may come
      // later.
      fetchNamesOf(page.rows);
      return page;
    },
    idOf: (invoice: OutputInvoiceRecord) => invoice.output_invoice_id,
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more'],
    // `selection` is declared below, since it needs the list's rows. That works as long as this
    // callback runs after the render has passed that line; an earlier call would throw. The
    // written-out types here and on `selection` keep the compiler from inferring the two from each
    // other in a circle.
    onLoaded: ({ rows }): void => selection.keepListed(rows),
  });
  const selection: Selection<OutputInvoiceRecord> = useSelection(list.rows, 'output_invoice_id');

  async function importChosen() {
    // The edit carries a complete array, so the invoices from `original` are put in front of the
    // chosen ones to stay in the document.
    const edits = [{ path: 'original_output_invoice', value: [...original, ...selection.records] }];
    // The screen is left only if the import reports success. Otherwise it stays open, with the
    // selection as it was.
    if (await importIntoDocument({ place: 'main', edits })) navigator.goBack();
  }

  // `selection` is the list's extraData because ticks change without the rows changing. The end
  // text needs more than 40 rows, so a list of exactly 40 ends silently. The button takes half of
  // the window's width after 72 are set aside: at 375 it is 151.5 wide.
  return (
    <ScreenFrame>
      <Filtered filter={filter} onDone={confirmFilter}>
        <PagedList
          list={list}
          data={list.rows}
          extraData={selection}
          keyExtractor={({ output_invoice_id }) => String(output_invoice_id)}
          renderItem={({ item, index }) => (
            <InvoiceRow invoice={item} isUsed={used.includes(item.output_invoice_id)} {...{ index, selection }} />
          )}
          endText={list.rows.length > LONG_LIST ? t('Expense.NoMoreOutputInvoice') : undefined}
          empty={<NoDataBackgroundView backgroundColor="transparent" description={t('Filter.NoResult')} />}
        />
        <SummaryBar>
          <Text style={styles.fill}>{t('component.Selected') + selection.records.length}</Text>
          <Button
            title={t('button.import')}
            testID="INVOICE.import"
            disabled={disabled || selection.records.length === 0}
            onPress={() => finish(importChosen)}
            style={{ width: (width - 72) / 2 }}
          />
        </SummaryBar>
      </Filtered>
    </ScreenFrame>
  );
}

/**
 * `index` serves the test id alone. `isUsed` is worked out by the list, from the ids that the
 * opener passed as used.
 */
interface InvoiceRowProps {
  invoice: OutputInvoiceRecord;
  index: number;
  isUsed: boolean;
  selection: Selection<OutputInvoiceRecord>;
}

function InvoiceRow({ invoice, index, isUsed, selection }: InvoiceRowProps) {
  const navigator = useNavigator();
  const master = useCardMasterData();
  const lineTypes = useAppSelector((state) => state.claimHeaderReducer.claim_header_line_types);
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  // useUserId is a hook although it stands among the arguments, so this call has to run on every
  // render and can't move behind a condition.
  const card = getOutputInvoiceProps(invoice, { ...master, lineTypes }, { users, currentUserId: useUserId() });
  // The cell has two separate presses: one toggles the tick, the other opens the invoice and
  // leaves the selection alone.
  return (
    <View style={styles.row}>
      <SelectableContainerCell
        withBorderFlag
        backgroundColor="transparent"
        contentBackgroundColor={surface.card}
        selected={selection.has(invoice.output_invoice_id)}
        disable={isUsed}
        label={numberOf(invoice)}
        testID={`${card.source_test}_${index}`}
        onPressSelect={() => selection.toggle(invoice.output_invoice_id)}
        onPress={() => showOutputInvoice(navigator, invoice)}
      >
        <NumberedInvoice invoice={invoice} card={card} />
      </SelectableContainerCell>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, row: { paddingTop: space.sm } });
