/** The ways into the partner platforms, for booking and for price queries. */
import type {
  LineBookingStatus,
  PlatformData,
  PlatformItems,
  PlatformRequest,
  SignOnPage,
} from '@contract/api/booking';
import type { Id } from '@contract/base';
import type { ServerReply } from '@contract/server';
import { parsed, partnerService, type Json } from './request';

function signOn(body: object) {
  return partnerService.post<ServerReply<SignOnPage>>('sso/common', body);
}

/** Resolves with the reply, whose `data` is the platform record; an empty answer gives an empty reply. */
export async function fetchPlatformData(): Promise<Partial<ServerReply<PlatformData>>> {
  const answer = await partnerService.get<ServerReply<PlatformData>>('button/auth/approval', { plat: 1 });
  // An empty text or null as the body becomes `{}`, so a caller can read `data` without a guard.
  return answer.data || {};
}

export function fetchPlatformItemData(kind: string, claimFacts: Json) {
  // Any kind other than `query` goes to the booking path, an unknown one included.
  const path = `button/auth/approval/${kind === 'query' ? 'query' : 'book'}`;
  return partnerService.post<ServerReply<PlatformItems>>(path, parsed(claimFacts));
}

export function fetchLineBookingStatus(line_id: Id) {
  return partnerService.post<ServerReply<LineBookingStatus>>('sso/linkOrder', { plat: 1, line_id });
}

export function fetchLineBookLink(journey: PlatformRequest) {
  // The journey is spread last, so a `plat` of its own replaces the 1.
  return signOn({ plat: 1, ...journey });
}

/**
 * Makes the same request as `fetchLineBookLink`; whether it is a query or a booking depends on the
 * journey passed in.
 */
export function fetchLineQueryLink(journey: PlatformRequest) {
  return signOn({ plat: 1, ...journey });
}

export function fetchThirdPlatform(platform: string, equipment: string) {
  return signOn({ platform, equipment, plat: 0 });
}

export function getTmcSSOUrl(
  destination: string | undefined,
  platform: string | undefined,
  equipment: string,
  plat: Id | undefined,
  extra?: object,
) {
  // The extra fields come first, so the named arguments win: extra `{ plat: 9, more: 1 }` with
  // `plat` 1 sends `plat` 1 and keeps `more`. An argument that is undefined also hides an extra
  // field of its name.
  return signOn({ ...extra, destination, platform, equipment, plat });
}
