/** The calls of the map service's web API that the trip pages make, on Leaflet and over a drawn ground. */
(() => {
  // Callers give positions as [longitude, latitude], while Leaflet takes the latitude first. Every
  // position that enters this script has to pass through here, or it lands in the wrong part of
  // the world.
  const toLatLng = ([lng, lat]) => L.latLng(lat, lng);

  // Four blocks across a tile of 256 pixels: 256 / 4 = 64.
  const STREET_SPACING = 64;

  /** Blocks between streets, some of them parks. A square always looks the same. */
  const Ground = L.GridLayer.extend({
    createTile({ x, y }) {
      const tile = Object.assign(document.createElement('canvas'), { width: 256, height: 256 });
      const pen = tile.getContext('2d');
      pen.fillStyle = '#fff';
      pen.fillRect(0, 0, 256, 256);
      for (let block = 0; block < 16; block++) {
        const [column, row] = [block % 4, block >> 2];
        // Blocks in the first column or row start 6 pixels in, the others 2. Block 5 (column 1,
        // row 1) covers 66 to 126 both ways, and the next one starts at 130, which leaves a street
        // of 4 pixels. Across a tile's edge the gap is 2 + 6 = 8, a wider street.
        const [left, top] = [column ? 2 : 6, row ? 2 : 6];
        // The remainder picks the colour: 0 is green, 1 is blue, and any other finds nothing in
        // the list and falls back to grey. On tile 0, 0, block 0 gives 0 and is green, and block 3
        // gives 45 % 11 = 1 and is blue. Nothing random goes in, so a tile that is drawn again
        // after scrolling keeps its look.
        pen.fillStyle = ['#d3ebd0', '#d5e6f5'][(x * 7 + y * 13 + block * block * 5) % 11] ?? '#e9ebef';
        pen.fillRect(column * STREET_SPACING + left, row * STREET_SPACING + top, 62 - left, 62 - top);
      }
      return tile;
    },
  });

  class MapView {
    constructor(container, { zoom, dragEnable = true, doubleClickZoom = true, keyboardEnable = true }) {
      // A `zoomSnap` of 0.25 lets `fitBounds` settle on quarter levels, so a route fills the view
      // better than with whole levels.
      const options = { dragging: dragEnable, doubleClickZoom, keyboard: keyboardEnable, zoomSnap: 0.25, maxZoom: 17 };
      this.view = L.map(container, { ...options, zoomControl: false, attributionControl: false });
      // Leaflet needs a centre and a zoom before it can answer questions about the view, such as
      // `getZoom` in `setCenter`. This fixed centre serves until a caller sets another.
      this.view.setView([31.2304, 121.4737], zoom).addLayer(new Ground());
    }
    /**
     * `[overlays].flat()` takes one overlay or an array of them. An overlay is anything here that
     * keeps its Leaflet object in `layer`.
     */
    add(overlays) {
      for (const { layer } of [overlays].flat()) layer.addTo(this.view);
    }
    remove(overlays) {
      for (const { layer } of [overlays].flat()) layer.remove();
    }
    setCenter(position) {
      this.setZoomAndCenter(this.view.getZoom(), position);
    }
    setZoomAndCenter(zoom, position) {
      this.view.setView(toLatLng(position), zoom, { animate: false });
    }
    /**
     * The margins arrive in the order top, right, bottom, left, while Leaflet wants pairs of x and
     * y. [24, 24, 52, 24] becomes [24, 24] for the top left and [24, 52] for the bottom right. The
     * second argument is ignored, as the view moves without animation in any case.
     */
    setFitView(overlays, _immediately, [top, right, bottom, left]) {
      const bounds = L.featureGroup(overlays.map(({ layer }) => layer)).getBounds();
      this.view.fitBounds(bounds, { paddingTopLeft: [left, top], paddingBottomRight: [right, bottom], animate: false });
    }
  }

  class Marker {
    constructor({ position, content, anchor, zIndex = 0 }) {
      // The icon has no size of its own, so the content is placed by CSS: `center` puts its middle
      // on the position, any other anchor its bottom edge.
      const shift = anchor === 'center' ? '-50%' : '-100%';
      const html = `<div style="position: absolute; transform: translate(-50%, ${shift})">${content}</div>`;
      // The empty `className` keeps Leaflet from putting its default white box around the content.
      const icon = L.divIcon({ html, className: '', iconSize: [0, 0] });
      // Leaflet adds the offset to a marker's vertical pixel position to get its stacking order.
      // The factor of 1000 lets a higher `zIndex` win over a marker that merely stands further
      // down the screen.
      this.layer = L.marker(toLatLng(position), { icon, zIndexOffset: zIndex * 1000, keyboard: false });
    }
    setPosition(position) {
      this.layer.setLatLng(toLatLng(position));
    }
  }

  class Polyline {
    constructor({ path, strokeColor: color, strokeOpacity: opacity, strokeWeight: weight, lineJoin, lineCap }) {
      this.layer = L.polyline(path.map(toLatLng), { color, opacity, weight, lineJoin, lineCap });
    }
    setPath(path) {
      this.layer.setLatLngs(path.map(toLatLng));
    }
  }

  /** An empty record where no address is known, or the service doesn't answer. */
  function lookUpAddress(lng, lat) {
    // The catch covers a failed request as well as an answer that isn't JSON, so callers get a
    // record either way and need no error handling of their own.
    const query = new URLSearchParams({ lng, lat, locale: navigator.language });
    return fetch(`${window._AMapSecurityConfig?.serviceHost}/address?${query}`)
      .then((answer) => answer.json())
      .catch(() => ({}));
  }

  class Geocoder {
    async getAddress([lng, lat], answer) {
      const regeocode = await lookUpAddress(lng, lat);
      // An empty record has no `formattedAddress` and ends as `no_data`, so the callback is called
      // in both cases.
      if (regeocode.formattedAddress) answer('complete', { regeocode });
      else answer('no_data', {});
    }
  }

  class Geolocation {
    constructor({ enableHighAccuracy, timeout, maximumAge }) {
      this.options = { enableHighAccuracy, timeout, maximumAge };
    }
    getCurrentPosition(answer) {
      // The address is looked up before the answer goes out. If that fails, the empty record adds
      // nothing and the position is still reported as complete. The fields after the spread win
      // over fields of the same name in the record.
      const found = async ({ coords: { longitude: lng, latitude: lat, accuracy } }) =>
        answer('complete', {
          ...(await lookUpAddress(lng, lat)),
          position: { lng, lat },
          accuracy,
          location_type: 'html5',
        });
      navigator.geolocation.getCurrentPosition(found, ({ message }) => answer('error', { message }), this.options);
    }
  }

  const distance = (from, to) => toLatLng(from).distanceTo(toLatLng(to));
  // `slice(1)` shifts the indexes by one, so `path[index]` is the point before `to`. Points A, B
  // and C give A–B plus B–C; a path of one point or none gives 0.
  const distanceOfLine = (path) => path.slice(1).reduce((total, to, index) => total + distance(path[index], to), 0);

  window.AMap = {
    Map: MapView,
    Marker,
    Polyline,
    Geocoder,
    Geolocation,
    GeometryUtil: { distance, distanceOfLine },
    // The classes are all defined by now, so there is nothing to load and the callback runs at
    // once.
    plugin: (_names, ready) => ready(),
  };
})();
