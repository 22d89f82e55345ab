/** The payment ledger: each approved contract, with what has been paid on its lines and what is on its way. */
import type { LedgerConfig } from '@contract/api/ledgers';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import { subtract } from '@engines/document/decimal';
import { TYPE } from '../company/documentTypes';
import { COMPANY_CURRENCY } from '../company/organisation';
import { numberOf, recordsOf } from '../http/input';
import { badRequest } from '../http/refusal';
import type { Say } from '../language';
import { distinct } from '../lists';
import type { State } from '../state';
import { sum } from '../values';
import type { Asker } from './access';
import { maySee } from './access';
import type { StoredDocument } from './document';
import { isApproved, isBinding, isInApproval } from './document';

export const PAYMENT_LEDGER = 61;

/** Ledger ids are those of the contract and its lines, moved to a range of their own. */
const LEDGER_IDS = 1_000_000;
export const ledgerIdOf = (id: number | null | undefined) => LEDGER_IDS + (id ?? 0);

export const ledgerConfigs = (say: Say): LedgerConfig[] => [
  {
    id: PAYMENT_LEDGER,
    ledger_type: 'payment',
    ledger_title: say('Contract Ledger', '合同台账'),
    enabled_flag: 'Y',
    ledger_setup: {
      ledger_document_type: TYPE.contract,
      update_paid_amount_document_type: [TYPE.contractPayment],
      link_ledger_name: say('Contract Ledger', '合同台账'),
    },
  },
];

const linkedLineIds = (line: ClaimLine) =>
  recordsOf(line.link_ledger_lines).map(({ ledger_line_id }) => numberOf(ledger_line_id));

/**
 * One payment line may name several ledger lines, so this looks for the id among all of its links.
 */
const linesPaying = ({ claim_line = [] }: ClaimHeader, id: number | undefined) =>
  claim_line.filter((line) => linkedLineIds(line).includes(id));

/**
 * Serves two callers: `presentLedger` sums stored payments with it, and `requireLedgersCover` sums
 * the document that is being written.
 */
const paidOn = (id: number | undefined, contents: readonly ClaimHeader[]) =>
  sum(contents.flatMap((content) => linesPaying(content, id)).map(({ claim_amount }) => claim_amount));

const documentsOf = (state: State, typeId: number) =>
  [...state.documents.values()].filter((document) => document.header_type_id === typeId);

function presentLedger(contract: StoredDocument, payments: readonly StoredDocument[]) {
  // A locked payment counts as pending whatever its status is.
  const pending = payments.filter(({ status, lock }) => lock || isInApproval(status));
  // A binding payment that is also locked or in approval stays with the pending ones only. Were it
  // in both lists, it would lower the remaining amount twice.
  const paid = payments.filter((payment) => isBinding(payment) && !pending.includes(payment));
  const lines = (contract.content.claim_line ?? []).map(({ line_id, type_id, comments, claim_amount }) => {
    const id = ledgerIdOf(line_id);
    const [paid_amount, pending_amount] = [paid, pending].map((documents) =>
      paidOn(
        id,
        documents.map(({ content }) => content),
      ),
    );
    // Paid and pending amounts both reduce what is left: a line of 1000 with 300 paid and 200
    // pending has 500 remaining. A line without an amount counts as 0.
    const remaining_amount = subtract(claim_amount ?? 0, sum([paid_amount, pending_amount]));
    return { id, type_id, comments, paid_amount, pending_amount, remaining_amount };
  });
  return {
    id: ledgerIdOf(contract.header_id),
    ledger_config_id: PAYMENT_LEDGER,
    number: contract.document_num,
    header_type_id: contract.header_type_id,
    supplier_id: contract.content.supplier_id,
    creation_date: contract.last_update_date,
    pay_currency: COMPANY_CURRENCY,
    pay_amount: contract.content.total_amount,
    pending_amount: sum(lines.map(({ pending_amount }) => pending_amount)),
    remaining_amount: sum(lines.map(({ remaining_amount }) => remaining_amount)),
    payment_ledger_lines: lines,
  };
}

/** The ledgers of the contracts that the asker may see, or that a document which they may see pays. */
function ledgersOf(asker: Asker, exceptHeaderId?: number) {
  // All payments are taken here, since the amounts must include those that the asker cannot see.
  // Sight decides only which ledgers are listed.
  const payments = documentsOf(asker.state, TYPE.contractPayment);
  const seen = payments.filter((payment) => maySee(asker, payment));
  // One visible payment on one line is enough to bring the whole contract's ledger into the list.
  const isPaidInSight = ({ line_id }: ClaimLine) =>
    seen.some(({ content }) => linesPaying(content, ledgerIdOf(line_id)).length > 0);
  // Leaves out the document being edited, so that its earlier version doesn't use up the amount
  // that its new version asks for.
  const others = payments.filter(({ header_id }) => header_id !== exceptHeaderId);
  return documentsOf(asker.state, TYPE.contract)
    .filter((contract) => isApproved(contract))
    .filter((contract) => maySee(asker, contract) || contract.content.claim_line?.some(isPaidInSight))
    .map((contract) => presentLedger(contract, others));
}

/** At line level: the line's ledger, holding that one line. */
export function findLedger(asker: Asker, level: unknown, id: number | undefined, exceptHeaderId?: number) {
  // A contract that is not approved, or that the asker has no sight of, is missing here, so its id
  // finds nothing at either level.
  const ledgers = ledgersOf(asker, exceptHeaderId);
  // Any level other than `header` is treated as the line level.
  if (level === 'header') return ledgers.find((ledger) => ledger.id === id);
  // Only the list of lines is narrowed, in a copy. The sums on the ledger itself still cover all
  // lines of the contract.
  return ledgers
    .map((ledger) => ({
      ...ledger,
      payment_ledger_lines: ledger.payment_ledger_lines.filter((line) => line.id === id),
    }))
    .find(({ payment_ledger_lines }) => payment_ledger_lines.length > 0);
}

/** `headerId` is the document that holds `content`; what it has claimed before doesn't count twice. */
export function requireLedgersCover(asker: Asker, content: ClaimHeader, headerId?: number): void {
  // Each ledger line is checked once, against everything that the document pays on it. With 500
  // remaining, two lines of 300 are refused together though each would fit alone.
  for (const id of distinct(content.claim_line?.flatMap(linkedLineIds) ?? [])) {
    // Only contract payments get a ledger to draw on. In a document of another type, a link to a
    // ledger line always ends in the refusal below.
    const ledger =
      content.header_type_id === TYPE.contractPayment ? findLedger(asker, 'line', id, headerId) : undefined;
    // Paying exactly what remains is allowed. The -1 stands for a ledger that was not found: even
    // a sum of 0 is greater, so the link is refused without any amount.
    if (paidOn(id, [content]) > (ledger?.payment_ledger_lines[0]?.remaining_amount ?? -1)) {
      throw badRequest('More is paid than is left of the contract.', '付款金额超过了合同剩余金额。');
    }
  }
}
