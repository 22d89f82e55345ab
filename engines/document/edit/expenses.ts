/** Claim lines that are filled from an expense record, a bank transaction or a trip. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimLine, LineExpense } from '@contract/claim';
import type { Draft } from '../Draft';
import { idOf, isBlank, isRecord, numberOf, pickPresent, recordsOf } from '../values';
import { isNewLine, withDefaults, withType } from './lineTypes';
import { amountOf, columnValuesFor, valuesFor } from './takeOver';

export const ITEMIZE_COLUMN = 'receipt_amount';

/** Facts of the expense, which a line has whatever its columns are. */
const EXPENSE_FACTS = ['receipt_date', 'pay_method_id', 'accumulation_type_id', 'tax_code_id'];

const UNBOUND = {
  ...amountOf(null, null),
  expense_id: null,
  expenses: null,
  receipts: null,
  item_index: null,
  tax_amount: null,
  trans_tax_amount: null,
  pay_method_id: null,
  accumulation_type_id: null,
  '_DE:itemize_amount_column_name': undefined,
};

/** What a line carries of its expense record, apart from the amounts. */
export function expenseCard(expense: LineExpense): UnknownRecord {
  return {
    expense_id: expense.expense_id,
    expenses: expense,
    receipts: recordsOf(expense.receipts),
    '_DE:itemize_amount_column_name': ITEMIZE_COLUMN,
  };
}

/** The record's invoice items, each with its `item_index`. */
export function itemsOf(expense: LineExpense): LineExpense[] {
  return recordsOf(expense.items).map((item: LineExpense, position) => ({
    ...item,
    item_index: item.item_index ?? position,
  }));
}

function amountsOf(share: LineExpense, expense: LineExpense): UnknownRecord {
  const amount = numberOf(share.receipt_amount);
  return {
    ...amountOf(amount, expense.receipt_currency),
    original_amount: Math.max(amount, numberOf(share.original_amount ?? amount)),
    // Without a tax on the receipts there is none to deduct, whatever the tax code says.
    tax_amount: numberOf(share.tax_amount),
  };
}

/** The line filled from the whole record, or from the item that its `item_index` names. */
export function filledFromExpense(draft: Draft, line: ClaimLine, expense: LineExpense): ClaimLine {
  const item = isBlank(line.item_index) ? undefined : itemsOf(expense).find((it) => it.item_index === line.item_index);
  const offered = [item?.type_id, expense.type_id].map(idOf);
  const typeId = offered.find((id) => id && draft.model.misc.validTypeWithExpense?.includes(id));
  const typed = line.type_id || !typeId ? line : withType(draft, line, typeId);
  return {
    ...typed,
    ...columnValuesFor(
      draft,
      typed,
      { ...expense, ...(item && pickPresent(item, ['comments'])) },
      isNewLine(draft, line),
    ),
    ...pickPresent(expense, EXPENSE_FACTS),
    ...amountsOf(item ?? expense, expense),
    ...expenseCard(expense),
    item_index: item?.item_index ?? null,
  };
}

export function withExpense(draft: Draft, line: ClaimLine, expenseId: unknown): ClaimLine {
  const id = idOf(expenseId);
  if (!id) return line.expense_id ? withDefaults(draft, 'claim_line', { ...line, ...UNBOUND }) : { ...line };
  const expense = draft.require('expense', id);
  return expense ? filledFromExpense(draft, line, expense) : { ...line };
}

/** After a change of type: the new columns take what the line's expense knows. */
export function completedFromExpense(draft: Draft, line: ClaimLine): ClaimLine {
  const { expenses } = line;
  if (!isRecord(expenses)) return line;
  return {
    ...line,
    ...columnValuesFor(draft, line, expenses, false),
    ...valuesFor(line, EXPENSE_FACTS, expenses, false),
  };
}

/** The record was read again. What has changed of it goes over to a line that claims all of it; what was entered there stays. */
function followedBy(draft: Draft, line: ClaimLine, known: LineExpense, expense: LineExpense): ClaimLine {
  const was: UnknownRecord = filledFromExpense(draft, line, known);
  const changed = Object.entries(filledFromExpense(draft, line, expense)).filter(
    ([name, value]) => value !== was[name],
  );
  return { ...line, ...Object.fromEntries(changed) };
}

export function refreshExpense(draft: Draft, index: number, expense: LineExpense): void {
  const id = idOf(expense.expense_id);
  draft
    .findLines('claim_line', (line) => id && line.expense_id === id)
    .forEach(({ line, index: position }) => {
      const { expenses: known, receipt_amount } = line;
      const isWhole = isRecord(known) && receipt_amount === known.receipt_amount;
      if (isWhole) draft.putLine('claim_line', position, followedBy(draft, line, known, expense));
      else draft.patchLine('claim_line', position, expenseCard(expense));
    });
  const edited = draft.lines('claim_line')[index];
  if (edited && edited.expense_id !== id) draft.putLine('claim_line', index, filledFromExpense(draft, edited, expense));
}

export function withSerial(draft: Draft, line: ClaimLine, serialId: unknown): ClaimLine {
  const id = idOf(serialId);
  const serial = id && draft.require('trans_serial', id);
  if (!serial) return { ...line, serial_id: null, trans_serial: null };
  const takesSerials = (typeId: number) =>
    draft.model.lineType(typeId)?.columns.some((it) => it.column_type === 'trans_serial' && it.enabled_flag === 'Y');
  const typed = withType(draft, line, line.type_id || draft.model.misc.validNormalType?.find(takesSerials));
  return {
    ...typed,
    ...columnValuesFor(draft, typed, serial, isNewLine(draft, line)),
    ...(!line.expense_id && amountOf(serial['balance_amount'] ?? serial['receipt_amount'], serial['receipt_currency'])),
    serial_id: id,
    trans_serial: serial,
  };
}

export function withTrip(draft: Draft, line: ClaimLine, tripId: unknown): ClaimLine {
  const id = idOf(tripId);
  const trip = id && draft.require('trip_record', id);
  if (!trip) return { ...line, trip_record_id: null, trip_record_vo: null };
  // What was recorded replaces what the line says, which may be left over from another trip.
  const recorded = {
    start_datetime: trip['start_time'],
    end_datetime: trip['end_time'],
    location_from: trip['start_place_name'],
    location_to: trip['end_place_name'],
    quantity: trip['reference_distance_km'],
  };
  return { ...line, ...columnValuesFor(draft, line, recorded, true), trip_record_id: id, trip_record_vo: trip };
}
