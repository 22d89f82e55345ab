/** A claim as the server wants it: without all that the engine and the screens have hung on it. */
import type { Maybe, UnknownRecord } from '@contract/base';
import type { ClaimHeader, LineReceipt } from '@contract/claim';
import { asList, isRecord, parseJson } from '../json';

/** The JSON text of a claim, or of any record or list that is sent by the same rules. */
export type ClaimUploadBody = string;

const DROPPED_EVERYWHERE = new Set([
  'link_header',
  'link_claim',
  'link_header_array',
  'link_line',
  'linked_header',
  'linked_claim',
  'linked_line',
  'modification_log',
  'workflow_history',
  'workflow_rule',
  'finance_workflow',
  'finance_workflow_history',
  'val_rule_result',
  'validation_messages',
  'lov',
  'supplier',
  'project',
  'exceptions',
  'exp_workflow_column',
]);

const DROPPED_FROM_LINES = new Set([
  'standard_obj',
  'standard_flight_class',
  'standard_ship_class',
  'standard_train_class',
  'expenses',
  'invoice_attachments',
  'invoice_detail',
  'linked_line',
  'link_advance',
]);

const KEPT_OF_RECEIPTS = [
  'receipt_id',
  'deductible_tax_amount',
  'actual_amount',
  'transfer_tax_amount',
  'actual_deductible_tax_amount',
  'invalid_invoice',
];

/** Any other id of 0 means "none" and is left out. */
const IDS_SENT_AS_ZERO = new Set(['supervisor_id', 'type_id', 'header_type_id', 'project_id']);

const PLATFORM_PREFIX = 'react_native';

/** A line's `receipts`, which arrive as a list or as JSON text. */
function getFormattedReceipts<Receipt = LineReceipt>(receipts: unknown): Receipt[] {
  return asList<Receipt>(receipts);
}

function cutReceipts(receipts: unknown): UnknownRecord[] | undefined {
  const parsed = parseJson(receipts);
  const holdsNoList = parsed !== undefined && !Array.isArray(parsed);
  if (holdsNoList) return undefined;
  return getFormattedReceipts<unknown>(parsed ?? receipts)
    .filter(isRecord)
    .map((receipt) => Object.fromEntries(KEPT_OF_RECEIPTS.map((name) => [name, receipt[name]])));
}

function cutLine(line: UnknownRecord): UnknownRecord {
  const kept = Object.entries(line).filter(([name]) => !DROPPED_FROM_LINES.has(name));
  return { ...Object.fromEntries(kept), receipts: cutReceipts(line['receipts']) };
}

/** Whether an upload carries a member of this name at all. */
const isUploaded = (name: string): boolean => !name.startsWith('_') && !DROPPED_EVERYWHERE.has(name);

function uploadedMember(name: string, value: unknown): unknown {
  if (value === null || value === undefined || !isUploaded(name)) return undefined;
  if (name === 'claim_line') return Array.isArray(value) ? value.filter(isRecord).map(cutLine) : [];
  if (typeof value === 'string') return name.endsWith('password') ? value : value.trim();
  if (value === 0 && name.endsWith('_id') && !IDS_SENT_AS_ZERO.has(name)) return undefined;
  if (Array.isArray(value) && name.includes('attachment')) return value.filter(Boolean);
  return value;
}

export function claimStringify(claim: NonNullable<unknown>): ClaimUploadBody {
  return JSON.stringify(claim, uploadedMember);
}

/** The report of a claim's modification log. `os` is the phone's operating system: "android" or "ios". */
export function claimModificationLogStringify(claim: ClaimHeader, status: string, os: string): string {
  const { header_id, transaction_id, modification_log } = claim;
  return JSON.stringify({ platform: `${PLATFORM_PREFIX}_${os}`, header_id, transaction_id, modification_log, status });
}

export interface ApprovalDecisionFields {
  status: string;
  path_id: Maybe<number>;
  user_id: Maybe<number>;
  client_id: Maybe<number>;
  note?: Maybe<string>;
  /** Whether the node's open queries are closed with the decision. */
  close_child?: Maybe<string | boolean>;
  workflow_multi_line_flag?: Maybe<string | boolean>;
}

export function generateApprovalBody(
  decision: ApprovalDecisionFields,
  claim: ClaimHeader,
): { workflow: string; claim: ClaimUploadBody } {
  return { workflow: claimStringify(decision), claim: claimStringify(claim) };
}
