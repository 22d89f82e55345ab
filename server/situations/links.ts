/** Documents and receipts that lean on other records. */
import type { ClaimLine } from '@contract/claim';
import { accountOf } from '../company/accounts';
import { TYPE } from '../company/documentTypes';
import { LEDGER } from '../company/ledgers';
import { ledgerIdOf } from '../ledgers/ledger';
import type { State } from '../state';
import { publish } from './serials';
import type { Situations } from './situation';
import { aged, approved, as, draft, line, submitted } from './stage';
import { drive, driveLine } from './trips';

/**
 * The supplier that contracts and payments here share. The payee fields below are spread into both
 * headers, so a payment names the same supplier and account as its contract.
 */
const PAPER_CRANE = 2001;
const payee = { supplier_id: PAPER_CRANE, supplier_account_id: accountOf(PAPER_CRANE) };

/** Signs a contract of two instalments, and gives what it takes to write a payment on it. */
function signContract(state: State) {
  const instalments = [
    line('instalment', 3000, { comments: 'On order' }),
    line('instalment', 1500, { comments: 'On delivery' }),
  ];
  const header = { header_type_id: TYPE.contract, ...payee };
  // The contract has to be approved before a payment can be written, because paying reads the line
  // ids and comments from the content that comes back.
  const { header_id, content } = aged(20, approved(as(state, 'alice'), 'Fair stand', instalments, header));
  // Position counts from zero: 0 is the 3000 line, 1 the 1500 line. A position with no line behind
  // it raises no error here; it just leaves line_id and comments undefined.
  function paying(position: number, amount: number): ClaimLine {
    const { line_id, comments } = content.claim_line?.[position] ?? {};
    // A payment line points at its instalment twice, by line id and by the ledger line id that
    // ledgerIdOf derives from it, so both have to come from the same contract line.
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
  // The line below claims 200, the full amount of the serial published here.
  const { serial_id } = publish(state, 200);
  const trip = drive(as(state, 'alice'), 3, ['Office', 'Exhibition Centre']);
  return [line('instalment', 200, { serial_id }), driveLine(trip)];
}

export const linkSituations: Situations = {
  contractPayments: {
    description: 'A contract, partly paid, and a draft linked to it, its ledger, a bank transaction and a trip',
    user: 'alice',
    arrange(state) {
      const { paying, header } = signContract(state);
      // Pays 900 of the first 3000. The draft after it takes 700 of the second 1500, so neither
      // instalment is used up.
      aged(10, approved(as(state, 'alice'), 'First payment', [paying(0, 900)], header));
      draft(as(state, 'alice'), 'Second payment', [paying(1, 700), ...serialAndTripLines(state)], header);
    },
  },
  paymentWithReports: {
    description: 'A payment on a contract waits for the manager, with its budget and two reports',
    user: 'bob',
    arrange(state) {
      const { paying, header } = signContract(state);
      // Submitted and then left undecided, which is why it still waits for Bob.
      submitted(as(state, 'alice'), 'First payment', [paying(0, 1200)], header);
    },
  },
};
