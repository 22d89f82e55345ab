/** The steps that imports share. Each shows its own failure. */
import { t } from '@/i18n';
import { unreadable } from '@/services/api/answers';
import type { groupExpense } from '@/services/api/expenses';
import type { DocumentEdit } from '@/services/document/editing';
import { forgetTypedExpenses } from '@/services/document/expenses';
import { importIntoDocument } from '@/services/document/importing';
import { readSlot } from '@/services/document/slots';
import { send, type Sender, type Sending, type Sent } from '@/services/sending';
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

/** Answers with the id of the record that the server has made of several. */
export function mergeRecords(
  from: Sender,
  merge: () => ReturnType<typeof groupExpense>,
  tell?: Sending<unknown, never>['tell'],
): Promise<Sent<number>> {
  async function request() {
    const mergedId = (await merge()).data?.data?.expense_id;
    // They have been merged all the same, so this is no refusal.
    if (!mergedId) throw unreadable();
    return mergedId;
  }
  return send(from, { busy: t('HUD.Sending'), request, failureTitle: t('Expense.GroupFailed'), tell });
}
