/** Turns expense records into lines without a visit to the expense pool. */
import type { ExpenseRecord } from '@contract/expense';
import { sameId } from '@/common/json';
import { t } from '@/i18n';
import { fetchExpense } from '@/services/api/expenses';
import { forgetTypedExpenses, getExpenseModification } from '@/services/document/expenses';
import { _HandleError_, _NetworkError_, kindOf, messageOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { readPickedList } from '@/services/host/pickers';
import { editClaim } from '../../bridge/edit';
import { isReceiptImportAvailable } from '../../facts/imports';
import type { ClaimScreen } from '../../screen/types';

/**
 * A failed edit is reported here and not thrown again, so callers cannot tell it from a success.
 * An empty list returns before anything is touched.
 */
export async function importRelatedExpenses(screen: ClaimScreen, records: readonly ExpenseRecord[]): Promise<void> {
  if (records.length === 0) return;
  forgetTypedExpenses(screen.claim);
  try {
    // The edits are worked out inside the callback, from the claim that `editClaim` passes in, so
    // they fit its state at that moment.
    await withBusy(
      editClaim(screen, (claim) => getExpenseModification(claim, records)),
      t('HUD.Importing'),
    );
  } catch (failure) {
    // A failure of kind 'other' shows its own message; the remaining kinds are left to
    // `_NetworkError_`.
    if (kindOf(failure) === 'other') _HandleError_(messageOf(failure));
    else _NetworkError_(failure);
  }
}

function fetchPendingExpenses(): Promise<ExpenseRecord[]> {
  return fetchExpense('pending', 'false', null);
}

/** Takes the host's answer with the ids of the records that were picked or captured. */
export async function importPickedExpenses(screen: ClaimScreen, answer: string): Promise<void> {
  const ids = readPickedList(answer);
  if (ids.length === 0) return;
  // The host answers with ids alone, so the records are fetched and matched. Ids that are no
  // longer pending drop out silently as long as one is left. A failed fetch rejects to the caller.
  const pending = await withBusy(fetchPendingExpenses());
  const picked = pending.filter(({ expense_id }) => ids.some((id) => sameId(id, expense_id)));
  if (picked.length === 0) return _HandleError_(t('MSG.NoAvailableData'));
  await importRelatedExpenses(screen, picked);
}

/** After documents were linked: brings in the pending records that were made for them. */
export async function autoImportExpenses(screen: ClaimScreen, documentNumbers: readonly string[]): Promise<void> {
  if (documentNumbers.length === 0 || !isReceiptImportAvailable(screen)) return;
  // There is no busy display here, and a failed fetch rejects to the caller. When no record
  // matches, nothing is said: the empty list ends in `importRelatedExpenses`.
  const pending = await fetchPendingExpenses();
  await importRelatedExpenses(
    screen,
    pending.filter(({ link_document_num }) => documentNumbers.some((number) => number === link_document_num)),
  );
}
