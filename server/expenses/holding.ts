/** Who holds which record. */
import type { ReceiptRecord } from '@contract/expense';
import { COMPANY_CURRENCY } from '../company/organisation';
import type { Asker } from '../documents/access';
import { idsOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import { distinct } from '../lists';
import type { State } from '../state';
import type { Expense } from './expense';

/**
 * Built as a function, so each refusal throws a fresh error; `changeableExpense` in receipts.ts
 * throws the same one.
 */
export const alreadyUsed = () => badRequest('A receipt is already used in another document.', '发票已被其他单据使用。');

export function findExpenses({ state }: Asker, ids: unknown): Expense[] {
  // Duplicates go first, because the count below is compared with the records found: [3, 3] wants
  // one record, not two. A single unknown id refuses the whole request, and so does an empty list.
  const wanted = distinct(idsOf(ids));
  const expenses = wanted.flatMap((id) => state.expenses.get(id) ?? []);
  if (expenses.length === 0 || expenses.length < wanted.length) throw notFound();
  return expenses;
}

export function expenseOfReceipt(state: State, receiptId: number | undefined): Expense {
  const expense = [...state.expenses.values()].find(({ receipts }) =>
    receipts.some(({ receipt_id }) => receipt_id === receiptId),
  );
  if (!expense) throw notFound();
  return expense;
}

/** All of them or none: records that the asker holds and that no document but `headerId` uses. */
export function heldExpenses(asker: Asker, ids: unknown, headerId?: number): Expense[] {
  const expenses = findExpenses(asker, ids);
  if (expenses.some(({ holder }) => holder !== asker.userId)) throw forbidden();
  // A record that `headerId` itself uses passes. Without a `headerId`, a record in use by any
  // document is refused.
  if (expenses.some(({ usedBy }) => usedBy !== undefined && usedBy !== headerId)) throw alreadyUsed();
  return expenses;
}

/** The amounts of a record are added up. */
export function requireOneCurrency(expenses: readonly Pick<Expense, 'receipts'>[]): void {
  const receipts = expenses.flatMap((expense) => expense.receipts);
  // A receipt without a currency counts as one in the company's, so the two can stand together.
  if (distinct(receipts.map(({ currency }) => currency ?? COMPANY_CURRENCY)).length > 1)
    throw badRequest('Receipts in different currencies cannot be grouped.', '不同币种的发票不能合并。');
}

export function addExpense({ state, userId }: Asker, receipt: ReceiptRecord, facts: Partial<Expense> = {}): Expense {
  const expense: Expense = {
    expense_id: state.newId('expense'),
    source: 'manual',
    submit_user: userId,
    holder: userId,
    creation_date: Date.now(),
    purchase: false,
    receipts: [],
    groups: [],
    ...facts,
  };
  // Read back after the merge, since `facts` may have replaced the default source or date, and the
  // receipt must carry the same ones as its record.
  const { expense_id, source, creation_date } = expense;
  const receipt_id = state.newId('receipt');
  // The ids, source and submitter stand after the spread and so override what `receipt` brings;
  // the empty attachment list stands before it and is only a default.
  expense.receipts = [
    {
      invoice_attachments: [],
      ...receipt,
      receipt_id,
      expense_id,
      source,
      creation_date,
      created_by: userId,
      submit_user: userId,
    },
  ];
  state.expenses.set(expense_id, expense);
  return expense;
}
