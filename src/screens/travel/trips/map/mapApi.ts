/** How a page comes by the map service's web API. */
import { MapApiHost, MapWebKey } from '@/common/enums';
import { scriptLiteral } from '@/common/pageScripts';
import { buildAddress } from '@/services/addresses';

/** Script text that loads the API and then calls one of two functions of the page, given by name. */
export function loadMapApiScript(webRoot: string, plugins: string[], then: { loaded: string; failed: string }): string {
  const loader = buildAddress(MapApiHost || webRoot, 'maps', { v: '2.0', key: MapWebKey });
  return `
    window._AMapSecurityConfig = { serviceHost: '/_AMapService' };
    var loader = document.createElement('script');
    loader.src = ${scriptLiteral(`${loader}&plugin=${plugins.join(',')}`)};
    loader.async = true;
    loader.onload = ${then.loaded};
    loader.onerror = ${then.failed};
    document.head.appendChild(loader);`;
}
