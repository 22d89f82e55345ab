/*
 * Builds the edits that move a claim's lines from a replaced record to its successor, or to none.
 * Claim lines get the new id and one even allocation between them, while lines on other paths go
 * through the binding edits.
 */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { getLinesOfExpense, type LinePlace } from '@/services/document/lineBindings';
import type { StoredLine } from '@/store';
import { evenAllocation } from '../allocation/edits';
import { getBindingEdits } from '../bindingEdits';

/** The old record's lines take the new one, which claim lines share evenly. When it has none, the edited line takes it. */
export function getReplacementEdits(
  claim: ClaimHeader,
  oldId: number | undefined,
  expense: ExpenseRecord | null,
  { path: editedPath = 'claim_line', index: editedIndex }: StoredLine,
): ClaimModification[] {
  // Null unbinds: the claim lines get it as their value, and no allocation follows.
  const newId = expense?.expense_id ?? null;
  const bound = getLinesOfExpense(claim, oldId);
  // The index alone tells whether there is an edited line, as the path has a default: index 3
  // without a path means claim_line/3.
  if (bound.length === 0 && editedIndex !== undefined)
    return getBindingEdits(claim, [{ path: editedPath, index: editedIndex }], expense);
  const isClaimLine = ({ path }: LinePlace) => path === 'claim_line';
  const claimLines = bound.filter(isClaimLine);
  const others = bound.filter((place) => !isClaimLine(place));
  return [
    ...claimLines.map(({ path, index }) => ({ path: `${path}/${index}/expense_id`, value: newId })),
    ...(newId && claimLines.length > 0 ? evenAllocation(newId) : []),
    ...getBindingEdits(claim, others, expense),
  ];
}
