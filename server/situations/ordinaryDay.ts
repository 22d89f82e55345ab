/** A little of everything, so that every screen shows something true. */
import { accountOf } from '../company/accounts';
import { TYPE } from '../company/documentTypes';
import { LINE } from '../company/lineTypes';
import { DEPARTMENT } from '../company/organisation';
import { USER } from '../company/people';
import { CITY } from '../company/places';
import { RECEIPT } from '../company/receiptTypes';
import type { Settings } from '../company/settings';
import { withdraw } from '../documents/ownerActions';
import { replaceShares } from '../documents/shares';
import { digitalInvoice } from '../expenses/capture';
import { addExpense } from '../expenses/holding';
import { verify } from '../expenses/taxOffice';
import { SAMPLE } from '../files';
import { preferencesOf } from '../preferences';
import type { State } from '../state';
import { daysAgo, fiscalDay } from '../values';
import { chargeSome } from './cards';
import { orderSome } from './orders';
import { publishSomeSerials } from './serials';
import { groupOfThree } from './invoices';
import { signAlicesContracts } from './ledgers';
import { aged, approved, as, decided, draft, line, putOnHomePage, receipt, submitted } from './stage';
import { drive } from './trips';

/**
 * The trip ends two days after it starts: 12 gives a trip from 12 to 10 days ago. With a start
 * less than two days ago, the end lies in the future.
 */
export const trip = (header_type_id: number, startDaysAgo: number) => ({
  header_type_id,
  start_datetime: daysAgo(startDaysAgo),
  end_datetime: daysAgo(startDaysAgo - 2),
  trip_purpose: 'customer',
});

/**
 * Holds no supplier. Callers that need one spread this header and add supplier_id; thousandsToLink
 * uses it as it stands.
 */
export const purchase = { header_type_id: TYPE.purchaseRequest, prices_compared: 'Y' };

/**
 * The amount is worked out from quantity and price, so the three agree: 4 headsets at 199 make a
 * line of 796. The product is not rounded here.
 */
export const goods = (article: string, quantity: number, price: number) =>
  line('goods', quantity * price, { article, quantity, price });

export const hotelBillPicture = { attachment_url: SAMPLE.receipt, file_name: 'hotel-bill.png' };

const [TRADE_FAIR, DEALER_NETWORK] = [741, 742];
const PAPER_CRANE = 2001;
const BLUE_PEAK = 751;

const paidTo = (userId: number) => ({ user_account_id: accountOf(userId) });

/**
 * Gives Alice a pool of loose expenses that differ in what they carry: source, currency, items,
 * attachments or groups. None is put on a claim here.
 */
export function fillPool(state: State): void {
  const alice = as(state, 'alice');
  const invoice = (total: number, seller: string, days: number) => digitalInvoice(state, total, seller, daysAgo(days));
  addExpense(alice, invoice(3180, 'Paper Crane Office Supply', 9), { purchase: true, type_id: LINE.office });
  receipt(alice, 1260, { comments: 'Shanghai to Beijing' }, { source: 'travel_desk', type_id: LINE.flight });
  // David makes this receipt, but the holder option hands it to Alice, so it belongs in her pool
  // and not in his.
  receipt(as(state, 'david'), 76, { shop_name: 'Corner Café', consume_scene: 'eat' }, { holder: USER.alice });
  receipt(alice, 50, {
    shop_name: 'Riverside Hotel',
    red_letter_flag: 'Y',
    consume_scene: 'stay',
    comments: 'Minibar refunded',
  });
  receipt(alice, 33.33, {
    invoice_type: RECEIPT.foreign,
    currency: 'USD',
    shop_name: 'Hudson Deli',
    invoice_attachments: [hotelBillPicture],
  });
  // The two items add up to the invoice: 424 and 106 make 530, and their taxes are 24 and 6.
  // Change the total and the items have to change with it.
  addExpense(alice, invoice(530, 'Paper Crane Office Supply', 6), {
    type_id: LINE.office,
    items: [
      {
        item_index: 0,
        type_id: LINE.office,
        original_amount: 424,
        receipt_amount: 424,
        tax_amount: 24,
        comments: 'Toner',
      },
      {
        item_index: 1,
        type_id: LINE.other,
        original_amount: 106,
        receipt_amount: 106,
        tax_amount: 6,
        comments: 'Delivery',
      },
    ],
  });
  addExpense(
    alice,
    {
      ...invoice(339, 'Golden Bowl Restaurant', 5),
      invoice_attachments: [{ attachment_url: SAMPLE.invoice, file_name: 'invoice.pdf' }],
    },
    { type_id: LINE.meal, groups: [772] },
  );
  // Shares group 771 with the hotel invoice below, so the train ride and the stay belong together;
  // the restaurant invoice above is in group 772.
  receipt(
    alice,
    553,
    {
      invoice_type: RECEIPT.train,
      destination_city: CITY.beijing,
      destination_city_to: CITY.shanghai,
      train_class: '2',
    },
    { groups: [771] },
  );
  addExpense(
    alice,
    { ...invoice(1166, 'Riverside Hotel', 4), destination_city: CITY.beijing, invoice_attachments: [hotelBillPicture] },
    { type_id: LINE.hotel, groups: [771] },
  );
  receipt(alice, 86.5, {
    invoice_type: RECEIPT.taxi,
    destination_city: CITY.shanghai,
    location_from: 'Office',
    location_to: 'Airport',
  });
}

