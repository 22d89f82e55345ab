/** What the travel platforms offer the owner of a document. */
import type { DocumentLine } from '@contract/claim';
import { getPlatformItemKey, getPlatformType, type PlatformType } from '@/common/claim/booking';
import { isYes } from '@/common/json';
import type { ClaimView } from '../screen/types';
import { getCompanySettings } from './document';

type Booker = Pick<ClaimView, 'store' | 'claim'>;

export function getOfferedPlatform(view: Booker): PlatformType | undefined {
  const { user_data, platform } = view.store.baseDataReducer;
  const { status, header_type_id } = view.claim;
  const isBarredAgent =
    typeof user_data.agent_id === 'number' && isYes(getCompanySettings(view).disable_agent_document_booking);
  return isBarredAgent
    ? undefined
    : getPlatformType(status ?? 'incomplete', header_type_id, platform.book, platform.query);
}

export function isBookable(view: Booker, { internal_type }: DocumentLine): boolean {
  const { header_type_id, status, header_id } = view.claim;
  const items =
    view.store.baseDataReducer.platformItemHash[getPlatformItemKey('book', header_type_id, status, header_id)];
  return getOfferedPlatform(view) === 'book' && Boolean(items?.[internal_type ?? '']?.length);
}
