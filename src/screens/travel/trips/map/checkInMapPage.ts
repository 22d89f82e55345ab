/** The page that shows the phone's position and the running trip, takes fixes and finds addresses. */
import { scriptLiteral } from '@/common/pageScripts';
import { t } from '@/i18n';
import { buildMapPage, type CheckInMapPage } from './mapPage';

/**
 * Each name has to match a function that the scripts below put on window. The compiler can't look
 * into script text, so a renaming must be done in both places.
 */
type PageFunction = 'applyCheckInData' | 'resolveCheckInAddress' | 'locateByAmap';

/** Script text that calls a function of the page, if the page has come as far as defining it. */
export function pageCall(name: PageFunction, argument?: unknown): string {
  // A call that comes before the page has defined the function does nothing and isn't queued, so
  // the caller has to send it again once the page is ready. The closing true gives the injected
  // script a plain final value, as the web view expects.
  return `if (window.${name}) window.${name}(${scriptLiteral(argument)}); true;`;
}

/**
 * The fade lies over the map, so it lets touches through. The tip of the .here marker starts 3 +
 * 25 = 28px down and is 8px high; it ends at 36px, which is the 30px circle plus its 6px margin.
 */
const STYLES = `
  #fade { position: absolute; left: 0; right: 0; bottom: 0; height: 182px; max-height: 73%; pointer-events: none;
    background: linear-gradient(rgba(255, 255, 255, 0), rgba(255, 255, 255, 0.15) 60%, #FFF); }
  #error { display: none; position: absolute; top: 0; left: 0; right: 0; padding: 8px 12px; color: #B42318;
    background: #FEF3F2; }
  .here { position: relative; box-sizing: border-box; width: 30px; height: 30px; margin-bottom: 6px;
    border: 3px solid #FFF; border-radius: 50%; background: #3F98FF; box-shadow: 0 2px 6px rgba(0, 0, 0, 0.25); }
  .here::before { content: ''; position: absolute; top: 8px; left: 8px; width: 8px; height: 8px; border-radius: 50%;
    background: #FFF; }
  .here::after { content: ''; position: absolute; top: 25px; left: 6px; border: 6px solid transparent;
    border-top: 8px solid #FFF; border-bottom: 0; }`;

/**
 * State and drawing of the page. applyCheckInData moves the position first, so that the range and
 * the view worked out for the track use the new one. Leaving trackPoints out keeps the track,
 * while an empty list clears it. An unchanged path is skipped, so repeated data doesn't move the
 * view; a changed one refits it even if moveCenter is false. One track point and the position
 * marker make two overlays, enough for a fit; a line needs two track points. The range is null
 * until both a track and a position exist.
 */
const DRAWING = `
  var map, hereMarker, line, current;
  var markers = [];
  var track = [];

  function postRangeStatus() {
    post('range-updated', { distance: track.length && current ? measure('distance', track[0], pairOf(current)) : null });
  }

  function fitView() {
    var overlays = [line].concat(markers, hereMarker).filter(Boolean);
    if (overlays.length > 1) map.setFitView(overlays, false, [52, 36, 88, 36]);
    else if (current) map.setCenter(pairOf(current));
  }

  function updateCurrent(given, moveCenter) {
    var location = normalizeLocation(given);
    if (!location || !map) return;
    current = location;
    if (hereMarker) hereMarker.setPosition(pairOf(current));
    else {
      hereMarker = new AMap.Marker({
        position: pairOf(current), content: '<div class="here"></div>', anchor: 'bottom-center', zIndex: 90,
      });
      map.add(hereMarker);
    }
    if (moveCenter !== false) map.setCenter(pairOf(current));
    postRangeStatus();
  }

  function updateTrack(points) {
    var path = normalizePath(points);
    if (JSON.stringify(path) === JSON.stringify(track)) return;
    track = path;
    if (!map) return;
    if (path.length < 2) {
      if (line) map.remove(line);
      line = null;
    } else if (line) line.setPath(path);
    else {
      line = createLine(path);
      map.add(line);
    }
    map.remove(markers);
    markers = createPointMarkers(path);
    map.add(markers);
    post('track-summary', { distance: calculateTrackDistance(path), points: path.length });
    postRangeStatus();
    fitView();
  }

  window.applyCheckInData = function (data) {
    if (!data) return;
    updateCurrent(data.currentLocation, data.moveCenter);
    if ('trackPoints' in data) updateTrack(data.trackPoints);
  };`;

