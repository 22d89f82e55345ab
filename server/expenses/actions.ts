/** What can be done with records of the pool. Each action takes all of its records or none. */
import { isEmployed } from '../company/people';
import type { Asker } from '../documents/access';
import { byHeaderId, owned } from '../documents/access';
import { isEditable } from '../documents/document';
import { numberOf } from '../http/input';
import { badRequest, changedMeanwhile, forbidden } from '../http/refusal';
import { distinct } from '../lists';
import type { Expense } from './expense';
import { isUsable } from './expense';
import { alreadyUsed, findExpenses, heldExpenses, requireOneCurrency } from './holding';

/**
 * Holding a record is not enough here: after forwarding, the receiver holds it while submit_user
 * still names whoever captured it. One record captured by somebody else refuses the whole list,
 * before the caller has changed anything.
 */
function requireCapturedBy({ userId }: Asker, expenses: readonly Expense[]): void {
  if (expenses.some(({ submit_user }) => submit_user !== userId)) throw forbidden();
}

/**
 * Moves holder and leaves submit_user alone, which is how giveBack and takeBack later know where
 * the record belongs. The capture check also keeps a receiver from passing a record on to a third
 * person.
 */
export function forward(asker: Asker, ids: unknown, receiver: unknown): void {
  const expenses = heldExpenses(asker, ids);
  requireCapturedBy(asker, expenses);
  const receiverId = numberOf(receiver);
  if (!isEmployed(receiverId) || receiverId === asker.userId) {
    throw badRequest('Please pick a colleague who works here.', '请选择其他在职的同事。');
  }
  for (const expense of expenses) expense.holder = receiverId;
}

/** The receiver hands forwarded records back. */
export function giveBack(asker: Asker, ids: unknown): void {
  for (const expense of heldExpenses(asker, ids)) expense.holder = expense.submit_user;
}

/** The sender takes forwarded records back. */
export function takeBack(asker: Asker, ids: unknown): void {
  // By now the receiver is the holder, so the lookup must not insist on the asker holding the
  // records; the capture check below settles the right to them instead.
  const expenses = findExpenses(asker, ids);
  requireCapturedBy(asker, expenses);
  // Taking back a used record would leave the receiver's document with an expense that its owner
  // no longer holds, which bindExpenses refuses at the next save.
  if (expenses.some(({ usedBy }) => usedBy !== undefined)) throw alreadyUsed();
  for (const expense of expenses) expense.holder = asker.userId;
}

export function deleteExpenses(asker: Asker, ids: unknown): void {
  const expenses = heldExpenses(asker, ids);
  requireCapturedBy(asker, expenses);
  if (expenses.some(({ source }) => source !== 'manual')) throw forbidden();
  for (const { expense_id } of expenses) asker.state.expenses.delete(expense_id);
}

function requireMergeable(expenses: readonly Expense[]): void {
  if (!expenses.every((expense) => isUsable(expense) && expense.source === 'manual')) {
    throw badRequest('Only usable receipts can be grouped.', '只有可用的发票才能合并。');
  }
  requireOneCurrency(expenses);
}

/** A claim that was never saved has no id. */
export function claimBeingEdited(asker: Asker, headerId: unknown) {
  const document = numberOf(headerId) ? owned(asker, byHeaderId(asker.state, headerId)) : undefined;
  // A route step in 'modifying' opens the claim for editing even when the document's own status
  // does not.
  const beingModified = document?.route.some(({ status }) => status === 'modifying');
  if (document && !isEditable(document.status) && !beingModified) throw changedMeanwhile();
  return document;
}

/** Replaces the records by a new one with all their receipts, also on the lines of `headerId`. */
export function merge(asker: Asker, ids: unknown, headerId?: unknown): Expense {
  const { state, userId } = asker;
  const document = claimBeingEdited(asker, headerId);
  const parts = heldExpenses(asker, ids, document?.header_id);
  requireMergeable(parts);

  const expense_id = state.newId('expense');
  // Built in full before the parts are deleted. The list in replaces carries older merges along:
  // joining 7, which replaced 3 and 4, with 9 gives [7, 3, 4, 9], so followMerges gets from any of
  // these ids to the new record in one step.
  const merged: Expense = {
    expense_id,
    source: 'manual',
    submit_user: userId,
    holder: userId,
    creation_date: Date.now(),
    purchase: parts.some(({ purchase }) => purchase),
    type_id: parts[0]?.type_id,
    groups: distinct(parts.flatMap(({ groups }) => groups)),
    replaces: parts.flatMap((part) => [part.expense_id, ...(part.replaces ?? [])]),
    usedBy: parts.find(({ usedBy }) => usedBy)?.usedBy,
    receipts: parts.flatMap(({ receipts }) => receipts.map((receipt) => ({ ...receipt, expense_id }))),
  };
  for (const part of parts) state.expenses.delete(part.expense_id);
  state.expenses.set(expense_id, merged);
  // Several lines may name different parts; all of them end up on the merged record instead of on
  // ids that were just deleted.
  for (const line of document?.content.claim_line ?? []) {
    if (parts.some((part) => part.expense_id === line.expense_id)) line.expense_id = expense_id;
  }
  return merged;
}
