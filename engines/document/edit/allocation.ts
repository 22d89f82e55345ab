/** Sharing one expense record out over several claim lines. The shares always add up to the cent. */
import { apportion, divide, multiply, CENT_PLACES, sum } from '../decimal';
import type { Draft } from '../Draft';
import { placesOf } from '../model/columns';
import { isAdvanceType } from '../model/misc';
import { groupBy, idOf, isRecord, numberOf, recordsOf } from '../values';
import { filledFromExpense, ITEMIZE_COLUMN, itemsOf } from './expenses';
import { newLine } from './lineTypes';

export function apportionEvenly(draft: Draft, command: unknown): void {
  const id = isRecord(command) && idOf(command['expense_id']);
  const related = draft.findLines('claim_line', (line) => id && line.expense_id === id && !isAdvanceType(line));
  const expense = related.map(({ line }) => line.expenses).findLast(isRecord);
  if (!expense) return;
  const places = related.map(({ line }) => {
    const column = draft.model.partOf('claim_line', line).columns.get(ITEMIZE_COLUMN);
    return (column && placesOf(column)) ?? CENT_PLACES;
  });
  const evenly = related.map(() => 1);
  const amounts = apportion(numberOf(expense['receipt_amount']), evenly, Math.max(...places));
  const taxes = apportion(numberOf(expense['tax_amount']), evenly);
  related.forEach(({ index }, position) => {
    const amount = amounts[position];
    draft.patchLine('claim_line', index, {
      receipt_amount: amount,
      original_amount: amount,
      tax_amount: taxes[position],
    });
  });
}

/** One line for each invoice item, provided that the items account for the whole record. */
export function trySplitByItems(draft: Draft, index: number): void {
  const line = draft.lines('claim_line')[index];
  const expense = line?.expenses;
  if (!line || !isRecord(expense)) return;
  const items = itemsOf(expense);
  const total = sum(items.map((item) => numberOf(item.receipt_amount)));
  if (items.length === 0 || total !== numberOf(expense.receipt_amount)) return;
  draft.removeLine('claim_line', index);
  for (const { item_index } of items) {
    const itemLine = filledFromExpense(draft, newLine(draft, 'claim_line', { item_index }), expense);
    draft.putLine('claim_line', draft.lines('claim_line').length, itemLine);
  }
}

/**
 * `trans_tax_amount` is the tax that cannot be deducted: all of it under such a tax code, else the
 * line's share of what its expense's receipts transfer out.
 */
export function calculateTransferredTax(draft: Draft): void {
  const ordinary = draft.findLines('claim_line', (line) => !isAdvanceType(line));
  for (const related of groupBy(ordinary, ({ line }) => line.expense_id || line['_DE:id']).values()) {
    const amounts = related.map(({ line }) => numberOf(line.receipt_amount));
    const shares = apportion(claimedTransfer(related[0]?.line.expenses, sum(amounts)), amounts);
    related.forEach(({ line, index }, position) => {
      const isDeductible = draft.model.tables.taxCode(line.tax_code_id)?.deductible_flag !== 'N';
      const transferred = numberOf(isDeductible ? shares[position] : line.tax_amount);
      if (transferred !== numberOf(line.trans_tax_amount)) {
        draft.patchLine('claim_line', index, { trans_tax_amount: transferred });
      }
    });
  }
}

/** The part of an expense's transferred tax that falls on the amount claimed. */
function claimedTransfer(expense: unknown, claimed: number): number {
  if (!isRecord(expense)) return 0;
  const whole = numberOf(expense['receipt_amount']);
  const transferred = sum(recordsOf(expense['receipts']).map((receipt) => numberOf(receipt['transfer_tax_amount'])));
  return whole === 0 ? 0 : divide(multiply(transferred, claimed), whole, CENT_PLACES);
}
