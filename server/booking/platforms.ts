/** The travel platforms, and what they offer for which documents. */
import { randomUUID } from 'node:crypto';
import type { PlatformData, PlatformItems } from '@contract/api/booking';
import type { ClaimLine } from '@contract/claim';
import { TYPE } from '../company/documentTypes';
import type { StoredDocument } from '../documents/document';
import { badRequest } from '../http/refusal';
import type { Say } from '../language';
import type { State } from '../state';
import type { Visit } from './stored';

/**
 * Shared by the data given to the app and by requireBookable, so that what is offered and what is
 * accepted stay the same.
 */
const BOOKABLE_STATUSES = ['incomplete', 'withdrawed', 'approved'];

/** While a travel request is being approved, and once the trip is over, its orders can only be looked at. */
export const platformData: PlatformData = {
  book: { header_type_ids: [TYPE.travelRequest], status: BOOKABLE_STATUSES },
  query: { header_type_ids: [TYPE.travelRequest], status: ['submitted', 'closed'] },
};

/**
 * Any platform other than demo_air gets the Travel Desk name, so a new platform needs its own case
 * here.
 */
export const platformName = (say: Say, platform: string) =>
  platform === 'demo_air' ? say('Demo Air', '示例航空') : say('Travel Desk', '商旅预订');

/**
 * Which platforms serve the document header and each internal line type. linesOf looks line types
 * up here too, so a type without an entry can't be ordered.
 */
const PLATFORMS: Record<string, string[]> = {
  header: ['travel_desk'],
  flight: ['travel_desk', 'demo_air'],
  train: ['travel_desk'],
  hotel: ['travel_desk'],
};

/**
 * Builds one entry per part and platform. For 'book', flight yields travel_desk and demo_air, both
 * with the destination 'flight'; for 'query' the destination is 'orders' throughout.
 */
export function platformItems(say: Say, kind: 'book' | 'query'): PlatformItems {
  const itemsOf = (part: string, sources: string[]) =>
    sources.map((source) => ({
      source,
      title: platformName(say, source),
      destination: kind === 'book' ? part : 'orders',
    }));
  return Object.fromEntries(Object.entries(PLATFORMS).map(([part, sources]) => [part, itemsOf(part, sources)]));
}

/**
 * Throws unless the document is a travel request in a bookable status. order() calls it again at
 * the moment of ordering, since the status may have changed after the visit began.
 */
export function requireBookable({ header_type_id, status }: StoredDocument): void {
  if (header_type_id !== TYPE.travelRequest || !BOOKABLE_STATUSES.includes(status))
    throw badRequest('Nothing can be booked for this document now.', '该单据当前不可预订。');
}

/**
 * The random key stands for the visit from here on: whoever presents it acts as the visit's user.
 */
export function startVisit(state: State, visit: Visit): string {
  const key = randomUUID();
  state.booking.visits.set(key, visit);
  return key;
}

/** The lines that the visit is about, and that its platform sells. */
export function linesOf({ platform, line_id }: Visit, { content }: StoredDocument): ClaimLine[] {
  // Without a line_id the visit covers the whole document. Lines of a type that its platform
  // doesn't sell are left out: a demo_air visit sees flights but no hotels.
  return (content.claim_line ?? []).filter(
    (line) => (!line_id || line.line_id === line_id) && PLATFORMS[line.internal_type ?? '']?.includes(platform),
  );
}

/** A line is ordered once. */
export function order(state: State, visit: Visit, document: StoredDocument, lineId = 0): void {
  requireBookable(document);
  // A line outside the visit or already ordered is passed over without an error, so a form sent
  // twice keeps the first order and its number.
  if (!linesOf(visit, document).some(({ line_id }) => line_id === lineId) || state.booking.orders.has(lineId)) return;
  const { platform, userId } = visit;
  state.booking.orders.set(lineId, {
    platform,
    userId,
    header_id: document.header_id,
    order_num: `B${state.newId('other')}`,
  });
}
