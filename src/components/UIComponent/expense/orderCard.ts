/** Orders from outside booking platforms as cards. */
import type { Maybe } from '@contract/base';
import type { OrderLeg, OrderSourceLogoTable, OrderSourceType, ThirdPartyOrderRecord } from '@contract/orders';
import { formatFiscalDate } from '@/common/dates';
import { joinTexts } from '@/common/format';
import type { IconName } from '@/common/icons';
import { asRecords } from '@/common/json';
import { SystemTheme, type StatusColors } from '@/common/theme';
import { findText } from '@/i18n';
import { getOrderDetails, type OrderCardMode, type OrderDetails } from './orderDetails';

export interface OrderStatusProps {
  statusValue?: string;
  statusColor: StatusColors;
}

export interface OrderCardProps extends OrderDetails {
  iconUrl: IconName;
  /** The address of the platform's logo. */
  logo?: string;
  title: string;
  orderId?: string;
  amount?: number;
  currency?: string;
  orderDate?: string;
  orderStatus?: OrderStatusProps;
  description?: string;
}

/**
 * statusTexts names the group of status translations; trains and taxis borrow the flight group.
 */
const KINDS: Record<OrderSourceType, { icon: IconName; statusTexts: string }> = {
  flight: { icon: 'OrderFlight', statusTexts: 'flight' },
  train: { icon: 'OrderTrain', statusTexts: 'flight' },
  taxi: { icon: 'OrderTaxi', statusTexts: 'flight' },
  hotel: { icon: 'OrderHotel', statusTexts: 'hotel' },
  meal: { icon: 'OrderMeal', statusTexts: 'meal' },
};

const { warning, completed, pending, failed } = SystemTheme.status_identifier;
/** By status: unpaid, pending, issued, changed, refunded, used, cancelled, failed. */
const STATUS_COLORS = [warning, warning, completed, completed, pending, completed, pending, failed];

function isKnownKind(sourceType: Maybe<string>): sourceType is OrderSourceType {
  // Own keys only, so an inherited name such as 'constructor' is not taken for a kind. This check
  // must come before KINDS is indexed by a source type.
  return Object.hasOwn(KINDS, sourceType ?? '');
}

export function getOrderStatusProps(sourceType: Maybe<string>, status: Maybe<number>): OrderStatusProps | undefined {
  // The status is an index from 0 to 7. Testing the type rather than the truth of the number keeps
  // status 0 valid, and a number outside the list gives undefined.
  const statusColor = typeof status === 'number' && STATUS_COLORS[status];
  if (!statusColor || !isKnownKind(sourceType)) return undefined;
  // A known kind may lack a text for the status. The colour is then returned alone, as for hotel
  // status 3.
  return { statusValue: findText(`OrderStatus.${KINDS[sourceType].statusTexts}.${status}`), statusColor };
}

function getCardBase(order: ThirdPartyOrderRecord, logos: Maybe<OrderSourceLogoTable>): OrderCardProps {
  const { source, source_type } = order;
  // Logos are keyed by source, then by source type, and a gap at either level leaves platform
  // undefined. The card then has no logo, and its title becomes, for instance, "cabs - taxi".
  const platform = logos?.[source ?? '']?.[source_type ?? ''];
  return {
    iconUrl: isKnownKind(source_type) ? KINDS[source_type].icon : 'OrderDefault',
    logo: platform?.logo,
    title: platform?.name || joinTexts([source, source_type], ' - '),
    orderId: order.order_id,
    amount: order.amount,
    currency: order.currency,
    orderDate: formatFiscalDate(order.order_date) || undefined,
    orderStatus: getOrderStatusProps(source_type, order.order_status),
  };
}

/**
 * Airline and flight number are joined without a space, and missing parts leave no stray
 * separators.
 */
function describeFlight(leg: OrderLeg): string {
  const cities = joinTexts([leg.dep_city_name, leg.arr_city_name], ' - ');
  return joinTexts([cities, joinTexts([leg.air_company, leg.flight_no], '')], ' ');
}

function getBriefDetails(order: ThirdPartyOrderRecord): Pick<OrderCardProps, 'description' | 'descArray'> {
  // The legs are read from trip here, while the detailed card reads them from trips.
  const legs = asRecords(order.trip);
  switch (order.source_type) {
    case 'hotel':
      return { description: order.hotel_name };
    case 'flight':
      // A flight without legs gets no descArray, whereas a train without legs gets an empty one.
      return legs.length > 0 ? { descArray: legs.map(describeFlight) } : {};
    case 'train':
      return { descArray: legs.map((leg) => leg.train_no ?? '') };
    case 'taxi':
      // Places that are missing or blank after trimming drop out; if both do, the description is
      // undefined rather than ''.
      return { description: joinTexts([order.location_from?.trim(), order.location_to?.trim()], ' - ') || undefined };
    default:
      return {};
  }
}

/** The brief card, for orders that are bound to an expense. */
export function getOrderItemDisplayProps(
  order: ThirdPartyOrderRecord,
  logos: Maybe<OrderSourceLogoTable>,
): OrderCardProps {
  // The two halves share no keys today: the base leaves description and descArray to the brief
  // details.
  return { ...getCardBase(order, logos), ...getBriefDetails(order) };
}

/** The detailed card of the order lists, laid over the order's own fields. */
export function getOrderItemDisplayPropsNew(
  order: ThirdPartyOrderRecord,
  logos: Maybe<OrderSourceLogoTable>,
  mode: OrderCardMode = 'common',
): ThirdPartyOrderRecord & OrderCardProps {
  // Later spreads win, so the card's values replace order fields of the same name. A key that the
  // base sets to undefined, such as logo, replaces the order's value too. Fields with other names,
  // such as order_date beside orderDate, stay readable for the caller.
  return { ...order, ...getCardBase(order, logos), ...getOrderDetails(order, mode) };
}
