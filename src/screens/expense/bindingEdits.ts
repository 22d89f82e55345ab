/** Binding lines to an expense record. One line takes the record's amounts; of several, each would claim all of it. */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { asNumber } from '@/common/json';
import { groupBy } from '@/common/lists';
import { addMoney, divideMoney, multiplyMoney, roundAmount, subtractMoney } from '@/common/money';
import type { LinePlace } from '@/services/document/lineBindings';
import { evenAllocation } from './allocation/edits';

function ownAmounts({ tax_amount, original_amount, receipt_amount }: ClaimLine) {
  const [spent, claimed] = [asNumber(original_amount), asNumber(receipt_amount)];
  return {
    tax_amount: asNumber(tax_amount),
    original_amount: spent ?? claimed ?? 0,
    receipt_amount: claimed ?? spent ?? 0,
  };
}

type Amounts = ReturnType<typeof ownAmounts>;

/** A line without a tax gets its part of the record's. Lines that cover all of the record cover its tax to the cent. */
function withTaxes(lines: readonly Amounts[], { tax_amount: tax, receipt_amount: whole }: ExpenseRecord): Amounts[] {
  let covered = 0;
  const taxSoFar = () => roundAmount(divideMoney(multiplyMoney(tax, covered), whole));
  return lines.map((line) => {
    const before = taxSoFar();
    covered = addMoney(covered, line.receipt_amount);
    return { ...line, tax_amount: line.tax_amount ?? subtractMoney(taxSoFar(), before) };
  });
}

/**
 * Lines that share the record keep their own amounts; claim lines that have none share it evenly. Without an expense the
 * lines let go of theirs.
 */
export function getBindingEdits(
  claim: ClaimHeader,
  places: readonly LinePlace[],
  expense: ExpenseRecord | null,
): ClaimModification[] {
  const expense_id = expense?.expense_id ?? null;
  const bind = (group: readonly LinePlace[], amounts: readonly Amounts[] = []) =>
    group.flatMap(({ path, index }, position) => {
      const values = { expense_id, ...amounts[position] };
      return Object.entries(values).map(([name, value]) => ({ path: `${path}/${index}/${name}`, value }));
    });
  return [...groupBy(places, ({ path }) => path)].flatMap(([path, group]) => {
    if (!expense?.expense_id || group.length === 1) return bind(group);
    const own = group.map(({ index }) => ownAmounts(claim[path]?.[index] ?? {}));
    const isEven = path === 'claim_line' && own.every(({ receipt_amount }) => receipt_amount === 0);
    return isEven ? [...bind(group), ...evenAllocation(expense.expense_id)] : bind(group, withTaxes(own, expense));
  });
}
