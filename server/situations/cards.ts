/** Transactions on company cards, and the expenses that they back. */
import type { TransactionFlowRecord } from '@contract/transactions';
import Big from 'big.js';
import { FLOW_STATUS } from '../cards/transactions';
import { COMPANY_CURRENCY } from '../company/organisation';
import { USER } from '../company/people';
import { inTurn, times } from '../lists';
import type { Held, State } from '../state';
import { daysAgo, fiscalDay, toCents } from '../values';
import { orderMany, orderSome } from './orders';
import type { Situations } from './situation';
import { as, draft, line, putOnHomePage, receipt, submitted } from './stage';

/**
 * Units of company currency for one of the foreign one. The keys are also the currencies that
 * `chargeMany` goes through in turn.
 */
const RATES: Record<string, number> = { [COMPANY_CURRENCY]: 1, USD: 7.1, EUR: 7.8 };

/**
 * Adds one transaction to Alice's card. `more` is spread last, so it can replace any default,
 * including the person it belongs to.
 */
export function charge(
  state: State,
  merchant_name: string,
  amount: number,
  more: Partial<Held<TransactionFlowRecord>> = {},
): void {
  // The count so far sets the date, sequence number and merchant code, so a charge inserted
  // earlier shifts those of the later ones.
  const index = state.evidence.cardTransactions.length;
  // Gives 2 to 51 days back: index 0 gives 2, index 1 gives 9 and index 8 gives 8. Posting follows
  // a day later, so it never lies in the future.
  const days = 2 + ((index * 7) % 50);
  // Taken out beforehand because the posted amount and the country depend on it. For example,
  // 33.33 USD is posted as 236.64.
  const { transaction_currency = COMPANY_CURRENCY } = more;
  state.evidence.cardTransactions.push({
    id_val: state.newId('other'),
    user_id: USER.alice,
    sequence_number: `TX${880_001 + index}`,
    acct_num: '4417-001',
    card_number: '**** 4417',
    bank_name: 'cmb',
    holder_name_cn: '陈爱丽',
    holder_name_en: 'ALICE CHEN',
    bill_date: fiscalDay(daysAgo(0)),
    transaction_type: '00',
    transaction_date: fiscalDay(daysAgo(days)),
    transaction_amount: amount,
    transaction_currency,
    pos_date: fiscalDay(daysAgo(days - 1)),
    pos_amount: toCents(Big(amount).times(RATES[transaction_currency] ?? 1)),
    pos_currency: COMPANY_CURRENCY,
    merchant_name,
    merchant_code: `M${5_001 + index}`,
    merchant_country_code: transaction_currency === COMPANY_CURRENCY ? 'CN' : 'US',
    ...more,
  });
}

export function chargeSome(state: State): void {
  charge(state, 'Golden Bowl Restaurant', 339);
  charge(state, 'Hudson Deli', 33.33, { transaction_currency: 'USD' });
  charge(state, 'Corner Café', 50, { submit_user: USER.david });
}

function chargeMany(state: State, count: number): void {
  // Amounts start at 401, above every receipt that `arrangeCards` makes directly, so none of these
  // matches one by chance.
  times(count, (index) =>
    charge(state, `Merchant ${index + 1}`, 401 + 3.5 * index, {
      transaction_currency: inTurn(Object.keys(RATES), index),
      bank_name: inTurn(['cmb', 'icbc', 'Harbour Bank', 'cmb'], index),
      transaction_type: inTurn(['00', '01', '12', '20', '60', '99', '00'], index),
    }),
  );
}

function arrangeCards(state: State): void {
  const alice = as(state, 'alice');
  putOnHomePage(alice, 'consumptionFlow');
  chargeSome(state);
  charge(state, 'Airport Parking', 45, { submit_user: USER.david });
  chargeMany(state, 41);
  for (const merchant of ['Cinema', 'Bookshop']) charge(state, merchant, 68, { status: FLOW_STATUS.private });
  // The reverse of the parking charge above: Alice submits these, while they belong to David.
  for (const merchant of ['Print Shop', 'Courier'])
    charge(state, merchant, 92, { submit_user: USER.alice, user_id: USER.david });

  // The receipt comes first, as its `expense_id` ties the charge and the claim line to it.
  function claimed(shop_name: string, amount: number) {
    const { expense_id } = receipt(alice, amount, { shop_name });
    charge(state, shop_name, amount, { expense_id });
    return line('other', amount, { expense_id });
  }
  submitted(alice, 'Paid by card', [claimed('Florist', 180), claimed('Locksmith', 220)]);
  draft(alice, 'Stamps', [claimed('Post Office', 24)]);

  receipt(alice, 86.5, { shop_name: 'City Go' });
  receipt(alice, 7.77, { shop_name: 'Kiosk' });
  // Shop and amount equal those of a charge from `chargeSome`, but no `expense_id` links the two,
  // which leaves a match to be found.
  receipt(alice, 339, { shop_name: 'Golden Bowl Restaurant' });
  const { expense_id } = receipt(alice, 100, { shop_name: 'Stationer' });
  // Two charges, 60 and 40, together back the one receipt of 100.
  for (const amount of [60, 40]) charge(state, 'Stationer', amount, { expense_id });
  orderSome(state);
  orderMany(state, 62);
}

export const cardSituations: Situations = {
  cardTransactions: {
    description:
      'Card transactions in every tab, orders, and receipts: bound, with a match of either kind, and without',
    user: 'alice',
    arrange: arrangeCards,
  },
};
