/** Which claim an import changes, and the edits that put an expense behind its lines. */
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { getLinesOfExpense, type LinePlace } from '@/services/document/lineBindings';
import type { Slot } from '@/services/document/slots';
import type { StoredLine } from '@/store';
import { findLines } from '../../batch/lines';
import { getCustomShares } from '../../customShares';
import type { PoolParams } from '../pool';

export function claimSlotOf({ HeaderImportFlag, LineBindingFlag, ItemizeUpdateFlag }: PoolParams): Slot {
  if (HeaderImportFlag || LineBindingFlag) return 'main';
  return ItemizeUpdateFlag ? 'working' : 'line';
}

const isNumber = (value: unknown) => typeof value === 'number';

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

function ownAmounts({ tax_amount, original_amount, receipt_amount }: DocumentLine): [string, unknown][] {
  const amounts = {
    tax_amount,
    original_amount: [original_amount, receipt_amount].find(isNumber),
    receipt_amount: [receipt_amount, original_amount].find(isNumber),
  };
  return Object.entries(amounts).filter(([, amount]) => isNumber(amount));
}

/**
 * One line takes the expense's amounts. Several claim lines would each take all of them, so they get their own back,
 * and other lines share them. Without an expense the lines have none.
 */
export async function getRebindEdits(
  claim: ClaimHeader,
  lines: readonly LinePlace[],
  expenseId: number | null,
): Promise<ClaimModification[]> {
  const isAllocated = lines.filter(({ path }) => path === 'claim_line').length > 1;
  const edits = lines.flatMap(({ path, index }) => {
    const line = claim[path]?.[index];
    const keepsAmounts = line && expenseId && isAllocated && path === 'claim_line';
    const fields = [['expense_id', expenseId] as const, ...(keepsAmounts ? ownAmounts(line) : [])];
    return fields.map(([name, value]) => ({ path: `${path}/${index}/${name}`, value }));
  });
  return [...edits, ...(await getCustomShares(claim, lines, expenseId))];
}
