/** What is done with records on the server. After a failure the selection stays, to be tried again. */
import type { Id } from '@contract/base';
import { t } from '@/i18n';
import {
  deleteBatchExpense,
  givingExpense,
  groupExpense,
  groupPurchaseInvoice,
  refundExpense,
  withdrawExpense,
} from '@/services/api/expenses';
import { send, type Sending } from '@/services/sending';
import { store } from '@/store';
import { idsOf, Root, type ListedExpense, type Pool, type PoolParams } from '../pool';
import { getCommonTags } from './readSelection';

type Records = readonly ListedExpense[];
/**
 * The actions that take only these two can also be started outside the pool, as
 * PendingInvoiceScreen does with its own reload.
 */
type List = Pick<Pool, 'navigator' | 'refresh'>;

/**
 * The shared path of the actions that send something themselves. The list is refreshed only once
 * send reports the request as done; otherwise it is left as it is.
 */
async function change(list: List, sending: Sending<unknown, never>): Promise<void> {
  if ((await send(list.navigator, sending)).done) list.refresh();
}

/**
 * Sends at once, without a question, busy text or refresh. A caller has to add these, as
 * groupRecords does.
 */
export function requestGrouping({ PurchaseInvoiceFlag }: PoolParams, records: Records) {
  return (PurchaseInvoiceFlag ? groupPurchaseInvoice : groupExpense)(idsOf(records));
}

export function groupRecords(pool: Pool, records: Records): Promise<void> {
  return change(pool, {
    ask: { title: t('Expense.ConfirmToGroup') },
    busy: t('HUD.Sending'),
    // The request is passed as a function, so nothing goes out until send calls it.
    request: () => requestGrouping(pool.params, records),
    failureTitle: t('Expense.GroupFailed'),
  });
}

export function refundRecords(list: List, records: Records): Promise<void> {
  const ask = { title: t('button.refund') };
  return change(list, { ask, busy: t('HUD.Sending'), request: () => refundExpense(idsOf(records)) });
}

export function deleteRecords(list: List, records: Records): Promise<void> {
  const ask = {
    title: t('HUD.ConfirmToDelete'),
    // Some may have been picked in an earlier search and not show now.
    message: t('component.Selected') + records.length,
    confirmText: t('button.delete'),
    destructive: true,
  };
  // The number in the question and the ids in the request come from the same records, so what the
  // user confirms is what is sent.
  return change(list, { ask, busy: t('HUD.Deleting'), request: () => deleteBatchExpense(idsOf(records)) });
}

export function withdrawRecord(list: List, { expense_id }: ListedExpense): Promise<void> {
  const ask = { title: t('HUD.ConfirmToWithdraw') };
  // The service takes a list of ids, so the single one is wrapped.
  return change(list, { ask, busy: t('HUD.Withdrawing'), request: () => withdrawExpense([expense_id]) });
}

/** The picker asks and forwards by itself. */
export function pickReceiver({ navigator }: Pool, records: Records): void {
  const { user_id } = store.getState().baseDataReducer.user_data;
  // The user is excluded from the choice of receivers; while no user_id is known, nobody is. The
  // ids go along because the picker does the forwarding, so no refresh is started from here.
  navigator.push('UserPicker', {
    selected: [],
    scope: { enabled: 'Y' },
    title: t('Expense.PickForward'),
    edit_type: 'receipt_giving',
    expense_ids: idsOf(records),
    MultiFlag: false,
    ExcludeUsers: user_id ? [user_id] : [],
  });
}

/** For a receiver whom the host has picked. */
export function forwardRecords(list: List, records: Records, receiver: Id): Promise<void> {
  // No question is passed here, unlike in the other changes.
  return change(list, { busy: t('HUD.Sending'), request: () => givingExpense(idsOf(records), receiver) });
}

export function editGroupTags({ navigator }: Pool, records: Records): void {
  // Only tags that all the records carry start as selected: with {1, 2} and {2, 3} that is 2
  // alone.
  navigator.push('ExpenseGroupTagEdit', { expenseIds: idsOf(records), selected: getCommonTags(records), Root });
}