/**
 * Looks up an invoice dated yesterday through verify and keeps whatever comes back as an expense
 * of Alice's. The dashes are taken out of the day before it is sent.
 */
export function addFailedInvoice(state: State) {
  const day = fiscalDay(daysAgo(1)).replaceAll('-', '');
  return addExpense(as(state, 'alice'), verify({ No: '24312000000012340000', Date: day, Amount: '212' }));
}

function writeAlicesDocuments(state: State): void {
  const alice = as(state, 'alice');
  const toAlice = paidTo(USER.alice);
  // The status is set on the document that aged returns, after approval, so it replaces the status
  // that approval left.
  aged(40, approved(alice, 'Printer paper and pens', [line('office', 128.4)], toAlice)).status = 'completed';
  // The advance is thirty days old and falls due thirty days from now, so it is still outstanding.
  aged(
    30,
    approved(alice, 'Cash for the trade fair', [line('advance', 2000, { due_date: daysAgo(-30) })], {
      header_type_id: TYPE.advanceRequest,
    }),
  );
  aged(
    20,
    approved(
      alice,
      'Dealer visits in Beijing',
      [line('flight', 1800), line('hotel', 1200)],
      trip(TYPE.travelRequest, 12),
    ),
  );
  const cities = { destination_city: CITY.shanghai, destination_city_to: CITY.hangzhou };
  const training = aged(
    14,
    approved(
      alice,
      'Training day in Hangzhou',
      [line('train', 146, cities), line('meal', 58)],
      trip(TYPE.travelClaim, 18),
    ),
  );
  // Added to the content once the claim is approved, and dated 13 days ago, a day after the claim
  // itself.
  training.content.deliveries = [{ delivery_num: 'D1001', delivery_status: 'pending', creation_date: daysAgo(13) }];

  const dinner = submitted(alice, 'Team dinner', [line('meal', 860, { comments: 'Eight people' })], toAlice);
  // The decision needs a submitted claim, so the dinner is submitted first, then rejected with a
  // note, and only then moved back eight days.
  aged(8, decided(state, dinner, 'rejected', 'Please attach the receipt.'));
  // Withdrawn as the last step, after the claim has been submitted and aged.
  withdraw(state, aged(6, submitted(alice, 'Parking at the fair', [line('other', 90)], toAlice)));

  // The receipt comes before the claim because the taxi line needs its expense_id. Both say 64, so
  // line and receipt match; the meal line carries a picture instead of an expense.
  const ride = receipt(alice, 64, { invoice_type: RECEIPT.taxi, destination_city: CITY.shanghai });
  aged(
    2,
    submitted(
      alice,
      'Visit to Blue Peak Retail',
      [
        line('taxi', 64, { expense_id: ride.expense_id, destination_city: CITY.shanghai }),
        line('meal', 236.5, { comments: 'Lunch with the buyer', attachments: [hotelBillPicture] }),
      ],
      { ...toAlice, project_id: DEALER_NETWORK },
    ),
  );
  aged(
    1,
    draft(
      alice,
      'Taxi rides to the warehouse',
      [line('taxi', 42, { comments: 'To the warehouse' }), line('taxi', 38.5, { comments: 'Back' })],
      toAlice,
    ),
  );
}

