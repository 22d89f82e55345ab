/** How a page comes by the map service's web API. */
import { MapApiHost, MapWebKey } from '@/common/enums';
import { scriptLiteral } from '@/common/pageScripts';
import { buildAddress } from '@/services/addresses';

/** As long as any request of the client waits for its answer. */
const PATIENCE_MS = 30_000;

/** Script text that loads the API and then calls one of two functions of the page, given by name, and only once. */
export function loadMapApiScript(webRoot: string, plugins: string[], then: { loaded: string; failed: string }): string {
  const loader = buildAddress(MapApiHost || webRoot, 'maps', { v: '2.0', key: MapWebKey });
  return `
    window._AMapSecurityConfig = { serviceHost: '/_AMapService' };
    var loader = document.createElement('script');
    loader.src = ${scriptLiteral(`${loader}&plugin=${plugins.join(',')}`)};
    loader.async = true;
    function settle(next) {
      clearTimeout(patience);
      loader.onload = loader.onerror = null;
      next();
    }
    var patience = setTimeout(function () { settle(${then.failed}); }, ${PATIENCE_MS});
    loader.onload = function () { settle(${then.loaded}); };
    loader.onerror = function () { settle(${then.failed}); };
    document.head.appendChild(loader);`;
}
