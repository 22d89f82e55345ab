/*
 * Lets people list, inspect, return and transfer bank serials; the rules for that live in
 * `serial.ts`. Reading a single serial or its log goes through `askedSerial` first, while the two
 * PUT routes leave the checks to `handOver`.
 */
import { documentTypes, takesSerials } from '../company/documentTypes';
import type { Call } from '../http/call';
import { DESK, done, paged, PRODUCT, routes } from '../http/call';
import { recordsOf } from '../http/input';
import { forbidden } from '../http/refusal';
import { handOver, historyOf, listSerials, presentSerial, serialInSight } from '../serials/serial';

const SERIALS = `${PRODUCT}/transSerial`;

/**
 * An unknown id and a serial out of the caller's sight get the same refusal, so the answer does
 * not reveal which it was.
 */
function askedSerial(c: Call) {
  const serial = serialInSight(c.var, c.req.query('serial_id'));
  if (!serial) throw forbidden();
  return serial;
}

const handingOver = (operation: 'return' | 'transfer') => (c: Call) => {
  handOver(c.var, recordsOf(c.var.json), operation);
  return done(c);
};

export const serialRoutes = routes()
  .get(`${DESK}/webconfig/exp_header_type/line_type/trans_serial`, (c) =>
    c.json(documentTypes.en.filter(takesSerials).map(({ type_id }) => ({ type_id }))),
  )
  .post(`${SERIALS}/byUser/v1`, (c) =>
    done(
      c,
      paged(listSerials(c.var, c.var.body), c.var.body, (row) => row),
    ),
  )
  .get(`${SERIALS}/byUser`, (c) => done(c, { page_info: [presentSerial(c.var, askedSerial(c))], total_count: 1 }))
  .get(`${SERIALS}/log`, (c) => done(c, historyOf(c.var.state, askedSerial(c))))
  .put(`${SERIALS}/return`, handingOver('return'))
  .put(`${SERIALS}/transfer`, handingOver('transfer'));
