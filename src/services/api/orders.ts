/** Orders placed on the partner platforms, and their binding to expenses. */
import type { Id, UnknownRecord } from '@contract/base';
import type { OrderKind, OrderPlatform, OrderSourceLogoTable, ThirdPartyOrderRecord } from '@contract/orders';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import { payloadList } from './answers';
import { documentService, parsed, partnerService, type Json } from './request';

/**
 * For the calls that page: the reply is handed on whole, so the caller keeps what it needs to ask
 * for the next page.
 */
type OrderPage = PagedReply<ThirdPartyOrderRecord>;
/**
 * For the calls by expense: the wrapper is removed by `payloadList`, and the caller gets a plain
 * list.
 */
type OrderList = ServerReply<ThirdPartyOrderRecord[]>;

/**
 * The query may be an object or JSON text, which `parsed` accepts, and it travels as the body of a
 * POST.
 */
export function getMyOrderList(query: Json<ListQuery>) {
  return partnerService.post<OrderPage>('order/myOrder', parsed(query));
}

export function getMyRepaymentOrderList(query: Json<ListQuery>) {
  return partnerService.post<OrderPage>('repaymentOrder/user/findByPage', parsed(query));
}

/** The orders that can be bound to an expense. */
export function fetchPagingOrderList(query: ListQuery) {
  // Here the query is passed to `get` and not posted, so it must be an object; JSON text isn't
  // accepted as in the two functions above.
  return partnerService.get<OrderPage>('order/canBindRelation', query);
}

export function fetchExpenseOrderList(expense_id: Id) {
  return partnerService.get<OrderList>('order/findByExpenseId', { expense_id }).then(payloadList);
}

/**
 * Takes the same id and returns the same type as `fetchExpenseOrderList`, but asks the address for
 * automatic binding. Keep the two results apart, since `bindOrderList` replaces what is bound.
 */
export function fetchAutoBindingOrderList(expense_id: Id) {
  return partnerService.get<OrderList>('orderRelation/autoByExpenseId', { expense_id }).then(payloadList);
}

/** Replaces the whole binding of the expense. */
export function bindOrderList(expense_id: Id, orders: readonly ThirdPartyOrderRecord[]) {
  // The orders are the whole body, so the expense id has to travel as a parameter. Because the
  // binding is replaced, adding order C to A and B means sending all three; sending C alone would
  // drop A and B.
  return partnerService.unread.post('orderRelation/bindByExpenseId', orders, { params: { expense_id } });
}

/**
 * The rows have no declared fields, so a caller must check each value it reads, unlike with the
 * typed platforms of `getOrderSources`.
 */
export function fetchOrderSource() {
  return partnerService.get<ServerReply<UnknownRecord[]>>('button/bindExpense/findSourceList').then(payloadList);
}

export async function fetchOrderSourceLogo(): Promise<OrderSourceLogoTable> {
  const answer = await documentService.get<ServerReply<OrderSourceLogoTable>>('third/common/source/logo');
  // A missing body or missing table becomes an empty object, so a caller can look up a source
  // without testing the table first. A source without a logo then simply yields undefined.
  return answer.data?.data || {};
}

export function getOrderSources() {
  return partnerService.get<ServerReply<OrderPlatform[]>>('source/listUsed').then(payloadList);
}

export function getOrderSourceTypes(sources: readonly string[]) {
  // The sources are posted as a bare array without a key, and one request covers them all.
  return partnerService.post<ServerReply<OrderKind[]>>('sourceType/bySource', sources).then(payloadList);
}
