/** Alice's orders on the booking platforms. */
import type { ThirdPartyOrderRecord } from '@contract/orders';
import { COMPANY_CURRENCY } from '../company/organisation';
import { USER } from '../company/people';
import { inTurn, times } from '../lists';
import type { Held, State } from '../state';
import { DAY, daysAgo, fiscalDay, HOUR } from '../values';
import type { Situations } from './situation';
import { as, putOnHomePage } from './stage';

const [SHANGHAI, BEIJING] = [{ city_code: 'Shanghai' }, { city_code: 'Beijing' }];

function kindsOfOrder(day: number): ThirdPartyOrderRecord[] {
  const journey = (source_type: string, leg: object) => {
    const legs = [
      { dep_city_name: 'Shanghai', arr_city_name: 'Beijing', dep_date_time: `${fiscalDay(day)} 09:00`, ...leg },
    ];
    return { source: 'travel_desk', source_type, trip: legs, trips: legs };
  };
  const ride = { location_from: 'Capital Airport T3', location_to: '18 River Road' };
  return [
    journey('flight', {
      air_company: 'Demo Air ',
      flight_no: 'HB1502',
      dep_airport: 'Hongqiao',
      arr_airport: 'Capital',
    }),
    {
      source: 'travel_desk',
      source_type: 'hotel',
      hotel_name: 'Riverside Hotel',
      hotel_address: '18 River Road',
      end_date: day + 2 * DAY,
      hotel_nights: 2,
      hotel_rooms: 1,
    },
    {
      ...ride,
      source: 'city_go',
      source_type: 'taxi',
      taxi_location_from: ride.location_from,
      taxi_location_to: ride.location_to,
      mileage: 28.5,
      transfer_person_pay_flag: 'Y',
    },
    journey('train', {
      train_no: 'G17',
      train_class_name: 'Second Class',
      dep_station_name: 'Hongqiao',
      arr_station_name: 'Beijing South',
    }),
    {
      source: 'city_go',
      source_type: 'meal',
      meal_restaurant_name: 'Lotus Garden',
      meal_restaurant_address: '5 Old Town Lane',
      meal_scene_name: 'Business trip',
    },
    { source: 'city_go', source_type: 'bus' },
  ];
}

/** The kinds take turns, and each order is a day older than the one before. */
function order(state: State, amount: number, more: Partial<Held<ThirdPartyOrderRecord>> = {}): void {
  const index = state.evidence.orders.length;
  const day = daysAgo(index);
  state.evidence.orders.push({
    ...inTurn(kindsOfOrder(day), index),
    user_id: USER.alice,
    order_id: `OR${50_001 + index}`,
    order_status: 2,
    order_date: day - DAY,
    start_date: day + 9 * HOUR,
    destination_city_vo: SHANGHAI,
    destination_city_to_vo: BEIJING,
    passengers: ['Alice Chen'],
    amount,
    currency: COMPANY_CURRENCY,
    ...more,
  });
}

export function orderSome(state: State): void {
  for (const amount of [1260, 1166, 86.5]) order(state, amount);
  for (const repayment_status of [1, 2, 3]) {
    const numbers = { request_num: `TRQ0${repayment_status}`, claim_num: `TRV0${repayment_status}` };
    order(state, 120 * repayment_status, {
      ...numbers,
      repayment_status,
      passing_cities_vo: [{ city_code: 'Nanjing' }],
    });
  }
}

export const orderMany = (state: State, count: number) =>
  times(count, (index) => order(state, 310 + 7.5 * index, { order_status: index % 8 }));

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
  thousandsOfOrders: {
    description: 'Two thousand orders',
    user: 'alice',
    arrange: (state) => withOrders(state, 1997),
  },
};
