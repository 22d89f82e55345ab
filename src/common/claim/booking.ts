/** Whether a document leads to a travel platform. */
import type { Id, Maybe } from '@contract/base';
import type { PlatformConfig } from '@contract/config';
import type { ValueOf } from '../enums';
import { asList, sameId } from '../json';

/** The state of a line's travel booking. */
const BookingStatus = { Null: 'null', Ordered: 'ordered', Available: 'available' } as const;
export type BookingStatus = ValueOf<typeof BookingStatus>;

export type PlatformType = 'book' | 'query';

export function getPlatformType(
  status: Maybe<string>,
  headerTypeId: Maybe<Id>,
  booking: Maybe<PlatformConfig>,
  query: Maybe<PlatformConfig>,
): PlatformType | undefined {
  if (!status || !headerTypeId) return undefined;
  const applies = (config: Maybe<PlatformConfig>) =>
    asList(config?.header_type_ids).some((id) => sameId(id, headerTypeId)) && asList(config?.status).includes(status);
  if (applies(booking)) return 'book';
  return applies(query) ? 'query' : undefined;
}

/** The key under which the platforms offered for a document are cached. */
export function getPlatformItemKey(
  platform: string,
  headerTypeId: Maybe<Id>,
  status?: Maybe<string>,
  headerId?: Maybe<Id>,
): string {
  return [platform, headerTypeId, status || 'incomplete', headerId ?? 0].join('_');
}
