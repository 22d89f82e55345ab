/** Finance receives the paper documents that belong to claims. */
import type { Delivery } from '@contract/claim';
import { DEPARTMENT, departments, lineOfDepartments } from '../company/organisation';
import { findPerson, nameOf } from '../company/people';
import { byHeaderId } from '../documents/access';
import type { StoredDocument } from '../documents/document';
import { amountOf, isBinding } from '../documents/document';
import { presentDocument } from '../documents/present';
import type { Call, Caller } from '../http/call';
import { DESK, done, PRODUCT, routes } from '../http/call';
import type { Fields } from '../http/input';
import { recordsOf, textOf } from '../http/input';
import { badRequest, forbidden } from '../http/refusal';

/**
 * Acting for someone else rules a person out, whatever the department: `agentId` has to be
 * undefined.
 */
export const receivesPaper = ({ userId, agentId }: Caller) =>
  agentId === undefined && findPerson(userId)?.department_id === DEPARTMENT.finance;

/**
 * Gives an empty list for a document that is not binding or has no deliveries, so callers can loop
 * or count without checking first.
 */
const deliveriesOf = (document: StoredDocument) => (isBinding(document) && document.content.deliveries) || [];

function clerk({ var: caller }: Call): Caller {
  if (!receivesPaper(caller)) throw forbidden();
  return caller;
}

/**
 * Scans the deliveries of every document and keeps each match with its document, as one number may
 * turn up more than once. The comparison is strict, so a number 7 does not match the text "7". The
 * deliveries returned are the stored objects themselves, which `decide` relies on when it writes
 * to them.
 */
function findDeliveries({ state }: Caller, number: unknown) {
  return [...state.documents.values()].flatMap((document) =>
    deliveriesOf(document)
      .filter(({ delivery_num }) => delivery_num === number)
      .map((delivery) => ({ document, delivery })),
  );
}

function presentDelivery({ language }: Caller, document: StoredDocument, delivery: Delivery): Delivery {
  const { document_id, header_id, header_type_id, document_num, owner } = document;
  // The last entry of the line counts as the branch. If no department has that id, the name stays
  // undefined.
  const branch = lineOfDepartments(findPerson(owner)?.department_id).at(-1);
  return {
    ...delivery,
    document_id,
    header_id,
    header_type_id,
    document_num,
    creator: nameOf(owner, language),
    total_amount: amountOf(document),
    branch_department_name: departments[language].find(({ department_id }) => department_id === branch)
      ?.department_name,
  };
}

/** All of them, or none. */
function decide(caller: Caller, { deliveries, delivery_status: status, note }: Fields): void {
  if (status !== 'received' && status !== 'rejected') throw badRequest('There is no such status.', '状态无效。');
  // Every number is looked up before anything is written, so one unknown number throws while the
  // deliveries are still untouched. An empty list changes nothing.
  const found = recordsOf(deliveries).flatMap(({ delivery_num }) => {
    const known = findDeliveries(caller, delivery_num);
    const number = textOf(delivery_num);
    if (known.length === 0)
      throw badRequest(`No document has the number ${number}.`, `没有投递单号为 ${number} 的单据。`);
    return known;
  });
  for (const { delivery } of found) {
    delivery.delivery_status = status;
    delivery.note = textOf(note);
    // One date is set and the other cleared, so a delivery first received and then rejected keeps
    // no old received date.
    delivery.received_date = status === 'received' ? Date.now() : null;
    delivery.rejected_date = status === 'rejected' ? Date.now() : null;
  }
}

export const receivingRoutes = routes()
  .post(`${PRODUCT}/document/v2/delivery/deliverquery`, (c) =>
    done(
      c,
      findDeliveries(clerk(c), c.var.body['delivery_num']).map(({ document, delivery }) =>
        presentDelivery(c.var, document, delivery),
      ),
    ),
  )
  .post(`${PRODUCT}/document/v2/delivery/update/received`, (c) => done(c, decide(clerk(c), c.var.body)))
  .get(`${DESK}/deliverqueryhistory/:id`, (c) => {
    const document = byHeaderId(clerk(c).state, c.req.param('id'));
    // Even finance staff get no document through this route unless it has at least one delivery.
    if (deliveriesOf(document).length === 0) throw forbidden();
    return c.json(presentDocument(c.var, document));
  });
