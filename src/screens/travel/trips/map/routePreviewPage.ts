/*
 * Builds the page that draws one finished track. The points are cleaned here and written into the
 * script as a literal, and `initMap` draws them once the API has loaded.
 */
import { scriptLiteral } from '@/common/pageScripts';
import { t } from '@/i18n';
import { normalizeTrackPoints } from './locations';
import { buildMapPage, type CheckInMapPage } from './mapPage';

/** Shows a whole track, and posts "route-preview-ready" or "route-preview-error". It takes no calls. */
export function buildRoutePreviewPage(webRoot: string, trackPoints: readonly object[]): CheckInMapPage {
  const track = normalizeTrackPoints(trackPoints).map(({ latitude, longitude, timestamp }) => ({
    latitude,
    longitude,
    timestamp,
  }));
  // Whatever `draw` throws is reported like a failed load. An empty track is no failure: the
  // status box says so, and "route-preview-ready" still goes out with a null distance and 0
  // points.
  const script = `
    function loadFailed() {
      post('route-preview-error', { message: ${scriptLiteral(t('CheckInMap.mapLoadFailed'))} });
    }

    function initMap() {
      try {
        draw();
      } catch (failure) {
        loadFailed();
      }
    }

    function draw() {
      var map = createMap(14);
      var path = normalizePath(${scriptLiteral(track)});
      var markers = createPointMarkers(path);
      if (path.length > 1) {
        var overlays = [createLine(path)].concat(markers);
        map.add(overlays);
        map.setFitView(overlays, false, [34, 28, 34, 28]);
      } else if (path.length === 1) {
        map.add(markers);
        map.setZoomAndCenter(16, path[0]);
      }
      if (path.length > 0) statusBox.style.display = 'none';
      else statusBox.textContent = ${scriptLiteral(t('CheckInMap.noTripTrack'))};
      post('route-preview-ready', { distance: calculateTrackDistance(path), points: path.length });
    }`;
  return buildMapPage({ webRoot, plugins: ['AMap.GeometryUtil'], enlarged: 2, script });
}
