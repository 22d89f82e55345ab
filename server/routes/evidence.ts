import { boundTo, forwardCardTransactions, heldBy } from '../expenses/evidence';
import type { Call } from '../http/call';
import { done, paged, PRODUCT, routes, THIRD } from '../http/call';
import { numberOf } from '../http/input';
import { forbidden } from '../http/refusal';
import { findRecord } from '../masterData/records';

const FLOWS = `${PRODUCT}/consumptionFlow/transactionFlow`;

function visibleExpenseId(c: Call): number | undefined {
  const id = numberOf(c.req.query('expense_id'));
  if (!findRecord(c.var, 'expense', id)) throw forbidden();
  return id;
}

const page = (c: Call, rows: readonly object[]) =>
  done(
    c,
    paged(rows, c.var.body, (row) => row),
  );

export const evidenceRoutes = routes()
  .post(`${THIRD}/order/myOrder`, (c) => page(c, heldBy(c.var, c.var.state.evidence.orders)))
  .get(`${THIRD}/order/findByExpenseId`, (c) => done(c, boundTo(visibleExpenseId(c), c.var.state.evidence.orders)))
  .post(`${FLOWS}/query`, (c) => page(c, heldBy(c.var, c.var.state.evidence.cardTransactions)))
  .get(`${FLOWS}/findOneByExpenseId`, (c) =>
    done(c, boundTo(visibleExpenseId(c), c.var.state.evidence.cardTransactions)),
  )
  .post(`${FLOWS}/giving`, (c) => {
    forwardCardTransactions(c.var, c.var.body['business_card_transaction_flow_id'], c.var.body['goal_created_by']);
    return done(c);
  });
