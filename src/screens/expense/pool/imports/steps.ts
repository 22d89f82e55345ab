/** The steps that imports share. Each shows its own failure, and then answers nothing. */
import { t } from '@/i18n';
import type { groupExpense } from '@/services/api/expenses';
import type { DocumentEdit } from '@/services/document/editing';
import { forgetTypedExpenses } from '@/services/document/expenses';
import { importIntoDocument } from '@/services/document/importing';
import { readSlot } from '@/services/document/slots';
import { refusal } from '@/services/failures';
import { send, type Sender, type Sending } from '@/services/sending';
import type { PoolParams } from '../pool';
import { claimSlotOf } from './readEdits';

/** Runs edits on the claim that the pool was opened from. Answers whether they were written. */
export function runImport(
  params: PoolParams,
  edits: DocumentEdit['edits'],
  into: DocumentEdit['into'],
  tell?: (failure: unknown) => void,
): Promise<boolean> {
  const place = claimSlotOf(params);
  forgetTypedExpenses(readSlot(place).claim);
  return importIntoDocument({ place, edits, into }, tell);
}

/** The id of the record that the server has made of several. */
export async function mergeRecords(
  from: Sender,
  merge: () => ReturnType<typeof groupExpense>,
  tell?: Sending<unknown, never>['tell'],
): Promise<number | undefined> {
  async function request() {
    const mergedId = (await merge()).data?.data?.expense_id;
    if (!mergedId) throw refusal(t('MSG.ServerError'));
    return mergedId;
  }
  return (await send(from, { busy: t('HUD.Sending'), request, failureTitle: t('Expense.GroupFailed'), tell })).answer;
}
