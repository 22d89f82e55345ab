/** Positions and distances, as they come out of the map pages and go into them. */
import { asNumber, asRecords, asText, isPresent, isRecord } from '@/common/json';

/** A position that the check-in map has reported. */
export interface CheckInLocation {
  latitude: number;
  longitude: number;
  /** Metres. */
  accuracy: number;
  timestamp: unknown;
  address: string;
  pois: unknown[];
  place_name: string;
  /** Travels with the position to the page and back, so that its address can answer the request for it. */
  requestId?: number;
}

export function formatTripDistance(metres: unknown): string {
  if (typeof metres !== 'number' || !Number.isFinite(metres)) return '--';
  return metres >= 1000 ? `${(metres / 1000).toFixed(1)}km` : `${Math.round(metres)}m`;
}

export function nearestPoiName(pois: unknown, fallback = ''): string {
  let nearest = { name: '', metres: Infinity };
  for (const { name, distance } of Array.isArray(pois) ? asRecords(pois) : []) {
    const metres = asNumber(distance) ?? Infinity;
    if (metres < nearest.metres) nearest = { name: typeof name === 'string' ? name : '', metres };
  }
  return nearest.name.trim() ? nearest.name : fallback;
}

/** None without both coordinates: a missing one is not 0. */
export function normalizeCheckInLocation(data: unknown): CheckInLocation | undefined {
  if (!isRecord(data)) return undefined;
  const [latitude, longitude] = [asNumber(data['latitude']), asNumber(data['longitude'])];
  if (latitude === undefined || longitude === undefined) return undefined;
  const address = asText(data['address']);
  return {
    latitude,
    longitude,
    accuracy: asNumber(data['accuracy']) ?? 0,
    timestamp: data['timestamp'] ?? Date.now(),
    address,
    pois: Array.isArray(data['pois']) ? data['pois'] : [],
    place_name: nearestPoiName(data['pois'], address),
    requestId: asNumber(data['requestId']),
  };
}

export function normalizeTrackPoints(points: unknown): CheckInLocation[] {
  return Array.isArray(points) ? points.map(normalizeCheckInLocation).filter(isPresent) : [];
}
