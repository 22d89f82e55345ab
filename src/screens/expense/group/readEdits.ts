import type { ClaimHeader, LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { getRelatedLines } from '@/common/claim/allocation';
import type { StoredLine } from '@/store';
import { evenAllocation } from '../allocation/edits';

const binding = (index: number, value: number | null, path: LinePath = 'claim_line') => ({
  path: `${path}/${index}/expense_id`,
  value,
});

/** The old record's lines share the new one evenly. When it has none, the edited line takes the new one. */
export function getReplacementEdits(
  claim: ClaimHeader,
  oldId: number | undefined,
  newId: number | null,
  edited: StoredLine,
): ClaimModification[] {
  const bound = getRelatedLines(claim, oldId).filter(({ line }) => line.internal_type !== 'advance');
  if (bound.length === 0) return edited.index === undefined ? [] : [binding(edited.index, newId, edited.path)];
  return [...bound.map(({ index }) => binding(index, newId)), ...(newId ? evenAllocation(newId) : [])];
}
