/** The screens that the allocation screen leads to. What is being typed reaches the claim before any of them opens. */
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { showReceipts } from '@/components/UIComponent/expense/showReceipts';
import { getIdsInUse } from '@/services/document/lineBindings';
import { openLine, returnToAllocation } from '@/services/document/opening';
import { store } from '@/store';
import { settledView, type AllocationScreen } from './actAllocate';
import type { AllocationView } from './readView';

export async function showExpense(screen: AllocationScreen): Promise<void> {
  const { record, receipts, mayMerge } = await settledView(screen);
  if (!record) return;
  const listMode = { ClaimEditingFlag: mayMerge, ItemizeUpdateFlag: true };
  showReceipts(screen.navigator, record, formatReceipts(receipts, record), listMode);
}

/** The pool groups further records into this one, and comes back with the id of the group. */
export async function mergeExpenses(screen: AllocationScreen): Promise<void> {
  const { document } = await settledView(screen);
  screen.navigator.push('TallyCraftDesk', {
    LineImportFlag: true,
    ItemizeUpdateFlag: true,
    HeaderImportFlag: false,
    lineExpenseId: screen.params.expenseId,
    occupied: getIdsInUse(document.claim, 'expense_id'),
  });
}

export async function splitByItems(screen: AllocationScreen): Promise<void> {
  await settledView(screen);
  screen.navigator.push('ClaimSplitByItems');
}

export async function showLine(screen: AllocationScreen, lineId: string): Promise<void> {
  const { navigator, params } = screen;
  const { document, allocation, isLinked } = await settledView(screen);
  const share = allocation.shares.find(({ line }) => line['_DE:id'] === lineId);
  if (!share) return;
  const { ApproveFlag, ViewOnly = false } = params;
  const mode = isLinked ? { ApproveFlag } : { ViewOnlyFlag: ViewOnly, RelatedViewOnly: false, ApproveFlag };
  await openLine(navigator, { from: isLinked ? document : 'working', index: share.index }, mode);
}

/** The line editor can group further records into this one too. The record is gone then, and its lines have another. */
export function followReplacedRecord({ navigator }: AllocationScreen, view: AllocationView): void {
  if (!view.editable || view.allocation.shares.length > 0) return;
  const editedId = store.getState().claimHeaderReducer.currentClaimLineIndexData.data?.['_DE:id'];
  const edited = view.document.claim?.claim_line?.find((line) => line['_DE:id'] === editedId);
  if (edited?.expense_id) returnToAllocation(navigator, edited.expense_id);
}
