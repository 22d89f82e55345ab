/*
 * Bundles an expense's card props, id and receipt amount. Unless the caller passes `content`, it
 * is built from the master data in the store at the moment of the call, so later store changes
 * don't reach it.
 */
import type { ExpenseRecord } from '@contract/expense';
import { store } from '@/store';
import { getExpenseContainerProps, getExpenseContentProps } from './expenseCards';
import { selectCardMasterData } from './useCardMasterData';

/** What the binding screen is told about its expense. */
export function readBindingParams(
  expense: ExpenseRecord,
  content = getExpenseContentProps(expense, 'receipt_amount', selectCardMasterData(store.getState())),
) {
  const { expense_id, receipt_amount, receipt_currency } = expense;
  return {
    ExpenseProps: { container: getExpenseContainerProps(expense), content },
    ExpenseId: expense_id,
    AmountInfo: { receipt_amount, receipt_currency },
  };
}
