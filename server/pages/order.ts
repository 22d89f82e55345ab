/*
 * Shows one order as a table of labels and values. The order is looked up among all that are
 * stored, then the right to see it is checked, and only after that is it put into the caller's
 * language.
 */
import { platforms } from '../orders/orders';
import type { Asker } from '../documents/access';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { forbidden } from '../http/refusal';
import { findRecord } from '../masterData/records';
import { fiscalDay, formatAmount } from '../values';
import { page, table } from './layout';

/** For the order's holder, and for whoever may see the expense that it is bound to. */
export function orderPage(caller: Caller, asker: Asker, { orderId, source, transfer_person_pay_flag }: Fields) {
  const { say, language } = caller;
  // The platform has to match too, as an order id is only told apart within its `source`.
  const stored = asker.state.evidence.orders.find(({ en }) => en.order_id === orderId && en.source === source);
  // An unknown order and a forbidden one get the same answer, so nobody learns which ids exist. In
  // the lookup, the asker's fields override the caller's.
  if (
    !stored ||
    !(stored.user_id === asker.userId || findRecord({ ...caller, ...asker }, 'expense', stored.expense_id))
  ) {
    throw forbidden();
  }
  const order = stored[language];
  const platform = platforms[language].find((known) => known.source === source);
  const legs = order.trips?.map((leg) => `${leg.dep_city_name} - ${leg.arr_city_name}`).join(', ');
  const rows = [
    [say('Order', '订单号'), order.order_id],
    [say('Platform', '平台'), platform?.title],
    [say('Ordered on', '下单日期'), order.order_date && fiscalDay(order.order_date)],
    [
      platform?.kinds[order.source_type ?? ''],
      legs ?? order.hotel_name ?? order.meal_restaurant_name ?? order.location_to,
    ],
    [say('For', '使用人'), order.passengers?.join(', ')],
    [say('Amount', '金额'), `${order.currency} ${formatAmount(order.amount ?? 0)}`],
    [say('Paid by', '支付方式'), transfer_person_pay_flag === 'Y' && say('Yourself', '个人支付')],
  ] as const;
  // Drops rows without a value, such as passengers or a payer that isn't known.
  return page(say('Order Details', '订单详情'), table(rows.filter(([, value]) => value)));
}
