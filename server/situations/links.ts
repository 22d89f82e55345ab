/** Documents and receipts that lean on other records. */
import type { ClaimLine } from '@contract/claim';
import { accountOf } from '../company/accounts';
import { TYPE } from '../company/documentTypes';
import { LEDGER } from '../company/ledgers';
import { LINE } from '../company/lineTypes';
import { COMPANY_CURRENCY } from '../company/organisation';
import { USER } from '../company/people';
import { ledgerIdOf } from '../ledgers/ledger';
import type { State } from '../state';
import { daysAgo } from '../values';
import { publish } from './serials';
import type { Situations } from './situation';
import { aged, approved, as, draft, line, receipt, submitted } from './stage';
import { drive, driveLine } from './trips';

const PAPER_CRANE = 2001;
const payee = { supplier_id: PAPER_CRANE, supplier_account_id: accountOf(PAPER_CRANE) };

/** Signs a contract of two instalments, and gives what it takes to write a payment on it. */
function signContract(state: State) {
  const instalments = [
    line('instalment', 3000, { comments: 'On order' }),
    line('instalment', 1500, { comments: 'On delivery' }),
  ];
  const header = { header_type_id: TYPE.contract, ...payee };
  const { header_id, content } = aged(20, approved(as(state, 'alice'), 'Fair stand', instalments, header));
  function paying(position: number, amount: number): ClaimLine {
    const { line_id, comments } = content.claim_line?.[position] ?? {};
    const link_ledger_lines = [
      { ledger_config_id: LEDGER.payment, ledger_line_id: ledgerIdOf(line_id), change_flag: 'U' },
    ];
    return line('instalment', amount, {
      comments,
      link_header_id: header_id,
      link_line_id: line_id,
      link_ledger_lines,
    });
  }
  return { paying, header: { header_type_id: TYPE.contractPayment, link_header_id: header_id, ...payee } };
}

function serialAndTripLines(state: State): ClaimLine[] {
  const { serial_id } = publish(state, 200).record;
  const trip = drive(as(state, 'alice'), 3, ['Office', 'Exhibition Centre']);
  return [line('instalment', 200, { serial_id }), driveLine(trip)];
}

function addOrdersAndCardTransactions(state: State): void {
  const stay = { shop_name: 'Riverside Hotel' };
  const { expense_id } = receipt(as(state, 'alice'), 1166, stay, { source: 'travel_desk', type_id: LINE.hotel });
  const order = { user_id: USER.alice, source: 'travel_desk', order_status: 2, currency: COMPANY_CURRENCY };
  state.evidence.orders.push(
    {
      ...order,
      order_id: 'H1',
      source_type: 'hotel',
      expense_id,
      amount: 1166,
      order_date: daysAgo(9),
      start_date: daysAgo(4),
      end_date: daysAgo(2),
      hotel_name: stay.shop_name,
      hotel_nights: 2,
      hotel_rooms: 1,
    },
    {
      ...order,
      order_id: 'C1',
      source_type: 'taxi',
      amount: 86.5,
      order_date: daysAgo(2),
      taxi_location_from: 'Office',
      taxi_location_to: 'Airport',
    },
  );
  const charge = (merchant_name: string, transaction_amount: number, transaction_currency: string) => ({
    id_val: state.newId('other'),
    user_id: USER.alice,
    submit_user: USER.alice,
    transaction_date: daysAgo(2),
    bank_name: 'Harbour Bank',
    card_number: '**** 4417',
    merchant_name,
    transaction_amount,
    transaction_currency,
  });
  state.evidence.cardTransactions.push(
    { ...charge(stay.shop_name, 1166, COMPANY_CURRENCY), expense_id },
    charge('Hudson Deli', 33.33, 'USD'),
  );
}

export const linkSituations: Situations = {
  contractPayments: {
    description: 'A contract, partly paid, and a draft linked to it, its ledger, a bank transaction and a trip',
    user: 'alice',
    arrange(state) {
      const { paying, header } = signContract(state);
      aged(10, approved(as(state, 'alice'), 'First payment', [paying(0, 900)], header));
      draft(as(state, 'alice'), 'Second payment', [paying(1, 700), ...serialAndTripLines(state)], header);
    },
  },
  paymentWithReports: {
    description: 'A payment on a contract waits for the manager, with its budget and two reports',
    user: 'bob',
    arrange(state) {
      const { paying, header } = signContract(state);
      submitted(as(state, 'alice'), 'First payment', [paying(0, 1200)], header);
    },
  },
  ordersAndCards: {
    description: 'Two orders and two card transactions; one of each is bound to a hotel bill',
    user: 'alice',
    arrange: addOrdersAndCardTransactions,
  },
};
