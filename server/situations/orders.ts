/** Alice's orders on the booking platforms. */
import type { ThirdPartyOrderRecord } from '@contract/orders';
import { minuteText } from '@engines/document/days';
import { COMPANY_CURRENCY } from '../company/organisation';
import { nameOf, USER } from '../company/people';
import { tomorrow, tripToBeijing } from '../company/tripToBeijing';
import type { Say } from '../language';
import { bilingual } from '../language';
import { inTurn, times } from '../lists';
import type { State } from '../state';
import { DAY, HOUR } from '../values';
import type { Situations } from './situation';
import { as, putOnHomePage } from './stage';

/**
 * Must equal the length of the list that kindsOfOrder returns, since order uses it to tell when a
 * round of kinds is complete and the trip moves back a week.
 */
const KINDS = 6;
const WEEK = 7 * DAY;

/**
 * Builds one order of each kind around a single Beijing trip starting on firstDay. The position in
 * the list decides which kind an order gets, so reordering the entries changes which kinds belong
 * to the coming trip.
 */
function kindsOfOrder(say: Say, firstDay: number): ThirdPartyOrderRecord[] {
  const { flight, hotel, ride, train, meal } = tripToBeijing(say, firstDay);
  const between = (from: string, to: string) => ({
    destination_city_vo: { city_code: from },
    destination_city_to_vo: { city_code: to },
  });
  // The leg is copied before its departure becomes text, so start_date can still take the original
  // value. Both trip and trips hold the same array.
  const journey = (source_type: string, leg: typeof flight | typeof train) => {
    const legs = [{ ...leg, dep_date_time: minuteText(leg.dep_date_time) }];
    const cities = between(leg.dep_city_name, leg.arr_city_name);
    return {
      ...cities,
      passing_cities_vo: [{ city_code: say('Nanjing', '南京') }],
      source: 'travel_desk',
      source_type,
      start_date: leg.dep_date_time,
      trip: legs,
      trips: legs,
    };
  };
  // A stay, a ride and a meal do not leave the city, so Beijing is both origin and destination.
  const inBeijing = between(hotel.city_name, hotel.city_name);
  return [
    journey('flight', flight),
    {
      ...inBeijing,
      source: 'travel_desk',
      source_type: 'hotel',
      hotel_name: hotel.hotel_name,
      hotel_address: ride.location_to,
      start_date: firstDay,
      end_date: firstDay + hotel.nights * DAY,
      hotel_nights: hotel.nights,
      hotel_rooms: hotel.rooms,
    },
    {
      ...inBeijing,
      source: 'city_go',
      source_type: 'taxi',
      start_date: ride.dep_date_time,
      location_from: ride.location_from,
      location_to: ride.location_to,
      taxi_location_from: ride.location_from,
      taxi_location_to: ride.location_to,
      mileage: ride.mileage,
      transfer_person_pay_flag: 'Y',
    },
    journey('train', train),
    {
      ...inBeijing,
      source: 'city_go',
      source_type: 'meal',
      start_date: firstDay + 18 * HOUR,
      meal_restaurant_name: meal.merchant_name,
      meal_restaurant_address: say('5 Old Town Lane', '老城巷 5 号'),
      meal_scene_name: say('Business trip', '出差'),
    },
    { source: 'city_go', source_type: 'bus', start_date: firstDay },
  ];
}

/** The kinds take turns. The first three are of the coming trip, and there was one like it every week before. */
function order(state: State, amount: number, more: ThirdPartyOrderRecord = {}): void {
  const { orders } = state.evidence;
  const index = orders.length;
  // Indexes 0 to 2 give zero weeks back, 3 to 8 give one, and 9 to 14 give two. For index 9, (9 -
  // 2) / 6 rounds up to 2, so that trip starts a fortnight before the coming one.
  const firstDay = tomorrow() - WEEK * Math.ceil((index - 2) / KINDS);
  // The index is the number of orders already stored, so id, kind and date all follow from the
  // order of calls. The extra fields are spread last and replace defaults such as order_status 2.
  const record = bilingual((say, language): ThirdPartyOrderRecord => ({
    ...inTurn(kindsOfOrder(say, firstDay), index),
    order_id: `OR${50_001 + index}`,
    order_status: 2,
    order_date: firstDay - WEEK,
    passengers: [nameOf(USER.alice, language) ?? ''],
    amount,
    currency: COMPANY_CURRENCY,
    ...more,
  }));
  orders.push({ ...record, user_id: USER.alice });
}

export function orderSome(state: State): void {
  // On an empty list these three become the flight, the hotel and the taxi of the coming trip. The
  // amounts equal those of the flight, hotel and taxi expenses in fillPool.
  for (const amount of [1260, 1166, 86.5]) order(state, amount);
  for (const repayment_status of [1, 2, 3]) {
    const numbers = { request_num: `TRQ0${repayment_status}`, claim_num: `TRV0${repayment_status}` };
    // Gives 120, 240 and 360, with request and claim numbers ending in the same digit as the
    // repayment status.
    order(state, 120 * repayment_status, { ...numbers, repayment_status });
  }
}

/**
 * The status runs through 0 to 7 and starts again, so 42 orders meet each of them at least five
 * times. Amounts rise from 310 to 617.5.
 */
export const orderMany = (state: State, count: number) =>
  times(count, (index) => order(state, 310 + 7.5 * index, { order_status: index % 8 }));

/**
 * orderSome goes first so that its amounts land on indexes 0 to 2. With a count of 42 the total is
 * 48: three repayment orders and forty-five others.
 */
function withOrders(state: State, count: number): void {
  putOnHomePage(as(state, 'alice'), 'ORDER_LIST-all', 'ORDER_LIST_REPAYMENT-all');
  orderSome(state);
  orderMany(state, count);
}

export const orderSituations: Situations = {
  orders: {
    description: 'Forty-five orders of every kind and status, and three repayment orders',
    user: 'alice',
    arrange: (state) => withOrders(state, 42),
  },
};
