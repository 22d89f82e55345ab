/** What the allocation screen works on, and what it may do with it. */
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { ExpenseRecord } from '@contract/expense';
import { getRelatedLines, readAllocation, type Allocation } from '@/common/claim/allocation';
import { claimChangable } from '@/common/claim/status';
import { isColumnEnabled } from '@/common/columns/definition';
import { asRecords, isYes } from '@/common/json';
import { readSlot } from '@/services/document/slots';
import type { AllocationParams } from '@/services/navigation/params/expense';
import type { AppState, StoredDocument, StoredReceipts } from '@/store';

export interface AllocationView {
  /** The record belongs to a linked document and not to the open claim. */
  isLinked: boolean;
  document: StoredDocument;
  record: ExpenseRecord | undefined;
  receipts: StoredReceipts['receipts'];
  allocation: Allocation;
  editable: boolean;
  /** Further records may be grouped into this one, and receipts taken out of it: not without a line that follows. */
  mayMerge: boolean;
  /** The columns by which the document type tells the lines of one record apart. */
  splitColumns: Partial<ColumnDefinition>[];
}

function isEditable({ ViewOnly, RelatedViewOnly, CreateNew }: AllocationParams, claim?: ClaimHeader): boolean {
  if (ViewOnly || RelatedViewOnly) return false;
  return Boolean(CreateNew || (claim?.status && claimChangable(claim.status)));
}

export function readView(state: AppState, params: AllocationParams): AllocationView {
  const { baseDataReducer: base, claimHeaderCacheReducer: cache } = state;
  const linkedId = params.RelatedViewOnly && params.linkHeaderId;
  const document: StoredDocument = linkedId ? (cache.claim_data_cache[linkedId] ?? {}) : readSlot('working', state);
  const { expenses, receipts } = linkedId
    ? cache.expense_receipt_data_cache
    : state.claimHeaderReducer.currentExpenseReceiptData;
  const related = getRelatedLines(document.claim, params.expenseId);
  const editable = isEditable(params, document.claim);
  const headerType = state.globalConfigReducer.global_header_types.hash[params.headerTypeId ?? 0];
  return {
    isLinked: Boolean(linkedId),
    document,
    record: expenses ?? undefined,
    receipts,
    allocation: readAllocation(expenses, related, document.config, base.accumulation_type),
    editable,
    mayMerge:
      editable && related.length > 0 && isYes(base.profile.company_interface?.enable_merge_expense_in_document_editing),
    splitColumns: asRecords<Partial<ColumnDefinition>>(headerType?.split_columns).filter(
      (column) => column.application_column_name !== 'receipts' && isColumnEnabled(column),
    ),
  };
}
