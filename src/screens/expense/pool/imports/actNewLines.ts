/** Records become the lines of a new claim or of the open one. Each way answers whether it has left the pool. */
import type { ExpenseRecord } from '@contract/expense';
import { isYes } from '@/common/json';
import { getExpenseModification } from '@/services/document/expenses';
import { importIntoNewClaim } from '@/services/document/importing';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { getPreferences } from '@/services/preferences';
import { fetchRecord } from '../../fetchRecord';
import { idsOf, Root, type ListedExpense, type Pool } from '../pool';
import { requestGrouping } from '../records/actRecords';
import { mergeRecords, runImport } from './steps';

type Records = readonly ListedExpense[];

/**
 * The records travel as one string of ids joined by commas, and the answer is that of
 * importIntoNewClaim.
 */
export function startClaim(
  { navigator, params: { PurchaseInvoiceFlag = false } }: Pool,
  records: Records,
): Promise<boolean> {
  return importIntoNewClaim(navigator, {
    source: 'receipts',
    // Both sides are booleans, so a form without an invoice_source counts as not purchase and is
    // taken when the flag is missing.
    takes: ({ invoice_source }) => (invoice_source === 'purchase') === PurchaseInvoiceFlag,
    createProps: { expense_ids: idsOf(records).join(',') },
    Root,
  });
}

function appendLines({ params }: Pool, records: readonly ExpenseRecord[]): Promise<boolean> {
  // The edits are a function of the claim, so they are worked out from the claim handed over when
  // the import runs.
  return runImport(params, (claim) => getExpenseModification(claim, records), ['main']);
}

export async function importEach(pool: Pool, records: Records): Promise<boolean> {
  const { navigator, params } = pool;
  // Nothing has been opened or closed yet, so after a failure the user is still in the pool with
  // the same records.
  if (!(await appendLines(pool, records))) return false;
  // The quick look is pushed on top of the pool, which therefore stays underneath and can be
  // returned to.
  if (isYes(getPreferences()['enable_individual_expense_quick_look']))
    navigator.push('ExpenseImportQuickLook', { expenseIds: idsOf(records), Root: params.Root ?? navigator.topClaim() });
  else navigator.goBack();
  return true;
}

export async function importAsOne(pool: Pool, records: Records): Promise<boolean> {
  // No refresh here, unlike below: without a merged id there is no new record to show, and
  // mergeRecords has already told of the failure.
  const { answer: mergedId } = await mergeRecords(pool.navigator, () => requestGrouping(pool.params, records));
  if (!mergedId) return false;
  const merged = await withBusy(fetchRecord(mergedId)).catch(_NetworkError_);
  // Without the merged record there is nothing to append, so a failed read ends like a failed
  // import.
  const imported = merged ? await appendLines(pool, [merged]) : false;
  if (imported) pool.navigator.goBack();
  // The picked records are gone all the same; the merged one is there to be picked instead.
  else pool.refresh();
  return imported;
}
