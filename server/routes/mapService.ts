/** Stands in for the outside map service: its loader, and the look-ups behind the web root's proxy path. */
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { landmarks, metresBetween } from '../company/landmarks';
import { routes } from '../http/call';
import type { Faults } from '../http/faults';
import { badRequest } from '../http/refusal';
import { contains } from '../http/search';

/** Further from every landmark than this, a position has no address. */
const ADDRESS_REACH_METRES = 3000;

/**
 * ES modules have no `require`, so one is made for this module's address. Its `resolve` finds
 * package files such as Leaflet's as well as paths relative to this file.
 */
const { resolve } = createRequire(import.meta.url);
const sourceOf = (file: string) => readFile(resolve(file), 'utf8');

/**
 * Joins the library, its styles and the map interface into one script, read from disk at each
 * request. `Promise.all` keeps the order of `files`, on which the three names depend.
 */
async function mapScript(): Promise<string> {
  const files = ['leaflet/dist/leaflet.js', 'leaflet/dist/leaflet.css', '../pages/scripts/mapApi.js'];
  const [library, styles, api] = await Promise.all(files.map(sourceOf));
  // `JSON.stringify` turns the style sheet into a string literal, escaping the quotes and line
  // breaks that would otherwise end the script's string.
  const addStyles = `document.head.appendChild(document.createElement('style')).append(${JSON.stringify(styles)});`;
  // A page may ask for the script twice.
  return `if (!window.AMap) {\n${library}\n${addStyles}\n${api}\n}`;
}

/**
 * The interceptor is registered first because handlers run in order of registration; placed last,
 * it would not run before an answer is made.
 */
export const mapServiceRoutes = (faults: Faults) =>
  routes()
    .on('GET', ['/maps', '/_AMapService/*'], (c, next) => faults.intercept(c, next))
    .get('/maps', async (c) => {
      // A missing key is tested as an empty text and refused like a malformed one: 32 digits or
      // lower-case letters from a to f are needed.
      if (!/^[\da-f]{32}$/.test(c.req.query('key') ?? '')) throw badRequest('The map key is not valid.');
      return c.body(await mapScript(), 200, { 'Content-Type': 'text/javascript; charset=utf-8' });
    })
    .get('/_AMapService/address', (c) => {
      const position = { longitude: Number(c.req.query('lng')), latitude: Number(c.req.query('lat')) };
      // Distances are rounded before the comparison, so 3000.4 metres still count as within reach.
      const pois = landmarks[c.var.language]
        .map((place) => ({ ...place, distance: Math.round(metresBetween(position, place)) }))
        .filter(({ distance }) => distance <= ADDRESS_REACH_METRES);
      // `toSorted` works on a copy, so `pois` goes out in the landmarks' own order. With nothing
      // in reach, `nearest` is undefined and the answer is an empty object.
      const [nearest] = pois.toSorted((a, b) => a.distance - b.distance);
      const addressComponent = { city: '', province: c.var.say('Shanghai', '上海市') };
      return c.json(nearest ? { formattedAddress: nearest.address, addressComponent, pois } : {});
    })
    .get('/_AMapService/places', (c) => {
      const text = c.req.query('text') ?? '';
      return c.json(landmarks[c.var.language].filter(({ name, address }) => contains(`${name} ${address}`, text)));
    });
