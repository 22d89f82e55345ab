/** Records become the lines of a new claim or of the open one. Each way answers whether it has left the pool. */
import type { ExpenseRecord } from '@contract/expense';
import { asRecords, isYes } from '@/common/json';
import { t } from '@/i18n';
import { fetchAvailableHeaderTypes } from '@/services/api/documents';
import { fetchPagingExpense } from '@/services/api/expenses';
import { getExpenseModification } from '@/services/document/expenses';
import { writeMain } from '@/services/document/slots';
import { _HandleError_, _NetworkError_, ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { getPreferences } from '@/services/preferences';
import { store } from '@/store';
import { idsOf, Root, type ListedExpense, type Pool } from '../pool';
import { requestGrouping } from '../records/actRecords';
import { mergeRecords, runImport } from './steps';

type Records = readonly ListedExpense[];

/** The document types that take the receipts of this pool, in the server's order. */
async function fetchTypeIds(purchase = false): Promise<number[]> {
  const { data: offered } = ensureAccepted(await fetchAvailableHeaderTypes('receipts'));
  const { hash } = store.getState().globalConfigReducer.global_header_types;
  return asRecords(offered)
    .map(({ type_id }) => type_id)
    .filter((id) => {
      const type = hash[id];
      return type && !isYes(type.disable_line_addition) && (type.invoice_source === 'purchase') === purchase;
    });
}

export async function startClaim({ navigator, params }: Pool, records: Records): Promise<boolean> {
  const types = await withBusy(fetchTypeIds(params.PurchaseInvoiceFlag), t('HUD.Processing')).catch(_NetworkError_);
  if (types?.length === 0) _HandleError_(t('MSG.NoAvailableDocumentType'));
  if (!types?.length || !navigator.isFocused()) return false;
  const start = { createProps: JSON.stringify({ expense_ids: idsOf(records).join(',') }), Root } as const;
  if (types.length > 1) navigator.push('HeaderTypePicker', { ...start, types });
  else navigator.push('ClaimMain', { ...start, headerTypeId: types[0], CreateNewFlag: true, GoBackFlag: true });
  return true;
}

function appendLines({ params }: Pool, records: readonly ExpenseRecord[]): Promise<boolean> {
  return runImport(params, (claim) => getExpenseModification(claim, records), writeMain);
}

export async function importEach(pool: Pool, records: Records): Promise<boolean> {
  const { navigator, params } = pool;
  if (!(await appendLines(pool, records))) return false;
  if (isYes(getPreferences().enable_individual_expense_quick_look))
    navigator.push('ExpenseImportQuickLook', { expenseIds: idsOf(records), Root: params.Root ?? 'ClaimMain' });
  else navigator.goBack();
  return true;
}

async function fetchMerged(id: number): Promise<ExpenseRecord[]> {
  const records = asRecords(ensureAccepted(await fetchPagingExpense({ expense_id: [id] })).data?.data);
  if (records.length === 0) throw new Error(t('MSG.ServerError'));
  return records;
}

export async function importAsOne(pool: Pool, records: Records): Promise<boolean> {
  const mergedId = await mergeRecords(requestGrouping(pool.params, records));
  if (!mergedId) return false;
  const merged = await withBusy(fetchMerged(mergedId)).catch(_NetworkError_);
  const imported = merged ? await appendLines(pool, merged) : false;
  if (imported) pool.navigator.goBack();
  // The picked records are gone all the same; the merged one is there to be picked instead.
  else pool.refresh();
  return imported;
}
