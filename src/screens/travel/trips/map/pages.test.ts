/*
 * Runs the scripts of the map pages and the hosted pages in a Node context that imitates a phone's
 * web view, and checks what they post to the app. Nothing is fetched: a page's script element
 * lands in `loaders`, and the test plays the network by calling its `onload`. Posted messages pile
 * up until `news` takes them out, so each look shows only what came since the last. The helpers
 * for distances, place names and track points are called directly.
 */
import { createContext, runInContext } from 'node:vm';
import { describe, expect, it, vi } from 'vitest';
import { t } from '@/i18n';
import { buildCheckInMapPage, pageCall } from './checkInMapPage';
import { placePage, readPickedPlace, routePage } from './hostedPages';
import { formatTripDistance, nearestPoiName, normalizeTrackPoints } from './locations';
import { buildRoutePreviewPage } from './routePreviewPage';

const ROOT = 'https://app.example.com';

/** A window whose map service draws nothing, measures nothing, and answers every fix with `fix`. */
function openWindow({ origin = ROOT, fix = {} } = {}) {
  const posted: unknown[] = [];
  // The script elements that were appended to the head, on which the page has set its handlers.
  const loaders: { onload?: () => void }[] = [];
  const listeners: ((event: object) => void)[] = [];
  // An object returned from a constructor replaces `this`, so `new AMap.Map()` yields a proxy on
  // which any method can be called to no effect.
  function Anything() {
    return new Proxy({}, { get: () => () => {} });
  }
  function Geolocation() {
    return { getCurrentPosition: (answer: (...result: unknown[]) => void) => answer('complete', fix) };
  }
  // The timers are picked up when the window is made, so a test with fake timers must install them
  // before `openWindow`. `AMap` has no `GeometryUtil` here, which leaves the distance of two or
  // more points null.
  const window = createContext({
    location: { origin },
    Event,
    setTimeout,
    clearTimeout,
    AMap: {
      Map: Anything,
      Marker: Anything,
      Polyline: Anything,
      Geolocation,
      plugin: (_: string, go: () => void) => go(),
    },
    ReactNativeWebView: { postMessage: (text: string) => posted.push(JSON.parse(text)) },
    document: {
      getElementById: () => ({ style: {} }),
      createElement: () => ({}),
      head: { appendChild: loaders.push.bind(loaders) },
    },
    addEventListener: (_: string, listener: (event: object) => void) => listeners.push(listener),
    dispatchEvent() {},
  });
  // The scripts reach their globals both directly and through `window`, so the context has to
  // contain itself.
  window['window'] = window;
  const run = (script: string): unknown => runInContext(script, window);
  // Takes the text between the first pair of script tags. A "</script>" inside a value would cut
  // the text there, just as in a browser.
  const load = ({ html }: { html: string }) => run(html.split(/<\/?script>/)[1] ?? '');
  return { run, load, loaders, listeners, news: () => posted.splice(0) };
}

// The unit is chosen before rounding: 999.6 stays in metres although it is written as 1000. A
// number given as text counts as unknown.
it.each([
  [0, '0m'],
  [999.6, '1000m'],
  [1000, '1.0km'],
  [12_345, '12.3km'],
  ['12', '--'],
  [undefined, '--'],
])('writes %s metres as %s', (metres, text) => expect(formatTripDistance(metres)).toBe(text));

// Distances may be texts, and the first of two equally near places wins. A blank or missing
// distance rules a place out. If the nearest place has a blank name, the address is used and not
// the next place.
it.each([
  [
    'near',
    [
      { name: 'far', distance: '35' },
      { name: 'near', distance: 12 },
      { name: 'as near', distance: 12 },
    ],
  ],
  ['address', [{ name: 'somewhere', distance: ' ' }, { name: 'anywhere' }, null]],
  [
    'address',
    [
      { name: ' ', distance: 1 },
      { name: 'next', distance: 2 },
    ],
  ],
])('names a position "%s"', (name, pois) => expect(nearestPoiName(pois, 'address')).toBe(name));

/**
 * None of these has a usable latitude. The blank text matters because `Number(' ')` is 0, which
 * would put the point on the equator.
 */
const NOWHERE = [
  {},
  { latitude: null, longitude: null },
  { latitude: ' ', longitude: 1 },
  { latitude: 'x', longitude: 1 },
];
const SOMEWHERE = { latitude: '0', longitude: 121 };

it('drops the points that lack a coordinate, and keeps one on the equator', () => {
  expect(normalizeTrackPoints([...NOWHERE, SOMEWHERE])).toMatchObject([{ latitude: 0, longitude: 121 }]);
});

