/** Books: collections of documents, or of their lines, that a new document may link to. */
import type { ListCondition } from '@contract/api/approval';
import type { BookEntry } from '@contract/api/links';
import type { Id } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ServerReply } from '@contract/server';
import { encodedPath } from '../addresses';
import { claimOf, payloadList } from './answers';
import { documentService, mobileService, parsed, productService, type Json } from './request';

/**
 * The total stands beside `data` in this reply, not inside it as in a paged one, so `pageOf`
 * cannot read it.
 */
export async function getAllExpBook(query: Json) {
  const answer = await mobileService.post<ServerReply<BookEntry[]> & { total_count?: number }>(
    'exp_book/all',
    parsed(query),
  );
  // `payloadList` runs first and throws when there is no reply, so `answer.data` can be read after
  // it. The total may still be undefined.
  return { rows: payloadList(answer), total: answer.data.total_count };
}

export function getClaimByBook(bookId: Id, headerId: Id) {
  return documentService.get<ClaimHeader>(encodedPath`book/findOne/${bookId}/${headerId}`).then(claimOf);
}

/** Rejects when the entries may not be linked. */
export function bookAssignValidate(header_type_id: Id, linkHeaders: Json<{ header_id: Id; line_ids?: Id[] }[]>) {
  // The entries are parsed before they are nested; left as JSON text, they would reach the server
  // as a string inside the body.
  return documentService.unread.post('book/assignValidate', { header_type_id, link_header: parsed(linkHeaders) });
}

/**
 * The name becomes the last path segment exactly as given, without encoding, so it should stay one
 * of the fixed names below.
 */
function fetchConditions(list: string) {
  return productService
    .get<ServerReply<ListCondition[]>>(`document/v2/list/config/condition/enabled/${list}`)
    .then(payloadList);
}

export const fetchBookHeaderClosedConditions = () => fetchConditions('bookHeaderClosed');
export const fetchBookHeaderPendingConditions = () => fetchConditions('bookHeaderPending');
export const fetchBookLineClosedConditions = () => fetchConditions('bookLineClosed');
export const fetchBookLinePendingConditions = () => fetchConditions('bookLinePending');
