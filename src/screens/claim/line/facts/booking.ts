/** What the travel platforms offer for the line. */
import { getPlatformItemKey, getPlatformType, type PlatformType } from '@/common/claim/booking';
import { asText, isYes } from '@/common/json';
import { getCompanySettings } from '../../main/facts/document';
import type { LineView } from '../screen/types';
import { isInApproval, isViewOnly } from './mode';

/** Only the owner is offered a platform. */
function getOfferedPlatform(view: LineView): PlatformType | undefined {
  const { user_data, platform } = view.store.baseDataReducer;
  const isBarredAgent =
    typeof user_data.agent_id === 'number' && isYes(getCompanySettings(view).disable_agent_document_booking);
  if (isBarredAgent || isViewOnly(view) || isInApproval(view) || view.params.ShareFlag) return undefined;
  return getPlatformType(view.claim.status, view.claim.header_type_id, platform.book, platform.query);
}

export function isLineBookingAvailable(view: LineView): boolean {
  const { header_type_id, status, header_id } = view.claim;
  const items =
    view.store.baseDataReducer.platformItemHash[getPlatformItemKey('book', header_type_id, status, header_id)];
  return getOfferedPlatform(view) === 'book' && Boolean(items?.[view.line.internal_type ?? '']?.length);
}

export function isLineBookingOrdered(view: LineView): boolean {
  return !isViewOnly(view) && asText(view.line.order_status) === '1';
}

export function isLineBookingQueryAvailable(view: LineView): boolean {
  return getOfferedPlatform(view) === 'query';
}
