/** Whose a ledger is, and what a document may take from it. */
import type { ClaimHeader } from '@contract/claim';
import { subtract } from '@engines/document/decimal';
import type { Asker } from '../documents/access';
import { maySee } from '../documents/access';
import type { StoredDocument } from '../documents/document';
import { badRequest, forbidden, notFound } from '../http/refusal';
import { distinct } from '../lists';
import { sum } from '../values';
import type { Ledger, Line } from './ledger';
import { allLedgers, changedLedgerId, deletes, linksOf, liveLines } from './ledger';

export const isOwn = ({ userId }: Asker, { contract }: Ledger) => contract.owner === userId;

export const isShared = ({ state, userId }: Asker, { id }: Ledger) =>
  state.ledgers.shares.some((share) => share.ledger_header_id === id && share.share_id === userId);

export const mayUse = (asker: Asker, ledger: Ledger) => isOwn(asker, ledger) || isShared(asker, ledger);

/** Also those who approve its contract, a payment or a change. */
export const mayRead = (asker: Asker, ledger: Ledger) =>
  mayUse(asker, ledger) || ledger.history.some(({ document }) => document && maySee(asker, document));

/** Those who use a ledger may read the documents of its history. */
export const isInLedgerOf = (asker: Asker, document: StoredDocument) =>
  allLedgers(asker.state).some(
    (ledger) => ledger.history.some((change) => change.document === document) && mayUse(asker, ledger),
  );

/** By the id of its header, or of one of its lines. */
export function ledgerWith(ledgers: readonly Ledger[], level: unknown, id: number | undefined): Ledger | undefined {
  // Any `level` other than "header" searches the lines, deleted ones included. An undefined id
  // finds nothing.
  return ledgers.find((ledger) =>
    level === 'header' ? ledger.id === id : ledger.lines.some((line) => line.id === id),
  );
}

/**
 * `may` sets how strict the check is, such as `isOwn` or `mayUse`. An unknown ledger is reported
 * as 404 before any right is checked.
 */
export function allowed(asker: Asker, ledger: Ledger | undefined, may: typeof mayUse): Ledger {
  if (!ledger) throw notFound();
  if (!may(asker, ledger)) throw forbidden();
  return ledger;
}

/**
 * Payments still in approval count as taken too, so two pending claims can't both use the same
 * remainder.
 */
const takenOf = ({ paid_amount, pending_amount }: Line) => sum([paid_amount, pending_amount]);

const linesAbout = ({ claim_line = [] }: ClaimHeader, id: number | undefined) =>
  claim_line.filter((line) => linksOf(line).some(({ ledger_line_id }) => ledger_line_id === id));

const cannotLink = () => badRequest('A line names a ledger line that it cannot use.', '明细行关联的台账行不可用。');

function requireCover(line: Line, content: ClaimHeader): void {
  if (line.status === 'complete') throw badRequest('That part of the contract is complete.', '该台账行已完成。');
  // A pending reduction already limits what can be paid. With 100 agreed, a change to 80 in
  // approval, 30 paid and 20 pending, 30 is left: claiming 30 passes and 31 is refused. All lines
  // of the document that link to this ledger line are added up first.
  const left = subtract(Math.min(line.pay_amount, line.lowered_to ?? Infinity), takenOf(line));
  if (sum(linesAbout(content, line.id).map(({ claim_amount }) => claim_amount)) > left)
    throw badRequest('More is paid than is left of the contract.', '付款金额超过了合同剩余金额。');
}

function requireSoundChange(line: Line, content: ClaimHeader): void {
  // A change may address a ledger line only once, since `takeChange` reads just the first entry.
  const [entered = {}, second] = linesAbout(content, line.id);
  if (second) throw cannotLink();
  // A deletion counts as an amount of 0, so a line with anything paid or pending can't be deleted.
  if ((deletes(entered) ? 0 : (entered.claim_amount ?? 0)) < takenOf(line))
    throw badRequest('A contract cannot be changed to less than has been paid.', '变更后的金额不能低于已付金额。');
}

/** `headerId` is the document that holds `content`; what it has claimed before doesn't count twice. */
export function requireLedgersCover(asker: Asker, content: ClaimHeader, headerId?: number): void {
  const links = content.claim_line?.flatMap(linksOf) ?? [];
  const changedId = changedLedgerId(content);
  if (links.length === 0 && !changedId) return;
  const ledgers = allLedgers(asker.state, headerId);
  const typeId = content.header_type_id ?? 0;
  // Changing a ledger takes its owner; a share is enough only for paying from it.
  const changed = changedId ? allowed(asker, ledgerWith(ledgers, 'header', changedId), isOwn) : undefined;
  if (changed && !changed.config.ledger_setup?.change_ledger_document_types?.includes(typeId)) throw forbidden();

  // Each ledger line is checked once, however many document lines link to it, because the checks
  // gather those lines themselves.
  for (const id of distinct(links.map(({ ledger_line_id }) => ledger_line_id))) {
    // In a change, lines are looked up in the changed ledger alone. A link into another ledger
    // finds no line and is refused, as is a link to a deleted line.
    const ledger = changed ?? ledgerWith(ledgers, 'line', id);
    const line = ledger && liveLines(ledger).find((known) => known.id === id);
    if (!line || !mayUse(asker, ledger)) throw cannotLink();
    if (changed) requireSoundChange(line, content);
    else if (ledger.config.ledger_setup?.update_paid_amount_document_type?.includes(typeId))
      requireCover(line, content);
    else throw cannotLink();
  }
}
