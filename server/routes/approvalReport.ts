/*
 * Announces a report to the client and renders it as a page. The first route gives its name and
 * marks it as enabled; the second takes the selected document numbers and returns a table of
 * number, creator and amount. Both rest on no state of their own: the rows come from the caller's
 * waiting tasks at the time of the request.
 */
import { allWaitingTasks } from '../approval/inbox';
import { presentCard } from '../documents/cards';
import { done, PRODUCT, routes } from '../http/call';
import type { Say } from '../language';
import { distinct } from '../lists';
import { page, table } from '../pages/layout';

const reportName = (say: Say) => say('Amounts to Approve', '待审批金额');

/** The report on the documents that an approver has selected in the inbox. It tells only of those that wait there. */
export const approvalReportRoutes = routes()
  .get(`${PRODUCT}/document/v2/smart_bi/config/enabled`, (c) =>
    done(c, [{ resource_id: 'amounts', name: reportName(c.var.say), enabled_flag: 'Y' }]),
  )
  .get(`${PRODUCT}/glBudgetBreakdownReport/report`, (c) => {
    // The numbers have to be separated by a comma and a space: "A1, A2" gives two, but "A1,A2"
    // stays one text that matches nothing. Without the parameter the set is empty, and so is the
    // table.
    const numbers = new Set(c.req.query('documentNums')?.split(', '));
    // One document can wait in several tasks of the same approver; `distinct` keeps its amount
    // from being listed twice.
    const rows = distinct(allWaitingTasks(c.var).map(({ document }) => document))
      .filter(({ document_num }) => numbers.has(document_num))
      .map((document) => presentCard(document, c.var.language))
      .map((card) => [`${card.document_num} ${card.creator}`, card.show_crd_amount] as const);
    return c.html(page(reportName(c.var.say), table(rows)));
  });
