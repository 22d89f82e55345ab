/** The ways out of the screens that show one record of the pool. */
import { t, type TextKey } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { deleteExpense } from '@/services/api/expenses';
import { isOfMissing, mayHaveArrived, outdated } from '@/services/failures';
import type { Navigator } from '@/services/navigation';
import type { ReceiptDetailParams } from '@/services/navigation/params/expense';
import { send } from '@/services/sending';

interface RecordScreen {
  navigator: Navigator;
  params: Pick<ReceiptDetailParams, 'Root'>;
}

export function leaveRecord({ navigator, params: { Root } }: RecordScreen, ExpenseRefreshFlag: boolean): void {
  if (Root) navigator.handBack(Root, { ExpenseRefreshFlag });
  else navigator.goBack();
}

/** It may have been deleted, but what it held may also be in another record by now. */
function explainMissing(failure: unknown): never {
  if (isOfMissing(failure)) throw outdated(t('Receipt.gone'));
  throw failure;
}

/** Answers whether the server may have deleted the record without saying so: the pool must then be read again. */
export async function deleteRecord(
  screen: RecordScreen,
  expense_id: number | undefined,
  question: TextKey = 'HUD.ConfirmToDelete',
): Promise<boolean> {
  if (!expense_id) {
    _HandleError_(t('MSG.NoAvailableData'));
    return false;
  }
  const { done, failure } = await send(screen.navigator, {
    ask: { title: t(question), confirmText: t('button.delete'), destructive: true },
    busy: t('HUD.Deleting'),
    request: () => deleteExpense(expense_id).catch(explainMissing),
  });
  if (done) leaveRecord(screen, true);
  return mayHaveArrived(failure);
}
