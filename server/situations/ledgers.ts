/** Contracts with their ledgers, budget changes, and a trip to book. */
import type { ClaimLine } from '@contract/claim';
import { order } from '../booking/platforms';
import { accountOf } from '../company/accounts';
import { TYPE } from '../company/documentTypes';
import { LEDGER } from '../company/ledgers';
import { LEDGER_TYPE } from '../company/ledgerTypes';
import { DEPARTMENT } from '../company/organisation';
import type { UserName } from '../company/people';
import { USER } from '../company/people';
import { CITY } from '../company/places';
import type { StoredDocument } from '../documents/document';
import { submit } from '../documents/submission';
import { ledgerIdOf } from '../ledgers/ledger';
import { times } from '../lists';
import { preferencesOf } from '../preferences';
import type { State } from '../state';
import { daysAgo } from '../values';
import type { Situations } from './situation';
import { aged, approved, as, draft, line, submitted } from './stage';

const [PAPER_CRANE, RIVERSIDE] = [2001, 2002];

/**
 * Keeps a supplier and its account together, so that a document cannot name one without the other.
 */
const payee = (supplier_id: number) => ({ supplier_id, supplier_account_id: accountOf(supplier_id) });

/** The amounts of a contract's instalments, by what each is for. */
type Instalments = Record<string, number>;

/**
 * Writes an approved contract or lease with an age of 90 and one line for each instalment. The
 * lines follow the order in which the instalments are written, and lineFor later finds them by
 * position. A key that is a whole number, such as "2024", would jump to the front and upset that
 * order.
 */
function sign(
  state: State,
  owner: UserName,
  subject: string,
  instalments: Instalments,
  header_type_id: number = TYPE.contract,
) {
  const lines = Object.entries(instalments).map(([comments, amount]) => line('instalment', amount, { comments }));
  // Contracts go to one supplier, and every other type goes to the second.
  const supplier = header_type_id === TYPE.contract ? PAPER_CRANE : RIVERSIDE;
  return aged(90, approved(as(state, owner), subject, lines, { header_type_id, ...payee(supplier) }));
}

/**
 * Whatever is not a plain contract counts as a lease, so this suits only documents that come from
 * sign.
 */
const configOf = (contract: StoredDocument) =>
  contract.header_type_id === TYPE.contract ? LEDGER.payment : LEDGER.lease;

/**
 * Makes an instalment line that points at one line of a contract, counted from 0. The link is
 * spread last, so it can add fields or override the ledger's configuration. A caller that passes
 * its own link replaces the default as a whole and must bring its own change_flag.
 */
function lineFor(
  contract: StoredDocument,
  position: number,
  amount: number,
  link: object = { change_flag: 'U' },
): ClaimLine {
  // A position that does not exist gives an empty object, so the line would lose its comment and
  // its line_id without an error.
  const { line_id, comments } = contract.content.claim_line?.[position] ?? {};
  const link_ledger_lines = [{ ledger_config_id: configOf(contract), ledger_line_id: ledgerIdOf(line_id), ...link }];
  return line('instalment', amount, { comments, link_ledger_lines });
}

/**
 * Marks a contract and all its lines as complete, in the owner's name. Ledgers have ids of their
 * own, so header and line ids are both converted first.
 */
function setComplete(state: State, { header_id, owner, content }: StoredDocument): void {
  const ledger_line_ids = (content.claim_line ?? []).map(({ line_id }) => ledgerIdOf(line_id));
  const mark = {
    ledger_header_id: ledgerIdOf(header_id),
    ledger_line_ids,
    created_by: owner,
    creation_date: daysAgo(30),
  };
  state.ledgers.marks.push({ ...mark, status: 'complete' });
}

/** A contract that is partly paid and a lease of her own, and a contract that a colleague shares with her. */
export function signAlicesContracts(state: State) {
  // The share below is dated 80 days ago, after the signing at 90, so the history stays in order.
  const shared = sign(state, 'david', 'Showroom lighting', { 'On installation': 2400 });
  state.ledgers.shares.push({
    id: state.newId('other'),
    share_type: 'U',
    share_id: USER.alice,
    ledger_config_id: LEDGER.payment,
    ledger_header_id: ledgerIdOf(shared.header_id),
    created_by: USER.david,
    creation_date: daysAgo(80),
  });
  const contract = sign(state, 'alice', 'Catalogue printing', { Proofs: 900.1, Printing: 1800.2 });
  const header = { header_type_id: TYPE.contractPayment, ...payee(PAPER_CRANE) };
  // Pays 300.03 of the 900.1 for proofs, which leaves 600.07 of that instalment and all of the
  // printing open. It is newer than the contract, with an age of 70 against 90.
  aged(70, approved(as(state, 'alice'), 'Catalogue proofs', [lineFor(contract, 0, 300.03)], header));
  // The lease comes last because it is the return value: the caller needs it to write a change
  // against it.
  return sign(state, 'alice', 'Sales office', { January: 800, February: 800, March: 800 }, LEDGER_TYPE.officeLease);
}

