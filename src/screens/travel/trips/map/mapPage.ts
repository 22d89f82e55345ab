/**
 * What the two map pages share: their frame, their way of posting, and the drawing of a track. Their scripts are
 * texts, because a phone's bundle keeps no source of its functions.
 */
import { escapeHtml, scriptLiteral } from '@/common/pageScripts';
import { t } from '@/i18n';
import { loadMapApiScript } from './mapApi';

/**
 * The document and the address it has to be loaded under. The map script names its service host as
 * "/_AMapService", a path without a host, so the page needs a base to resolve it against.
 */
export interface CheckInMapPage {
  html: string;
  baseUrl: string;
}

interface PagePlan {
  webRoot: string;
  /**
   * Joined with commas, as they are, into the API's address. Without "AMap.GeometryUtil" among
   * them, `measure` answers null.
   */
  plugins: string[];
  /** How many pixels wider than the smallest the line and the discs are drawn. */
  enlarged: number;
  /**
   * Put after the shared styles, so that a rule of equal weight overrides the shared one.
   */
  styles?: string;
  /**
   * Inserted unescaped ahead of the script, which can therefore look its elements up at once. Any
   * text in it must be escaped beforehand.
   */
  markup?: string;
  /** Defines `initMap` and `loadFailed`. */
  script: string;
}

/**
 * `enlarged` is added to each size: 2 makes a point 16px and an end disc 24px wide, with a 13px
 * font. The end discs' line height equals their height, which centres the label. `.first` and
 * `.last` must follow `.point`, since they override its size and border on the same element. The
 * status box comes later in the page than the map and so covers it until a script hides it.
 */
const sharedStyles = (enlarged: number) => `
  html, body { height: 100%; margin: 0; overflow: hidden; font: 14px sans-serif; }
  #map, #status { position: absolute; top: 0; left: 0; width: 100%; height: 100%; z-index: 0; }
  #status { display: flex; align-items: center; justify-content: center; color: #5F6675; background: #F3F5F8; }
  .point { box-sizing: border-box; width: ${14 + enlarged}px; height: ${14 + enlarged}px; border: 4px solid #1E90FF;
    border-radius: 50%; background: #FFF; box-shadow: 0 2px 6px rgba(0, 0, 0, 0.25); }
  .first, .last { width: ${22 + enlarged}px; height: ${22 + enlarged}px; border: 0; color: #FFF; text-align: center;
    font: bold ${12 + enlarged / 2}px/${22 + enlarged}px sans-serif; }
  .first { background: #34C579; }
  .last { background: #1E90FF; }`;

/**
 * Points pass through `normalizePath`, which drops those without two finite coordinates and gives
 * pairs with the longitude first, as AMap expects. `finite` accepts "0" as 0 but turns a blank
 * text into null, not into 0. A distance is null for an empty path, 0 for one point, and otherwise
 * measured by the plugin. A lone point gets the start label only. Labels are escaped twice: as
 * HTML for the marker's content, then as a literal for the script.
 */
const sharedScript = (enlarged: number) => `
  var statusBox = document.getElementById('status');

  function post(type, data) {
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(JSON.stringify({ type: type, data: data || {} }));
  }

  function finite(value) {
    var number = typeof value === 'string' && value.trim() ? Number(value) : value;
    return typeof number === 'number' && isFinite(number) ? number : null;
  }

  function normalizeLocation(given) {
    if (!given) return null;
    var latitude = finite(given.latitude == null ? given.lat : given.latitude);
    var longitude = finite(given.longitude == null ? given.lng : given.longitude);
    if (latitude === null || longitude === null) return null;
    return {
      latitude: latitude,
      longitude: longitude,
      accuracy: finite(given.accuracy) || 0,
      timestamp: given.timestamp || Date.now(),
      address: given.address || '',
      name: given.name || '',
      pois: Array.isArray(given.pois) ? given.pois : [],
      requestId: given.requestId,
    };
  }

  function pairOf(location) {
    return [location.longitude, location.latitude];
  }

  function normalizePath(points) {
    return (Array.isArray(points) ? points : [])
      .map(function (point) { return normalizeLocation(Array.isArray(point) ? { lng: point[0], lat: point[1] } : point); })
      .filter(Boolean)
      .map(pairOf);
  }

  function measure(name, first, second) {
    var geometry = AMap.GeometryUtil;
    return geometry && geometry[name] ? finite(geometry[name](first, second)) : null;
  }

  function calculateTrackDistance(path) {
    if (path.length < 2) return path.length === 1 ? 0 : null;
    return measure('distanceOfLine', path);
  }

  function createMap(zoom) {
    return new AMap.Map('map', {
      viewMode: '2D', zoom: zoom, resizeEnable: true,
      zoomEnable: true, dragEnable: true, doubleClickZoom: true, keyboardEnable: false,
    });
  }

  function createLine(path) {
    return new AMap.Polyline({
      path: path, strokeColor: '#1E90FF', strokeOpacity: 0.95, strokeWeight: ${6 + enlarged},
      lineJoin: 'round', lineCap: 'round', zIndex: 50,
    });
  }

  function createPointMarkers(path) {
    return path.map(function (position, index) {
      var content = '<div class="point"></div>';
      if (index === 0) content = '<div class="point first">' + ${scriptLiteral(escapeHtml(t('CheckInMap.routeStartLabel')))} + '</div>';
      else if (index === path.length - 1) content = '<div class="point last">' + ${scriptLiteral(escapeHtml(t('CheckInMap.routeEndLabel')))} + '</div>';
      return new AMap.Marker({ position: position, content: content, anchor: 'center', zIndex: 100 });
    });
  }`;

/**
 * All script parts share one scope, so a plan's script can use the shared functions, but must not
 * reuse names such as `loader`, `patience`, `settle` or `statusBox` at its top level.
 */
export function buildMapPage({
  webRoot,
  plugins,
  enlarged,
  styles = '',
  markup = '',
  script,
}: PagePlan): CheckInMapPage {
  // Styles, markup and script go in as they are. A value within the script must come through
  // `scriptLiteral`, because a "</script>" in it would end the block early.
  const html = `<!doctype html>
<html>
<head>
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
  <style>${sharedStyles(enlarged)}${styles}</style>
</head>
<body>
  <div id="map"></div>
  <div id="status">${escapeHtml(t('HUD.Loading'))}</div>
  ${markup}
  <script>
  ${sharedScript(enlarged)}
  ${script}
  ${loadMapApiScript(webRoot, plugins, { loaded: 'initMap', failed: 'loadFailed' })}
  </script>
</body>
</html>`;
  return { html, baseUrl: webRoot };
}
