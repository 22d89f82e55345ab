/** Card transactions and orders, bound to an expense. */
import type { Asker } from '../documents/access';
import { isEditable } from '../documents/document';
import { badRequest, forbidden } from '../http/refusal';
import type { Held, State } from '../state';
import { sum } from '../values';
import { boundTo } from './evidence';
import type { Expense } from './expense';
import { findExpenses } from './holding';
import { amountOf, currencyOf } from './present';

/** A record whose expense has been deleted is free again. */
export const expenseOf = ({ expenses }: State, { expense_id = 0 }: Held<object>) => expenses.get(expense_id);

/** An expense of the asker's that no submitted document uses. */
export function bindableExpense(asker: Asker, id: unknown): Expense {
  const [expense] = findExpenses(asker, id);
  if (expense?.holder !== asker.userId) throw forbidden();
  const document = asker.state.documents.get(expense.usedBy ?? 0);
  if (document && !isEditable(document.status)) {
    throw badRequest('The expense is in a document that has been submitted.', '该消费记录所在单据已提交。');
  }
  return expense;
}

export interface Evidence<Item> {
  records: (state: State) => Held<Item>[];
  /** Those of the asker's that are bound to nothing and may be. */
  free: (asker: Asker) => Held<Item>[];
  idOf: (record: Item) => unknown;
  moneyOf: (record: Item) => { amount?: number; currency?: string };
}

const candidates = <Item>(asker: Asker, kind: Evidence<Item>, { expense_id }: Expense) => [
  ...boundTo(expense_id, kind.records(asker.state)),
  ...kind.free(asker),
];

/** One record, or else two, that come to the expense's amount in its currency. */
export function propose<Item>(asker: Asker, kind: Evidence<Item>, expense: Expense): Held<Item>[] {
  const records = candidates(asker, kind, expense).filter(
    (record) => kind.moneyOf(record).currency === currencyOf(expense),
  );
  const byAmount = new Map(records.toReversed().map((record) => [kind.moneyOf(record).amount, record]));
  const whole = byAmount.get(amountOf(expense));
  if (whole) return [whole];
  for (const record of records) {
    const rest = byAmount.get(sum([amountOf(expense), -(kind.moneyOf(record).amount ?? 0)]));
    if (rest && rest !== record) return [record, rest];
  }
  return [];
}

/** Replaces the whole binding of that kind. */
export function rebind<Item>(asker: Asker, kind: Evidence<Item>, expense: Expense, ids: readonly unknown[]): void {
  const allowed = candidates(asker, kind, expense);
  const wanted = ids.map((id) => {
    const record = allowed.find((known) => kind.idOf(known) === id);
    if (!record) throw badRequest('A record is not yours, or is used elsewhere.', '记录不属于您，或已被使用。');
    return record;
  });
  for (const record of boundTo(expense.expense_id, allowed)) delete record.expense_id;
  for (const record of wanted) record.expense_id = expense.expense_id;
}