// A call that comes before the API has loaded is answered with an error that carries its request's
// id, 7, so that the caller isn't left waiting.
it('the check-in map tells of a track once, and of its end', () => {
  const { run, load, loaders, news } = openWindow();
  load(buildCheckInMapPage(ROOT));
  run(pageCall('locateByAmap', 7));
  loaders[0]?.onload?.();
  expect(news()).toEqual([
    { type: 'amap-location-error', data: { message: t('CheckInMap.mapNotReady'), requestId: 7 } },
    { type: 'map-ready', data: {} },
  ]);

  // The first two calls describe the same track, once as objects and once as a pair with the
  // longitude first, and yield a single summary. The empty track then gets its own, with a null
  // distance.
  const show = (trackPoints: object[]) => run(pageCall('applyCheckInData', { trackPoints }));
  show([...NOWHERE, SOMEWHERE]);
  show([[121, 0]]);
  run(pageCall('resolveCheckInAddress', NOWHERE[1]));
  show([]);
  expect(news()).toMatchObject([
    { type: 'track-summary', data: { distance: 0, points: 1 } },
    { type: 'range-updated' },
    { type: 'track-summary', data: { distance: null, points: 0 } },
    { type: 'range-updated' },
  ]);
});

// Running the timers ends the wait of 30 seconds. `settle` then removes both handlers, so the late
// `onload` finds nothing to call and no "map-ready" follows the error.
it('a map service that never answers is given up, and no longer heard', () => {
  vi.useFakeTimers();
  const { load, loaders, news } = openWindow();
  load(buildCheckInMapPage(ROOT));
  vi.runAllTimers();
  loaders[0]?.onload?.();
  expect(news()).toEqual([{ type: 'map-error', data: { message: t('CheckInMap.mapLoadFailed') } }]);
  vi.useRealTimers();
});

it('the route preview lets no value end its script', () => {
  const { load, loaders, news } = openWindow();
  load(buildRoutePreviewPage(ROOT, [{ ...SOMEWHERE, timestamp: '</script>' }]));
  loaders[0]?.onload?.();
  expect(news()).toEqual([{ type: 'route-preview-ready', data: { distance: 0, points: 1 } }]);
});

describe('the hosted pages', () => {
  // Begins with the text of `ROOT` but is another origin, so comparing beginnings would not tell
  // the two apart.
  const ELSEWHERE = `${ROOT}.evil.example`;
  const picked = JSON.stringify({ name: 'route-trip-record-iframe-app', type: 'data-changed', data: { name: 'Pier' } });

  // The origin is checked on both sides: the injected scripts set up no bridge and load no map
  // API, and the app ignores a well-formed message from there.
  it('get no positions at another site, which is not heard either', () => {
    const { run, loaders } = openWindow({ origin: ELSEWHERE });
    run(routePage(ROOT, { id: 1 }).injectedJavaScript + placePage(ROOT).injectedJavaScript);
    expect([run('window.rn_bridge'), loaders]).toEqual([undefined, []]);
    expect(readPickedPlace(ROOT, { data: picked, url: `${ELSEWHERE}/webpages/` })).toBeUndefined();
  });

  // A message needs the right origin, name and type. Broken JSON and a bare null must be passed
  // over without throwing, since the page may receive messages of any kind.
  it('have only the messages of their own search relayed', () => {
    const { run, listeners, news } = openWindow();
    run(placePage(ROOT).injectedJavaScriptBeforeContentLoaded);
    for (const data of [
      '{',
      'null',
      picked.replace('iframe', 'other'),
      picked.replace('data-changed', 'quit'),
      picked,
    ]) {
      listeners[0]?.({ origin: ROOT, data });
    }
    listeners[0]?.({ origin: ELSEWHERE, data: picked });
    expect(news()).toEqual([JSON.parse(picked)]);
  });

  const position = { lng: 121, lat: 31 };
  // An empty list in place of the city lets the province stand in. A position found by "ipcity" is
  // withheld, and the page gets an empty object.
  it.each([
    [
      { position, addressComponent: { city: [], province: 'Shanghai' } },
      { point: position, city: 'Shanghai' },
    ],
    [{ position, location_type: 'ipcity' }, {}],
  ])('are told the position once, unless it is a guess', (fix, told) => {
    const { run, loaders } = openWindow({ fix });
    // Injecting the script twice must still load the API only once.
    run(placePage(ROOT).injectedJavaScript.repeat(2));
    expect(loaders).toHaveLength(1);
    loaders[0]?.onload?.();
    expect(run('rn_bridge.setQMapData()')).toEqual(told);
  });
});
