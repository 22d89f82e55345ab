/** The user's own and shared documents, and those offered for linking or repayment. */
import type { DocumentListItem, DocumentPreset, OpenAdvance } from '@contract/api/documents';
import type { LinkCondition } from '@contract/api/links';
import type { Id, Maybe } from '@contract/base';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import { payloadList } from './answers';
import { mobileService, parsed, productService, type Json } from './request';

/**
 * Shared by the two "myDoc" lists below. `getClaimCount` sets its own size, and the functions that
 * take a finished query get no default from here.
 */
const DEFAULT_PAGE_SIZE = 100;

type DocumentPage = PagedReply<DocumentListItem>;

/**
 * Builds the part of the body that narrows the list. The preset is tested first, so a type passed
 * along with it is dropped; with neither, the empty object leaves the list unnarrowed. The type
 * goes out twice, each time as a list of one: type "12" gives `header_type_id: ["12"]` at the top
 * and the same again inside `document_query`.
 */
function narrowedBy(preset: Maybe<DocumentPreset>, headerTypeId: Maybe<Id>): object {
  if (preset) return { preset };
  if (!headerTypeId) return {};
  return { header_type_id: [headerTypeId], document_query: { header_type_id: [headerTypeId] } };
}

/** A preset wins over a document type. */
export function fetchClaimMyList(
  preset?: Maybe<DocumentPreset>,
  headerTypeId?: Maybe<Id>,
  page_num = 1,
  page_size = DEFAULT_PAGE_SIZE,
) {
  const body = { page_size, page_num, ...narrowedBy(preset, headerTypeId), type: 'myDoc' };
  return mobileService.post<DocumentPage>('claim/mylist', body);
}

export function fetchMyFilteredDocuments(
  preset: DocumentPreset,
  filter: Json<ListQuery>,
  page_num = 1,
  page_size = DEFAULT_PAGE_SIZE,
) {
  // The filter is spread last, so its keys win over the arguments. With `page_num` 1 as the
  // argument and 3 in the filter, page 3 is requested.
  const body = { page_size, page_num, preset, type: 'myDoc', ...parsed(filter) };
  return mobileService.post<DocumentPage>('claim/mylist', body);
}

/**
 * Returns the whole page reply, not a number. One row is requested, so the length of the returned
 * list can't serve as the count.
 */
export function getClaimCount(preset: DocumentPreset) {
  return productService.post<DocumentPage>('document/v2/list/myDoc', { preset, page_size: 1, page_num: 1 });
}

/**
 * The type may be one id or a list and is sent as it comes. A missing type sends an empty body,
 * but an empty list is truthy and is therefore sent as a condition.
 */
export function fetchShareClaimList(header_type_id?: Maybe<Id | Id[]>) {
  return mobileService.post<DocumentListItem[]>(
    'document/sharedocumentquery',
    header_type_id ? { header_type_id } : {},
  );
}

/**
 * Paging has to be part of the query, as no defaults are added here. The same holds for the two
 * repayment lists below.
 */
export function fetchPagingLinkClaimList(query: Json<ListQuery>) {
  return mobileService.post<DocumentPage>('document/list/link', parsed(query));
}

export function fetchLinkDocumentConditions(headerTypeId: Id) {
  return productService
    .get<ServerReply<LinkCondition[]>>('document/v2/exp_header_type_link', { headerTypeId })
    .then(payloadList);
}

export function fetchPagingRepayment(query: Json<ListQuery>) {
  return productService.post<PagedReply<OpenAdvance>>('document/v2/list/request_advance', parsed(query));
}

export function fetchPagingSupplierRepayment(query: Json<ListQuery>) {
  return productService.post<PagedReply<OpenAdvance>>('document/v2/list/request_supplier', parsed(query));
}
