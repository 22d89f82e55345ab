/** Taking grouped records apart. */
import type { ReceiptRecord } from '@contract/expense';
import type { Asker } from '../documents/access';
import { idsOf } from '../http/input';
import { badRequest } from '../http/refusal';
import { claimBeingEdited } from './actions';
import type { Expense } from './expense';
import { expenseOfReceipt, heldExpenses } from './holding';
import { lineTypeFor } from './receipts';

/**
 * At least one receipt has to stay: of three, two may leave but not three. Records that come from
 * an order are refused altogether.
 */
function requireGroup({ source, receipts }: Expense, leaving: number): void {
  if (source !== 'manual' || receipts.length <= leaving) {
    throw badRequest('This record cannot be taken apart.', '该消费记录不能拆分。');
  }
}

/**
 * The receipts keep their own ids and get the new record's. `usedBy` is not taken over, so the new
 * record is free unless `facts` names a document. The tag list is copied, so the two records do
 * not share one array.
 */
function newRecord({ state }: Asker, from: Expense, receipts: ReceiptRecord[], facts: Partial<Expense>): Expense {
  const expense_id = state.newId('expense');
  const { source, submit_user, holder, purchase, groups } = from;
  const expense: Expense = {
    expense_id,
    source,
    submit_user,
    holder,
    purchase,
    groups: [...groups],
    creation_date: Date.now(),
    receipts: receipts.map((receipt) => ({ ...receipt, expense_id })),
    ...facts,
  };
  state.expenses.set(expense_id, expense);
  return expense;
}

/**
 * Each receipt gets a record of its own with a line type of its own, and the new ids come back in
 * the order of the receipts.
 */
const setFree = (asker: Asker, from: Expense, receipts: readonly ReceiptRecord[]) =>
  receipts.map((receipt) => newRecord(asker, from, [receipt], { type_id: lineTypeFor(receipt) }).expense_id);

/** Orders and card transactions stay with the record that takes the other's place. */
function replace({ state }: Asker, old: Expense, newId: number | undefined): void {
  state.expenses.delete(old.expense_id);
  for (const bound of [...state.evidence.orders, ...state.evidence.cardTransactions]) {
    if (bound.expense_id === old.expense_id) bound.expense_id = newId;
  }
}

export function ungroup(asker: Asker, ids: unknown): void {
  const groups = heldExpenses(asker, ids);
  // All groups are checked before the first is taken apart, so one refusal leaves all of them
  // whole.
  for (const group of groups) requireGroup(group, 1);
  // The first of the new records inherits the orders and card transactions of the group.
  for (const group of groups) replace(asker, group, setFree(asker, group, group.receipts)[0]);
}

function takeOut(asker: Asker, receiptIds: unknown, headerId?: number) {
  const ids = idsOf(receiptIds);
  // The first id decides which record is meant; ids of receipts in other records have no effect.
  const group = expenseOfReceipt(asker.state, ids[0]);
  // Called only for its refusals: the asker must hold the record, and no document but `headerId`
  // may use it.
  heldExpenses(asker, group.expense_id, headerId);
  const leaving = group.receipts.filter(({ receipt_id = 0 }) => ids.includes(receipt_id));
  requireGroup(group, leaving.length);
  // Up to here nothing has changed. The group now keeps the rest under its old id, and the
  // receipts that leave are copied into new records.
  group.receipts = group.receipts.filter((receipt) => !leaving.includes(receipt));
  return { group, freed: setFree(asker, group, leaving) };
}

export function removeReceipts(asker: Asker, receiptIds: unknown): void {
  takeOut(asker, receiptIds);
}

/** The rest becomes a new record too, also on the lines of `headerId`. Its id comes first. */
export function removeReceiptsInClaim(asker: Asker, receiptIds: unknown, headerId: unknown): number[] {
  const document = claimBeingEdited(asker, headerId);
  const { group, freed } = takeOut(asker, receiptIds, document?.header_id);
  const { expense_id: oldId, type_id, usedBy, replaces = [] } = group;
  // The chain of former ids grows at the front: record 9 in place of 5, which had replaced 3,
  // holds [5, 3]. `usedBy` is handed on, so the claim still uses the rest, while the freed
  // receipts belong to no document.
  const { expense_id } = newRecord(asker, group, group.receipts, { type_id, usedBy, replaces: [oldId, ...replaces] });
  replace(asker, group, expense_id);
  for (const line of document?.content.claim_line ?? []) {
    // Without this the claim's lines would point to the record that `replace` has just deleted.
    if (line.expense_id === oldId) line.expense_id = expense_id;
  }
  return [expense_id, ...freed];
}
