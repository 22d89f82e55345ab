/*
 * Arranges invoices as they are received, claimed and issued. Received ones become expenses in
 * alice's pool, where several can be merged into one, and claim lines then refer to an expense by
 * its id. Issued ones are read from her list of earlier invoices and named by documents that
 * reverse or cancel them. The amounts are chosen so that parts add up to their whole, and that has
 * to survive any change.
 */
import { TYPE } from '../company/documentTypes';
import { INVOICING_TYPE } from '../company/invoicingTypes';
import { LINE } from '../company/lineTypes';
import { RECEIPT } from '../company/receiptTypes';
import type { Asker } from '../documents/access';
import { merge } from '../expenses/actions';
import type { Expense } from '../expenses/expense';
import { addExpense } from '../expenses/holding';
import { lineTypeFor } from '../expenses/receipts';
import { issuedBy } from '../invoices/issued';
import { daysAgo } from '../values';
import { fromRiskySeller, sampleInvoices } from './invoiceSamples';
import type { Situations } from './situation';
import { approved, as, draft, line, putOnHomePage, receipt } from './stage';

/** 212.00, 100.01 and 48.50. */
export function groupOfThree(holder: Asker): Expense {
  // Adds up to 360.51, which the claim further down splits between two lines. The risky invoice is
  // a finished record, so it goes in through addExpense, while the other two are made on the spot.
  const parts = [
    addExpense(holder, fromRiskySeller(holder.state), { type_id: LINE.other }),
    receipt(holder, 100.01, { tax_amount: 5.67, shop_name: 'Copy Corner' }),
    receipt(holder, 48.5, { invoice_type: RECEIPT.taxi }),
  ];
  // Merging works on ids, so all three expenses must already be held by the same person. The
  // merged expense is what callers get.
  return merge(
    holder,
    parts.map(({ expense_id }) => expense_id),
  );
}

export const invoiceSituations: Situations = {
  vatInvoices: {
    title: 'VAT invoices',
    description:
      'A VAT invoice of every kind, a group of three with a risky seller, an order and a purchase of two receipts',
    user: 'alice',
    arrange(state) {
      const alice = as(state, 'alice');
      const order = receipt(alice, 940, { invoice_type: RECEIPT.flight }, { source: 'travel_desk' });
      order.order = { order_id: 'TD-20417', _title: 'Shanghai to Shenzhen' };
      // The second receipt copies the first and then gets its own id, type and amount. Without the
      // new id the two could not be told apart.
      order.receipts.push({
        ...order.receipts[0],
        receipt_id: state.newId('receipt'),
        invoice_type: RECEIPT.other,
        amount: 30,
      });
      groupOfThree(alice);
      // Both receipts are marked as a purchase when they are made, and their ids are collected for
      // the merge that follows.
      const bought = [700, 65].map((amount) => receipt(alice, amount, {}, { purchase: true }).expense_id);
      merge(alice, bought);
      putOnHomePage(alice, 'purchaseInvoice');
      // The line type is worked out from each invoice, so a new sample needs no entry here.
      for (const invoice of sampleInvoices(state)) addExpense(alice, invoice, { type_id: lineTypeFor(invoice) });
    },
  },
  groupInClaim: {
    description: 'A travel claim: two lines share a group of three receipts, and a hotel bill has three items',
    user: 'alice',
    arrange(state) {
      const alice = as(state, 'alice');
      const { expense_id } = groupOfThree(alice);
      // Sets the original and the receipt amount to the same figure, which holds for an item
      // without a discount.
      const item = (item_index: number, type_id: number, comments: string, amount: number, tax_amount: number) => ({
        item_index,
        type_id,
        comments,
        original_amount: amount,
        receipt_amount: amount,
        tax_amount,
      });
      // The room cost 550.1 and had 50 taken off, which leaves the receipt amount of 500.1; only
      // the original amount is overridden. The receipt amounts, 500.1 + 79.2 + 20.7, make 600, and
      // the taxes, 28.31 + 4.48 + 0, make 32.79, as on the bill.
      const items = [
        { ...item(1, LINE.hotel, 'Room', 500.1, 28.31), original_amount: 550.1, discount: 'Y', discount_amount: 50 },
        item(2, LINE.meal, 'Breakfast', 79.2, 4.48),
        item(3, LINE.other, 'Laundry', 20.7, 0),
      ];
      const bill = receipt(
        alice,
        600,
        { tax_amount: 32.79, shop_name: 'Riverside Hotel' },
        { type_id: LINE.hotel, items },
      );
      // The first two lines carry the same expense_id: 300 + 60.51 uses up the group's 360.51. The
      // tax of the group is stated on the first of them only.
      const lines = [
        line('other', 300, { expense_id, tax_amount: 17.67 }),
        line('other', 60.51, { expense_id }),
        line('hotel', 600, { expense_id: bill.expense_id, tax_amount: 32.79 }),
      ];
      const period = { start_datetime: daysAgo(5), end_datetime: daysAgo(3) };
      draft(alice, 'Dealer visits in Beijing', lines, { header_type_id: TYPE.travelClaim, ...period });
    },
  },
  invoicing: {
    description: 'An issued invoice, a reversed one with its red-letter invoice, and the draft of a cancellation',
    user: 'alice',
    arrange(state) {
      const alice = as(state, 'alice');
      const earlier = issuedBy(alice);
      // The third earlier invoice, kept in a list because the field takes several. The
      // cancellation below takes the first two, so no invoice is both reversed and cancelled. With
      // fewer earlier invoices, slice would give a shorter list rather than fail.
      const reversed = earlier.slice(2, 3);
      const sale = { header_type_id: INVOICING_TYPE.issue, buyer_name: 'Blue Peak Retail' };
      approved(alice, 'Shop fitting advice', [line('other', 742)], sale);
      approved(alice, 'Goods returned', [], {
        header_type_id: INVOICING_TYPE.reverse,
        original_output_invoice: reversed,
      });
      draft(alice, 'Wrong buyer', [], {
        header_type_id: INVOICING_TYPE.cancel,
        original_output_invoice: earlier.slice(0, 2),
      });
    },
  },
};
