/*
 * Shows line cards, group headers, deliveries, shares, credit items and a long list, all fed with
 * fixed sample data. Claim lines pass through the app's own grouping and content functions
 * together with the master data and columns built here, so the cards get the props those functions
 * compute. Actions, Selection and LongList are components of their own because they hold state or
 * a ref. The other specimens are plain markup in Cards.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ClaimLine } from '@contract/claim';
import { generateDatetimeInfo, getStatusInfo } from '@/common/delivery';
import { SummarizeClaimLine } from '@/common/enums';
import { Colors } from '@/common/theme';
import {
  getClaimLineDefaultContontainProps,
  getClaimLineDefaultGroupedContontainProps,
  NO_AMOUNT,
  type LineContentProps,
} from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { ApprovalSummarizeContent, ItemizeHeaderContent } from '@/components/UIComponent/cards/GroupHeaders';
import { getClaimLineContentProps, getClaimLineItemizeProps } from '@/components/UIComponent/cards/lineCards';
import { getGroupClaimLineSection, placeLines } from '@/components/UIComponent/cards/lineGroups';
import { getLineTemplates } from '@/components/UIComponent/cards/templates';
import type { CardMasterData } from '@/components/UIComponent/expense/masterData';
import { getOrderStatusProps } from '@/components/UIComponent/expense/orderCard';
import { Button, space, surface } from '@/components/UIComponent/foundation';
import { ClaimDeliveryItem } from '@/components/UIComponent/widgets/ClaimDeliveryItem';
import { ClaimShareInfoCell } from '@/components/UIComponent/widgets/ClaimShareInfoCell';
import { ClaimVersionInfoCell } from '@/components/UIComponent/widgets/ClaimVersionInfoCell';
import { CreditItemContent } from '@/components/UIComponent/widgets/CreditItemContent';
import {
  ScrollProtectedSectionList,
  type ScrollProtectedSectionListHandle,
} from '@/components/UIComponent/widgets/ScrollProtectedSectionList';
import { Specimen } from '../Specimen';

/**
 * Months count from zero, so this is 10 May 2024 at 04:00 UTC. At that hour the calendar day is
 * still the 10th in time zones from UTC-4 eastward, which keeps the dates on the cards the same on
 * different machines there.
 */
const DAY = Date.UTC(2024, 4, 10, 4);
const nothing = () => {};
/**
 * Spread first into the cards of Actions and Selection, so that the props written after it win.
 */
const frame = getClaimLineDefaultContontainProps();
const deleteButton = { iconUrl: 'LineDelete', onPress: nothing } as const;

/**
 * Only types 1 and 2 are known here, so a line with another type_id finds no name or icon. The
 * receipt type is keyed by the string '04', leading zero included, and has to match the
 * invoice_type that line() writes.
 */
const master: CardMasterData = {
  lineTypes: [
    { type_id: 1, type: 'Hotel', attachment_url: 'ico_hotel' },
    { type_id: 2, type: '餐费', attachment_url: 'ico_meal' },
  ],
  receiptTypes: { '04': { invoice_type: '04', type_meaning: 'VAT invoice' } },
  displayInfo: {},
};

const TYPES = { claim_amount: 'amount', receipt_date: 'date', comments: 'text' };
/**
 * Built from TYPES so that list and hash can't drift apart: list keeps the order of the names, and
 * hash maps each name to its definition. For example, receipt_date becomes a column of type date
 * with enabled_flag 'Y'.
 */
const columns = {
  list: Object.keys(TYPES),
  hash: Object.fromEntries(
    Object.entries(TYPES).map(([name, type]) => [
      name,
      { application_column_name: name, column_type: type, enabled_flag: 'Y' as const },
    ]),
  ),
};

/**
 * Each line made here belongs to expense 1, which carries a receipt amount of 2000. The three in
 * LINES therefore share one expense, while their own amounts add up to 1280.5 + 96 + 210 = 1586.5.
 * Give a line another expense_id if it should stand outside that group.
 */
