/*
 * Builds a table of one receipt's trips, a row for each with its day, its two ends and its amount.
 * The receipt id leads to the expense that holds the receipt, the expense tells who may look, and
 * only then are the trips read.
 */
import type { Asker } from '../documents/access';
import { byHeaderId, visible } from '../documents/access';
import { expenseOfReceipt } from '../expenses/holding';
import { numberOf, recordsOf, textOf } from '../http/input';
import type { Say } from '../language';
import { fiscalDay, formatAmount } from '../values';
import { page, table } from './layout';

/** The rides that one invoice of a ride-hailing service pays for. */
export function ridesPage(asker: Asker, say: Say, receiptId: unknown) {
  const id = numberOf(receiptId);
  const { holder, submit_user, usedBy, receipts } = expenseOfReceipt(asker.state, id);
  // The holder and the submitter need no document. Anyone else has to pass `visible` for the
  // document that uses the expense; it is called for that check alone, as its result is dropped.
  if (![holder, submit_user].includes(asker.userId)) visible(asker, byHeaderId(asker.state, usedBy));
  // A receipt that isn't found gives undefined here, which `recordsOf` receives in place of a list
  // of trips.
  const rows = recordsOf(receipts.find(({ receipt_id }) => receipt_id === id)?.trips).map(
    ({ start_datetime, location_from, location_to, amount }) =>
      [
        `${fiscalDay(Number(start_datetime))} ${textOf(location_from)} – ${textOf(location_to)}`,
        formatAmount(Number(amount)),
      ] as const,
  );
  return page(say('Trips', '行程'), table(rows));
}
