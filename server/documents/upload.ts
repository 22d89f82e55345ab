/** Reads an uploaded document. Nothing computed is taken on trust: the document engine works it out again. */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import { DocumentError, recomputeDocument } from '@engines/document';
import { findType } from '../company/documentTypes';
import { followMerges } from '../expenses/binding';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { recordsOf } from '../http/input';
import { badRequest } from '../http/refusal';
import { withTrueInvoices } from '../invoices/issued';
import { distinct } from '../lists';
import { dataSourceFor } from '../masterData/dataSource';
import { uploadedDeliveries } from './deliveries';
import type { StoredDocument } from './document';
import { requireLinkable } from './links';
import { requireSoundReferences } from './references';

/** What belongs to one upload or to the server, and is never kept as the owner's entry. */
const NOT_CONTENT = new Set([
  'header_id',
  'document_id',
  'document_num',
  'status',
  'workflow',
  'share',
  'path_id',
  'path_status',
  'new_version',
  'old_version',
  'lock_status',
  'lock_message',
  'formula_description',
  'ignore_warning',
  'skip_check',
  'async_val_rule_flag',
  'custom_line_delete',
  'transaction_id',
  'creation_key',
  'timestamp',
  'client_id',
  'link_header',
  'link_header_array',
  'link_line',
  'linked_header',
  'linked_line',
  'header_type_id_and_num',
  'modification_log',
  'output_invoice',
  'external_resource',
  'blue_invoice_vos',
  'red_confirm_vos',
  'red_invoice_vos',
]);

/** Records that a line names by id; the company has the true ones. */
const CARRIED_RECORDS = ['expenses', 'trans_serial', 'trip_record_vo'];

/** All that a line has to say about a receipt. */
const RECEIPT_SHARE = [
  'receipt_id',
  'actual_amount',
  'deductible_tax_amount',
  'actual_deductible_tax_amount',
  'transfer_tax_amount',
];

/** The engine's own fields begin with an underscore, and "fin_" amounts are not the owner's to set. */
const isKept = (name: string) => !/^(_|fin_)/.test(name) && !CARRIED_RECORDS.includes(name);

const only = (fields: Fields, test: (name: string) => boolean): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([name]) => test(name)));

const keptLines = (lines: unknown): ClaimLine[] =>
  recordsOf(lines)
    .filter((line) => line['delete_flag'] !== 'Y')
    .map((line) => only(line, isKept));

function withReceiptShares(line: ClaimLine): ClaimLine {
  const shares = recordsOf(line.receipts).map((receipt) => only(receipt, (name) => RECEIPT_SHARE.includes(name)));
  return { ...line, receipts: line.expense_id ? shares : undefined };
}

const contentOf = (document: Fields): ClaimHeader => ({
  ...only(document, (name) => isKept(name) && !NOT_CONTENT.has(name)),
  claim_line: keptLines(document['claim_line']).map(withReceiptShares),
  time_line: keptLines(document['time_line']),
  custom_line: keptLines(document['custom_line']),
  budget_line: keptLines(document['budget_line']),
  budget_adjustment_line: keptLines(document['budget_adjustment_line']),
  budget_transfer_line: keptLines(document['budget_transfer_line']),
  budget_breakdown_line: keptLines(document['budget_breakdown_line']),
});

/** The document that an upload replaces, or the type of a new one. */
type Target = Pick<StoredDocument, 'header_type_id'> & Partial<StoredDocument>;

/** With `complete`, a document that the engine's check faults is refused. */
export async function readUpload(
  caller: Caller,
  body: Fields,
  target: Target,
  complete: boolean,
): Promise<ClaimHeader> {
  const { header_type_id, header_id, content: stored } = target;
  const sent = contentOf(body);
  const entered = {
    ...sent,
    // Before the check, which holds each line against the expense that it names.
    claim_line: followMerges(caller.state, stored, sent.claim_line),
    header_type_id,
    internal_type: findType(header_type_id)?.internal_type,
  };
  const option = { dataEngine: dataSourceFor(caller, header_id), language: caller.say('en_US', 'zh_CN') };
  const { claim, faults } = await recomputeDocument({ claim: entered, stored }, option).catch((error: unknown) => {
    throw error instanceof DocumentError ? badRequest(error.message) : error;
  });
  const kept = { ...contentOf(claim), deliveries: uploadedDeliveries(entered, stored) };
  const content = withTrueInvoices(caller, kept, complete, header_id);
  requireLinkable(caller, content, complete, header_id);
  if (complete) {
    requireNoFaults(faults.map(({ message }) => message));
    requireSoundReferences(caller, content, header_id);
  }
  return content;
}

function requireNoFaults(messages: readonly string[]): void {
  if (messages.length > 0) throw badRequest(distinct(messages).join('\n'));
}
