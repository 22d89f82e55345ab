/*
 * Looks up one record by kind and id and returns it in the form its own module presents. Each
 * branch applies the access rule of its kind, and a missing record, a forbidden one or an unknown
 * kind mostly ends in `undefined`. `uploadedHeaderId` is passed on only for ledgers and advances,
 * whose amounts depend on other documents.
 */
import { hasReached, visible } from '../documents/access';
import { advancesOf } from '../documents/advances';
import { presentDocument } from '../documents/present';
import { findTrip, inSight } from '../expenses/evidence';
import { presentExpense } from '../expenses/present';
import type { Caller } from '../http/call';
import { serialInSight } from '../serials/serial';
import { findLedger } from '../ledgers/present';

/** The single records that the document engine asks for; nothing for those that are not the caller's. */
export function findRecord(caller: Caller, kind: string, id = 0, uploadedHeaderId?: number): object | undefined {
  const { state, userId } = caller;
  if (kind === 'expense' || kind.startsWith('typed_expense:')) {
    const expense = state.expenses.get(id);
    if (!expense) return undefined;
    const document = state.documents.get(expense.usedBy ?? 0);
    // The holder may see an expense at any time; others only through the document that uses it,
    // once that document has reached them.
    const allowed = expense.holder === userId || (document && hasReached(caller, document));
    return allowed ? presentExpense(caller, expense) : undefined;
  }
  if (kind === 'claim') {
    const document = state.documents.get(id);
    return document && presentDocument(caller, visible(caller, document));
  }
  if (kind === 'ledger_header' || kind === 'ledger_line') {
    // Cuts the kind down to the level that `findLedger` expects, 'header' or 'line'.
    return findLedger(caller, kind.slice('ledger_'.length), id, uploadedHeaderId);
  }
  if (kind === 'trans_serial') return serialInSight(caller, id)?.record[caller.language];
  if (kind === 'trip_record') return inSight(caller, findTrip(state, id), 'trip_record_id', id);
  if (kind !== 'petty_cash' && kind !== 'supplier_advance') return undefined;
  return advancesOf(caller, kind, uploadedHeaderId).find(({ line_id }) => line_id === id);
}
