/** A ledger is an approved contract, and all that has happened to it since, played through in order. */
import type { LedgerConfig, LedgerLineLink, LedgerStatus } from '@contract/api/ledgers';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import { subtract } from '@engines/document/decimal';
import { ledgerConfigs } from '../company/ledgers';
import type { StoredDocument } from '../documents/document';
import { isApproved, isBinding } from '../documents/document';
import { fieldsOf, numberOf, recordsOf } from '../http/input';
import { distinct } from '../lists';
import type { State } from '../state';
import { sum } from '../values';
import type { StatusMark } from './stored';

/** Ledger ids are those of the contract and its lines, moved to a range of their own. */
const LEDGER_IDS = 1_000_000;
export const ledgerIdOf = (id: number | null | undefined) => LEDGER_IDS + (id ?? 0);

/**
 * One line at a moment of the replay. Edits make a new object and never alter an existing one,
 * because the history holds on to earlier ones.
 */
export interface Line {
  id: number;
  type_id?: number | null;
  comments?: string | null;
  pay_amount: number;
  paid_amount: number;
  pending_amount: number;
  /** What it will be worth at most, should the changes that are in approval go through. */
  lowered_to?: number;
  status: LedgerStatus;
  complete_datetime?: number;
  deleted?: boolean;
}

export interface Change {
  change_type: string;
  time: number;
  created_by: number;
  document?: StoredDocument;
  /** The ledger lines that it concerns. */
  lineIds: number[];
  /** All lines, as it left them. */
  lines: Line[];
}

export interface Ledger {
  id: number;
  config: LedgerConfig;
  contract: StoredDocument;
  lines: Line[];
  /** Oldest first. */
  history: Change[];
}

/**
 * Leaves `lowered_to` out, unlike the limit that `requireCover` applies to new payments.
 */
export const remainingOf = (line: Line) => subtract(line.pay_amount, sum([line.paid_amount, line.pending_amount]));

export const linksOf = (line: ClaimLine): LedgerLineLink[] => recordsOf(line.link_ledger_lines);

/** The ledger that a document changes. */
export const changedLedgerId = (content: ClaimHeader) => numberOf(fieldsOf(content.link_ledger_id)['ledger_header_id']);

/** The ledger lines that a line of a document pays, changes or makes. */
export const ledgerLineIdsOf = (line: ClaimLine): number[] =>
  linksOf(line).length > 0 ? linksOf(line).flatMap((link) => link.ledger_line_id ?? []) : [ledgerIdOf(line.line_id)];

const newLine = ({ line_id, type_id, comments, claim_amount }: ClaimLine): Line => ({
  id: ledgerIdOf(line_id),
  type_id,
  comments,
  pay_amount: claim_amount ?? 0,
  paid_amount: 0,
  pending_amount: 0,
  status: 'incomplete',
});

/**
 * An unchanged status returns the line as it is, so completing it twice keeps the first completion
 * time. Going back to incomplete clears that time.
 */
function withStatus(line: Line, status: LedgerStatus, time: number): Line {
  return status === line.status
    ? line
    : { ...line, status, complete_datetime: status === 'complete' ? time : undefined };
}

/**
 * Edits the named lines and records the outcome. The array is replaced, not altered, so the
 * `lines` of earlier history entries stay as they were. Without line ids nothing is recorded.
 */
function note(ledger: Ledger, change: Omit<Change, 'lines'>, edit: (line: Line) => Line = (line) => line): void {
  ledger.lines = ledger.lines.map((line) => (change.lineIds.includes(line.id) ? edit(line) : line));
  if (change.lineIds.length > 0) ledger.history.push({ ...change, lines: ledger.lines });
}

const madeBy = (document: StoredDocument) => ({ document, created_by: document.owner, time: timeOf(document) });

/**
 * Places a document in the replay: an approved one at its last update, a pending one at its
 * submission.
 */
const timeOf = (document: StoredDocument) =>
  isApproved(document) ? document.last_update_date : (document.submit_date ?? document.last_update_date);

const linesAbout = ({ content }: StoredDocument, { id }: Line) =>
  (content.claim_line ?? []).filter((line) => linksOf(line).some(({ ledger_line_id }) => ledger_line_id === id));

const idsIn = (ledger: Ledger, document: StoredDocument) =>
  ledger.lines.filter((line) => linesAbout(document, line).length > 0).map(({ id }) => id);

/**
 * An approved payment adds to `paid_amount`, a pending one to `pending_amount`. The ledgers are
 * rebuilt on each call, so on approval the sum moves from one to the other without any
 * subtraction.
 */
function takePayment(ledger: Ledger, payment: StoredDocument): void {
  const [change_type, counted] = isApproved(payment)
    ? (['U', 'paid_amount'] as const)
    : (['U_PENDING', 'pending_amount'] as const);
  const lineIds = idsIn(ledger, payment);
  note(ledger, { ...madeBy(payment), change_type, lineIds }, (line) => ({
    ...line,
    [counted]: sum([line[counted], ...linesAbout(payment, line).map(({ claim_amount }) => claim_amount)]),
  }));
  if (isApproved(payment)) completePaidLines(ledger, payment, lineIds);
}

/**
 * Completes lines that are fully paid: with 100 agreed, payments of 60 and then 40 complete the
 * line at the second one. `among` limits this to the lines that the document touched, so a line
 * that was reopened by hand stays open until a document concerns it again.
 */
