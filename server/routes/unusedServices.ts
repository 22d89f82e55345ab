import { done, DESK, PRODUCT, routes, THIRD } from '../http/call';
import { badRequest } from '../http/refusal';

/**
 * Services that the demo company has not set up. The client asks for them as its screens open, in
 * batches that one missing answer would spoil.
 */
export const unusedServiceRoutes = routes()
  .get(`${PRODUCT}/translation/all`, (c) => done(c, {}))
  .get(`${PRODUCT}/document/config/mapInfo/getMapInfo`, (c) => c.json({}))
  .post(`${PRODUCT}/credentialsOcr/ocr`, () => {
    throw badRequest('This company does not read identity cards or licences.', '公司未开通证照识别。');
  })
  .post(`${DESK}/typeandcolumn/config`, (c) => c.json([]))
  .get(`${DESK}/third/common/source/logo`, (c) => done(c, {}))
  .get(`${THIRD}/button/bindExpense/findSourceList`, (c) => done(c, []));
