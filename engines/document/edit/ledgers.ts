import type { DocumentLine } from '@contract/claim';
import type { ImportedLedger, ImportedLedgerLine } from '@contract/documentTypes';
import { DocumentError } from '../DocumentError';
import type { Draft } from '../Draft';
import { idOf, isRecord, numberOf, recordsOf } from '../values';
import { appendLine } from './lineTypes';
import { amountOf, columnValuesFor, valuesFor } from './takeOver';

/** Header fields that a ledger offers to the document that pays or changes it. */
const PAYEE_FIELDS = ['supplier_id', 'supplier_account_id', 'project_id'];

/**
 * Names that begin with "_" are left out of an upload, so the link is kept under a second name.
 * Lines let go of a ledger that the document no longer changes.
 */
export function setChangedLedger(draft: Draft, link: unknown): void {
  draft.claim._link_ledger_id = link ?? null;
  draft.claim.link_ledger_id = link ?? null;
  const changedId = isRecord(link) ? link['ledger_header_id'] : undefined;
  for (const [index, line] of draft.lines('claim_line').entries()) {
    const links = recordsOf(line.link_ledger_lines);
    const kept = links.filter(({ ledger_header_id: id }) => !id || id === changedId);
    if (kept.length < links.length)
      draft.patchLine('claim_line', index, { link_ledger_lines: kept.length > 0 ? kept : null });
  }
}

const linesOf = (ledger: ImportedLedger) => ledger.payment_ledger_lines ?? ledger.lease_contract_ledger_lines ?? [];

function takenFromLedger(draft: Draft, line: DocumentLine, ledger: ImportedLedger, source: ImportedLedgerLine) {
  return { ...columnValuesFor(draft, line, source, true), ...amountOf(source.remaining_amount, ledger.pay_currency) };
}

/** The line with what a ledger line has to offer. */
export function withLedgerLine(draft: Draft, line: DocumentLine, ledgerLineId: unknown): DocumentLine {
  const id = idOf(ledgerLineId);
  const ledger = id ? draft.require('ledger_line', id) : undefined;
  const source = ledger && linesOf(ledger)[0];
  return source ? { ...line, ...takenFromLedger(draft, line, ledger, source) } : line;
}

/** One claim line for each ledger line that is still open (for a change: for each line) and not linked yet. */
export function linkLedgers(draft: Draft, references: unknown): void {
  for (const { ledger_type, id, ledger_config_id, ledger_header_id } of recordsOf(references)) {
    const recordId = idOf(id);
    if (!recordId || (ledger_type !== 'ledger_header' && ledger_type !== 'ledger_line')) {
      throw new DocumentError('A ledger reference needs its ledger_type and id');
    }
    const ledger = draft.require(ledger_type, recordId);
    if (!ledger) continue;
    const isChange = Boolean(ledger_header_id);
    const link = isChange
      ? { ledger_config_id, ledger_header_id, change_flag: 'C' }
      : { ledger_config_id, change_flag: 'U' };
    if (isChange) setChangedLedger(draft, link);
    Object.assign(draft.claim, valuesFor(draft.claim, PAYEE_FIELDS, ledger, false));

    const links = draft.lines('claim_line').flatMap((line) => recordsOf(line.link_ledger_lines));
    const wanted = linesOf(ledger).filter(
      (line) =>
        (isChange || (numberOf(line.remaining_amount) > 0 && line.status !== 'complete')) &&
        !links.some((it) => it['ledger_line_id'] === line.id),
    );
    if (wanted.length === 0) draft.report(`${ledger.number ?? recordId}: ${draft.model.say('nothingToLink')}`);
    for (const source of wanted) {
      const type_id = draft.model.lineType(source.type_id)?.line_type_id;
      const index = appendLine(draft, 'claim_line', { type_id });
      draft.patchLine('claim_line', index, {
        ...takenFromLedger(draft, { type_id }, ledger, source),
        // A change starts from all that the line is worth, and not from what is left of it.
        ...(isChange && amountOf(source.pay_amount ?? source.remaining_amount, ledger.pay_currency)),
        link_ledger_lines: [{ ledger_line_id: source.id, ...link }],
      });
    }
  }
}
