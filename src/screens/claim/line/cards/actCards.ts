/** Picking, opening and unbinding what backs a claim line: an expense, a trip or a bank transaction serial. */
import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';
import { asRecords } from '@/common/json';
import { readBindingParams } from '@/components/UIComponent/cards/bindingParams';
import type { ExpenseBindingTypeEnum } from '@/components/UIComponent/expense/bindings';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { showReceipts } from '@/components/UIComponent/expense/showReceipts';
import { settleForChild } from '@/services/document/editing';
import { getIdsInUse, type BindingField } from '@/services/document/lineBindings';
import { _NetworkError_ } from '@/services/failures';
import { takesPurchases } from '@/services/setup/headerTypes';
import { setFields } from '../bridge/edit';
import { getLineExpense, mayMergeExpenses } from '../facts/line';
import { isLineChangable } from '../facts/rights';
import type { LineScreen } from '../screen/types';
import { readExpenseContent } from './readCards';

/** The import screens write their pick into the working line themselves, and go back. */
const LINE_IMPORT = { GoBackFlag: true, LineImportFlag: true, HeaderImportFlag: false };

export async function pickExpense(screen: LineScreen): Promise<void> {
  // Earlier edits come first, since the picker writes into the same working line. If settling says
  // no, the picker doesn't open. The parameters below are read after this wait, so they must stay
  // below it.
  if (!(await settleForChild(screen))) return;
  // The line's own expense is passed apart from the ids in use in the claim. With merging allowed
  // this also opens from a line that already has an expense, so lineExpenseId may be filled or
  // empty.
  screen.navigator.push('TallyCraftDesk', {
    ...LINE_IMPORT,
    PurchaseInvoiceFlag: takesPurchases(screen.claim.header_type_id),
    lineExpenseId: screen.line.expense_id,
    occupied: getIdsInUse(screen.claim, 'expense_id'),
  });
}

export async function pickTrip(screen: LineScreen): Promise<void> {
  if (!(await settleForChild(screen))) return;
  // The trip screen has flags and names of its own, so LINE_IMPORT is not spread here, and the ids
  // in use go under occupied_trip_ids.
  screen.navigator.push('TripRecord', {
    GoBackFlag: true,
    ClaimImportFlag: true,
    lineTripRecordId: screen.line.trip_record_id,
    header_id: screen.claim.header_id,
    occupied_trip_ids: getIdsInUse(screen.claim, 'trip_record_id'),
  });
}

export async function pickTransSerial(screen: LineScreen): Promise<void> {
  if (!(await settleForChild(screen))) return;
  // A document without a transaction scope passes an empty object, so the screen receives a scope
  // either way. The ids in use are called "used" here, not "occupied".
  screen.navigator.push('TransSerialMain', {
    ...LINE_IMPORT,
    scope: screen.store.claimHeaderReducer.document_misc.transactionScope ?? {},
    used: getIdsInUse(screen.claim, 'serial_id'),
  });
}

/**
 * Writes null into the one id field and leaves the rest to the engine run behind setFields. On a
 * closed or view-only editor that run is skipped and the promise resolves without a change.
 */
export function unbind(screen: LineScreen, field: BindingField): Promise<unknown> {
  return setFields(screen, { [field]: null }).catch(_NetworkError_);
}

export function openExpense(screen: LineScreen): void {
  const expenses = getLineExpense(screen);
  if (!expenses) return;
  // The expense's own receipts win, and the line's stand in only when the expense has no list. An
  // empty list counts as present, so it does not fall back.
  const receipts = formatReceipts(expenses.receipts || asRecords<ReceiptRecord>(screen.line.receipts));
  // Editing needs both the right to change the line and the company's setting for merging.
  const ClaimEditingFlag = isLineChangable(screen) && mayMergeExpenses(screen);
  showReceipts(screen.navigator, expenses, receipts, { ClaimEditingFlag });
}

/** That screen hands the reloaded record back as the value of "expenses". */
export function openExpenseBindings(screen: LineScreen, expense: ExpenseRecord, types: ExpenseBindingTypeEnum[]): void {
  // The content is read the same way as for the card, so both describe the expense alike. The
  // types come from the caller, which offers this action only when there is at least one.
  screen.navigator.push('ExpenseBindingManager', {
    ...readBindingParams(expense, readExpenseContent(screen, expense)),
    AvailableBindingTypes: types,
    ViewOnlyFlag: !isLineChangable(screen),
    Root: screen.name,
  });
}

/**
 * The trip opens read-only even when the line can be changed.
 */
export function openTrip({ navigator }: LineScreen, trip_id: number | undefined): void {
  navigator.push('TripRecordDetail', { trip_id, read_only: true });
}

export function openTransSerial({ navigator, line: { serial_id } }: LineScreen): void {
  // A serial record can be shown without an id on the line, and a tap then does nothing.
  if (serial_id) navigator.push('TransSerialDetail', { serial_id });
}
