/** Documents, lines and receipts kept for the read-only views of linked documents. */
import type { Id, Maybe } from '@contract/base';
import { defineSlice } from '../defineSlice';
import type { StoredDocument, StoredLine, StoredReceipts } from '../documentSlots';

export interface CachedDocument extends StoredDocument {
  /**
   * May be missing, and such a document cannot be cached, because the cache is keyed by this id.
   */
  header_id: Maybe<Id>;
}

export interface ClaimHeaderCacheState {
  /** By header id. */
  claim_data_cache: Record<Id, CachedDocument>;
  claim_line_data_cache: StoredLine;
  expense_receipt_data_cache: StoredReceipts;
  /** By document type: whether the user has nothing to repay with it. */
  empty_repayment_header_type_hash: Record<Id, boolean>;
}

const { on, sets, reducer } = defineSlice<ClaimHeaderCacheState>({
  claim_data_cache: {},
  claim_line_data_cache: {},
  expense_receipt_data_cache: {},
  empty_repayment_header_type_hash: {},
});

export const claimHeaderCacheReducer = reducer;

/**
 * Tied to its state field by name alone, with no handler here, unlike the two updates further
 * down, which add one entry to a table.
 */
export const updateClaimLineDataCacheAction = sets('UPDATE_CLAIM_LINE_DATA_CACHE', 'claim_line_data_cache');
export const updateExpenseReceiptDataCacheAction = sets(
  'UPDATE_EXPENSE_RECEIPT_DATA_CACHE',
  'expense_receipt_data_cache',
);

/**
 * Copies the table and sets one key, so documents cached under other ids stay. A second document
 * with the same header_id replaces the first as a whole; their fields are not merged. Without an
 * id there is no key to store under, so the handler gives no change.
 */
export const updateClaimDataCacheAction = on<Maybe<CachedDocument>>('UPDATE_CLAIM_DATA_CACHE', (document, state) =>
  document?.header_id ? { claim_data_cache: { ...state.claim_data_cache, [document.header_id]: document } } : undefined,
);

export const updateEmptyRepaymentHeaderTypeAction = on<Maybe<{ header_type_id: Maybe<Id>; value: boolean }>>(
  'UPDATE_EMPTY_REPAYMENT_HEADER_TYPE',
  (entry, { empty_repayment_header_type_hash: known }) => {
    // Only a missing id stops the update. A value of false is stored like true, so a reader can
    // tell a type known to be false from one with no entry yet.
    if (!entry?.header_type_id) return undefined;
    return { empty_repayment_header_type_hash: { ...known, [entry.header_type_id]: entry.value } };
  },
);