/**
 * The geocoder is made at the first request and then reused. A failed lookup still posts
 * address-resolved with the position, just without a newly found address, so the asker isn't left
 * waiting; a position that can't be normalised gets no answer.
 */
const ADDRESSES = `
  var geocoder;

  window.resolveCheckInAddress = function (given) {
    var location = normalizeLocation(given);
    if (!location) return;
    AMap.plugin('AMap.Geocoder', function () {
      geocoder = geocoder || new AMap.Geocoder({ extensions: 'all' });
      geocoder.getAddress(pairOf(location), function (status, result) {
        if (status === 'complete' && result && result.regeocode) {
          location.address = result.regeocode.formattedAddress || '';
          location.pois = result.regeocode.pois || [];
        }
        post('address-resolved', location);
      });
    });
  };`;

/**
 * A function, not a constant, because the translated messages are put into the script when the
 * page is built. The requestId goes back with success and failure alike, so an answer can be
 * matched to its request. The marker and the range are updated before the fix is posted, and a
 * missing accuracy is reported as 0.
 */
const fixes = () => `
  var geolocation;

  window.locateByAmap = function (requestId) {
    function fail(message) {
      post('amap-location-error', { message: message, requestId: requestId });
    }
    if (!map) return fail(${scriptLiteral(t('CheckInMap.mapNotReady'))});
    AMap.plugin('AMap.Geolocation', function () {
      geolocation = geolocation || new AMap.Geolocation({
        enableHighAccuracy: true, timeout: 10000, maximumAge: 0, convert: true,
        showButton: false, showMarker: false, showCircle: false, extensions: 'all', radius: 300,
      });
      geolocation.getCurrentPosition(function (status, result) {
        var position = status === 'complete' && result && normalizeLocation(result.position);
        if (!position) return fail(${scriptLiteral(t('claim.GeolocationUnavailable'))});
        var point = {
          longitude: position.longitude, latitude: position.latitude, accuracy: result.accuracy || 0,
          address: result.formattedAddress || '', pois: result.pois || [], timestamp: Date.now(),
        };
        updateCurrent(point, true);
        point.requestId = requestId;
        post('amap-location', point);
      });
    });
  };`;

/**
 * map-ready is posted after createMap has succeeded. If that throws, map stays unset: the error
 * box appears, map-error is posted, updateCurrent ignores positions and locateByAmap answers that
 * the map isn't ready.
 */
const start = () => `
  function showError(message) {
    var box = document.getElementById('error');
    box.textContent = message;
    box.style.display = 'block';
    post('map-error', { message: message });
  }

  function loadFailed() {
    showError(${scriptLiteral(t('CheckInMap.mapLoadFailed'))});
  }

  function initMap() {
    try {
      map = createMap(16);
    } catch (failure) {
      return showError(${scriptLiteral(t('CheckInMap.mapError'))});
    }
    statusBox.style.display = 'none';
    post('map-ready');
  }`;

/**
 * The pieces are joined into one script because they share variables: initMap sets the map that
 * the drawing and the fixes use. The ids in the markup must stay in step with the styles and with
 * showError, which looks its box up by id.
 */
export function buildCheckInMapPage(webRoot: string): CheckInMapPage {
  return buildMapPage({
    webRoot,
    plugins: ['AMap.Geocoder', 'AMap.Geolocation', 'AMap.GeometryUtil'],
    enlarged: 0,
    styles: STYLES,
    markup: '<div id="fade"></div><div id="error"></div>',
    script: DRAWING + ADDRESSES + fixes() + start(),
  });
}
