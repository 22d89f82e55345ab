/** The scripts that are put into hosted pages, and the messages that come back. */
import { asRecord, asText, isRecord } from '@/common/json';
import { isSameSite, onlyAtSite, rnBridgeScript, scriptLiteral } from '@/common/pageScripts';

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

const homeOf = ({ source }: BridgedPage) => ('uri' in source ? source.uri : '');

const textOnly = (value: unknown) => (typeof value === 'string' ? value : undefined);

const routeScript = ({ mapData, mapConfig }: BridgedPage) =>
  rnBridgeScript(`
    setQMapData: function () { return ${scriptLiteral(textOnly(mapData))}; },
    setMapConfig: function () { return ${scriptLiteral(textOnly(mapConfig))}; },
    getQMapData: function (route) {
      var data = route && typeof route === 'object' ? JSON.stringify(route) : route;
      if (window.ReactNativeWebView) {
        window.ReactNativeWebView.postMessage(JSON.stringify({ type: 'getQMapData', data: data }));
      }
    },`);

/** The address page expects to stand in a frame: what it tells its parent is relayed to the client. */
const ADDRESS_RELAY = `
  window.name = ${scriptLiteral(ADDRESS_WINDOW)};
  var post = window.parent.postMessage.bind(window.parent);
  window.parent.postMessage = function (data, targetOrigin) {
    if (!window.ReactNativeWebView) return post(data, targetOrigin || '*');
    window.ReactNativeWebView.postMessage(typeof data === 'string' ? data : JSON.stringify(data));
  };
  window.parent.postMessage({ name: window.name, type: 'initiated' });`;

const onlyAtHome = (page: BridgedPage, script: string) => onlyAtSite(homeOf(page), script);

/** What runs after each page load. */
export function bridgeScript(page: BridgedPage): string | undefined {
  if (page.column_type === 'route') return onlyAtHome(page, routeScript(page));
  return page.column_type === 'address' ? onlyAtHome(page, ADDRESS_RELAY) : undefined;
}

export function addressInitScript(page: BridgedPage, data: unknown): string {
  const message = JSON.stringify({ name: ADDRESS_WINDOW, type: 'init', tc: 'rw', data });
  return onlyAtHome(page, `window.dispatchEvent(new MessageEvent('message', { data: ${scriptLiteral(message)} }));`);
}

/** What a message from the page at `url` asks for, if it is to be heard at all. */
export function readPageMessage(page: BridgedPage, event: { data: string; url: string }): PageRequest | undefined {
  const { type, route, data, value } = asRecord(event.data);
  const isAddressPage = page.column_type === 'address';
  if (type === 'quit_refresh') return isAddressPage ? undefined : { kind: 'quit' };

  if (!isSameSite(event.url, homeOf(page))) return undefined;
  if (isAddressPage) {
    if (type === 'initiated') return { kind: 'addressReady' };
    return type === 'data-changed' ? { kind: 'addressChanged', data } : undefined;
  }
  const given = route ?? data ?? value;
  const text = isRecord(given) || Array.isArray(given) ? JSON.stringify(given) : asText(given);
  return type === 'getQMapData' && text ? { kind: 'route', value: text } : undefined;
}
