import { done, DESK, MINI, PRODUCT, routes, THIRD } from '../http/call';

/**
 * Services that the demo company has not set up. The client asks for them as its screens open, in
 * batches that one missing answer would spoil.
 */
export const unusedServiceRoutes = routes()
  .get(`${PRODUCT}/translation/all`, (c) => done(c, {}))
  .get(`${PRODUCT}/aiHelperConfig/user`, (c) => done(c, []))
  .get(`${PRODUCT}/ai/list`, (c) => c.json([]))
  .get(`${PRODUCT}/tripRecords/current`, (c) => done(c))
  .get(`${PRODUCT}/ledgerConfig`, (c) => done(c, []))
  .get(`${PRODUCT}/document/config/mapInfo/getMapInfo`, (c) => c.json({}))
  .post(`${PRODUCT}/document/config/bi/approve/:typeId`, (c) => done(c, []))
  .get(`${PRODUCT}/valRuleApprove/findById`, (c) =>
    done(c, { val_rule_approve_vo: { enabled_flag: 'N' }, val_rule_approve_item_vo_list: [] }),
  )
  .post(`${PRODUCT}/document/v2/list/request_supplier`, (c) => done(c, { page_info: [], total_count: 0 }))
  .post(`${DESK}/typeandcolumn/config`, (c) => c.json([]))
  .get(`${DESK}/third/common/source/logo`, (c) => done(c, {}))
  .post(`${MINI}/document/sharedocumentquery`, (c) => c.json([]))
  .get(`${THIRD}/button/auth/approval`, (c) => done(c, {}))
  .get(`${THIRD}/button/bindExpense/findSourceList`, (c) => done(c, []));
