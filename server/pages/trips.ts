/** The hosted page that draws a trip's route, or picks the place of a manual check-in. */
import { html } from 'hono/html';
import type { Say } from '../language';
import { page } from './layout';

/**
 * The hash chooses the task: `column_type=address` opens the place search in a frame, anything
 * else loads the map script and draws the route. Both wait for `bridgeReady`, whose listener is
 * added first so that the event isn't missed while a frame or script loads. The search also waits
 * for its frame, as `startAt` exists only once that page has run. Points without finite
 * coordinates are dropped before the stops are numbered: of three points with a bad middle one,
 * stops 1 and 2 remain. The view is fitted to the line, with more room at the bottom.
 */
export const tripPage = html`<meta name="viewport" content="width=device-width, initial-scale=1" />
  <style>
    #map,
    iframe {
      position: fixed;
      inset: 0;
      width: 100%;
      height: 100%;
      border: 0;
    }
    .stop {
      width: 20px;
      font: bold 12px/20px sans-serif;
      color: #fff;
      text-align: center;
      background: #1769c9;
      border: 2px solid #fff;
      border-radius: 50%;
    }
  </style>
  <div id="map"></div>
  <script>
    const bridgeReady = new Promise((resolve) => addEventListener('rn_bridge_ready', resolve));

    // The search works without the phone's position, so it doesn't wait for it.
    function showPlaceSearch() {
      const frame = document.createElement('iframe');
      frame.src = 'place-search?' + new URLSearchParams({ locale: navigator.language });
      const loaded = new Promise((resolve) => (frame.onload = resolve));
      document.body.append(frame);
      Promise.all([bridgeReady, loaded]).then(() => frame.contentWindow.startAt(rn_bridge.setQMapData().point));
    }

    function showRoute() {
      const script = document.createElement('script');
      script.src = '/maps?v=2.0&key=' + 'f'.repeat(32);
      script.onerror = () => (document.getElementById('map').textContent = 'The map could not be loaded.');
      script.onload = () => bridgeReady.then(drawRoute);
      document.head.append(script);
    }

    function drawRoute() {
      const map = new AMap.Map('map', { zoom: 14 });
      const path = (rn_bridge.setQMapData()?.points ?? [])
        .map((point) => [point.longitude, point.latitude])
        .filter((pair) => pair.every(Number.isFinite));
      if (path.length === 0) return;
      const stop = (position, index) =>
        new AMap.Marker({ position, anchor: 'center', content: '<div class="stop">' + (index + 1) + '</div>' });
      const line = new AMap.Polyline({ path, strokeColor: '#1E90FF', strokeWeight: 5, strokeOpacity: 1 });
      map.add([line, ...path.map(stop)]);
      map.setFitView([line], true, [24, 24, 52, 24]);
    }

    if (location.hash.includes('column_type=address')) showPlaceSearch();
    else showRoute();
  </script>`;

/** Stands in a frame of the page above, and tells that page what was picked. */
export const placeSearchPage = (say: Say) =>
  page(
    '',
    html`<style>
        h1 {
          display: none;
        }
        #places button {
          padding: 6px 12px;
          color: inherit;
          text-align: left;
          background: none;
        }
        #places button:focus {
          background: #e8f1fd;
        }
        small {
          display: block;
          color: #5f6675;
        }
      </style>
      <input id="search" type="search" placeholder="${say('Search for a place', '搜索地点')}" />
      <div id="places" data-none="${say('No place found.', '未找到地点。')}"></div>
      <script>
        const [search, list] = ['search', 'places'].map((id) => document.getElementById(id));
        const tell = (type, data) =>
          parent.postMessage(JSON.stringify({ name: 'route-trip-record-iframe-app', type, data }), location.origin);
        let here;

        function row({ name, address, longitude: lng, latitude: lat }) {
          const button = document.createElement('button');
          button.append(name, Object.assign(document.createElement('small'), { textContent: address }));
          button.onclick = () => tell('data-changed', { name, address, point: { lng, lat } });
          return button;
        }

        async function find() {
          const text = search.value;
          const query = new URLSearchParams({ text, locale: new URLSearchParams(location.search).get('locale') });
          const answer = await fetch('/_AMapService/places?' + query).catch(() => undefined);
          if (!answer?.ok) return tell('poi-search-failure');
          const places = await answer.json();
          if (text !== search.value) return;
          const away = (place) => (here ? Math.hypot(place.longitude - here.lng, place.latitude - here.lat) : 0);
          list.replaceChildren(...places.sort((a, b) => away(a) - away(b)).map(row));
          if (places.length === 0) list.textContent = list.dataset.none;
          tell('height-changed', document.body.scrollHeight);
        }

        function startAt(point) {
          here = point;
          find();
        }

        search.oninput = find;
        find();
      </script>`,
  );
