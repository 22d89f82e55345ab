/** The buttons under the line. */
import type { ActionButtonItem, ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import { t } from '@/i18n';
import { openExpense, pickExpense } from '../cards/actCards';
import { isLineBookingAvailable, isLineBookingOrdered } from '../facts/booking';
import { getReceiptsColumn, mayMergeExpenses } from '../facts/line';
import { isLineChangable, isLineEditable, takesEntries } from '../facts/rights';
import { addAnotherLine, batchAddLines, saveLine } from '../saving/actSave';
import type { LineScreen } from '../screen/types';
import { bookLine } from './actBooking';

/** None means that there is no bar, and no extra actions either. */
export function generateBottomActions(screen: LineScreen): ActionButtonItem[] {
  // While the line takes entries the main buttons save it, and booking can only be an extra
  // action. Otherwise booking is the main button, and without it the list is empty and the bar
  // disappears.
  if (takesEntries(screen)) return readSaveActions(screen);
  return readBooking(screen);
}

function readSaveActions(screen: LineScreen): ActionButtonItem[] {
  const { BatchAddFlag, addNewFlag } = screen.params;
  const done: ActionButtonItem = {
    title: t(BatchAddFlag ? 'claim.CustomLine.saveAndBatchAdd' : 'button.done'),
    testID: 'LINE_DETAIL_done',
    // The flag that picks the title above also picks the action, so the two must be changed
    // together.
    onPress: () => (BatchAddFlag ? batchAddLines(screen) : saveLine(screen)),
  };
  const more: ActionButtonItem = {
    title: t('button.continueAdding'),
    testID: 'LINE_DETAIL_continue',
    look: 'secondary',
    onPress: () => addAnotherLine(screen),
  };
  return addNewFlag ? [done, more] : [done];
}

export function generateBottomExtraActions(screen: LineScreen): ExtraActionItem[] {
  // An editable line keeps its main buttons for saving, so booking is added here. On other lines
  // it is left out, since generateBottomActions can already show it as the main button.
  const booking = isLineEditable(screen) ? readBooking(screen) : [];
  return [
    ...readReceiptShortcut(screen),
    ...booking.map((action): ExtraActionItem => ({ ...action, iconInfo: { source: 'ApproveViewReport' } })),
  ];
}

function readReceiptShortcut(screen: LineScreen): ExtraActionItem[] {
  const column = getReceiptsColumn(screen);
  // The shortcut needs both an enabled receipts column and the right to change the line.
  if (!column || !isLineChangable(screen)) return [];
  const label = column.end_user_column_name ?? '';
  const iconInfo = { source: 'SectionHeaderRatioToAmount' } as const;
  // With merging allowed, a line that holds expense 7 still offers to add another. Without merging
  // the same line opens expense 7, and only a line without an expense offers to add one.
  return mayMergeExpenses(screen) || !screen.line.expense_id
    ? [{ title: t('claim.Add') + label, iconInfo, onPress: () => pickExpense(screen) }]
    : [{ title: label + t('claim.info'), iconInfo, onPress: () => openExpense(screen) }];
}

function readBooking(screen: LineScreen): { title: string; onPress: () => unknown }[] {
  const isOrdered = isLineBookingOrdered(screen);
  // An existing order is enough to show the button, even where booking is no longer available.
  if (!isOrdered && !isLineBookingAvailable(screen)) return [];
  // Both titles lead to bookLine, which asks for the status afresh, so a stale title doesn't
  // decide what opens.
  return [{ title: t(isOrdered ? 'Booking.ViewOrder' : 'Booking.Booking'), onPress: () => bookLine(screen) }];
}
