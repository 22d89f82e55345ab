import { pageOf } from '@/services/api/answers';
import { fetchPagingErrorExpense } from '@/services/api/expenses';
import type { ListedExpense, PoolParams } from '../pool';
import { readRecords } from '../records/readRecords';
import { purchaseField } from './readQuery';

const ALL_UNUSABLE = { page_num: 1, page_size: 1000, status: 'error', giving: 'false' };

/** The records that are being recognised or verified, or have failed at it. */
export async function fetchUnusable(params: Pick<PoolParams, 'PurchaseInvoiceFlag'>): Promise<ListedExpense[]> {
  return readRecords(pageOf(await fetchPagingErrorExpense({ ...ALL_UNUSABLE, ...purchaseField(params) })).rows);
}
