/** Turns expense records into lines without a visit to the expense pool. */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { asList, asRecords, isYes, sameId } from '@/common/json';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { fetchExpense } from '@/services/api/expenses';
import { clearDataData } from '@/services/engine';
import { withBusy } from '@/services/host/hud';
import { editClaim } from '../../bridge/edit';
import { isReceiptImportAvailable } from '../../facts/imports';
import type { ClaimScreen } from '../../screen/types';
import { getIdsInUse } from './actSources';

/** A line for each record that the claim doesn't hold yet. */
function getExpenseModification(claim: ClaimHeader, records: readonly ExpenseRecord[]): ClaimModification[] {
  const inUse = getIdsInUse({ claim }, 'expense_id');
  return records
    .filter(({ expense_id }) => expense_id && !inUse.includes(expense_id))
    .flatMap(({ expense_id, auto_itemize, items }) => {
      const append = { path: 'claim_line/__NEXT__/expense_id', value: expense_id };
      const split = { path: 'claim_line/__LAST__/_DE:try_auto_split', value: Date.now() };
      return isYes(auto_itemize) && asList(items).length > 0 ? [append, split] : [append];
    });
}

export async function importRelatedExpenses(screen: ClaimScreen, records: readonly ExpenseRecord[]): Promise<void> {
  if (records.length === 0) return;
  // The engine must see records that are newer than its cache.
  clearDataData(`typed_expense:${screen.claim.header_type_id ?? 0}`);
  try {
    await withBusy(
      editClaim(screen, (claim) => getExpenseModification(claim, records)),
      t('HUD.Importing'),
    );
  } catch (failure) {
    _HandleError_(failure instanceof Error ? failure.message : String(failure));
  }
}

async function fetchPendingExpenses(): Promise<ExpenseRecord[]> {
  return asRecords<ExpenseRecord>((await fetchExpense('pending', 'false')).data);
}

/** Takes the host's answer with the ids of the records that were picked or captured. */
export async function importPickedExpenses(screen: ClaimScreen, answer: string): Promise<void> {
  const ids = asList(answer);
  if (ids.length === 0) return;
  const pending = await withBusy(fetchPendingExpenses());
  await importRelatedExpenses(
    screen,
    pending.filter(({ expense_id }) => ids.some((id) => sameId(id, expense_id))),
  );
}

/** After documents were linked: brings in the pending records that were made for them. */
export async function autoImportExpenses(screen: ClaimScreen, documentNumbers: readonly string[]): Promise<void> {
  if (documentNumbers.length === 0 || !isReceiptImportAvailable(screen)) return;
  const pending = await fetchPendingExpenses().catch(() => []);
  await importRelatedExpenses(
    screen,
    pending.filter(({ link_document_num }) => documentNumbers.some((number) => number === link_document_num)),
  );
}