function completePaidLines(ledger: Ledger, document: StoredDocument, among: readonly number[]): void {
  const lineIds = ledger.lines
    .filter((line) => among.includes(line.id) && !line.deleted)
    .filter((line) => line.status === 'incomplete' && line.paid_amount >= line.pay_amount)
    .map(({ id }) => id);
  const change = { ...madeBy(document), change_type: 'AUTO_COMPLETE', lineIds };
  note(ledger, change, (line) => withStatus(line, 'complete', change.time));
}

export const deletes = (line: ClaimLine) => linksOf(line).some(({ change_flag }) => change_flag === 'D');

/** A linked line gives its ledger line a new amount or deletes it; any other line is added to the ledger. */
function takeChange(ledger: Ledger, document: StoredDocument): void {
  const changedIds = idsIn(ledger, document);
  function changed(line: Line): Line {
    const [entered = {}] = linesAbout(document, line);
    const [deleted, comments] = [deletes(entered), entered.comments ?? line.comments];
    return { ...line, deleted, comments, pay_amount: deleted ? 0 : (entered.claim_amount ?? 0) };
  }
  const added = (document.content.claim_line ?? []).filter((line) => linksOf(line).length === 0).map(newLine);
  const lineIds = [...changedIds, ...added.map(({ id }) => id)];
  if (!isApproved(document)) {
    // A pending change alters no amount and only notes the lowest value proposed: changes to 80
    // and 120 leave `lowered_to` at 80. Lines that it would add are named in the entry's ids but
    // join the ledger only on approval.
    return note(ledger, { ...madeBy(document), change_type: 'C_PENDING', lineIds }, (line) => ({
      ...line,
      lowered_to: Math.min(line.lowered_to ?? Infinity, changed(line).pay_amount),
    }));
  }
  // The new lines must be in place before `note` runs, or the history entry would lack them.
  ledger.lines = [...ledger.lines, ...added];
  note(ledger, { ...madeBy(document), change_type: 'C', lineIds }, (line) => {
    // `note` also passes the added lines, which have no entry that links to them; `changed` would
    // set their amount to 0.
    const next = changedIds.includes(line.id) ? changed(line) : line;
    // A raised amount reopens a completed line, as from 100 to 150.
    return next.pay_amount > line.pay_amount ? withStatus(next, 'incomplete', timeOf(document)) : next;
  });
  // A change can also lower the amount to what is already paid, which completes the line.
  completePaidLines(ledger, document, changedIds);
}

function takeMark(ledger: Ledger, { status, created_by, creation_date: time, ledger_line_ids: lineIds }: StatusMark) {
  const change_type = status === 'complete' ? 'SET_COMPLETE' : 'SET_INCOMPLETE';
  note(ledger, { change_type, created_by, time, lineIds }, (line) => withStatus(line, status, time));
}

function configCreatedBy({ header_type_id }: StoredDocument): LedgerConfig | undefined {
  return ledgerConfigs.en.find(
    ({ ledger_setup: setup }) =>
      setup?.ledger_document_type === header_type_id || setup?.create_ledger_header_types?.includes(header_type_id),
  );
}

/** Every ledger of the company, oldest first. `exceptHeaderId` names a document that is left out of the count. */
export function allLedgers(state: State, exceptHeaderId?: number): Ledger[] {
  // Nothing about a ledger's state is stored: it is worked out from the binding documents and the
  // status marks on each call.
  const documents = [...state.documents.values()].filter(
    (known) => isBinding(known) && known.header_id !== exceptHeaderId,
  );
  const ledgers = new Map<number, Ledger>();
  // All ledgers are set up before any event is played, so that changes, payments and marks can
  // find theirs.
  for (const contract of documents.filter(isApproved)) {
    const config = configCreatedBy(contract);
    if (!config) continue;
    const lines = (contract.content.claim_line ?? []).map(newLine);
    const ledger: Ledger = { id: ledgerIdOf(contract.header_id), config, contract, lines, history: [] };
    note(ledger, { ...madeBy(contract), change_type: 'N', lineIds: lines.map(({ id }) => id) });
    ledgers.set(ledger.id, ledger);
  }

  // Leads from a line's id to its ledger, since payments name only lines.
  const byLineId = new Map([...ledgers.values()].flatMap((ledger) => ledger.lines.map(({ id }) => [id, ledger])));
  function takeDocument(document: StoredDocument): void {
    const changed = ledgers.get(changedLedgerId(document.content) ?? 0);
    if (changed) {
      takeChange(changed, document);
      // Registers lines that the change has added, so that later payments find them.
      for (const { id } of changed.lines) byLineId.set(id, changed);
      return;
    }
    const links = (document.content.claim_line ?? []).flatMap(linksOf);
    // A ledger takes a payment once, even if several lines link to it; `takePayment` adds up those
    // lines itself, and a second call would count them twice.
    for (const ledger of distinct(links.flatMap(({ ledger_line_id = 0 }) => byLineId.get(ledger_line_id) ?? [])))
      takePayment(ledger, document);
  }
  const events = [
    ...documents.map((document) => ({ time: timeOf(document), play: () => takeDocument(document) })),
    ...state.ledgers.marks.flatMap((mark) => {
      const ledger = ledgers.get(mark.ledger_header_id);
      return ledger ? { time: mark.creation_date, play: () => takeMark(ledger, mark) } : [];
    }),
  ];
  // Order matters, as a payment can complete a line that a later change reopens. The sort is
  // stable, so at equal times documents are played before marks.
  for (const { play } of events.toSorted((a, b) => a.time - b.time)) play();
  return [...ledgers.values()];
}

/**
 * Deleted lines stay in the ledger for its history, so callers that want the current ones must
 * filter here.
 */
export const liveLines = ({ lines }: Pick<Ledger, 'lines'>) => lines.filter(({ deleted }) => !deleted);
