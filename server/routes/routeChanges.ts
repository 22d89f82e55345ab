/*
 * Offers the nodes of an approval route that a person may send a document back to or remind, and
 * carries out either choice. The two list routes find their document differently, one through the
 * caller's waiting task and one by header id, then share `offer` to present the nodes.
 */
import { waitingTask } from '../approval/decisions';
import { nodesToRemind, remind } from '../approval/reminders';
import { earlierApprovals, sendBack } from '../approval/sendingBack';
import { byHeaderId } from '../documents/access';
import type { RouteNode, StoredDocument } from '../documents/document';
import { presentNode } from '../documents/present';
import type { Call } from '../http/call';
import { done, PRODUCT, routes } from '../http/call';
import { listOf } from '../http/input';

function offer(c: Call, document: StoredDocument, nodes: readonly RouteNode[]) {
  const presented = nodes.map((node) => presentNode(c.var, document, node));
  return done(c, presented);
}

export const routeChangeRoutes = routes()
  .post(`${PRODUCT}/workflow/fallBackList`, (c) => {
    const task = waitingTask(c.var, c.var.body['path_id']);
    return offer(c, task.document, earlierApprovals(task));
  })
  .post(`${PRODUCT}/workflow/regression`, (c) => done(c, sendBack(c.var, c.var.body)))
  .post(`${PRODUCT}/workflow/reminderList`, (c) => {
    const document = byHeaderId(c.var.state, c.var.body['header_id']);
    return offer(c, document, nodesToRemind(c.var, document));
  })
  .post(`${PRODUCT}/workflow/remind`, (c) => {
    // The list is the whole JSON body here, not a field of it.
    remind(c.var, listOf(c.var.json));
    return done(c);
  });
