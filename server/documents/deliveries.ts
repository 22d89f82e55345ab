/** The owner's side of the consignments that bring a document's paper receipts to finance. */
import type { ClaimHeader, ClaimStatus, Delivery } from '@contract/claim';
import { findType } from '../company/documentTypes';
import { deliverySetup } from '../company/settings';
import { recordsOf, textOf } from '../http/input';
import { badRequest, changedMeanwhile, forbidden } from '../http/refusal';
import { distinct } from '../lists';
import type { StoredDocument } from './document';

/**
 * `satisfies` has the names checked as claim statuses, while the comparison still accepts a plain
 * string.
 */
export const takesDeliveries = (status: string) =>
  !(['completed', 'closed', 'cancelled'] satisfies ClaimStatus[]).some((ended) => ended === status);

const hasPaper = (typeId: unknown) => findType(typeId)?.delivery_flag === 'Y';

/**
 * Throws before anything is stored, so callers add a number only once it fits the configured
 * pattern.
 */
function newDelivery(delivery_num: string): Delivery {
  if (!new RegExp(deliverySetup.delivery_num_validation_condition).test(delivery_num))
    throw badRequest(`"${delivery_num}" is no delivery number.`, `“${delivery_num}”不是有效的投递单号。`);
  return { delivery_num, link_type: deliverySetup.link_type, delivery_status: 'pending', creation_date: Date.now() };
}

const isReceived = ({ delivery_status }: Delivery) => delivery_status === 'received';

/** An upload says which numbers there are. How far each has come is the company's to know. */
export function uploadedDeliveries(sent: ClaimHeader, stored: ClaimHeader = {}): Delivery[] | undefined {
  const held = stored.deliveries ?? undefined;
  // An upload that does not mention deliveries, or is of a type without paper, leaves the stored
  // ones as they are.
  if (!sent.deliveries || !hasPaper(sent.header_type_id)) return held;
  // Received deliveries are put back in, so an upload cannot drop them by leaving them out. Others
  // that it omits disappear.
  const numbers = [...recordsOf(sent.deliveries), ...(held ?? []).filter(isReceived)].map(({ delivery_num }) =>
    textOf(delivery_num),
  );
  // Sent A and B, with B delivered and C received in store, this gives a pending A and the stored
  // B and C. A received number that was also sent would otherwise come twice.
  return distinct(numbers).map(
    (number) => held?.find(({ delivery_num }) => delivery_num === number) ?? newDelivery(number),
  );
}

export function addDelivery({ content, status, header_type_id }: StoredDocument, number: string): void {
  if (!takesDeliveries(status)) throw changedMeanwhile();
  const held = content.deliveries ?? [];
  if (held.some(({ delivery_num }) => delivery_num === number))
    throw badRequest('The document has this delivery number already.', '单据已有该投递单号。');
  if (!hasPaper(header_type_id)) throw forbidden();
  const added = newDelivery(number);
  // Unlike one from an upload, this delivery counts as handed over at once, at the moment of its
  // creation.
  content.deliveries = [...held, { ...added, delivery_status: 'delivered', delivered_date: added.creation_date }];
}

/**
 * A number that the document does not have changes nothing and raises no error.
 */
export function removeDelivery({ content, status }: StoredDocument, number: string): void {
  if (!takesDeliveries(status)) throw changedMeanwhile();
  const held = content.deliveries ?? [];
  if (held.some((delivery) => delivery.delivery_num === number && isReceived(delivery)))
    throw badRequest('Finance has received this delivery already.', '财务已签收该投递单。');
  content.deliveries = held.filter(({ delivery_num }) => delivery_num !== number);
}
