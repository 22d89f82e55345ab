import type { ClaimHeader } from '@contract/claim';
import type { InvoiceStatus } from '@contract/expense';
import { fetchPagingExpense } from '@/services/api/expenses';
import { isFree } from '@/services/document/expenses';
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
  const found = readRecords(await fetchPagingExpense({ expense_id: idsOf(records) }));
  return found.filter((record) => !UNUSABLE.includes(record.invoice_status) && isFree(record, claim?.document_id));
}