function writeColleaguesDocuments(state: State): void {
  const [david, jack] = [as(state, 'david'), as(state, 'jack')];
  const stay = line('hotel', 1180, { destination_city: CITY.shenzhen, nights: 2 });
  // The trip ran from 9 to 7 days ago, which fits the two nights of the hotel line, and the claim
  // follows three days ago.
  aged(
    3,
    submitted(david, 'Trade fair in Shenzhen', [line('flight', 940, { flight_class: 'Y' }), stay], {
      ...trip(TYPE.travelClaim, 9),
      destination_cities: [{ city_id: CITY.shenzhen, city_name: 'Shenzhen' }],
      project_id: TRADE_FAIR,
      cost_center_id: DEPARTMENT.marketingCosts,
    }),
  );
  const order = {
    ...purchase,
    supplier_id: PAPER_CRANE,
    contact_email: 'orders@paper-crane.example',
    contract_num: 'C-2041',
  };
  aged(2, submitted(jack, 'Headsets for support', [goods('Headset', 4, 199)], order));
  // One approval with a comment is all this claim gets, while the headsets above stay undecided.
  aged(4, decided(state, submitted(jack, 'Courier fees', [line('other', 75)]), 'approved', 'Fine by me.'));
}

/** Something in Alice's inbox, and something under Share for her and Bob. */
function involveAlice(state: State): void {
  const [david, emma] = [as(state, 'david'), as(state, 'emma')];
  // Names Alice in the approval sequence that the claim brings along. The other claims written in
  // this situation leave that field out.
  const askingAlice = { ...paidTo(USER.emma), sequence_array: [[{ user_id: USER.alice, type: 'P' }]] };
  aged(1, submitted(emma, 'Samples for Blue Peak Retail', [line('other', 186)], askingAlice));
  const tour = approved(david, 'Dealer day in Nanjing', [line('train', 139.5)], trip(TYPE.travelClaim, 27));
  // The tour is approved and aged before it is shared, and each user gets an entry of their own
  // with share type 'U'.
  replaceShares(
    david,
    aged(24, tour),
    [USER.alice, USER.bob].map((share_id) => ({ share_type: 'U', share_id })),
  );
}

function furnishBobsDesk(state: State): void {
  const bob = as(state, 'bob');
  // Turns document type ids into home page ids of the form expHeaderType-<id>, which are then
  // placed ahead of the other entries.
  const types = [TYPE.dailyClaim, TYPE.entertainmentClaim, TYPE.travelRequest].map((id) => `expHeaderType-${id}`);
  putOnHomePage(bob, ...types, 'invoiceRecognize', 'TMC-travel_desk', 'thirdLinkMenu-policy', 'smartbi-spending');
  aged(16, approved(bob, 'Lunch with new colleagues', [line('meal', 412)], paidTo(USER.bob)));
  const dinner = { header_type_id: TYPE.entertainmentClaim, customer_id: BLUE_PEAK };
  aged(11, approved(bob, 'Dinner with Blue Peak Retail', [line('meal', 640)], dinner));
  aged(7, approved(bob, 'Sales meeting in Hangzhou', [line('train', 146)], trip(TYPE.travelRequest, 5)));
  aged(1, draft(bob, 'Books for the sales training', [line('office', 237.6)], paidTo(USER.bob)));
  receipt(bob, 58, { invoice_type: RECEIPT.taxi, destination_city: CITY.shanghai });
  receipt(bob, 96, { shop_name: 'Corner Café', consume_scene: 'eat' });
  for (const note of ['Approved, thank you.', 'Please attach the receipt.']) {
    const cid = state.newId('other');
    // The new id serves as both key and sequence number, so the shortcuts sort by the ids they
    // were given.
    preferencesOf(bob).shortcuts.push({ cid, title: '', note, sequence_num: cid });
  }
}

/**
 * Fills one state in place, part by part. The settings come first, then documents, expenses,
 * serials, cards and orders. orderSome and publishSomeSerials number and date their records by how
 * many are already stored, so adding orders or serials ahead of them would shift those dates and
 * kinds.
 */
export function ordinaryDay(state: State, assistant: Settings['assistant'] = 'service'): void {
  state.settings.assistant = assistant;
  state.settings.companyFlags['disable_one_login'] = 'N';
  state.settings.travellers.push(USER.alice);
  writeAlicesDocuments(state);
  writeColleaguesDocuments(state);
  groupOfThree(as(state, 'alice'));
  fillPool(state);
  signAlicesContracts(state);
  addFailedInvoice(state);
  publishSomeSerials(state);
  chargeSome(state);
  orderSome(state);
  drive(as(state, 'alice'), 2, ['Office', 'Blue Peak Retail', 'Warehouse']);
  involveAlice(state);
  furnishBobsDesk(state);
}
