/*
 * Invents a three-day journey from Shanghai to Beijing and back, with times counted from a given
 * first day. `tripToBeijing` returns the bookings as separate orders, and `upcomingTrip` spreads
 * these over dated days, starting tomorrow. Because everything hangs on `firstDay`, flight, ride,
 * hotel and train stay in step when the trip is moved.
 */
import type { ItineraryDay } from '@contract/api/home';
import type { Say } from '../language';
import { DAY, daysAgo, fiscalDay, HOUR } from '../values';

/** What has been booked for three days in Beijing. The home page and the orders both tell of it. */
export function tripToBeijing(say: Say, firstDay: number) {
  const [shanghai, beijing] = [say('Shanghai', '上海'), say('Beijing', '北京')];
  // Two days after the first, which makes three days and agrees with the hotel's two nights. A
  // longer stay needs `nights` changed as well.
  const lastDay = firstDay + 2 * DAY;
  // Derives the arrival from the departure, so the two cannot drift apart. The flight leaves 9
  // hours into the first day and takes 2.25, landing at 11.25; the ride begins at 12.
  const leg = (departure: number, hours: number, from: string, to: string) => ({
    order_status: 2,
    dep_date_time: departure,
    arr_date_time: departure + hours * HOUR,
    dep_city_name: from,
    arr_city_name: to,
  });
  // Times are in milliseconds but durations are given in seconds: 2.25 hours become 8100. The
  // hours must match those passed to `leg` for the same booking.
  const seconds = (hours: number) => (hours * HOUR) / 1000;
  return {
    firstDay,
    flight: {
      ...leg(firstDay + 9 * HOUR, 2.25, shanghai, beijing),
      order_id: 'F1',
      air_company: say('Demo Air', '示例航空'),
      flight_no: 'HB1502',
      dep_airport: say('Hongqiao ', '虹桥'),
      dep_term: 'T2',
      arr_airport: say('Capital ', '首都'),
      arr_term: 'T3',
      flight_duration_seconds: seconds(2.25),
    },
    ride: {
      ...leg(firstDay + 12 * HOUR, 0.75, beijing, beijing),
      order_id: 'C1',
      car_type: 2,
      location_from: say('Capital Airport T3', '首都机场 T3'),
      location_to: say('18 River Road', '江畔路 18 号'),
      mileage: 28.5,
      taxi_duration_seconds: seconds(0.75),
    },
    meal: {
      order_id: 'M1',
      order_status: 2,
      merchant_name: say('Lotus Garden', '荷园餐厅'),
      city_name: beijing,
    },
    hotel: {
      order_id: 'H1',
      order_status: 2,
      hotel_name: say('Riverside Hotel', '江畔酒店'),
      city_name: beijing,
      room_type: say('Double room', '大床房'),
      meal_type: say('with breakfast', '含早'),
      check_in_date: fiscalDay(firstDay),
      check_out_date: fiscalDay(lastDay),
      nights: 2,
      rooms: 1,
    },
    train: {
      ...leg(lastDay + 14 * HOUR, 4.5, beijing, shanghai),
      order_id: 'T1',
      train_no: 'G17',
      train_class_name: say('Second Class', '二等座'),
      dep_station_name: say('Beijing South', '北京南'),
      arr_station_name: say('Shanghai Hongqiao', '上海虹桥'),
      seat_no: '06-12F',
      travel_duration_seconds: seconds(4.5),
    },
  };
}

/**
 * A negative count of days ago lies in the future.
 */
export const tomorrow = () => daysAgo(-1);

export function upcomingTrip(say: Say): ItineraryDay[] {
  const { firstDay, flight, ride, meal, hotel, train } = tripToBeijing(say, tomorrow());
  // Dates each day by its middle, 12 hours after its start, counting days from 0.
  const noonOf = (day: number) => firstDay + day * DAY + 12 * HOUR;
  // A copy with its own order id, so that the second day's meal is not taken for the first.
  const secondMeal = { ...meal, order_id: 'M2', merchant_name: say('Old Town Noodles', '老城面馆') };
  return [
    {
      date: noonOf(0),
      flight_itineraries: [flight],
      taxi_itineraries: [ride],
      meal_itineraries: [meal],
      hotel_itineraries: [hotel],
    },
    { date: noonOf(1), meal_itineraries: [secondMeal] },
    { date: noonOf(2), train_itineraries: [train] },
  ];
}
