/** Card transactions ("flows") and the serials of the company's bank accounts. */
import type { Id } from '@contract/base';
import type { TransactionFlowRecord } from '@contract/transactions';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import type { TransSerialLogEntry, TransSerialRecord } from '@contract/travel';
import { foundIn, payloadList } from './answers';
import { parsed, productService, type Json } from './request';

/**
 * Joined to the service's root, so a query goes to
 * `productapi/consumptionFlow/transactionFlow/query`.
 */
const FLOWS = 'consumptionFlow/transactionFlow';

type Ids = readonly Id[];
type FlowList = ServerReply<TransactionFlowRecord[]>;

/**
 * Text that isn't JSON throws at the call itself, before there is a promise that could reject. The
 * same holds for the other functions here that take `Json`.
 */
export function fetchPagingTransactionFlow(query: Json<ListQuery>) {
  return productService.post<PagedReply<TransactionFlowRecord>>(`${FLOWS}/query`, parsed(query));
}

/**
 * Resolves with what `payloadList` makes of the answer, so status and headers don't reach the
 * caller.
 */
export function fetchExpenseTransactionFlow(expense_id: Id) {
  return productService.get<FlowList>(`${FLOWS}/findOneByExpenseId`, { expense_id }).then(payloadList);
}

export function fetchAutoBindingTransactionFlow(expense_id: Id) {
  return productService.get<FlowList>(`${FLOWS}/autoBinding`, { expense_id }).then(payloadList);
}

/** Replaces the whole binding of the expense. */
export function bindTransactionFlow(transaction_flow_id_list: Ids, expense_id: Id) {
  // The list has to be complete: to add transaction 3 to an expense that has 1 and 2, send all
  // three.
  return productService.unread.post(`${FLOWS}/binding`, { transaction_flow_id_list, expense_id });
}

/**
 * Not sent through `unread`, so the answer is typed as a `ServerReply` and a bare text isn't asked
 * for.
 */
export function forwardTransactionFlow(business_card_transaction_flow_id: Ids, goal_created_by: Id) {
  return productService.post(`${FLOWS}/giving`, { business_card_transaction_flow_id, goal_created_by });
}

export function withdrawTransactionFlow(business_card_transaction_flow_id: Ids) {
  return productService.unread.post(`${FLOWS}/givingcancel`, { business_card_transaction_flow_id });
}

/** Status 2 marks the transactions as private, 0 as unused again. */
export function updateInvalidTransactionFlow(flow_id_list: Ids, status: number) {
  return productService.unread.post(`${FLOWS}/invalid`, { flow_id_list, status });
}

export function fetchTransSerial(query: Json<ListQuery>) {
  return productService.post<PagedReply<TransSerialRecord>>('transSerial/byUser/v1', parsed(query));
}

/**
 * The path differs from that of the paged query by its missing `/v1`. The reply is still typed as
 * a page, from which `foundIn` takes the result.
 */
export function fetchTransSerialBySerialId(serial_id: Id) {
  return productService.get<PagedReply<TransSerialRecord>>('transSerial/byUser', { serial_id }).then(foundIn);
}

export function fecthTransSerialHistoty(serial_id: Id) {
  return productService.get<ServerReply<TransSerialLogEntry[]>>('transSerial/log', { serial_id }).then(payloadList);
}

/**
 * The array is itself the body, with no field around it.
 */
export function sendReturnTransSerial(returns: Json<object[]>) {
  return productService.unread.put('transSerial/return', parsed(returns));
}

export function sendTransferrTransSerial(transfers: Json<object[]>) {
  return productService.unread.put('transSerial/transfer', parsed(transfers));
}
