/** Ledgers as the client and the document engine get them. */
import type { LedgerHistoryRecord } from '@contract/api/ledgers';
import { COMPANY_CURRENCY } from '../company/organisation';
import type { Asker } from '../documents/access';
import { sum } from '../values';
import { ledgerWith, mayRead } from './access';
import type { Ledger, Line } from './ledger';
import { allLedgers, ledgerLineIdsOf, liveLines, remainingOf } from './ledger';

/**
 * The two internal members are taken out so that they don't reach the client. What remains to be
 * paid is worked out on each call and not stored on the line.
 */
function presentLine(line: Line) {
  const { lowered_to: _lowered, deleted: _deleted, ...shown } = line;
  return { ...shown, remaining_amount: remainingOf(line) };
}

/** A ledger is complete when all of its lines are. */
export function presentHeader(ledger: Ledger) {
  const { contract, history } = ledger;
  const lines = liveLines(ledger).map(presentLine);
  // Sums the lines as presented, because `remaining_amount` exists only after `presentLine` has
  // added it.
  const total = (name: 'pay_amount' | 'paid_amount' | 'pending_amount' | 'remaining_amount') =>
    sum(lines.map((line) => line[name]));
  // `every` holds for an empty list, so a ledger without live lines counts as complete, though it
  // then has no `complete_datetime`. Otherwise that is the latest time among the lines, and it
  // appears only once all are complete: lines completed at 5 and 9 give 9, but one line still open
  // gives nothing.
  const isComplete = lines.every(({ status }) => status === 'complete');
  return {
    id: ledger.id,
    ledger_config_id: ledger.config.id,
    number: contract.document_num,
    header_type_id: contract.header_type_id,
    description: contract.content.description,
    supplier_id: contract.content.supplier_id,
    supplier_account_id: contract.content['supplier_account_id'],
    status: isComplete ? 'complete' : 'incomplete',
    creation_date: contract.last_update_date,
    last_update_date: history.at(-1)?.time,
    complete_datetime: lines
      .flatMap((line) => (isComplete && line.complete_datetime) || [])
      .toSorted((a, b) => a - b)
      .at(-1),
    pay_currency: COMPANY_CURRENCY,
    pay_amount: total('pay_amount'),
    paid_amount: total('paid_amount'),
    pending_amount: total('pending_amount'),
    remaining_amount: total('remaining_amount'),
  };
}

/** At line level `lines` is the one line. */
export const presentLedger = (ledger: Ledger, lines: readonly Line[] = liveLines(ledger)) => ({
  ...presentHeader(ledger),
  [`${ledger.config.ledger_type}_ledger_lines`]: lines.map(presentLine),
});

/** Nothing for a ledger that the asker may not read. `exceptHeaderId` is a document that doesn't count yet. */
export function findLedger(asker: Asker, level: unknown, id: number | undefined, exceptHeaderId?: number) {
  const ledger = ledgerWith(allLedgers(asker.state, exceptHeaderId), level, id);
  // An unknown ledger and one that may not be read give the same answer, so the asker can't tell
  // them apart.
  if (!ledger || !mayRead(asker, ledger)) return undefined;
  // Passing `undefined` makes `presentLedger` fall back on its default, the live lines. At line
  // level the header's totals still cover the whole ledger; only the list of lines is narrowed.
  return presentLedger(ledger, level === 'header' ? undefined : ledger.lines.filter((line) => line.id === id));
}

/** Of the header, or of one line. Newest first. */
export function presentHistory(ledger: Ledger, lineId?: number): LedgerHistoryRecord[] {
  return ledger.history.toReversed().flatMap(({ document, created_by, lineIds, lines, ...change }) => {
    // Each entry brings its own `lines`, so a line or header is shown with the amounts of that
    // entry and not with today's. Without a `lineId` nothing is found here, and the header is
    // presented instead.
    const line = lines.find(({ id }) => id === lineId);
    // An entry may contain the line without having touched it; only those that name it in
    // `lineIds` belong to its history.
    if (lineId && !(line && lineIds.includes(lineId))) return [];
    // A contract change is recorded once as 'C' for the whole document. For a line that it removed
    // this reads 'DELETED', while the header's history keeps 'C'.
    const change_type = line?.deleted && change.change_type === 'C' ? 'DELETED' : change.change_type;
    const concerned = document?.content.claim_line?.filter((known) =>
      ledgerLineIdsOf(known).some((id) => (lineId ? id === lineId : lineIds.includes(id))),
    );
    return {
      document_num: document?.document_num,
      header_id_signature: document?.signature,
      comments: document?.content.description ?? undefined,
      document_line_ids: concerned?.flatMap(({ line_id }) => line_id ?? []),
      created_by,
      change_type,
      history_data: { ...(line ? presentLine(line) : presentHeader({ ...ledger, lines })), change_type },
    };
  });
}
