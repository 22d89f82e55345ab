/** The steps that imports share. Each shows its own failure, and then answers nothing. */
import { t } from '@/i18n';
import type { groupExpense } from '@/services/api/expenses';
import type { DocumentEdit } from '@/services/document/editing';
import { forgetTypedExpenses } from '@/services/document/expenses';
import { importIntoDocument } from '@/services/document/importing';
import { readSlot } from '@/services/document/slots';
import { ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { PoolParams } from '../pool';
import { showGroupFailure } from '../records/actRecords';
import { claimSlotOf } from './readEdits';

/** Runs edits on the claim that the pool was opened from. Answers whether they were written. */
export function runImport(
  params: PoolParams,
  edits: DocumentEdit['edits'],
  write: DocumentEdit['write'],
): Promise<boolean> {
  const from = claimSlotOf(params);
  forgetTypedExpenses(readSlot(from).claim);
  return importIntoDocument({ from, edits, write });
}

/** The id of the record that the server has made of several. */
export async function mergeRecords(
  request: ReturnType<typeof groupExpense>,
  showFailure = showGroupFailure,
): Promise<number | undefined> {
  try {
    const mergedId = ensureAccepted(await withBusy(request, t('HUD.Sending'))).data?.data?.expense_id;
    if (!mergedId) throw new Error(t('MSG.ServerError'));
    return mergedId;
  } catch (failure) {
    showFailure(failure);
    return undefined;
  }
}
