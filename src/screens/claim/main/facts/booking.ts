/** What the travel platforms offer the owner of a document. */
import type { PlatformItem } from '@contract/api/booking';
import type { DocumentLine } from '@contract/claim';
import { getPlatformItemKey, getPlatformType, type PlatformType } from '@/common/claim/booking';
import { mayBookTravel } from '@/common/users';
import type { ClaimView } from '../screen/types';

type Booker = Pick<ClaimView, 'store' | 'claim'>;

export function getOfferedPlatform(view: Booker): PlatformType | undefined {
  const base = view.store.baseDataReducer;
  const { status, header_type_id } = view.claim;
  return mayBookTravel(base)
    ? getPlatformType(status ?? 'incomplete', header_type_id, base.platform.book, base.platform.query)
    : undefined;
}

/** `part` is "header" for the offers that concern the whole document, or the internal type of a line. */
export function getPlatformItems(view: Booker, part: string): PlatformItem[] {
  const platform = getOfferedPlatform(view);
  if (!platform) return [];
  const { header_type_id, status, header_id } = view.claim;
  const key = getPlatformItemKey(platform, header_type_id, status, header_id);
  return view.store.baseDataReducer.platformItemHash[key]?.[part] ?? [];
}

export function isBookable(view: Booker, { internal_type }: DocumentLine): boolean {
  return getOfferedPlatform(view) === 'book' && getPlatformItems(view, internal_type ?? '').length > 0;
}
