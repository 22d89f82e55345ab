/** Which claim an import changes, and which of its lines. */
import type { ClaimHeader } from '@contract/claim';
import { getLinesOfExpense, type LinePlace } from '@/services/document/lineBindings';
import type { Slot } from '@/services/document/slots';
import type { StoredLine } from '@/store';
import { findLines } from '../../batch/lines';
import type { PoolParams } from '../pool';

export function claimSlotOf({ HeaderImportFlag, LineBindingFlag, ItemizeUpdateFlag }: PoolParams): Slot {
  if (HeaderImportFlag || LineBindingFlag) return 'main';
  return ItemizeUpdateFlag ? 'working' : 'line';
}

/** The lines that will share the expense. */
export function getBoundLines(
  claim: ClaimHeader,
  { LineBindingFlag, ItemizeUpdateFlag, lineIndexList = [], lineIds, lineExpenseId }: PoolParams,
  { path: editedPath = 'claim_line', index: editedIndex }: StoredLine,
): readonly LinePlace[] {
  if (LineBindingFlag) {
    const picked = lineIds ? findLines(claim, lineIds).map(({ index }) => index) : lineIndexList;
    return picked.map((index) => ({ path: 'claim_line', index }));
  }
  const sharing = getLinesOfExpense(claim, lineExpenseId);
  // While an expense is allocated, the edited line may be any line that was opened earlier.
  if (sharing.length > 1 || ItemizeUpdateFlag) return sharing;
  return editedIndex === undefined ? [] : [{ path: editedPath, index: editedIndex }];
}
