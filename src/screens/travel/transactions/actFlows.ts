/** What can be done with card transactions. Those that change them answer whether they did. */
import type { ExpenseRecord } from '@contract/expense';
import { readBindingParams } from '@/components/UIComponent/cards/bindingParams';
import { ExpenseBindingTypeEnum } from '@/components/UIComponent/expense/bindings';
import { t } from '@/i18n';
import { confirm, type Question } from '@/services/alerts';
import { updateInvalidTransactionFlow, withdrawTransactionFlow } from '@/services/api/transactions';
import { getDataById } from '@/services/engine';
import { withBusy } from '@/services/host/hud';
import type { Navigator, ScreenParams } from '@/services/navigation';
import { send } from '@/services/sending';
import { store } from '@/store';
import type { ListedFlow } from './readFlows';

/**
 * The statuses that `mark` can give: `private` obsoletes a transaction, `unused` takes that back.
 */
export const FLOW_STATUS = { unused: 0, private: 2 } as const;

const idsOf = (flows: readonly ListedFlow[]) => flows.map(({ id_val }) => id_val);

/**
 * Reduces the answer of `send` to `done`, the boolean that FlowList passes on to refreshIf.
 */
async function askAndSend(navigator: Navigator, ask: Question, request: () => Promise<unknown>): Promise<boolean> {
  return (await send(navigator, { ask, busy: t('HUD.Sending'), request })).done;
}

export function mark(navigator: Navigator, flows: readonly ListedFlow[], status: number): Promise<boolean> {
  // The target status also chooses the question: 2 asks to obsolete and is shown as destructive,
  // while another value asks to cancel the obsoletion.
  const destructive = status === FLOW_STATUS.private;
  const title = t(destructive ? 'HUD.ConfirmToObsolete' : 'HUD.ConfirmToCancelObsolete');
  return askAndSend(navigator, { title, destructive }, () => updateInvalidTransactionFlow(idsOf(flows), status));
}

export function withdraw(navigator: Navigator, { id_val }: ListedFlow): Promise<boolean> {
  // The request takes a list, so the single id is wrapped in one.
  return askAndSend(navigator, { title: t('HUD.ConfirmToWithdraw') }, () => withdrawTransactionFlow([id_val]));
}

/** The picker sends them, and returns with `RefreshFlag`. */
export function forward(navigator: Navigator, flows: readonly ListedFlow[]): void {
  // A single receiver is picked, and the current user is excluded, so nobody can forward
  // transactions to themselves.
  navigator.push('UserPicker', {
    edit_type: 'transaction_flow_giving',
    flow_id: idsOf(flows),
    title: t('Expense.PickForward'),
    scope: { enabled: 'Y' },
    selected: [],
    MultiFlag: false,
    ExcludeUsers: [store.getState().baseDataReducer.user_data.user_id],
  });
}

export async function importIntoExpense(
  navigator: Navigator,
  { Root, expenseCurrency }: ScreenParams<'TransactionFlowManager'>,
  flows: readonly ListedFlow[],
): Promise<void> {
  // One differing currency is enough to ask, and the question comes once for the whole selection:
  // with an expense in CNY, flows in CNY and USD ask once. A flow without a currency also differs
  // from CNY.
  const differs = flows.some(({ transaction_currency }) => transaction_currency !== expenseCurrency);
  if (differs && !(await confirm({ title: t('TransactionFlow.CurrencyDiffConfirm') }))) return;
  // Hands over the whole records, not just their ids, and sends nothing to the server. `Root`
  // names the screen that receives them.
  navigator.handBack(Root, { selected_transaction_flow_list: flows });
}

export async function openBinding(navigator: Navigator, expenseId: number): Promise<void> {
  const expense = await withBusy(getDataById<ExpenseRecord>('expense', expenseId));
  // The user may have left while the expense was loading, and the binding screen must not open on
  // top of another one.
  if (!expense || !navigator.isFocused()) return;
  // The two settings after the spread override what the expense yields: the screen offers
  // transaction flows only, and only for viewing.
  navigator.push('ExpenseBindingManager', {
    ...readBindingParams(expense),
    AvailableBindingTypes: [ExpenseBindingTypeEnum.TransactionFlow],
    ViewOnlyFlag: true,
  });
}