function line(type_id: number, amount: number, comments: string): ClaimLine {
  return {
    type_id,
    comments,
    receipt_date: DAY,
    receipt_amount: amount,
    claim_amount: amount,
    claim_currency: 'CNY',
    expense_id: 1,
    expenses: { invoice_type: '04', receipt_amount: 2000, receipt_currency: 'CNY' },
    '_DE:itemize_amount_column_name': 'receipt_amount',
  };
}

/**
 * The last entry has nothing but a type_id that the master data lacks. It shows what a card does
 * without an expense, an amount, a date or a known type.
 */
const LINES = [line(1, 1280.5, 'Two nights'), line(2, 96, 'Breakfast'), line(2, 210, '客户晚餐'), { type_id: 9 }];
/**
 * Templates are looked up for the type of the line at hand, while columns and master data are the
 * same for all lines. Both the grouped cards and the Selection specimen get their content here.
 */
const contentOf = (shown: ClaimLine) =>
  getClaimLineContentProps(
    shown,
    { changeable: true, templates: getLineTemplates(undefined, shown.type_id), columns },
    master,
  );

/**
 * Fills many slots of a card at once with long or multi-part values, to show how they share the
 * space. The description has three lines, and the last one says by its own text that it should not
 * be seen.
 */
const CROWDED: LineContentProps = {
  title: 'Long-distance transport between project sites',
  iconUrl: 'ico_flight',
  tagInfo: 'Shanghai trip, May',
  orderStatus: getOrderStatusProps('flight', 2),
  crdAmount: {
    amountType: 'amount_currency',
    amountCurrency: { currency: 'CNY', amount: '-123,456.78', extraInfo: 'Company card / Refund' },
  },
  crdDescription: '2024-05-10\nBeijing - Shanghai\nNot shown',
  errorMessage: 'The amount is above the limit for this grade.',
  countInfo: [
    { type: 'exception', typeUrl: 'RuleResultExpIcon', count: 1 },
    { type: 'images', typeUrl: 'ImageCount', count: 12 },
  ],
};

function Actions() {
  // The title repeats the last press, so a tap can be checked by eye: pressing Ask turns it into
  // "pressed: Ask", and pressing the card itself gives "pressed: card".
  const [pressed, setPressed] = useState('nothing');
  const chips = ['Pass', 'Reject', 'Ask', 'Ignore'].map((name) => ({ name, onPress: () => setPressed(name) }));
  return (
    <Specimen title={`Crowded, with actions (pressed: ${pressed})`}>
      <ClaimLineContainer
        {...frame}
        onPress={() => setPressed('card')}
        extraActions={[...chips, { name: 'Ledger Change', type: 'secondary' }]}
      >
        <ClaimLineInfoContent {...CROWDED} />
      </ClaimLineContainer>
    </Specimen>
  );
}

function Selection() {
  const [selected, setSelected] = useState(true);
  // The card and its header get the same box, so ticking either one changes both. The second card
  // below takes no box at all, since its selection is disabled.
  const box = { selected, onPressSelect: () => setSelected(!selected) };
  const element = <ApprovalSummarizeContent title="Hotel 2024-05-10" currency="CNY" totalAmount={1280.5} />;
  return (
    <Specimen title="Selection">
      <ClaimLineContainer {...frame} {...box} selectable header={{ ...box, element }}>
        <ClaimLineInfoContent {...contentOf(line(1, 1280.5, 'Two nights'))} />
      </ClaimLineContainer>
      <ClaimLineContainer {...frame} selectable selectDisable extraInfo="From: Bob Li (E002)">
        <ClaimLineInfoContent
          title="Mileage"
          groupCount={3}
          crdAmount={{ amountType: 'line_column', baseDisplay: { label: 'Distance', value: '42 km' } }}
        />
      </ClaimLineContainer>
    </Specimen>
  );
}

/**
 * 50 sections of 40 rows make the 2,000 rows of the title. Each text holds both indexes, as in
 * "Row 3.7", which makes it unique across sections and lets it serve as the row's key. Built once
 * outside the component, the array also stays the same object between renders.
 */
