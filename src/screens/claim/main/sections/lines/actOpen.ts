/** Opens a line, or the allocation of its expense. What is being typed in the header reaches the claim first. */
import type { ClaimLine, LinePath } from '@contract/claim';
import { asRecord, isYes } from '@/common/json';
import { ensureLinkedDocument } from '@/services/document/linkedDocuments';
import { writeLine } from '@/services/document/slots';
import { store, type StoredDocument, type StoredReceipts } from '@/store';
import {
  updateClaimLineDataCacheAction,
  updateCurrentExpenseReceiptDataAction,
  updateExpenseReceiptDataCacheAction,
} from '@/store/actions';
import { settleForChild } from '../../bridge/edit';
import { fetchLookupsOf } from '../../bridge/lookups';
import { storeWorkingCopy } from '../../bridge/write';
import { getHeaderType, getLineData } from '../../facts/document';
import { getViewOnlyFlag, isInApproval, isLocked } from '../../facts/rights';
import type { ClaimScreen, ClaimView } from '../../screen/types';

/** No state of a document is ever changed in place, so a child can be given the very one that is shown. */
export function documentShown({ claim, engine, config, misc }: ClaimView): StoredDocument {
  return { claim, engine, config, misc };
}

/** With `ValidationFlag` the editor checks the line's columns before it lets the user finish. */
export async function showLineDetailByPath(
  screen: ClaimScreen,
  path: LinePath,
  index: number,
  ValidationFlag = false,
): Promise<void> {
  if (!(await settleForChild(screen))) return;
  const line = getLineData(screen, path)[index];
  if (!line) return;
  const linkedId = line.link_header_id;
  if (linkedId && !(await ensureLinkedDocument(screen.claim, linkedId, (linked) => fetchLookupsOf(screen, linked))))
    return;
  if (!screen.isOpen) return;

  const { pathId, ShareFlag, ApproveFlag, ApproveHistoryFlag, validRuleIds, ruleRoleEnabled } = screen.state;
  const mode = { LinePath: path, ValidationFlag, PathId: pathId, ShareFlag, ApproveFlag, ApproveHistoryFlag };
  if (screen.params.RelatedViewOnly) {
    store.dispatch(updateClaimLineDataCacheAction({ ...documentShown(screen), data: line, index }));
    screen.navigator.push('LinkLineDetail', { ...mode, ViewOnlyFlag: true, CacheDataFlag: true });
    return;
  }
  screen.withSlots(() => writeLine(documentShown(screen), path, index));
  screen.navigator.navigate('LineDetail', {
    ...mode,
    ViewOnlyFlag: getViewOnlyFlag(screen) || isLocked(screen),
    RelatedViewOnly: false,
    validRuleIds,
    ruleRoleEnabled,
  });
}

function receiptsOf({ expenses, receipts }: ClaimLine): StoredReceipts {
  return { expenses: expenses && asRecord(expenses), receipts: receipts as StoredReceipts['receipts'] };
}

export async function showExpenseItemizeDetail(screen: ClaimScreen, index: number): Promise<void> {
  if (!(await settleForChild(screen))) return;
  const line = getLineData(screen, 'claim_line')[index];
  if (!line) return;

  const { RelatedViewOnly, linkHeaderId } = screen.params;
  const expense = { expenseId: line.expense_id ?? undefined, headerTypeId: screen.state.headerTypeId };
  if (RelatedViewOnly) {
    if (!linkHeaderId) return;
    store.dispatch(updateExpenseReceiptDataCacheAction(receiptsOf(line)));
    screen.navigator.push('ExpenseItemize', { ...expense, ViewOnlyFlag: true, RelatedViewOnly, linkHeaderId });
    return;
  }
  storeWorkingCopy(screen, documentShown(screen));
  screen.withSlots(() => {
    store.dispatch(updateCurrentExpenseReceiptDataAction(receiptsOf(line)));
    writeLine(documentShown(screen), 'claim_line', index);
  });
  screen.navigator.navigate('ExpenseItemize', {
    ...expense,
    ViewOnly: getViewOnlyFlag(screen) || isLocked(screen) || isInApproval(screen),
    RelatedViewOnly: false,
    ApproveFlag: isInApproval(screen),
    CreateNew: screen.state.CreateNewFlag,
  });
}

/** Leads to where a line's share of its expense can be put right. */
export function validExpenseItemizeHandler(screen: ClaimScreen, index: number): Promise<void> {
  return isYes(getHeaderType(screen)?.split_flag)
    ? showExpenseItemizeDetail(screen, index)
    : showLineDetailByPath(screen, 'claim_line', index);
}
