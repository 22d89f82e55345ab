/** Bank accounts, and the outside persons who may be paid. */
import type { Id, UnknownRecord } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { ServerReply } from '@contract/server';
import { payloadList } from './answers';
import { documentService, parsed, partnerService, productService, type Json } from './request';

type ListReply = ServerReply<UnknownRecord[]>;
type SavedReply = ServerReply<{ id?: number }>;

export function fetchBankList() {
  return documentService.post<UnknownRecord[]>('webconfig/query/bank', {});
}

export function searchSubBranch(page_num: number, page_size: number, bank_name: string, search_text: string) {
  const body = { type: 'bank', page_num, page_size, bank_name, search_text };
  return documentService.post<ListReply>('webconfig/query/search', body);
}

export function bankCardOcr(attachment_url: string) {
  return productService.get<ServerReply<UnknownRecord>>('bankCard/ocr', { attachment_url });
}

export function fetchCountryConfig() {
  return partnerService.get<ListReply>('nationality').then(payloadList);
}

export function fetchCustomColumnConfig(types: readonly string[]) {
  const path = 'customConfig/findCustomConfigByTypes';
  return productService.get<ServerReply<ColumnDefinition[]>>(path, { types: types.join(',') });
}

export function deleteUserAccount(account_id: Id) {
  return productService.unread.post('userAccounts/deleteUserAccount', { account_id });
}

export function getCustomizedAccountByIds(ids: readonly Id[]) {
  return productService.post<ListReply>('customizedAccounts/findByIds', ids);
}

export function updateCustomizedAccount(account: Json) {
  return productService.post<SavedReply>('customizedAccounts/insertOrUpdate', parsed(account));
}

export function getAllExternalPersonLevel() {
  return productService.get<ListReply>('externalPersonLevel/findAll');
}

export function updateExternalpersons(person: Json) {
  return productService.post<SavedReply>('externalPersons/v2/insertOrUpdate', parsed(person));
}
