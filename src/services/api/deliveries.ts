/** The consignments in which a document's paper receipts travel to the finance department. */
import type { Id, Maybe } from '@contract/base';
import type { ClaimHeader, Delivery } from '@contract/claim';
import type { ServerReply } from '@contract/server';
import { encodedPath } from '../addresses';
import { claimOf, payloadList } from './answers';
import { documentService, productService } from './request';

/**
 * Adds one consignment by posting a list of one entry. `deleteRemoteDelivery` posts to the same
 * address, so it is the missing `delete_flag` that makes this request an addition.
 */
export function addRemoteDelivery(delivery_num: string, header_id: Id, link_type: Maybe<string>) {
  return documentService.unread.post('update/userdeliver', { deliveries: [{ delivery_num, header_id, link_type }] });
}

export function deleteRemoteDelivery(delivery_num: string, header_id: Id, link_type: Maybe<string>) {
  // Apart from `delete_flag` this entry equals the one that `addRemoteDelivery` sends. Without the
  // flag the request would add the consignment again.
  const deliveries = [{ delivery_num, header_id, link_type, delete_flag: 'Y' }];
  return documentService.unread.post('update/userdeliver', { deliveries });
}

export function fetchClaimFromDelivery(headerId: Id) {
  return documentService.get<ClaimHeader>(encodedPath`deliverqueryhistory/${headerId}`).then(claimOf);
}

export function deliveryQuery(delivery_num: string) {
  // Page 1 with a size of 1 asks for a single match, though the result is still a list.
  const body = { delivery_num, page: 1, pagesize: 1 };
  return productService.post<ServerReply<Delivery[]>>('document/v2/delivery/deliverquery', body).then(payloadList);
}

export function deliveryUpdate(delivery_status: 'received' | 'rejected', deliveries: Delivery[], note?: Maybe<string>) {
  // Spreading a falsy value adds no key, so a null, missing or empty note leaves `note` out of the
  // body altogether.
  const body = { deliveries, delivery_status, ...(note && { note }) };
  return productService.unread.post('document/v2/delivery/update/received', body);
}
