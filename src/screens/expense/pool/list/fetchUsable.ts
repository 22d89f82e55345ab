import type { ClaimHeader } from '@contract/claim';
import type { InvoiceStatus } from '@contract/expense';
import { sameId } from '@/common/json';
import { fetchPagingExpense } from '@/services/api/expenses';
import { store } from '@/store';
import { idsOf, type ListedExpense } from '../pool';
import { readRecords } from '../records/readRecords';

/** Being recognised or verified, or failed at it. */
const UNUSABLE: readonly (InvoiceStatus | undefined)[] = ['R', 'C', 'U', 'F'];

/**
 * Those of the records that the user can still pick, as they are now: not deleted, forwarded, on another document, or
 * waiting for their invoice.
 */
export async function fetchUsable(
  records: readonly ListedExpense[],
  claim: ClaimHeader | undefined,
): Promise<ListedExpense[]> {
  const { user_id } = store.getState().baseDataReducer.user_data;
  const found = readRecords(await fetchPagingExpense({ expense_id: idsOf(records) }));
  return found.filter(
    ({ document_id, created_by, invoice_status }) =>
      !UNUSABLE.includes(invoice_status) &&
      (!document_id || sameId(document_id, claim?.document_id)) &&
      (!created_by || sameId(created_by, user_id)),
  );
}
