import type { EpochMs, Flag } from '../base';

/** An entry of the home page's grid of applications. */
export interface Application {
  key_value?: string;
  title?: string;
  /** Stands under the picture; `title` heads what a press opens. */
  name?: string;
  logo?: string;
  icon?: string;
  /** Takes the place of `icon` among the favourites and in search hits. */
  attachment_url?: string;
  tint_color?: string | null;
  background_color?: string | null;
  category?: string;
  type_code?: string;
  sequence_num?: number;
  enabled?: Flag;
  staff_flag?: Flag;
  resource_id?: number | string;
  type_id?: number | string;
  url?: string;
  destination?: string;
  source?: string;
  plat?: string;
  [member: string]: unknown;
}

export interface Banner {
  attachment_url?: string;
  logo?: string;
  /** "URL-auth" when the page needs to know who is signed in. */
  type?: string;
  url?: string;
}

export interface Bulletin {
  id: number;
  title?: string;
  url?: string;
  last_update_date?: EpochMs;
}

export interface HomeList {
  list?: Application[];
  user?: { company?: { banner?: Banner[] | null } };
  company_bulletin?: Bulletin[] | null;
  /** The counters of unused expenses, waiting approvals and own documents to finish. */
  expense?: number;
  approve?: number;
  todo?: number;
  [member: string]: unknown;
}

export interface ApplicationGroup {
  title?: string;
  list?: Application[];
}

export interface ApplicationList {
  myApps?: Application[] | null;
  allApps?: ApplicationGroup[] | null;
}

export interface CompanyNotice {
  notice_id: number;
  title?: string;
  notice_content?: string;
  agree_flag?: Flag;
}

export interface PasswordExpiration {
  expiredOn?: EpochMs | null;
  remindOn?: EpochMs | null;
}

export interface AiHelperConfig {
  ai_helper_url?: string;
  custom_icon_attachment_url?: string;
  [member: string]: unknown;
}

/** An outside service that tells the type of an attachment. */
export interface AttachmentTypingService {
  id: number | string;
  url?: string;
  token?: string;
}

/** Display texts by group and code. */
export type ServerTranslations = Record<string, Record<string, string>>;

/** A flight, train, taxi, meal or hotel. Each kind fills its own members. */
export interface ItineraryBooking {
  order_id?: number | string;
  order_status?: number | string;
  dep_date_time?: EpochMs | string;
  arr_date_time?: EpochMs | string;
  check_in_date?: EpochMs | string;
  check_out_date?: EpochMs | string;
  flight_duration_seconds?: number;
  travel_duration_seconds?: number;
  taxi_duration_seconds?: number;
  mileage?: number;
  nights?: number;
  rooms?: number;
  dep_city_name?: string;
  arr_city_name?: string;
  air_company?: string;
  flight_no?: string;
  dep_airport?: string;
  dep_term?: string;
  arr_airport?: string;
  arr_term?: string;
  train_no?: string;
  train_class_name?: string;
  seat_no?: string;
  dep_station_name?: string;
  arr_station_name?: string;
  car_type?: number | string;
  location_from?: string;
  location_to?: string;
  hotel_name?: string;
  hotel_address?: string;
  city_name?: string;
  room_type?: string;
  meal_type?: string;
  merchant_name?: string;
  merchant_address?: string;
  [member: string]: unknown;
}

export type ItineraryDay = { date: EpochMs } & Partial<
  Record<`${'flight' | 'train' | 'taxi' | 'meal' | 'hotel'}_itineraries`, ItineraryBooking[]>
>;