function putLedgersOnHomePage(state: State): void {
  // One menu entry for each ledger there is, so a ledger added to the list appears on the home
  // page by itself.
  const keys = Object.values(LEDGER).map((id) => ({ key_value: `standardLedger-${id}` }));
  preferencesOf(as(state, 'alice')).profiles.set('mobile_home_menu', JSON.stringify(keys));
}

function ledgers(state: State): void {
  putLedgersOnHomePage(state);
  setComplete(state, sign(state, 'alice', 'Business cards', { 'On delivery': 300 }));
  setComplete(state, sign(state, 'alice', 'Storeroom', { Summer: 600 }, LEDGER_TYPE.officeLease));
  sign(state, 'alice', 'Delivery van', { 'First year': 2900 }, LEDGER_TYPE.vehicleLease);
  const lease = signAlicesContracts(state);
  // The same link serves the header and the line of the change, so both point to the same lease.
  const link = { ledger_config_id: LEDGER.lease, ledger_header_id: ledgerIdOf(lease.header_id), change_flag: 'C' };
  const header = { header_type_id: LEDGER_TYPE.contractChange, link_ledger_id: link };
  // Position 2 is March, whose rent goes from 800 to 880. The change is submitted but not
  // approved, so the lease is still as it was signed.
  aged(5, submitted(as(state, 'alice'), 'Higher rent from March', [lineFor(lease, 2, 880, link)], header));
}

function budgets(state: State): void {
  const { sales, salesEast, salesNorth } = DEPARTMENT;
  const alice = as(state, 'alice');
  const breakdown = { budget_breakdown_line: [{ department: salesEast, adjustment_amount: 5000 }] };
  // Carries the breakdown of 5,000 for the east along, so the last draft, which spreads this
  // object, has that breakdown as well as its adjustment and its transfer.
  const change = { header_type_id: LEDGER_TYPE.budgetChange, ...breakdown };
  // The ages fall from 30 to 1 and the last draft gets none, so the documents run from oldest to
  // newest.
  aged(30, approved(alice, 'First share for the east', [], change));
  aged(9, approved(alice, 'Customer lunch', [line('meal', 420.55)]));
  aged(2, draft(alice, 'Give back what is left', [], { header_type_id: LEDGER_TYPE.budgetClosing, ...breakdown }));
  aged(1, draft(alice, 'Taxi to the fair', [line('taxi', 64.1)]));
  draft(alice, 'More for the fair', [], {
    ...change,
    budget_adjustment_line: [{ department: sales, adjustment_amount: 8000 }],
    budget_transfer_line: [{ department_out: salesNorth, department_in: salesEast, adjustment_amount: 1500 }],
  });
}

function tripToBook(state: State): void {
  const alice = as(state, 'alice');
  // Negative days lie ahead: the trip starts in seven days and ends in nine.
  const header = { header_type_id: TYPE.travelRequest, start_datetime: daysAgo(-7), end_datetime: daysAgo(-9) };
  const flight = line('flight', 940, { destination_city: CITY.shanghai, destination_city_to: CITY.beijing });
  const lines = [flight, line('hotel', 560, { destination_city: CITY.beijing })];
  const booked = draft(alice, 'Fair in Beijing', lines, header);
  // The flight is ordered while the request is still a draft, and for its first line, so the
  // flight has to stay first in the list. Submitting comes after that.
  order(state, { platform: 'travel_desk', userId: USER.alice }, booked, booked.content.claim_line?.[0]?.line_id ?? 0);
  submit(state, booked, true);
  // The same lines and dates again, but left as a draft with nothing ordered, so that the user can
  // book for it.
  draft(alice, 'Dealer day in Beijing', lines, header);
}

export const ledgerSituations: Situations = {
  ledgers: {
    description: 'Contracts and leases on the home page: partly paid, complete, shared, and about to be changed',
    user: 'alice',
    arrange: ledgers,
  },
  ledgersOfThousands: {
    description: '2,000 contracts wait to be paid',
    user: 'alice',
    arrange(state) {
      putLedgersOnHomePage(state);
      // Amounts run from 100 to 2,099, so each contract can be recognised by its amount as well as
      // by its number.
      times(2000, (index) => sign(state, 'alice', `Contract ${index + 1}`, { 'On delivery': 100 + index }));
    },
  },
  budgets: {
    description: 'Drafts that adjust, transfer, break down and give back budgets, and a claim to submit',
    user: 'alice',
    arrange: budgets,
  },
  tripToBook: {
    description: 'A travel request to book for, and one in approval whose flight is ordered',
    user: 'alice',
    arrange: tripToBook,
  },
};
