/** What was booked on a partner platform. Times are epoch milliseconds; flags are "Y" or "N". */

export type OrderSourceType = 'flight' | 'train' | 'hotel' | 'taxi' | 'meal';

export interface OrderCity {
  /** Despite its name, the text shown for the city. */
  city_code?: string;
}

export interface OrderLeg {
  dep_date_time?: string;
  dep_city_name?: string;
  arr_city_name?: string;
  air_company?: string;
  flight_no?: string;
  dep_airport?: string;
  arr_airport?: string;
  train_no?: string;
  train_class_name?: string;
  dep_station_name?: string;
  arr_station_name?: string;
}

/** An order from an outside travel or booking platform. */
export interface ThirdPartyOrderRecord {
  order_id?: string;
  /** The platform's code. */
  source?: string;
  /** An `OrderSourceType`, unless the platform sells something the client doesn't know. */
  source_type?: string;
  order_status?: number;
  order_date?: number;
  amount?: number;
  currency?: string;
  transfer_person_pay_flag?: string;
  passengers?: string[];
  /** The legs, in the replies that feed the older card. */
  trip?: OrderLeg[];
  trips?: OrderLeg[];
  hotel_name?: string;
  hotel_address?: string;
  hotel_nights?: number;
  hotel_rooms?: number;
  start_date?: number;
  end_date?: number;
  destination_city?: number;
  destination_city_to?: number;
  destination_city_vo?: OrderCity;
  destination_city_to_vo?: OrderCity;
  passing_cities_vo?: OrderCity[];
  location_from?: string;
  location_to?: string;
  taxi_location_from?: string;
  taxi_location_to?: string;
  /** Kilometres. */
  mileage?: number;
  meal_restaurant_name?: string;
  meal_restaurant_address?: string;
  meal_scene_name?: string;
  /** 1 outstanding, 2 repaid, 3 no need to repay. */
  repayment_status?: number;
  [field: string]: unknown;
}

export interface OrderPlatform {
  source: string;
  title?: string;
}

export interface OrderKind {
  source_type: string;
  title?: string;
}

/** Name and logo of a booking platform, by platform code and then by source type. */
export type OrderSourceLogoTable = Record<string, Record<string, { name?: string; logo?: string }>>;
