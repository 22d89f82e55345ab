/*
 * Shows the same three expenses twice, first as line cards and then as receipts in swipe rows.
 * Both ways turn the raw records into props through the app's own functions, using the master data
 * and users defined here. Comparing the two specimens shows how each treats the same record,
 * including a nearly empty one.
 */
import { StyleSheet, View } from 'react-native';
import type { ExpenseRecord } from '@contract/expense';
import { Colors } from '@/common/theme';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { getExpenseContainerProps, getExpenseContentProps } from '@/components/UIComponent/cards/expenseCards';
import { SwipeableContainerCell, useSingleOpenRow } from '@/components/UIComponent/cells/SwipeableContainerCell';
import { getExpenseItemDisplayProps } from '@/components/UIComponent/expense/expenseCard';
import { ExpenseReceiptContent } from '@/components/UIComponent/expense/ExpenseReceiptContent';
import { getExpenseExceptionInfo } from '@/components/UIComponent/expense/expenseTexts';
import type { CardMasterData } from '@/components/UIComponent/expense/masterData';
import { ink, surface } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { Specimen } from '../Specimen';

const nothing = () => {};
/**
 * Keyed by user_id. The current user is 1 and has no entry, while the first expense was submitted
 * by user 2, so that one belongs to somebody else and the name can be found.
 */
const users = { hash: { 2: { user_id: 2, full_name: 'Bob Li', employee_number: 'E002' } } };
const currentUserId = 1;

/**
 * The records below point into this data by key. City names are stored under the kind and the id
 * joined by '-|-', so destination_city 1 is found as 'city-|-1', Beijing. Accumulation type 1 has
 * the factor -1 and is used by the second expense.
 */
const master: CardMasterData = {
  accumulationTypes: [{ type_id: 1, accumulation_type: 'Refund', enabled: 'Y', factor: -1 }],
  expenseSources: { didi: { source_meaning: 'Ride hailing' } },
  receiptTypes: { '04': { invoice_type: '04', type_meaning: '增值税普通发票', icon_url: 'rec_vat.png' } },
  displayInfo: { 'city-|-1': 'Beijing', 'city-|-2': 'Shanghai' },
};

const money = { receipt_currency: 'CNY', receipt_date: Date.UTC(2024, 4, 10) };

/**
 * The first record is a ride with two places and one order, the second a manual receipt with many
 * fields set. Its rule result is a JSON string, not an object, and its receipts are three empty
 * objects, so only their number says anything. The last record has no amount, currency or date.
 */
const EXPENSES: ExpenseRecord[] = [
  {
    ...money,
    source: 'didi',
    receipt_amount: 86.4,
    location_from: 'Airport',
    location_to: 'Office',
    submit_user: 2,
    order_count: 1,
  },
  {
    ...money,
    source: 'manual',
    invoice_type: '04',
    receipt_amount: 12800,
    accumulation_type_id: 1,
    destination_city: 1,
    destination_city_to: 2,
    shop_name: 'Riverside Hotel',
    receipts: [{}, {}, {}],
    group_id_list: [{ name: 'May trip' }],
    val_rule_result: JSON.stringify([{ exception_message: 'The buyer is not this company.' }]),
  },
  { source: 'manual', invoice_status: 'R' },
];

export default function Expenses() {
  // Called once for the whole page, with the same callback going to every row, so that the rows
  // are handled as one group. A call per row would separate them.
  const onSwipeOpen = useSingleOpenRow();
  const remove = {
    actionText: t('button.delete'),
    actionTextColor: ink.inverse,
    actionBackgroundColor: Colors.Red,
    onPress: nothing,
  };
  return (
    <View style={styles.page}>
      <Specimen title="As line cards">
        {EXPENSES.map((expense, index) => (
          <ClaimLineContainer key={index} {...getExpenseContainerProps(expense, users, currentUserId)}>
            <ClaimLineInfoContent {...getExpenseContentProps(expense, 'receipt_amount', master)} />
          </ClaimLineContainer>
        ))}
      </Specimen>
      <Specimen title="In swipe rows">
        {EXPENSES.map((expense, index) => (
          <SwipeableContainerCell
            key={index}
            withBorderFlag
            viewOnly={false}
            actions={[remove]}
            onSwipeOpen={onSwipeOpen}
          >
            <ExpenseReceiptContent
              {...getExpenseItemDisplayProps(expense, master, { currentUserId, users })}
              exception_info={getExpenseExceptionInfo(expense)}
              bottomActions={expense.order_count ? [{ title: 'Orders', value: '1 bound', onPress: nothing }] : []}
            />
          </SwipeableContainerCell>
        ))}
      </Specimen>
    </View>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card } });
