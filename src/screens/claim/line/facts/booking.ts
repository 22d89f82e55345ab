/** What the travel platforms offer for the line. */
import { asText } from '@/common/json';
import { getOfferedPlatform, isBookable } from '../../main/facts/booking';
import { isInApproval } from '../../main/facts/rights';
import type { LineView } from '../screen/types';
import { isViewOnly } from './mode';

/** Only the owner is offered a platform, and only for a document that has a status. */
function isOwner(view: LineView): boolean {
  return Boolean(view.claim.status) && !isViewOnly(view) && !isInApproval(view) && !view.params.ShareFlag;
}

export function isLineBookingAvailable(view: LineView): boolean {
  return isOwner(view) && isBookable(view, view.line);
}

export function isLineBookingOrdered(view: LineView): boolean {
  return !isViewOnly(view) && asText(view.line.order_status) === '1';
}

export function isLineBookingQueryAvailable(view: LineView): boolean {
  return isOwner(view) && getOfferedPlatform(view) === 'query';
}
