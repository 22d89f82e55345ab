/** The pages behind address and route columns. They speak the map pages' messages, without a map. */
import { html } from 'hono/html';
import type { Say } from '../language';
import { page } from './layout';

/**
 * The field and its host talk by postMessage. An `init` message named `rn-address-tencent` fills
 * the field from `data.address`. The message and its `data` may each be an object or a JSON
 * string, so both go through `read`; broken JSON becomes undefined there, which leaves a message
 * ignored or the field empty instead of throwing. Typing posts the whole text back as
 * `data-changed`, with the same text as name and address.
 */
export const addressPage = (say: Say) =>
  page(
    say('Address', '地址'),
    html`<label>${say('Street and city', '详细地址')}<input id="address" /></label>
      <script>
        const name = 'rn-address-tencent';
        const field = document.getElementById('address');
        const read = (data) => {
          try {
            return typeof data === 'string' ? JSON.parse(data) : data;
          } catch {
            return undefined;
          }
        };
        addEventListener('message', (event) => {
          const message = read(event.data);
          if (message?.name === name && message.type === 'init') field.value = read(message.data)?.address ?? '';
        });
        field.addEventListener('input', () => {
          const data = { name: field.value, address: field.value };
          parent.postMessage(JSON.stringify({ name, type: 'data-changed', data }), '*');
        });
      </script>`,
  );

/**
 * Nothing is read from the bridge before `rn_bridge_ready`. Despite their names, `setQMapData`
 * returns the stored route and `getQMapData` hands the new one over. Both use the same shape,
 * `startPointData.titleText` and `endPointData.titleText`, so a route sent from here can be shown
 * here again. `tc=ro` in the address disables the button along with the inputs, so a read-only
 * route can't be submitted. `preventDefault` keeps the form from loading another page.
 */
export const routePage = (say: Say) =>
  page(
    say('Route', '路线'),
    html`<form id="route">
        <label>${say('From', '出发地')}<input name="start" required /></label>
        <label>${say('To', '目的地')}<input name="end" required /></label>
        <button>${say('Use This Route', '使用该路线')}</button>
      </form>
      <script>
        const form = document.getElementById('route');
        const { start, end } = form.elements;
        if (location.href.includes('tc=ro')) for (const control of form.elements) control.disabled = true;
        addEventListener('rn_bridge_ready', () => {
          const route = JSON.parse(rn_bridge.setQMapData() || '{}');
          start.value = route.startPointData?.titleText ?? '';
          end.value = route.endPointData?.titleText ?? '';
        });
        form.addEventListener('submit', (event) => {
          event.preventDefault();
          rn_bridge.getQMapData({
            startPointData: { titleText: start.value },
            endPointData: { titleText: end.value },
          });
        });
      </script>`,
  );
