/** The departments' budgets: what the company has given them, what budget documents moved, and what claims took. */
import type { BudgetLine } from '@contract/claim';
import { subtract } from '@engines/document/decimal';
import { LEDGER_TYPE } from '../company/ledgerTypes';
import { lineOfDepartments } from '../company/organisation';
import { YEARLY_BUDGET } from '../company/rules';
import { numberOf, recordsOf } from '../http/input';
import type { State } from '../state';
import { sum } from '../values';
import type { StoredDocument } from './document';
import { amountOf, isBinding, isInApproval, typeOf } from './document';

/**
 * One signed change to one department's budget. Moves add up, so a cut is a negative amount.
 */
interface Move {
  department?: number;
  amount: number;
  /** The amount goes to a department beneath this one, or comes back from it. */
  isBrokenDown?: boolean;
}

/**
 * Second entry of the department's line, or undefined where the line ends before it.
 */
export const poolAbove = (department: number | undefined) => lineOfDepartments(department)[1];

function movesOf({ content, header_type_id }: StoredDocument): Move[] {
  // The caller names the column that holds the department. A line without an amount counts as 0.
  const move = (line: BudgetLine, name: string, sign: number) => ({
    department: numberOf(line[name]),
    amount: sign * (numberOf(line.adjustment_amount) ?? 0),
  });
  // A closing runs a breakdown backwards: a line of 100 takes 100 from the department and gives
  // 100 back to the pool above it.
  const downwards = header_type_id === LEDGER_TYPE.budgetClosing ? -1 : 1;
  // Each transfer or breakdown line yields two opposite moves, so it shifts money without creating
  // any. A transfer of 50 is -50 for `department_out` and +50 for `department_in`; an adjustment
  // has one side only.
  return [
    ...recordsOf(content.budget_adjustment_line).map((line) => move(line, 'department', 1)),
    ...recordsOf(content.budget_transfer_line).flatMap((line) => [
      move(line, 'department_out', -1),
      move(line, 'department_in', 1),
    ]),
    ...recordsOf(content.budget_breakdown_line).flatMap((line) => {
      const { department, amount } = move(line, 'department', downwards);
      return [
        { department, amount },
        { department: poolAbove(department), amount: -amount, isBrokenDown: true },
      ];
    }),
  ];
}

/**
 * The lock counts whatever the status says, so a submission that is still being checked already
 * holds its amount back.
 */
const isPending = ({ status, lock }: StoredDocument) => lock !== undefined || isInApproval(status);

/** What is still being approved holds its amount back: a claim occupies it, a cut freezes it. */
export function budgetOf(state: State, department: number | undefined) {
  const binding = [...state.documents.values()].filter(isBinding);
  const [pending, decided] = [binding.filter(isPending), binding.filter((document) => !isPending(document))];
  // `counts` may return undefined, as `isBrokenDown` does on most moves; the filter goes by
  // truthiness.
  const moved = (documents: StoredDocument[], counts: (move: Move) => unknown) =>
    sum(
      documents
        .flatMap(movesOf)
        .filter((move) => move.department === department && counts(move))
        .map(({ amount }) => amount),
    );
  const claimed = (documents: StoredDocument[]) =>
    sum(
      documents
        .filter((known) => typeOf(known).internal_type === 'claim' && known.content.charge_department === department)
        .map(amountOf),
    );

  // What went to departments beneath stays in this total and is taken off below as the breakdown,
  // so it must not be subtracted here too.
  const budget_amount = sum([YEARLY_BUDGET, moved(decided, ({ isBrokenDown }) => !isBrokenDown)]);
  // Only pending cuts count, with the sign turned: a pending transfer of 50 out freezes 50. A
  // pending increase shows up nowhere until it is decided.
  const frozen_amount = subtract(
    0,
    moved(pending, ({ amount }) => amount < 0),
  );
  const budget_breakdown_amount = subtract(
    0,
    moved(decided, ({ isBrokenDown }) => isBrokenDown),
  );
  const budget_breakdown_balance = subtract(budget_amount, budget_breakdown_amount);
  // A claim is in exactly one of the two, and passes from requested to spent once it is decided.
  const [request_amount, expense_amount] = [claimed(pending), claimed(decided)];
  // With a budget of 1000, 300 broken down, 50 frozen, 100 requested and 200 spent, the breakdown
  // balance is 700 and the balance 700 - 350 = 350.
  return {
    budget_amount,
    frozen_amount,
    budget_breakdown_amount,
    budget_breakdown_balance,
    request_amount,
    expense_amount,
    balance_amount: subtract(budget_breakdown_balance, sum([frozen_amount, request_amount, expense_amount])),
  };
}
