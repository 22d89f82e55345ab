/** The cells of the columns that bind an expense, a bank transaction serial or a trip to the line. */
import type { ColumnDefinition } from '@contract/columns';
import type { ExpenseRecord } from '@contract/expense';
import type { TransSerialRecord, TripRecordItem } from '@contract/travel';
import { isYes } from '@/common/json';
import { getClaimLineDefaultContontainProps, type LineCardAction } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { getExpenseContainerProps } from '@/components/UIComponent/cards/expenseCards';
import { columnTestId } from '@/components/UIComponent/cells/columnCell';
import { SwipeableContainerCell } from '@/components/UIComponent/cells/SwipeableContainerCell';
import { ink } from '@/components/UIComponent/foundation';
import { getTransSerialDisplayProps } from '@/components/UIComponent/travel/transSerial';
import { TransSerialSummary } from '@/components/UIComponent/travel/TransSerialSummary';
import { TripRecordCell } from '@/components/UIComponent/travel/TripRecordCell';
import { t } from '@/i18n';
import { getUserId } from '../../main/facts/document';
import { isInApproval } from '../../main/facts/rights';
import { filledRecord, getLineExpense, mayMergeExpenses } from '../facts/line';
import { isLineChangable } from '../facts/rights';
import type { LinePartProps, LineScreen } from '../screen/types';
import {
  openExpense,
  openExpenseBindings,
  openTransSerial,
  openTrip,
  pickExpense,
  pickTransSerial,
  pickTrip,
  unbind,
} from './actCards';
import { EmptySlot, FilledSlot } from './CardSlot';
import { readBindingTypes, readExpenseContent } from './readCards';

/**
 * One shape for the three cells, so that captionOf and emptySlotOf can take their props whole.
 */
interface BindingCellProps extends LinePartProps {
  column: ColumnDefinition;
  titleColor: string;
}

/**
 * Leaves out the required mark, so a cell that wants it on a filled slot has to add it, as
 * TransSerialCell does.
 */
const captionOf = ({ column, titleColor }: BindingCellProps) => ({
  title: column.end_user_column_name ?? '',
  titleColor,
});

/**
 * The screen goes along because EmptySlot itself checks whether the line can be changed and draws
 * nothing if not. The cells therefore return it without a check of their own.
 */
function emptySlotOf(props: BindingCellProps) {
  const { screen, column } = props;
  return { ...captionOf(props), screen, required: isYes(column.required_flag), testID: columnTestId(column) };
}

/**
 * Gives a list so that callers can spread it: one action on a line that can be changed, otherwise
 * none. A serial is not removed through this but by the swipe action in TransSerialCell.
 */
function removeAction(screen: LineScreen, field: 'expense_id' | 'trip_record_id'): LineCardAction[] {
  const theme = screen.store.baseDataReducer.theme.action.negative;
  return isLineChangable(screen) ? [{ name: t('button.remove'), theme, onPress: () => unbind(screen, field) }] : [];
}

/**
 * Builds the buttons of the expense card from two separate questions: which bindings there are to
 * see or make, and whether the line can be changed.
 */
function expenseActions(screen: LineScreen, expense: ExpenseRecord): LineCardAction[] {
  const changeable = isLineChangable(screen);
  const types = readBindingTypes(screen, expense);
  // The name follows the same right that openExpenseBindings uses for its view-only flag, so the
  // button promises what the screen then allows.
  const bindings = {
    name: t(changeable ? 'Expense.EditLinkInfo' : 'Expense.ViewLinkDetail'),
    onPress: () => openExpenseBindings(screen, expense, types),
  };
  const merge = { name: t('button.mergeAdd'), onPress: () => pickExpense(screen) };
  // Bindings may be shown on a line that can't be changed, while merging and removing may not. For
  // such a line, an expense with two orders and no transaction flows has the types [Order], so the
  // card offers just the button to view them.
  return [
    ...(types.length > 0 ? [bindings] : []),
    ...(changeable && mayMergeExpenses(screen) ? [merge] : []),
    ...removeAction(screen, 'expense_id'),
  ];
}

/**
 * Goes by the expense record and not by expense_id: getLineExpense treats an empty record as none,
 * so a line with an id but an empty record shows the empty slot.
 */
export function ReceiptCell(props: BindingCellProps) {
  const { screen } = props;
  const expense = getLineExpense(screen);
  if (!expense) return <EmptySlot {...emptySlotOf(props)} onPick={() => pickExpense(screen)} />;
  const users = screen.store.baseDataReducer.fnd_user_list;
  // In approval the container's props are built without a user id.
  return (
    <FilledSlot {...captionOf(props)}>
      <ClaimLineContainer
        {...getExpenseContainerProps(expense, users, isInApproval(screen) ? undefined : getUserId(screen))}
        extraActions={expenseActions(screen, expense)}
        onPress={() => openExpense(screen)}
      >
        <ClaimLineInfoContent {...readExpenseContent(screen, expense)} />
      </ClaimLineContainer>
    </FilledSlot>
  );
}

/**
 * Shows the serial as a card that is swiped to delete, unlike the expense and the trip, whose
 * cards carry their actions as buttons.
 */
export function TransSerialCell(props: BindingCellProps) {
  const { screen, column } = props;
  const serial = filledRecord<TransSerialRecord>(screen.line.trans_serial);
  // The undefined testID must come after the spread, or the one from emptySlotOf would win.
  if (!serial) return <EmptySlot {...emptySlotOf(props)} testID={undefined} onPick={() => pickTransSerial(screen)} />;
  // This clears serial_id, but the card is drawn from trans_serial, so it stays until that record
  // is gone from the line as well.
  const remove = {
    actionText: t('button.delete'),
    actionTextColor: ink.inverse,
    actionBackgroundColor: ink.danger,
    onPress: () => unbind(screen, 'serial_id'),
  };
  return (
    <FilledSlot {...captionOf(props)} required={isYes(column.required_flag)}>
      <SwipeableContainerCell
        withBorderFlag
        viewOnly={!isLineChangable(screen)}
        actions={[remove]}
        onPress={() => openTransSerial(screen)}
      >
        <TransSerialSummary {...getTransSerialDisplayProps(serial)} />
      </SwipeableContainerCell>
    </FilledSlot>
  );
}

/**
 * Here the id decides whether there is a card, and the record only fills it.
 */
export function TripCell(props: BindingCellProps) {
  const { screen } = props;
  const { trip_record_id, trip_record_vo } = screen.line;
  if (!trip_record_id) return <EmptySlot {...emptySlotOf(props)} onPick={() => pickTrip(screen)} />;
  // The record may be missing or empty although the id is set. With trip_record_id 5 and no record
  // the card is drawn from an empty trip, and a tap still opens trip 5, because trip.id is
  // undefined and the id of the line steps in.
  const trip = filledRecord<TripRecordItem>(trip_record_vo) ?? {};
  return (
    <FilledSlot {...captionOf(props)}>
      <ClaimLineContainer
        {...getClaimLineDefaultContontainProps()}
        extraActions={removeAction(screen, 'trip_record_id')}
        onPress={() => openTrip(screen, trip.id ?? trip_record_id)}
      >
        <TripRecordCell trip={trip} />
      </ClaimLineContainer>
    </FilledSlot>
  );
}
