/** Payment and lease-contract ledgers. On the wire, `ledger_type` means the kind in some calls and the level in others. */
import type { LedgerConfig, LedgerKind, LedgerLevel, LedgerRecord } from '@contract/api/ledgers';
import type { Id, UnknownRecord } from '@contract/base';
import type { ShareEntry } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import { encodedPath } from '../addresses';
import { payloadList } from './answers';
import { parsed, productService, type Json } from './request';

export function getLedgerConfig() {
  return productService.get<ServerReply<LedgerConfig[]>>('ledgerConfig').then(payloadList);
}

function getColumns(kind: LedgerKind, level: LedgerLevel, ledgerConfigId: Id) {
  const path = encodedPath`ledgerColumn/${kind}_ledger_${level}`;
  return productService.get<ServerReply<ColumnDefinition[]>>(path, { onlyEnabled: 'true', ledgerConfigId });
}

export function getLedgerHeaderColumns(kind: LedgerKind, ledgerConfigId: Id) {
  return getColumns(kind, 'header', ledgerConfigId);
}

export function getLedgerLineColumns(kind: LedgerKind, ledgerConfigId: Id) {
  return getColumns(kind, 'line', ledgerConfigId);
}

export function fetchLedger(kind: LedgerKind, query: Json<ListQuery>) {
  const list = kind === 'payment' ? 'paymentLedgerForUser' : 'leaseContractLedger';
  return productService.post<PagedReply<LedgerRecord>>(`document/v2/list/${list}`, parsed(query));
}

export function getLedgerByIds(ledger_type: LedgerLevel, ledger_config_id: Id, ids: readonly Id[]) {
  return productService.post<PagedReply<LedgerRecord>>('ledger/findByIds', { ledger_type, ledger_config_id, ids });
}

export function updateLedgerStatus(ledger_type: LedgerLevel, ledger_config_id: Id, status: string, ids: readonly Id[]) {
  return productService.unread.post('paymentLedger/updateStatus', { ledger_type, ledger_config_id, status, ids });
}

export function getLedgerUpdateHistory(kind: LedgerKind, level: LedgerLevel, ledgerId: Id) {
  const path = encodedPath`ledgerUpdateHistory/findHistory/${kind}_ledger_${level}/${ledgerId}`;
  return productService.get<PagedReply<UnknownRecord>>(path);
}

export function fetchLedgerShareInfo(ledger_header_id: Id, ledger_config_id: Id) {
  const body = { ledger_header_id, ledger_config_id };
  return productService.post<ServerReply<ShareEntry[]>>('ledgerShare/findByLedger', body);
}

export function addLedgerShare(shares: Json<ShareEntry[]>) {
  return productService.unread.post('ledgerShare/batchInsert', parsed(shares));
}

export function deleteLedgerShare(id: Id) {
  return productService.unread.delete(encodedPath`ledgerShare/${id}`);
}
