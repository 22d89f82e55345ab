/** Bank accounts, and the outside persons who may be paid. */
import type {
  BankAccountRecord,
  BankRecord,
  Country,
  ExternalPersonLevel,
  ExternalPersonRecord,
  RecognisedCard,
  SubBranchRecord,
} from '@contract/api/accounts';
import type { Id } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { ServerReply } from '@contract/server';
import { bodyList, payloadList } from './answers';
import { documentService, parsed, partnerService, productService, type Json } from './request';

/**
 * The id sits under the reply's `data` and is optional, so a caller must cope with a save that
 * names none.
 */
type SavedReply = ServerReply<{ id?: number }>;

/**
 * The body itself is the list here, with no reply around it, hence `bodyList` where most of its
 * neighbours use `payloadList`.
 */
export function fetchBankList() {
  return documentService.post<BankRecord[]>('webconfig/query/bank', {}).then(bodyList);
}

/**
 * Hands back the rows of one page and drops everything else in the reply, so a caller learns no
 * total from it.
 */
export function searchSubBranch(page_num: number, page_size: number, bank_name: string, search_text: string) {
  const body = { type: 'bank', page_num, page_size, bank_name, search_text };
  return documentService.post<ServerReply<SubBranchRecord[]>>('webconfig/query/search', body).then(payloadList);
}

export function bankCardOcr(attachment_url: string) {
  return productService.get<ServerReply<RecognisedCard>>('bankCard/ocr', { attachment_url });
}

export function fetchCountryConfig() {
  return partnerService.get<ServerReply<Country[]>>('nationality').then(payloadList);
}

/**
 * The types travel as one comma-joined text: `['a', 'b']` is sent as `a,b`.
 */
export function fetchCustomColumnConfig(types: readonly string[]) {
  const path = 'customConfig/findCustomConfigByTypes';
  return productService.get<ServerReply<ColumnDefinition[]>>(path, { types: types.join(',') }).then(payloadList);
}

export function deleteUserAccount(account_id: Id) {
  return productService.unread.post('userAccounts/deleteUserAccount', { account_id });
}

/**
 * The ids are the whole body, a bare array and not a member of an object. An empty array is still
 * sent.
 */
export function getCustomizedAccountByIds(ids: readonly Id[]) {
  return productService.post<ServerReply<BankAccountRecord[]>>('customizedAccounts/findByIds', ids).then(payloadList);
}

/**
 * Takes the account as an object or as its JSON text; `parsed` turns either into the body. The
 * answer comes back whole, so the caller finds the id inside the reply.
 */
export function updateCustomizedAccount(account: Json<BankAccountRecord>) {
  return productService.post<SavedReply>('customizedAccounts/insertOrUpdate', parsed(account));
}

export function getAllExternalPersonLevel() {
  return productService.get<ServerReply<ExternalPersonLevel[]>>('externalPersonLevel/findAll').then(payloadList);
}

export function updateExternalpersons(person: Json<ExternalPersonRecord>) {
  return productService.post<SavedReply>('externalPersons/v2/insertOrUpdate', parsed(person));
}
