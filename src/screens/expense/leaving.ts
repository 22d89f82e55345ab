/** The ways out of the screens that show one record of the pool. */
import { t, type TextKey } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { deleteExpense } from '@/services/api/expenses';
import type { Navigator } from '@/services/navigation';
import type { ReceiptDetailParams } from '@/services/navigation/params/expense';
import { send } from '@/services/sending';

interface RecordScreen {
  navigator: Navigator;
  params: Pick<ReceiptDetailParams, 'Root'>;
}

/**
 * With a Root, that screen receives the flag. Without one this is a plain step back, and the flag
 * goes nowhere.
 */
export function leaveRecord({ navigator, params: { Root } }: RecordScreen, ExpenseRefreshFlag: boolean): void {
  if (Root) navigator.handBack(Root, { ExpenseRefreshFlag });
  else navigator.goBack();
}

export async function deleteRecord(
  screen: RecordScreen,
  expense_id: number | undefined,
  question: TextKey = 'HUD.ConfirmToDelete',
): Promise<void> {
  // Stops before any question is asked. An id of 0 counts as missing, just like undefined.
  if (!expense_id) return _HandleError_(t('MSG.NoAvailableData'));
  const { done } = await send(screen.navigator, {
    ask: { title: t(question), confirmText: t('button.delete'), destructive: true },
    busy: t('HUD.Deleting'),
    request: () => deleteExpense(expense_id),
  });
  // The screen stays open unless `send` reports that it is done. On success the flag is true,
  // since the list behind still holds the deleted record.
  if (done) leaveRecord(screen, true);
}
