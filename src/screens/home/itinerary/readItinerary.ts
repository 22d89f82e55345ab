import dayjs from 'dayjs';
import type { ItineraryBooking, ItineraryDay } from '@contract/api/home';
import { FISCAL_DATE_OFFSET, formatFiscalDate, formatFiscalTime, formatTimestamp } from '@/common/dates';
import { joinWords } from '@/common/format';
import { asNumber, asRecords, asText } from '@/common/json';
import { sortedBy } from '@/common/lists';
import { findText, t } from '@/i18n';

const RIDES = ['flight', 'train', 'taxi'] as const;
const STAYS = ['meal', 'hotel'] as const;
/** The short selection ends with the day that brings it to this many bookings. */
const ENOUGH_BOOKINGS = 5;

export type BookingKind = (typeof RIDES)[number] | (typeof STAYS)[number];

export interface Booking {
  type: BookingKind;
  item: ItineraryBooking;
}

const NAMES_ITS_ZONE = /(z|[+-]\d\d:?\d\d)$/i;

/** A time that the server sent as a number or as a text, which is in the zone of the dates unless it names another. */
function timeOf(value: unknown): number {
  const text = asText(value);
  const offset = NAMES_ITS_ZONE.test(text) ? 0 : FISCAL_DATE_OFFSET;
  return asNumber(value) ?? (dayjs.utc(text).valueOf() - offset || 0);
}

export function bookingsOf(day: ItineraryDay): Booking[] {
  const ofKind = (type: BookingKind) => asRecords(day[`${type}_itineraries`]).map((item) => ({ type, item }));
  return [
    ...RIDES.flatMap((type) => sortedBy(ofKind(type), ({ item }) => timeOf(item.dep_date_time))),
    ...STAYS.flatMap(ofKind),
  ];
}

export function shortSelection(days: readonly ItineraryDay[]): ItineraryDay[] {
  const taken = [];
  let bookings = 0;
  for (const day of days) {
    if (bookings >= ENOUGH_BOOKINGS) break;
    taken.push(day);
    bookings += bookingsOf(day).length;
  }
  return taken;
}

/** Names the date that the heading shows, a document day, as seen from the phone's own today. */
export function dayLabel(date: number, now = Date.now()): string {
  const day = dayjs(formatFiscalDate(date));
  if (day.isSame(now, 'day')) return t('Day.today');
  if (day.isSame(dayjs(now).add(1, 'day'), 'day')) return t('Day.tomorrow');
  return findText(`Week.${day.day()}`) ?? '';
}

/** The times of a ride, on the clock of the date above them. `days` comes from its duration, whatever the two dates are. */
export function readRideTimes({ dep_date_time, arr_date_time }: ItineraryBooking, seconds: unknown) {
  const { days, hours, minutes } = formatTimestamp((asNumber(seconds) ?? 0) * 1000);
  const allHours = days * 24 + hours;
  const hoursPart = allHours > 0 ? [allHours, t('itinerary.suffix.hours')] : [];
  const minutesPart = minutes > 0 || allHours === 0 ? [minutes, t('itinerary.suffix.minutes')] : [];
  return {
    start: formatFiscalTime(timeOf(dep_date_time)),
    end: formatFiscalTime(timeOf(arr_date_time)),
    duration: joinWords(...hoursPart, ...minutesPart),
    days,
  };
}

export function bookingTitle({ type, item }: Booking): string {
  switch (type) {
    case 'flight':
      return `${asText(item.air_company)}  ${asText(item.flight_no)}`;
    case 'train':
      return item.train_no ? [item.train_no, item.train_class_name].filter(Boolean).join('  ') : '';
    case 'taxi':
      return findText(`itinerary.carType.type_${asText(item.car_type)}`) ?? '';
    default:
      return '';
  }
}
