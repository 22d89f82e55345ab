/** The pool of captured expenses. */
import type { ExpenseGroup, ExpenseImportType, ExpensePageReply } from '@contract/api/expenses';
import type { Id, Maybe } from '@contract/base';
import type { ExpenseRecord } from '@contract/expense';
import type { ListQuery, ServerReply } from '@contract/server';
import { bodyList, payloadList } from './answers';
import { documentService, mobileService, parsed, productService, type Json } from './request';

/**
 * Read-only, so the functions that take it can't alter a caller's selection, and frozen or
 * constant lists are accepted too.
 */
type Ids = readonly Id[];
/**
 * The id of the merged expense is optional, so a caller must be ready for a successful answer that
 * lacks it.
 */
type MergeReply = ServerReply<{ expense_id?: number }>;

/**
 * Shares its address with `fetchRemoteExpense`; the fields of the body decide whether expenses are
 * searched by state or fetched by id. `purchase_invoice` may be null but can't be left out.
 */
export function fetchExpense(status: string, giving: string, purchase_invoice: string | null) {
  return documentService.post<ExpenseRecord[]>('expense', { status, giving, purchase_invoice }).then(bodyList);
}

export function fetchRemoteExpense(expense_id: Id) {
  return documentService.post<ExpenseRecord[]>('expense', { expense_id }).then(bodyList);
}

/**
 * Returns just the list, while the three paging functions below return the whole page reply. They
 * can't be swapped without changing the caller.
 */
export function fetchPagingExpense(query: Json<{ expense_id: Ids }>) {
  return mobileService.post<ServerReply<ExpenseRecord[]>>('invoice/v2/list', parsed(query)).then(payloadList);
}

export function fetchPagingUserExpense(query: Json<ListQuery>) {
  return productService.post<ExpensePageReply>('expExpense/find/user', parsed(query));
}

/** The expenses that one claim may import. */
export function fetchPagingClaimExpense(query: Json<ListQuery>) {
  return productService.post<ExpensePageReply>('expExpense/find/claim/v2', parsed(query));
}

/** The expenses whose recognition or verification is under way or has failed. */
export function fetchPagingErrorExpense(query: Json<ListQuery>) {
  return productService.post<ExpensePageReply>('expExpense/find/error/v2', parsed(query));
}

export function getExpenseImportType() {
  return productService.get<ServerReply<ExpenseImportType[]>>('invoice/entrance/get').then(payloadList);
}

export function deleteExpense(expenseId: Id) {
  // `input` is JSON text inside the body, so it is encoded here, apart from the request itself.
  // The id is made a string first: 42 becomes {"expense_id":"42"}.
  const input = JSON.stringify({ expense_id: String(expenseId) });
  return documentService.unread.post('expense/delete', { type: 'exp_expense_delete', input });
}

export function deleteBatchExpense(ids: Ids) {
  // The batch form keeps the ids as a list in their own types: [41, 42] becomes
  // {"expense_id":[41,42]}. The `type` has to change along with the shape of `input`. An empty
  // selection isn't stopped here and goes out as an empty list.
  const input = JSON.stringify({ expense_id: ids });
  return documentService.unread.post('expense/delete', { type: 'exp_expense_delete_batch', input });
}

/** Forwards expenses to the user `goal_created_by`. */
export function givingExpense(expense_id: Ids, goal_created_by: Id) {
  return documentService.unread.post('update/receiptgiving', { expense_id, goal_created_by });
}

/** Takes back expenses that the user has forwarded. */
export function withdrawExpense(expense_id: Ids) {
  return documentService.unread.post('update/receiptgivingcancel', { expense_id });
}

/** Returns expenses to the one who forwarded them. */
export function refundExpense(expense_id: Ids) {
  return documentService.unread.post('update/receiptreturn', { expense_id });
}

/**
 * Merges expenses outside a claim. `groupClaimExpense` posts to the same address and adds
 * `header_id`, which ties the merge to a document.
 */
export function groupExpense(expense_id: Ids) {
  return productService.post<MergeReply>('receiptCombination/receiptMerge', { expense_id });
}

export function groupClaimExpense(expense_id: Ids, header_id: Maybe<Id>) {
  return productService.post<MergeReply>('receiptCombination/receiptMerge', { expense_id, header_id });
}

/**
 * Purchase invoices have their own pair of addresses for merging and splitting. The caller must
 * choose the right pair, as the ids alone are sent and nothing here checks what they stand for.
 */
export function groupPurchaseInvoice(expense_id: Ids) {
  return productService.post<MergeReply>('receiptCombination/purchaseInvoiceMerge', { expense_id });
}

/**
 * Takes a list like the merge, but isn't typed to return any ids, so a caller that needs the
 * resulting expenses has to load them anew.
 */
export function splitExpense(expense_id: Ids) {
  return productService.unread.post('receiptCombination/receiptSplit', { expense_id });
}

export function splitPurchaseInvoice(expense_id: Ids) {
  return productService.unread.post('receiptCombination/purchaseInvoiceSplit', { expense_id });
}

export function fetchExpenseGroup() {
  return productService.get<ServerReply<ExpenseGroup[]>>('expenseGroup/findAll').then(payloadList);
}

export function addExpenseGroup(group_name: string) {
  return productService.unread.post('expenseGroup/addGroup', { group_name });
}

/**
 * Both changes are optional, so a tag can be renamed without touching its state, or the reverse.
 * By its type `enabled_flag` can only be "N": this call can switch a tag off, but not on again.
 */
export function updateExpenseGroup(change: Json<{ group_id: Id; group_name?: string; enabled_flag?: 'N' }>) {
  return productService.unread.post('expenseGroup/updateGroup', parsed(change));
}

/** Replaces the tags of each expense. */
export function uploadExpenseGroupInfo(tags: readonly { expense_id: Id; group_id: Ids }[]) {
  // The array itself is the body, without a key around it. Since the tags are replaced, an entry
  // must list those to keep as well as the new ones: an expense with tag 3 that gains tag 5 needs
  // `group_id` [3, 5].
  return productService.unread.post('expenseGroup/updateExpenseByGroup', tags);
}
