/*
 * Tells the client which reports and rules go with a document type, a document or an approval
 * step. The compliance route makes a random key, remembers in state.reportKeys which header id it
 * stands for, and answers with a page address that carries the key instead of the id.
 */
import { randomUUID } from 'node:crypto';
import { findType } from '../company/documentTypes';
import { RULE_ROLES } from '../company/rules';
import { visible } from '../documents/access';
import { done, PRODUCT, routes, serverRoot } from '../http/call';
import { notFound } from '../http/refusal';
import { supplierReportName } from '../pages/reports';

/** Which reports a document has, and which rules a step looks after. The reports themselves are among the pages. */
export const documentReportRoutes = routes()
  .post(`${PRODUCT}/document/config/bi/approve/:typeId`, (c) => {
    // An unknown type counts as one without a report, so the answer is an empty list and not a
    // refusal.
    const hasReport = findType(c.req.param('typeId'))?.report_name !== undefined;
    return done(c, hasReport ? [{ id: 1, name: supplierReportName(c.var.say), enabled_flag: 'Y' }] : []);
  })
  .get(`${PRODUCT}/complianceReport/mobile`, (c) => {
    const { state, language } = c.var;
    const document = [...state.documents.values()].find(
      ({ document_num }) => document_num === c.req.query('document_num'),
    );
    if (!document) throw notFound();
    const key = randomUUID();
    // The argument visible(...) is evaluated before set runs, so a refusal leaves no key behind.
    state.reportKeys.set(key, visible(c.var, document).header_id);
    return done(c, { url: `${serverRoot(c)}pages/compliance/${key}?locale=${language}` });
  })
  .get(`${PRODUCT}/valRuleApprove/findById`, (c) => {
    // A step that RULE_ROLES does not have gives 'N' and an empty list.
    const ruleIds = RULE_ROLES.get(c.req.query('approve_id') ?? '');
    return done(c, {
      val_rule_approve_vo: { enabled_flag: ruleIds ? 'Y' : 'N' },
      val_rule_approve_item_vo_list: (ruleIds ?? []).map((rule_id) => ({ rule_id })),
    });
  });
