/** Card transactions and orders. */
import {
  CARD_TRANSACTIONS,
  forwardFlows,
  listFlows,
  markFlows,
  presentFlow,
  withdrawFlows,
} from '../cards/transactions';
import { boundTo } from '../expenses/evidence';
import type { Evidence } from '../expenses/evidenceBinding';
import { bindableExpense, propose, rebind } from '../expenses/evidenceBinding';
import { SAMPLE } from '../files';
import type { Call } from '../http/call';
import { DESK, done, paged, PRODUCT, routes, serverRoot, THIRD } from '../http/call';
import { idsOf, numberOf, recordsOf, valuesOf } from '../http/input';
import { forbidden } from '../http/refusal';
import { findRecord } from '../masterData/records';
import { bindableOrders, listOrders, ORDERS, platforms } from '../orders/orders';

const FLOWS = `${PRODUCT}/consumptionFlow/transactionFlow`;

/**
 * Lists what is tied to one expense, for card transactions and orders alike: kind.records supplies
 * the rows and boundTo picks those of the expense. If findRecord gives the caller no such expense,
 * the refusal is the same whatever the reason.
 */
function bound<Item>(c: Call, kind: Evidence<Item>) {
  const id = numberOf(c.req.query('expense_id'));
  if (!findRecord(c.var, 'expense', id)) throw forbidden();
  return boundTo(id, kind.records(c.var.state));
}

/**
 * Used for proposals and for binding orders. Listing what is already bound uses the lookup in
 * bound instead, which asks only that the expense can be found.
 */
const askedExpense = (c: Call) => bindableExpense(c.var, c.req.query('expense_id'));

/**
 * Takes rows that are already chosen and only shapes them, so bound and proposed transactions go
 * out in the same form.
 */
const flows = (c: Call, rows: ReturnType<typeof listFlows>) =>
  done(
    c,
    rows.map((flow) => presentFlow(c.var, flow)),
  );

/**
 * An order holds one version for each language, and only the caller's goes out.
 */
const orders = (c: Call, rows: ReturnType<typeof ORDERS.free>) =>
  done(
    c,
    rows.map((order) => order[c.var.language]),
  );

/**
 * Paging comes from the body unless another source is passed. The GET route for bindable orders
 * hands over its query string, because that is where its page fields are.
 */
const orderPage = (c: Call, rows: readonly object[], query = c.var.body) =>
  done(
    c,
    paged(rows, query, (row) => row),
  );

const sourceList = (c: Call) =>
  done(
    c,
    platforms[c.var.language].map(({ source, title }) => ({ source, title })),
  );

/**
 * Returns pairs of a source and its kinds, which the logo route turns into an object. A platform
 * titled T with a kind k named N gives its source paired with { k: { name: 'T · N', logo } }.
 */
function logos(c: Call) {
  return platforms[c.var.language].map(({ source, title, kinds }, index) => {
    // Only the first platform has a picture. For the others logo is undefined, and JSON leaves the
    // key out.
    const logo = index === 0 ? `${serverRoot(c)}demo/files/${SAMPLE.platformLogo}` : undefined;
    const entries = Object.entries(kinds).map(([kind, name]) => [kind, { name: `${title} · ${name}`, logo }]);
    return [source, Object.fromEntries(entries)];
  });
}

export const evidenceRoutes = routes()
  .post(`${FLOWS}/query`, (c) =>
    done(
      c,
      paged(listFlows(c.var, c.var.body), c.var.body, (flow) => presentFlow(c.var, flow)),
    ),
  )
  .get(`${FLOWS}/findOneByExpenseId`, (c) => flows(c, bound(c, CARD_TRANSACTIONS)))
  .get(`${FLOWS}/autoBinding`, (c) => flows(c, propose(c.var, CARD_TRANSACTIONS, askedExpense(c))))
  .post(`${FLOWS}/binding`, (c) => {
    const { expense_id, transaction_flow_id_list } = c.var.body;
    // The expense is resolved before rebind is called, so if that throws no binding is touched.
    rebind(c.var, CARD_TRANSACTIONS, bindableExpense(c.var, expense_id), idsOf(transaction_flow_id_list));
    return done(c);
  })
  .post(`${FLOWS}/invalid`, (c) => {
    markFlows(c.var, c.var.body['flow_id_list'], c.var.body['status']);
    return done(c);
  })
  .post(`${FLOWS}/giving`, (c) => {
    forwardFlows(c.var, c.var.body['business_card_transaction_flow_id'], c.var.body['goal_created_by']);
    return done(c);
  })
  .post(`${FLOWS}/givingcancel`, (c) => {
    withdrawFlows(c.var, c.var.body['business_card_transaction_flow_id']);
    return done(c);
  })
  .post(`${THIRD}/order/myOrder`, (c) => orderPage(c, listOrders(c.var, c.var.body)))
  .post(`${THIRD}/repaymentOrder/user/findByPage`, (c) => orderPage(c, listOrders(c.var, c.var.body, true)))
  .get(`${THIRD}/order/canBindRelation`, (c) => orderPage(c, bindableOrders(c.var, c.req.query()), c.req.query()))
  .get(`${THIRD}/order/findByExpenseId`, (c) => orders(c, bound(c, ORDERS)))
  .get(`${THIRD}/orderRelation/autoByExpenseId`, (c) => orders(c, propose(c.var, ORDERS, askedExpense(c))))
  .post(`${THIRD}/orderRelation/bindByExpenseId`, (c) => {
    // The expense id comes in the query and the orders as a bare JSON list, so this reads json and
    // not the named fields of the body. An order is identified by its order_id alone.
    rebind(
      c.var,
      ORDERS,
      askedExpense(c),
      recordsOf(c.var.json).map(({ order_id }) => order_id),
    );
    return done(c);
  })
  .get(`${THIRD}/source/listUsed`, sourceList)
  .get(`${THIRD}/button/bindExpense/findSourceList`, sourceList)
  .post(`${THIRD}/sourceType/bySource`, (c) => {
    // The body is a plain list of sources. One that no platform has is passed over without an
    // error, and the result keeps the order of platforms, not that of the request.
    const asked = platforms[c.var.language].filter(({ source }) => valuesOf(c.var.json).includes(source));
    // The kinds of the platforms asked for end up in one flat list that no longer says which
    // source each belongs to.
    return done(
      c,
      asked.flatMap(({ kinds }) => Object.entries(kinds).map(([source_type, title]) => ({ source_type, title }))),
    );
  })
  .get(`${DESK}/third/common/source/logo`, (c) => done(c, Object.fromEntries(logos(c))));
