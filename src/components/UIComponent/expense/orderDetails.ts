/**
 * The rows and lines of the detailed order card, for each kind of order. Its times are on the clock of the order's date,
 * of the legs' own times and of the filter, wherever the phone is.
 */
import type { OrderLeg, ThirdPartyOrderRecord as Order } from '@contract/orders';
import { formatFiscalDate, formatFiscalDatetime } from '@/common/dates';
import { joinTexts, joinWords } from '@/common/format';
import { asRecords } from '@/common/json';
import { findText, t } from '@/i18n';
import { prefixed } from './receipts';

export type OrderCardMode = 'common' | 'repayment';

export interface OrderMainInfo {
  /** The bold line; the status chip stands beside the first row's. */
  main?: string;
  sub?: string;
  /** Small lines. */
  second?: string[];
}

export interface OrderDetails {
  mainInfoArray?: OrderMainInfo[];
  /** One grey line each. */
  descArray?: string[];
}

/**
 * Stands in for a missing end of a route, so that the other end still reads as a start or a
 * destination.
 */
const UNKNOWN_PLACE = '--/--';

/**
 * With no start and "Airport" as the end this gives "--/-- to Airport". An empty text counts as
 * missing, hence || and not ??.
 */
function fromTo(from: string | undefined, to: string | undefined): string {
  return `${from || UNKNOWN_PLACE} ${t('OrderMain.suffix.to')} ${to || UNKNOWN_PLACE}`;
}

/**
 * Returns '' for a missing time, so the word for departure never stands alone.
 */
function departure(time: string | undefined): string {
  return time ? `${time} ${t('OrderMain.suffix.departure')}` : '';
}

function hotelDetails(order: Order): OrderDetails {
  // If one of the two dates is missing, the other stands without the word between them.
  const stay = joinTexts(
    [formatFiscalDate(order.start_date), formatFiscalDate(order.end_date)],
    ` ${t('OrderMain.suffix.to')} `,
  );
  // Zero or missing nights give '', so the text never speaks of 0 nights; the rooms below work the
  // same way.
  const nights = order.hotel_nights ? joinWords(order.hotel_nights, t('OrderMain.suffix.nights')) : '';
  const rooms = order.hotel_rooms ? joinWords(order.hotel_rooms, t('OrderMain.suffix.rooms')) : '';
  // The address line is left out when there is none, so the stay line may come first or second.
  return {
    mainInfoArray: [{ main: order.hotel_name, sub: order.destination_city_to_vo?.city_code ?? '' }],
    descArray: [...(order.hotel_address ? [order.hotel_address] : []), `${stay}  ${joinWords(nights, rooms)}`],
  };
}

function flightLine(leg: OrderLeg): string {
  return `${leg.flight_no ?? ''} ${fromTo(leg.dep_airport, leg.arr_airport)}`;
}

function trainLine(leg: OrderLeg): string {
  return `${leg.train_no ?? ''} ${leg.train_class_name ?? ''} ${fromTo(leg.dep_station_name, leg.arr_station_name)}`;
}

/**
 * Each leg becomes a row of its own. Flights and trains differ only in the describe function that
 * is passed in. A leg without a departure time keeps an empty first entry in second, which leaves
 * its description at index 1.
 */
function journeyDetails(order: Order, describe: (leg: OrderLeg) => string): OrderDetails {
  return {
    mainInfoArray: asRecords(order.trips).map((leg) => ({
      main: joinTexts([leg.dep_city_name, leg.arr_city_name], ' - '),
      second: [departure(leg.dep_date_time), describe(leg)],
    })),
  };
}

/**
 * Among repayments the whole journey is one row taken from the order's own cities, not from its
 * legs. The cities passed through share one line, separated by '|', and without any there is no
 * such line.
 */
function repaidJourneyDetails(order: Order): OrderDetails {
  const ends = joinTexts([order.destination_city_vo?.city_code, order.destination_city_to_vo?.city_code], ' - ');
  const passing = joinTexts(
    asRecords(order.passing_cities_vo).map((city) => city.city_code),
    '|',
  );
  return {
    mainInfoArray: [{ sub: ends }],
    descArray: passing ? [prefixed('OrderMain.prefix.passing_cities', passing)] : [],
  };
}

/**
 * When the two city ids are equal, as 1 and 1 in a ride within Xiamen, the destination's record
 * names both ends: "Xiamen - Xiamen". Two missing ids are equal as well and take the same path.
 */
function taxiDetails(order: Order): OrderDetails {
  // For a ride within one city the server expands only the destination.
  const start =
    order.destination_city === order.destination_city_to ? order.destination_city_to_vo : order.destination_city_vo;
  // Both ends are kept even when unknown, so the row always has two places.
  const cities = [start, order.destination_city_to_vo].map((city) => city?.city_code || UNKNOWN_PLACE);
  // The three lines keep fixed positions: departure, route, distance. A missing departure or
  // distance leaves '' in its place instead of moving the others.
  return {
    mainInfoArray: [{ main: cities.join(' - ') }],
    descArray: [
      departure(formatFiscalDatetime(order.start_date)),
      fromTo(order.taxi_location_from, order.taxi_location_to),
      order.mileage ? prefixed('OrderMain.prefix.taxi_distance', `${order.mileage}km`) : '',
    ],
  };
}

function repaidTaxiDetails(order: Order): OrderDetails {
  return { mainInfoArray: [{ sub: joinTexts([order.location_from, order.location_to], ' - ') }] };
}

function mealDetails(order: Order): OrderDetails {
  // An empty time or scene is filtered out below, while the address keeps the first line even when
  // it is ''.
  const occasion = [
    formatFiscalDatetime(order.start_date),
    prefixed('OrderMain.prefix.meal_scene', order.meal_scene_name),
  ];
  return {
    mainInfoArray: [{ main: order.meal_restaurant_name, sub: order.destination_city_to_vo?.city_code ?? '' }],
    descArray: [order.meal_restaurant_address ?? '', ...occasion.filter(Boolean)],
  };
}

/**
 * Hotels and meals look the same in both modes; the repayment flag changes only flights, trains
 * and taxis. An unknown kind gets no details.
 */
function detailsOfKind(order: Order, repayment: boolean): OrderDetails {
  switch (order.source_type) {
    case 'hotel':
      return hotelDetails(order);
    case 'flight':
      return repayment ? repaidJourneyDetails(order) : journeyDetails(order, flightLine);
    case 'train':
      return repayment ? repaidJourneyDetails(order) : journeyDetails(order, trainLine);
    case 'taxi':
      return repayment ? repaidTaxiDetails(order) : taxiDetails(order);
    case 'meal':
      return mealDetails(order);
    default:
      return {};
  }
}

export function getOrderDetails(order: Order, mode: OrderCardMode): OrderDetails {
  const repayment = mode === 'repayment';
  const details = detailsOfKind(order, repayment);
  // False outside repayment mode, and undefined when the status has no text; either way the
  // details are returned unchanged.
  const status = repayment && findText(`OrederRepaymentStatus.${order.repayment_status}`);
  if (!status) return details;
  // The status goes last, in a new array. A repaid taxi ride has no descArray to extend, so its
  // status becomes the only line: "Repayment status: repaid".
  return {
    ...details,
    descArray: [...(details.descArray ?? []), prefixed('OrderMain.prefix.repayment_status', status)],
  };
}
