/** Approved documents that new ones can build on. */
import { TYPE } from '../company/documentTypes';
import { USER } from '../company/people';
import { replaceShares } from '../documents/shares';
import type { State } from '../state';
import { goods, purchase, trip } from './ordinaryDay';
import type { Situations } from './situation';
import { aged, approved, as, line, receipt } from './stage';

const [PAPER_CRANE, RIVERSIDE] = [2001, 2002];

/**
 * Here daysAgo is a plain number: the age of the approval. The trip starts two days later, so 30
 * gives a request approved 30 days ago for a trip from 28 to 26 days ago.
 */
function requestTrip(state: State, user: 'alice' | 'david', description: string, daysAgo: number) {
  const lines = [line('train', 146), line('hotel', 560)];
  return aged(daysAgo, approved(as(state, user), description, lines, trip(TYPE.travelRequest, daysAgo - 2)));
}

function approveSome(state: State): void {
  const alice = as(state, 'alice');
  requestTrip(state, 'alice', 'Trade fair in Suzhou', 30);
  requestTrip(state, 'alice', 'Training in Hangzhou', 12);
  // Adds travel requests to the shared types before David's trip is shared with Alice.
  state.settings.sharedTypes.push(TYPE.travelRequest);
  const shared = requestTrip(state, 'david', 'Dealer day in Nanjing', 9);
  replaceShares(as(state, 'david'), shared, [{ share_type: 'U', share_id: USER.alice }]);
  const order = { ...purchase, supplier_id: PAPER_CRANE };
  aged(8, approved(alice, 'Desks for the showroom', [goods('Desk', 2, 420.5), goods('Chair', 4, 99.9)], order));
  // The receipt of 99.99 equals three lamps at 33.33, and its expense_id ties it to that line of
  // the order.
  const { expense_id } = receipt(alice, 99.99);
  aged(6, approved(alice, 'Lamps', [{ ...goods('Lamp', 3, 33.33), expense_id }], order));
  const contract = (description: string, supplier_id: number) =>
    approved(alice, description, [line('instalment', 900)], { header_type_id: TYPE.contract, supplier_id });
  aged(20, contract('Rooms for the summer', RIVERSIDE));
  // The flag is set on the returned document, so this contract differs from the summer one by
  // being closed for links as well as older.
  aged(40, contract('Paper for last year', PAPER_CRANE)).link_close = true;
}

export const precedingSituations: Situations = {
  approvedRequests: {
    description:
      'Documents → All: approved trips, purchases and contracts for new documents to follow; Share: one more trip',
    user: 'alice',
    arrange: approveSome,
  },
  thousandsToLink: {
    description: 'Documents → All: two thousand approved trips and a thousand ordered articles to pick from',
    user: 'alice',
    arrange(state) {
      // Spreads the ages over 170 days: number 1 gives 4 days, 169 gives 172, and 170 starts again
      // at 3. The shortest age still puts the start of the trip a day in the past.
      for (let number = 1; number <= 2000; number++) requestTrip(state, 'alice', `Trip ${number}`, 3 + (number % 170));
      // Twenty articles priced 10 to 29 go on each of fifty orders, which makes the thousand
      // lines.
      const articles = Array.from({ length: 20 }, (_, index) => goods(`Article ${index + 1}`, 1, 10 + index));
      for (let number = 1; number <= 50; number++) approved(as(state, 'alice'), `Order ${number}`, articles, purchase);
    },
  },
};
