/** What the booking platforms report. An order with a `repayment_status` stands in a list of its own. */
import type { ThirdPartyOrderRecord } from '@contract/orders';
import type { Asker } from '../documents/access';
import { heldBy } from '../expenses/evidence';
import type { Evidence } from '../expenses/evidenceBinding';
import { expenseOf } from '../expenses/evidenceBinding';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { recordsOf } from '../http/input';
import type { Filters } from '../http/search';
import { between, filtered, like, oneOf, sorted } from '../http/search';
import type { Bilingual } from '../language';
import { bilingual } from '../language';

/** Only the first has given a logo for the cards. */
export const platforms = bilingual((say) => [
  {
    source: 'travel_desk',
    title: say('Travel Desk', '商旅预订'),
    kinds: { flight: say('Flight', '机票'), train: say('Train', '火车'), hotel: say('Hotel', '酒店') } as Record<
      string,
      string
    >,
  },
  {
    source: 'city_go',
    title: say('City Go', '城市出行'),
    kinds: { taxi: say('Taxi', '用车'), meal: say('Meal', '用餐'), bus: say('Coach', '大巴') },
  },
]);

/**
 * The keys are the names that a query may use. Some fields can be asked for under two names, such
 * as `order_statuses` and `order_status`, which read the same value.
 */
const FILTERS: Filters<ThirdPartyOrderRecord> = {
  source_types: oneOf((order) => order.source_type),
  order_statuses: oneOf((order) => order.order_status),
  order_status: oneOf((order) => order.order_status),
  sources: oneOf((order) => order.source),
  start_date: between((order) => order.start_date),
  order_datetime: between((order) => order.order_date),
  order_date: between((order) => order.order_date),
  request_num: like((order) => order['request_num']),
  claim_num: like((order) => order['claim_num']),
  repayment_status: oneOf((order) => order.repayment_status),
};

/**
 * An order without the date counts as 0 and so ranks as the earliest.
 */
const SORTS = {
  start_date: (order: ThirdPartyOrderRecord) => order.start_date ?? 0,
  order_date: (order: ThirdPartyOrderRecord) => order.order_date ?? 0,
};

/**
 * Splits the asker's orders in two: those with a `repayment_status` if `repayments` is true,
 * otherwise those without. The English form is enough to decide, as it is read only for whether a
 * status is there.
 */
const own = (asker: Asker, repayments = false) =>
  heldBy(asker, asker.state.evidence.orders).filter(({ en }) => Boolean(en.repayment_status) === repayments);

/**
 * The language is chosen first, so filters and sorting work on the very rows that the caller gets.
 */
export function listOrders(caller: Caller, query: Fields, repayments = false) {
  // The query calls the direction `type`, while `sorted` takes it as `order`.
  const sorts = recordsOf(query['orderBys']).map(({ field, type }) => ({ field, order: type }));
  const rows = own(caller, repayments).map((order) => order[caller.language]);
  return sorted(filtered(rows, query, FILTERS), sorts, SORTS);
}

/**
 * Tells the code for evidence how to handle orders. Id and money are read from the English form,
 * as neither is a text to translate.
 */
export const ORDERS: Evidence<Bilingual<ThirdPartyOrderRecord>> = {
  records: ({ evidence }) => evidence.orders,
  // Free means held by the asker and not bound to an expense yet. As `own` is called with its
  // default, orders with a `repayment_status` can't be bound.
  free: (asker) => own(asker).filter((order) => !expenseOf(asker.state, order)),
  idOf: ({ en }) => en.order_id,
  moneyOf: ({ en: { amount, currency } }) => ({ amount, currency }),
};

/**
 * Takes the same filters as `listOrders` but starts from the free orders, and leaves them in their
 * stored order.
 */
export const bindableOrders = (caller: Caller, query: Fields) =>
  filtered(
    ORDERS.free(caller).map((order) => order[caller.language]),
    query,
    FILTERS,
  );
