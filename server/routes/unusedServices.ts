import { done, DESK, PRODUCT, routes } from '../http/call';

/**
 * Services that the demo company has not set up. The client asks for them as its screens open, in
 * batches that one missing answer would spoil.
 */
export const unusedServiceRoutes = routes()
  .get(`${PRODUCT}/translation/all`, (c) => done(c, {}))
  .get(`${PRODUCT}/document/config/mapInfo/getMapInfo`, (c) => c.json({}))
  .post(`${DESK}/typeandcolumn/config`, (c) => c.json([]));
