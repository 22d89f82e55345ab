/** Which claim an import changes, and the edits that put an expense behind its lines. */
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { Slot } from '@/services/document/slots';
import { findLines } from '../../batch/lines';
import type { PoolParams } from '../pool';

export function claimSlotOf({ HeaderImportFlag, LineBindingFlag, ItemizeUpdateFlag }: PoolParams): Slot {
  if (HeaderImportFlag || LineBindingFlag) return 'main';
  return ItemizeUpdateFlag ? 'working' : 'line';
}

const isNumber = (value: unknown) => typeof value === 'number';

/** The indexes of the lines that will share the expense. */
export function getBoundLines(claim: ClaimHeader, params: PoolParams, editedIndex?: number): readonly number[] {
  const { LineBindingFlag, ItemizeUpdateFlag, lineIndexList = [], lineIds, lineExpenseId } = params;
  if (LineBindingFlag) return lineIds ? findLines(claim, lineIds).map(({ index }) => index) : lineIndexList;
  const sharing = (claim.claim_line ?? []).flatMap((line, index) =>
    isNumber(lineExpenseId) && line.expense_id === lineExpenseId && line.internal_type !== 'advance' ? [index] : [],
  );
  // While an expense is allocated, the edited line may be any line that was opened earlier.
  if (sharing.length > 1 || (ItemizeUpdateFlag && sharing.length === 1)) return sharing;
  return editedIndex === undefined ? [] : [editedIndex];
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
 * One line takes the expense's amounts. Several would each take all of them, so they get their own back. Without an
 * expense the lines have none.
 */
export function getRebindEdits(
  claim: ClaimHeader,
  indexes: readonly number[],
  expenseId: number | null,
): ClaimModification[] {
  return indexes.flatMap((index) => {
    const line = claim.claim_line?.[index];
    const keepsAmounts = line && expenseId && indexes.length > 1;
    const fields = [['expense_id', expenseId] as const, ...(keepsAmounts ? ownAmounts(line) : [])];
    return fields.map(([name, value]) => ({ path: `claim_line/${index}/${name}`, value }));
  });
}
