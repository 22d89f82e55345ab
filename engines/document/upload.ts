/**
 * A document as somebody has sent it to the server. What no screen lets people enter is not taken
 * from them: it comes from the stored document, or from where the engine would have taken it.
 */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { DocumentAuthor } from '@contract/documentTypes';
import type { Draft } from './Draft';
import { withExpense, withSerial, withTrip } from './edit/expenses';
import { readInputs } from './edit/input';
import { withLedgerLine } from './edit/ledgers';
import { newLine } from './edit/lineTypes';
import { withLinkedLine } from './edit/links';
import type { DocumentModel } from './model/DocumentModel';
import { LINE_PATHS } from './model/lineArrays';
import { openNew, openStored } from './open';
import type { Records } from './Records';
import { idOf, recordsOf } from './values';

export interface Upload {
  claim: ClaimHeader;
  /** The document that it replaces. */
  stored?: ClaimHeader;
}

/** They set what a record is worth, also where no column shows them. */
const HEADER_PRICING = ['function_currency', 'currency_code'];
const LINE_PRICING = ['receipt_currency', 'rate_ref', 'exchange_rate', 'pay_method_id', 'accumulation_type_id'];
/** They follow what was entered, so an earlier value is no guide. */
const WORKED_OUT_AFRESH = [...HEADER_PRICING, 'rate_ref', 'exchange_rate', 'tax_amount'];
/** A line's share of its expense is the owner's choice; the check holds the shares against the record. */
const SHARES = ['receipt_amount', 'original_amount', 'tax_amount'];
const ORIGINS = ['type_id', 'expense_id', 'serial_id', 'trip_record_id', 'link_line_id'];

function withTrusted<Sent extends UnknownRecord>(sent: Sent, names: readonly string[], trusted: UnknownRecord): Sent {
  const values = names.map((name) => [name, WORKED_OUT_AFRESH.includes(name) ? undefined : trusted[name]]);
  return { ...sent, ...Object.fromEntries(values) };
}

/** The line as it would stand had nothing been entered. */
function untouchedLine(draft: Draft, sent: ClaimLine): ClaimLine {
  const { type_id, item_index, link_header_id } = sent;
  let line = newLine(draft, 'claim_line', { type_id, item_index, link_header_id });
  line = withLinkedLine(draft, line, sent.link_line_id);
  line = withLedgerLine(draft, line, recordsOf(sent.link_ledger_lines)[0]?.['ledger_line_id']);
  line = withTrip(draft, withSerial(draft, line, sent.serial_id), sent.trip_record_id);
  // Whoever keeps the expenses can say better what has become of one that is gone.
  const expenseId = idOf(sent.expense_id);
  return expenseId && draft.records.find('expense', expenseId) ? withExpense(draft, line, expenseId) : line;
}

function trustedLine(draft: Draft, sent: ClaimLine, stored: ClaimLine | undefined): ClaimLine {
  // Such a line can be saved, but never submitted.
  if (!draft.model.lineType(sent.type_id)) return sent;
  const names = draft.model.partOf('claim_line', sent).closedNames(LINE_PRICING);
  const untouched = untouchedLine(draft, sent);
  if (sent.expense_id) {
    const facts = names.filter((name) => !SHARES.includes(name));
    return withTrusted(sent, facts, untouched);
  }
  const isSameLine = stored && ORIGINS.every((name) => idOf(stored[name]) === idOf(sent[name]));
  return withTrusted(sent, names, isSameLine ? stored : untouched);
}

export function openUploaded(
  model: DocumentModel,
  { claim, stored }: Upload,
  author: DocumentAuthor | undefined,
  records: Records,
): Draft {
  const sent: ClaimHeader = readInputs(model.header, claim, model.say);
  for (const path of LINE_PATHS.filter((name) => claim[name])) {
    sent[path] = recordsOf(claim[path]).map((line) => readInputs(model.partOf(path, line), line, model.say));
  }
  const linking_header_id = idOf(sent.link_header_id);
  const untouched = openNew(model, { linking_header_id }, author, records);
  const isSameHeader = stored && idOf(stored.link_header_id) === linking_header_id;
  const header = withTrusted(sent, model.header.closedNames(HEADER_PRICING), isSameHeader ? stored : untouched.claim);

  // The defaults of lines read the header that was sent.
  const withoutLines = openStored(model, { ...header, claim_line: [] }, records);
  const storedLines = new Map(stored?.claim_line?.map((line) => [line.line_id, line]));
  const claim_line = sent.claim_line?.map((line) => trustedLine(withoutLines, line, storedLines.get(line.line_id)));
  return openStored(model, { ...header, claim_line }, records);
}
