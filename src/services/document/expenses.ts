/** How expense records become lines of a claim. */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { asList, isYes, sameId } from '@/common/json';
import { clearDataData } from '../engine';
import { getIdsInUse } from './lineBindings';

/** Makes the engine read expenses afresh, as the claim's document type sees them. */
export function forgetTypedExpenses(claim: ClaimHeader | undefined): void {
  clearDataData(`typed_expense:${claim?.header_type_id ?? 0}`);
}

/** A line for each record that the claim doesn't hold yet. */
export function getExpenseModification(claim: ClaimHeader, records: readonly ExpenseRecord[]): ClaimModification[] {
  const held = getIdsInUse(claim, 'expense_id');
  return records
    .filter(({ expense_id }) => expense_id && !held.some((id) => sameId(id, expense_id)))
    .flatMap(({ expense_id, auto_itemize, items }) => {
      const append = { path: 'claim_line/__NEXT__/expense_id', value: expense_id };
      const split = { path: 'claim_line/__LAST__/_DE:try_auto_split', value: Date.now() };
      return isYes(auto_itemize) && asList(items).length > 0 ? [append, split] : [append];
    });
}
