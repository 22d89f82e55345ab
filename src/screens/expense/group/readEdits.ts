import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { getLinesOfExpense, type LinePlace } from '@/services/document/lineBindings';
import type { StoredLine } from '@/store';
import { evenAllocation } from '../allocation/edits';
import { getCustomShares } from '../customShares';

/** The old record's lines take the new one and share it: claim lines evenly. When it has none, the edited line takes it. */
export async function getReplacementEdits(
  claim: ClaimHeader,
  oldId: number | undefined,
  newId: number | null,
  { path: editedPath = 'claim_line', index: editedIndex }: StoredLine,
): Promise<ClaimModification[]> {
  const binding = ({ path, index }: LinePlace) => ({ path: `${path}/${index}/expense_id`, value: newId });
  const bound = getLinesOfExpense(claim, oldId);
  if (bound.length === 0) return editedIndex === undefined ? [] : [binding({ path: editedPath, index: editedIndex })];
  const isShared = bound.some(({ path }) => path === 'claim_line');
  return [
    ...bound.map(binding),
    ...(newId && isShared ? evenAllocation(newId) : []),
    ...(await getCustomShares(claim, bound, newId)),
  ];
}
