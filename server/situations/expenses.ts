/*
 * Prepares receipts and the expenses made from them, from an empty pool of documents to thousands
 * of receipts. The arrange functions put receipts into the given state directly, through capture,
 * or through the shared helpers for a full pool and a failed invoice. Where a claim line or a card
 * charge refers to an expense, that expense is created first and its expense_id is passed on. Item
 * amounts and taxes are written out by hand and add up to their receipt.
 */
import type { ReceiptRecord } from '@contract/expense';
import { TYPE } from '../company/documentTypes';
import { LINE } from '../company/lineTypes';
import { CITY } from '../company/places';
import { RECEIPT } from '../company/receiptTypes';
import { capture } from '../expenses/capture';
import { SAMPLE } from '../files';
import { inTurn, times } from '../lists';
import { preferencesOf } from '../preferences';
import { daysAgo, HOUR } from '../values';
import { charge } from './cards';
import { addFailedInvoice, fillPool, trip } from './ordinaryDay';
import type { Situations } from './situation';
import { as, draft, line, receipt } from './stage';

/**
 * The description of the situation below also says 3,000, as plain text, so the two have to change
 * together.
 */
const POOL_SIZE = 3000;

export const expenseSituations: Situations = {
  receipts: {
    description: 'One receipt of every kind, and no documents',
    user: 'alice',
    arrange: fillPool,
  },
  recognising: {
    description: 'Two pictures are being recognised, of which one will fail; one invoice has failed',
    user: 'alice',
    arrange(state) {
      addFailedInvoice(state);
      // Both captures use the same picture address; the file name is all that differs between the
      // one that succeeds and the one that fails.
      for (const file_name of ['hotel.png', 'blurred.png']) {
        capture(as(state, 'alice'), { file: { attachment_url: SAMPLE.receipt, file_name } });
      }
    },
  },
  failedInvoice: {
    description: 'One invoice whose number was mistyped, and nothing else',
    user: 'alice',
    arrange: addFailedInvoice,
  },
  failedInvoicePaidByCard: {
    description: 'A card transaction is bound to an invoice that has failed',
    user: 'alice',
    // The invoice is added while the arguments are worked out, so its expense_id exists before the
    // charge is made.
    arrange: (state) => charge(state, 'Riverside Hotel', 212, { expense_id: addFailedInvoice(state).expense_id }),
  },
  flightItinerary: {
    description: 'An itinerary of two flights, with line items, from a seller on the blacklist',
    user: 'alice',
    arrange(state) {
      // Both flights start nine hours after the value of daysAgo. With 5 and 3 days, the way back
      // comes two days after the way out.
      const flight = (from: number, to: number, flight_number: string, days: number) => ({
        destination_city: from,
        destination_city_to: to,
        start_datetime: daysAgo(days) + 9 * HOUR,
        flight_number,
        flight_class: 'Y',
      });
      // The two items, 1,780 and 100, make up the 1,880 of the receipt. The reason for the
      // blacklist is stored as JSON text, not as an object.
      receipt(as(state, 'alice'), 1880, {
        invoice_type: RECEIPT.flight,
        flight_detail: [
          flight(CITY.shanghai, CITY.beijing, 'HB1502', 5),
          flight(CITY.beijing, CITY.shanghai, 'HB1507', 3),
        ],
        invoice_detail: {
          Items: [
            { Name: 'Fare', Amount: 1780 },
            { Name: 'Airport fee', Amount: 100 },
          ],
        },
        blacklist_flag: 'Y',
        blacklist_reason: JSON.stringify({ available: 'Y', abnormal_households: 'Y' }),
      });
    },
  },
  poolOfThousands: {
    description: '3,000 unused receipts',
    user: 'alice',
    arrange(state) {
      const kinds: ReceiptRecord[] = [
        { invoice_type: RECEIPT.taxi },
        { consume_scene: 'eat' },
        { invoice_type: RECEIPT.train },
      ];
      // Dates repeat after 200 receipts, so each of the 200 days gets 15 of them. Amounts run from
      // 10 to 709 before they repeat.
      times(POOL_SIZE, (index) => {
        const values = {
          ...inTurn(kinds, index),
          comments: `Receipt ${index + 1}`,
          receipt_date: daysAgo(index % 200),
        };
        // Creation times are an hour apart and rise with the index: the first receipt is 3,000
        // hours old and the last one hour, which gives the list a definite order.
        const creation_date = Date.now() - (POOL_SIZE - index) * HOUR;
        return receipt(as(state, 'alice'), 10 + (index % 700), values, { creation_date });
      });
    },
  },
  quickLook: {
    description: 'An empty travel claim, an itemised hotel bill and a taxi receipt; imports end in the quick look',
    user: 'alice',
    arrange(state) {
      const alice = as(state, 'alice');
      // The amounts, 520.01 + 79.99, give the bill's 600, and the taxes, 29.43 + 4.53, give its
      // 33.96. A change to an item has to be carried over to the bill.
      const items = [
        {
          item_index: 0,
          type_id: LINE.hotel,
          original_amount: 520.01,
          receipt_amount: 520.01,
          tax_amount: 29.43,
          comments: 'Room',
        },
        {
          item_index: 1,
          type_id: LINE.meal,
          original_amount: 79.99,
          receipt_amount: 79.99,
          tax_amount: 4.53,
          comments: 'Breakfast',
        },
      ];
      receipt(alice, 600, { tax_amount: 33.96, shop_name: 'Riverside Hotel' }, { type_id: LINE.hotel, items });
      receipt(alice, 48.5, { invoice_type: RECEIPT.taxi });
      draft(alice, 'Dealer visits in Beijing', [], trip(TYPE.travelClaim, 5));
      // Preferences are kept as JSON text under a key, so this sets the whole value of
      // user_interface.
      preferencesOf(alice).profiles.set(
        'user_interface',
        JSON.stringify({ enable_individual_expense_quick_look: 'Y' }),
      );
    },
  },
  hotelBill: {
    description: 'A travel claim with a hotel bill of 1,000.00 (tax 56.60) to allocate, and more in the pool',
    user: 'alice',
    arrange(state) {
      const alice = as(state, 'alice');
      const bill = receipt(alice, 1000, { tax_amount: 56.6, shop_name: 'Riverside Hotel' }, { type_id: LINE.hotel });
      // The line takes the full 1,000 and the full tax of the bill, so nothing has been split off
      // yet when the user starts to allocate.
      const stay = line('hotel', 1000, { expense_id: bill.expense_id, tax_amount: 56.6 });
      draft(alice, 'Dealer visits in Beijing', [stay], trip(TYPE.travelClaim, 5));
      fillPool(state);
    },
  },
};
