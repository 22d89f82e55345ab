/** The web front end's trip page, which draws a route or picks a place: what it is given, and what it tells. */
import type { CheckInPoint, TripRecordItem } from '@contract/travel';
import { asNumber, asRecord, asText } from '@/common/json';
import { isSameSite, onlyAtSite, rnBridgeScript, scriptLiteral } from '@/common/pageScripts';
import { buildAddress } from '@/services/addresses';
import { loadMapApiScript } from './mapApi';

export type PickedPlace = Pick<CheckInPoint, 'place_name' | 'address' | 'longitude' | 'latitude'>;

const TRIP_PAGE = 'webpages/#/pages/route/route-trip-record';
const PLACE_FRAME = 'route-trip-record-iframe-app';
const RELAYED_TYPES = ['data-changed', 'height-changed', 'poi-search-failure'];

/** `record` is script text. */
const announce = (record: string) => rnBridgeScript(`setQMapData: function () { return ${record}; }`);

export const routePage = (webRoot: string, trip: TripRecordItem | undefined) => ({
  source: { uri: buildAddress(webRoot, TRIP_PAGE, { rn_flag: 'Y' }) },
  injectedJavaScript: onlyAtSite(webRoot, announce(scriptLiteral(trip))),
});

/** The search stands in a frame of the page, and speaks to the page's window. */
const RELAY = `
  window.addEventListener('message', function (event) {
    if (event.origin !== location.origin) return;
    var message;
    try {
      message = JSON.parse(event.data);
    } catch (failure) {
      return;
    }
    if (!message || message.name !== ${scriptLiteral(PLACE_FRAME)}) return;
    if (${scriptLiteral(RELAYED_TYPES)}.indexOf(message.type) >= 0) window.ReactNativeWebView.postMessage(event.data);
  });`;

/** Tells the page where the phone is. A guess from the network address is no position. */
const locateScript = (webRoot: string) => `
  if (window.__manualCheckInLocationStarted) return;
  window.__manualCheckInLocationStarted = true;

  function tell(record) { ${announce('record')} }
  function tellNothing() { tell({}); }

  function answer(status, result) {
    if (status !== 'complete' || !result || !result.position || /^ip(city)?$/.test(result.location_type)) return tellNothing();
    var area = result.addressComponent || {};
    tell({
      point: { lng: result.position.lng, lat: result.position.lat },
      city: typeof area.city === 'string' && area.city ? area.city : area.province,
    });
  }

  function locate() {
    try {
      AMap.plugin('AMap.Geolocation', function () {
        new AMap.Geolocation({
          enableHighAccuracy: true, maximumAge: 0, timeout: 10000, noIpLocate: 3, getCityWhenFail: false, extensions: 'all',
        }).getCurrentPosition(answer);
      });
    } catch (failure) {
      tellNothing();
    }
  }
  ${loadMapApiScript(webRoot, ['AMap.Geolocation'], { loaded: 'locate', failed: 'tellNothing' })}`;

export const placePage = (webRoot: string) => ({
  source: { uri: buildAddress(webRoot, TRIP_PAGE, { column_type: 'address', rn_flag: 'Y' }) },
  injectedJavaScriptBeforeContentLoaded: onlyAtSite(webRoot, RELAY),
  injectedJavaScript: onlyAtSite(webRoot, locateScript(webRoot)),
});

/** The place that a message of the page at `url` reports, if it is such a message. */
export function readPickedPlace(webRoot: string, event: { data: string; url: string }): PickedPlace | undefined {
  const { type, data } = asRecord(event.data);
  if (type !== 'data-changed' || !isSameSite(event.url, webRoot)) return undefined;
  const { name, address, point } = asRecord(data);
  const { lng, lat } = asRecord(point);
  return {
    place_name: asText(name) || undefined,
    address: asText(address) || undefined,
    longitude: asNumber(lng),
    latitude: asNumber(lat),
  };
}
