/** An expense, and what its lines have taken of it; both with the sign of their accumulation type. */
import type { ClaimLine, LineExpense } from '@contract/claim';
import { multiplyMoney, roundAmount, addMoney } from '@/common/money';
import { getAccumulationTypeFactor } from '@/common/claim/documentTypes';
import { getLineDocumentColumnsByPath } from '../../facts/document';
import type { ClaimView } from '../../screen/types';

/**
 * Each amount in this file passes through here, so an expense and its lines take their factors
 * from the same accumulation types.
 */
function counted({ store }: ClaimView, amount: unknown, accumulationTypeId: unknown): number {
  return multiplyMoney(amount, getAccumulationTypeFactor(accumulationTypeId, store.baseDataReducer.accumulation_type));
}

export function getExpenseAmount(view: ClaimView, expense: LineExpense): number {
  return roundAmount(counted(view, expense.receipt_amount, expense.accumulation_type_id));
}

/**
 * Each index must be the line's position in claim_line, not in the list passed in, because its
 * columns are looked up by it.
 */
export function getAllocatedAmount(view: ClaimView, lines: readonly { line: ClaimLine; index: number }[]): number {
  return lines.reduce((sum, { line, index }) => {
    const name = line['_DE:itemize_amount_column_name'] ?? '';
    // A line whose named column is missing from its own columns adds nothing, even if it still
    // holds a value there.
    if (!getLineDocumentColumnsByPath(view, 'claim_line', index).hash[name]) return sum;
    return roundAmount(addMoney(sum, counted(view, line[name], line.accumulation_type_id)));
  }, 0);
}
