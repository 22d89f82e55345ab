/** The few places in Shanghai that the demo's map service knows. */
import type { DemoStop } from '@contract/demo';
import { bilingual } from '../language';

/**
 * Both values are in degrees, as `metresBetween` converts them to radians itself.
 */
export interface Position {
  longitude: number;
  latitude: number;
}

/**
 * `as const` keeps each row a tuple, so that destructuring yields numbers and strings rather than
 * a mixture. Longitude comes first in the rows. The city is added to the street here, behind it in
 * English and in front of it in Chinese.
 */
export const landmarks = bilingual((say) =>
  (
    [
      [121.4737, 31.2304, say('Office', '公司'), say('1 Square Road', '广场路 1 号')],
      [121.4903, 31.2397, say('Riverside Hotel', '江畔酒店'), say('18 River Road', '江畔路 18 号')],
      [121.5226, 31.2285, say('Blue Peak Retail', '蓝峰零售'), say('200 Market Street', '市场街 200 号')],
      [121.5671, 31.2109, say('Paper Crane Office Supply', '纸鹤办公用品'), say('7 Mill Lane', '磨坊巷 7 号')],
      [121.6208, 31.1802, say('Warehouse', '仓库'), say('96 Harbour Road', '港口路 96 号')],
      [121.72685, 31.1697, say('Exhibition Centre', '会展中心'), say('500 Fair Avenue', '博览大道 500 号')],
      [121.8053, 31.1443, say('Airport', '机场'), say('1 Terminal Drive', '航站路 1 号')],
    ] as const
  ).map(([longitude, latitude, name, street]) => ({
    longitude,
    latitude,
    name,
    address: say(`${street}, Shanghai`, `上海市${street}`),
  })),
);

/**
 * The landmarks in their listed order, with English names, then one stop that has coordinates but
 * no `address`.
 */
export const ROUTE: DemoStop[] = [...landmarks.en, { name: 'Open sea, no address', longitude: 122.1, latitude: 31.1 }];

const EARTH_RADIUS_METRES = 6_371_000;

/**
 * Great-circle distance by the haversine formula. Two points one degree of latitude apart on the
 * same meridian give 2 × 6,371,000 × asin(sin(0.5°)), about 111,195 metres; equal points give 0.
 */
export function metresBetween(from: Position, to: Position): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const haversine = (degrees: number) => Math.sin(radians(degrees) / 2) ** 2;
  const narrowing = Math.cos(radians(from.latitude)) * Math.cos(radians(to.latitude));
  const arc = haversine(to.latitude - from.latitude) + narrowing * haversine(to.longitude - from.longitude);
  return 2 * EARTH_RADIUS_METRES * Math.asin(Math.sqrt(arc));
}
