/** What is done with records on the server. After a failure the selection stays, to be tried again. */
import type { Id } from '@contract/base';
import { t, type TextKey } from '@/i18n';
import { confirm, type Question } from '@/services/alerts';
import {
  deleteBatchExpense,
  givingExpense,
  groupExpense,
  groupPurchaseInvoice,
  refundExpense,
  withdrawExpense,
} from '@/services/api/expenses';
import { _NetworkError_, _NetworkErrorWithTitle_, ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { store } from '@/store';
import { idsOf, Root, type ListedExpense, type Pool, type PoolParams } from '../pool';
import { getCommonTags } from './readSelection';

type Records = readonly ListedExpense[];
interface List extends Pick<Pool, 'refresh'> {
  /** The list loads again after any answer that is no refusal, and not only after a 200. */
  anyStatus?: boolean;
}

const OK = 200;

async function send(list: List, request: Promise<{ status: number }>, busy: TextKey, show = _NetworkError_) {
  try {
    const { status } = ensureAccepted(await withBusy(request, t(busy)));
    if (status === OK || list.anyStatus) list.refresh();
  } catch (failure) {
    show(failure);
  }
}

export function showGroupFailure(failure: unknown): void {
  _NetworkErrorWithTitle_(t('Expense.GroupFailed'), failure);
}

export function requestGrouping({ PurchaseInvoiceFlag }: PoolParams, records: Records) {
  return (PurchaseInvoiceFlag ? groupPurchaseInvoice : groupExpense)(idsOf(records));
}

export async function groupRecords(pool: Pool, records: Records): Promise<void> {
  if (!(await confirm({ title: t('Expense.ConfirmToGroup') }))) return;
  await send(pool, requestGrouping(pool.params, records), 'HUD.Sending', showGroupFailure);
}

export async function refundRecords(list: List, records: Records): Promise<void> {
  if (await confirm({ title: t('button.refund') })) await send(list, refundExpense(idsOf(records)), 'HUD.Sending');
}

export async function deleteRecords(list: List, records: Records): Promise<void> {
  const question: Question = { title: t('HUD.ConfirmToDelete'), confirmText: t('button.delete'), destructive: true };
  if (await confirm(question)) await send(list, deleteBatchExpense(idsOf(records)), 'HUD.Deleting');
}

export async function withdrawRecord(list: List, { expense_id }: ListedExpense): Promise<void> {
  if (!(await confirm({ title: t('HUD.ConfirmToWithdraw') }))) return;
  await send(list, withdrawExpense([expense_id]), 'HUD.Withdrawing');
}

/** The picker asks and forwards by itself. */
export function pickReceiver({ navigator }: Pool, records: Records): void {
  const { user_id } = store.getState().baseDataReducer.user_data;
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
  return send(list, givingExpense(idsOf(records), receiver), 'HUD.Sending');
}

export function editGroupTags({ navigator }: Pool, records: Records): void {
  navigator.push('ExpenseGroupTagEdit', { expenseIds: idsOf(records), selected: getCommonTags(records), Root });
}