const SECTIONS = Array.from({ length: 50 }, (_, section) => ({
  key: String(section),
  data: Array.from({ length: 40 }, (_, item) => `Row ${section}.${item}`),
}));

function LongList() {
  // The handle is null until the list has mounted, hence the optional call in the button. Rows
  // repeat their text 0 to 6 times, depending on the index modulo 7, so their heights differ and
  // can't be worked out from the index alone.
  const list = useRef<ScrollProtectedSectionListHandle>(null);
  return (
    <Specimen title="2,000 uneven rows">
      <Button
        title="Go to row 40.7"
        onPress={() => list.current?.scrollToLocation({ sectionIndex: 40, itemIndex: 7, animated: true })}
        style={styles.button}
      />
      <ScrollProtectedSectionList
        ref={list}
        sections={SECTIONS}
        keyExtractor={(row) => row}
        renderItem={({ item, index }) => (
          <ClaimVersionInfoCell creationDateValue={item} versionInfo={'Amount changed. '.repeat(index % 7)} />
        )}
        style={styles.list}
      />
    </Specimen>
  );
}

/**
 * In the first specimen, placeLines turns the grouped lines into entries that bring their own
 * index and frame. An itemize header is built only where an entry has groupLines; elsewhere the
 * falsy value itself is passed on and no header element is created.
 */
export default function Cards() {
  return (
    <View style={styles.page}>
      <Specimen title="An expense split over lines, and a line of an unknown type">
        {placeLines(getGroupClaimLineSection(LINES, SummarizeClaimLine.Expense)).map((entry) => (
          <ClaimLineContainer
            key={entry.index}
            {...entry.frame}
            onPress={nothing}
            action={deleteButton}
            header={
              entry.groupLines && {
                element: (
                  <ItemizeHeaderContent {...getClaimLineItemizeProps(entry.line.expenses, entry.groupLines, master)} />
                ),
                onPress: nothing,
              }
            }
          >
            <ClaimLineInfoContent {...contentOf(entry.line)} />
          </ClaimLineContainer>
        ))}
      </Specimen>
      <Actions />
      <Selection />
      <Specimen title="A coloured parent with its child">
        <ClaimLineContainer
          {...getClaimLineDefaultGroupedContontainProps(false, false)}
          contentBackgroundColor={Colors.RuleResultException}
        >
          <ClaimLineInfoContent title="Hotel limit" crdAmount={NO_AMOUNT} />
        </ClaimLineContainer>
        <ClaimLineContainer
          {...getClaimLineDefaultGroupedContontainProps(true, true)}
          extraInfo="Line 1"
          extraActions={[{ name: 'View' }]}
        >
          <ClaimLineInfoContent title="Above the limit" crdAmount={NO_AMOUNT} />
        </ClaimLineContainer>
      </Specimen>
      <Specimen title="Deliveries">
        <ClaimDeliveryItem
          deliveryNum="SF1234567890123"
          note="Left at the front desk"
          statusInfo={getStatusInfo('delivered', [])}
          datetimeInfo={generateDatetimeInfo(DAY, DAY, null, null)}
          action={deleteButton}
        />
        <ClaimDeliveryItem deliveryNum="YT42" statusInfo={getStatusInfo('rejected', [])} />
      </Specimen>
      <Specimen title="Shares and credit">
        <ClaimShareInfoCell
          share={[
            { title: 'Departments', info: 'Sales, 财务部' },
            { title: 'Positions', info: 'Controller' },
          ]}
        />
        <CreditItemContent id={1} title="Submitted on time" subTitle="EX-2024-0042" adjustScore={5} type="Claims" />
        <CreditItemContent id={2} title="Receipt missing" adjustScore={-3.5} type="Receipts" />
      </Specimen>
      <LongList />
    </View>
  );
}

/**
 * The list needs a fixed height: it stands inside the gallery's scroll view, and without a bound
 * it would grow to its full content instead of scrolling by itself.
 */
const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  button: { marginHorizontal: space.lg },
  list: { height: 240 },
});
