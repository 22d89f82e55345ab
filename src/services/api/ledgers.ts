/** Payment and lease-contract ledgers. On the wire, `ledger_type` means the kind in some calls and the level in others. */
import type {
  LedgerConfig,
  LedgerHistoryRecord,
  LedgerKind,
  LedgerLevel,
  LedgerRecord,
  LedgerStatus,
} from '@contract/api/ledgers';
import type { Id } from '@contract/base';
import type { ShareEntry } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import { encodedPath } from '../addresses';
import { foundIn, payloadList } from './answers';
import { parsed, productService, type Json } from './request';

export function getLedgerConfig() {
  return productService.get<ServerReply<LedgerConfig[]>>('ledgerConfig').then(payloadList);
}

/**
 * Common path of the header and line columns, which differ in `level` alone. Disabled columns are
 * left out by the request itself, so callers needn't filter them. `onlyEnabled` is the text
 * "true", not a boolean.
 */
function getColumns(kind: LedgerKind, level: LedgerLevel, ledgerConfigId: Id) {
  // Kind and level together form one path segment: "payment" and "header" give
  // ledgerColumn/payment_ledger_header.
  const path = encodedPath`ledgerColumn/${kind}_ledger_${level}`;
  return productService
    .get<ServerReply<ColumnDefinition[]>>(path, { onlyEnabled: 'true', ledgerConfigId })
    .then(payloadList);
}

export function getLedgerHeaderColumns(kind: LedgerKind, ledgerConfigId: Id) {
  return getColumns(kind, 'header', ledgerConfigId);
}

export function getLedgerLineColumns(kind: LedgerKind, ledgerConfigId: Id) {
  return getColumns(kind, 'line', ledgerConfigId);
}

export function fetchLedger(kind: LedgerKind, query: Json<ListQuery>) {
  // Everything other than "payment" falls to the lease-contract list. A further kind added to
  // `LedgerKind` would compile and quietly query that list, so it needs a branch here.
  const list = kind === 'payment' ? 'paymentLedgerForUser' : 'leaseContractLedger';
  // A plain template is enough, because `list` is one of the two constants above and holds nothing
  // that needs encoding.
  return productService.post<PagedReply<LedgerRecord>>(`document/v2/list/${list}`, parsed(query));
}

/**
 * `ledger_type` is the level here, so the ids must all be header ids or all line ids. No page size
 * is sent with them.
 */
export function getLedgerByIds(ledger_type: LedgerLevel, ledger_config_id: Id, ids: readonly Id[]) {
  return productService
    .post<PagedReply<LedgerRecord>>('ledger/findByIds', { ledger_type, ledger_config_id, ids })
    .then(foundIn);
}

export function updateLedgerStatus(
  ledger_type: LedgerLevel,
  ledger_config_id: Id,
  status: LedgerStatus,
  ids: readonly Id[],
) {
  // The body carries the level but no kind. One call sets the same status for all the ids, so
  // mixed changes have to be split by status.
  return productService.unread.post('paymentLedger/updateStatus', { ledger_type, ledger_config_id, status, ids });
}

export function getLedgerUpdateHistory(kind: LedgerKind, level: LedgerLevel, ledgerId: Id) {
  const path = encodedPath`ledgerUpdateHistory/findHistory/${kind}_ledger_${level}/${ledgerId}`;
  return productService.get<PagedReply<LedgerHistoryRecord>>(path).then(foundIn);
}

/**
 * Shares hang on the ledger header, so a caller that holds a line must pass the id of its header.
 */
export function fetchLedgerShareInfo(ledger_header_id: Id, ledger_config_id: Id) {
  const body = { ledger_header_id, ledger_config_id };
  return productService.post<ServerReply<ShareEntry[]>>('ledgerShare/findByLedger', body).then(payloadList);
}

export function addLedgerShare(shares: Json<ShareEntry[]>) {
  return productService.unread.post('ledgerShare/batchInsert', parsed(shares));
}

/**
 * Removes one share per call, whereas `addLedgerShare` takes a whole list.
 */
export function deleteLedgerShare(id: Id) {
  return productService.unread.delete(encodedPath`ledgerShare/${id}`);
}
