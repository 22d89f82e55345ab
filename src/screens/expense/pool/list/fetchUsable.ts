import type { ClaimHeader } from '@contract/claim';
import { sameId } from '@/common/json';
import { fetchPagingExpense } from '@/services/api/expenses';
import { store } from '@/store';
import { idsOf, type ListedExpense } from '../pool';
import { readRecords } from '../records/readRecords';

/** Those of the records that the user can still pick, as they are now: not deleted, forwarded, or on another document. */
export async function fetchUsable(
  records: readonly ListedExpense[],
  claim: ClaimHeader | undefined,
): Promise<ListedExpense[]> {
  const { user_id } = store.getState().baseDataReducer.user_data;
  const found = readRecords(await fetchPagingExpense({ expense_id: idsOf(records) }));
  return found.filter(
    ({ document_id, created_by }) =>
      (!document_id || sameId(document_id, claim?.document_id)) && (!created_by || sameId(created_by, user_id)),
  );
}
