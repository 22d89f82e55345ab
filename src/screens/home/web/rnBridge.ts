/** The scripts that are put into hosted pages, and the messages that come back. */
import { asRecord, asText, isRecord } from '@/common/json';

const ADDRESS_WINDOW = 'rn-address-tencent';

/** The page that the screen was opened with, and what it is to edit. */
export interface BridgedPage {
  source: { uri: string } | { html: string };
  column_type?: string;
  mapData?: unknown;
  mapConfig?: string;
}

export type PageRequest =
  | { kind: 'route'; value: string }
  | { kind: 'quit' }
  | { kind: 'addressReady' }
  | { kind: 'addressChanged'; data: unknown };

/** As a page's `location.origin` writes it; none for anything but a web address. */
function originOf(address: string): string | undefined {
  const origin = /^https?:\/\/[^/\\?#]+/i.exec(address)?.[0].toLowerCase();
  return origin?.replace(origin.startsWith('https') ? /:443$/ : /:80$/, '');
}

const homeOf = ({ source }: BridgedPage) => ('uri' in source ? originOf(source.uri) : undefined);

/** A value as script text, so that nothing in it can become code. */
const literal = (value: unknown) => JSON.stringify(value) ?? 'undefined';

const textOnly = (value: unknown) => (typeof value === 'string' ? value : undefined);

const routeScript = ({ mapData, mapConfig }: BridgedPage) => `
  window.rn_bridge = {
    setQMapData: function () { return ${literal(textOnly(mapData))}; },
    setMapConfig: function () { return ${literal(textOnly(mapConfig))}; },
    getQMapData: function (route) {
      var data = route && typeof route === 'object' ? JSON.stringify(route) : route;
      if (window.ReactNativeWebView) {
        window.ReactNativeWebView.postMessage(JSON.stringify({ type: 'getQMapData', data: data }));
      }
    },
  };
  window.dispatchEvent(new Event('rn_bridge_ready'));`;

/** The address page expects to stand in a frame: what it tells its parent is relayed to the client. */
const ADDRESS_RELAY = `
  window.name = ${literal(ADDRESS_WINDOW)};
  var post = window.parent.postMessage.bind(window.parent);
  window.parent.postMessage = function (data, targetOrigin) {
    if (!window.ReactNativeWebView) return post(data, targetOrigin || '*');
    window.ReactNativeWebView.postMessage(typeof data === 'string' ? data : JSON.stringify(data));
  };
  window.parent.postMessage({ name: window.name, type: 'initiated' });`;

/** A link may lead anywhere; the column's value is for the opened site alone. */
function onlyAtHome(page: BridgedPage, script: string): string {
  return `(function () { if (location.origin !== ${literal(homeOf(page))}) return; ${script} })(); true;`;
}

/** What runs after each page load. */
export function bridgeScript(page: BridgedPage): string | undefined {
  if (page.column_type === 'route') return onlyAtHome(page, routeScript(page));
  return page.column_type === 'address' ? onlyAtHome(page, ADDRESS_RELAY) : undefined;
}

export function addressInitScript(page: BridgedPage, data: unknown): string {
  const message = JSON.stringify({ name: ADDRESS_WINDOW, type: 'init', tc: 'rw', data });
  return onlyAtHome(page, `window.dispatchEvent(new MessageEvent('message', { data: ${literal(message)} }));`);
}

/** What a message from the page at `url` asks for, if it is to be heard at all. */
export function readPageMessage(page: BridgedPage, event: { data: string; url: string }): PageRequest | undefined {
  const { type, route, data, value } = asRecord(event.data);
  const isAddressPage = page.column_type === 'address';
  if (type === 'quit_refresh') return isAddressPage ? undefined : { kind: 'quit' };

  const home = homeOf(page);
  if (!home || originOf(event.url) !== home) return undefined;
  if (isAddressPage) {
    if (type === 'initiated') return { kind: 'addressReady' };
    return type === 'data-changed' ? { kind: 'addressChanged', data } : undefined;
  }
  const given = route ?? data ?? value;
  const text = isRecord(given) || Array.isArray(given) ? JSON.stringify(given) : asText(given);
  return type === 'getQMapData' && text ? { kind: 'route', value: text } : undefined;
}
