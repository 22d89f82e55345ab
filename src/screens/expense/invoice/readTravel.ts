/** What an invoice says of journeys: passengers, flight segments and rides. */
import type { DisplayTexts } from '@contract/columns';
import type { ReceiptRecord } from '@contract/expense';
import { formatFiscalDatetime } from '@/common/dates';
import { joinTexts } from '@/common/format';
import { asNumbers, asRecords, asText } from '@/common/json';
import { routeOf, type FlightRow } from '../receipt/sections/readFlights';
import { detailOf, rowsOf } from './readRows';

export interface Passage {
  journey: string;
  passenger: string;
  route: string;
}

/**
 * One passage for each entry of the detail, in their order. Fields go through asText, so the joins
 * below work on texts whatever the entry holds.
 */
export function readPassages(receipt: ReceiptRecord): Passage[] {
  return asRecords(detailOf(receipt)['PassengerTransportationDetail']).map((entry) => {
    const text = (name: string) => asText(entry[name]);
    // The && leaves an empty text when there is no card number, so that no empty brackets follow
    // the name.
    return {
      journey: joinTexts([text('travelDate'), text('transportType')], '  '),
      passenger: text('passengerName') + (text('idCardNumber') && `(${text('idCardNumber')})`),
      route: joinTexts([text('departureLocation'), text('arrivalLocation')], ' - '),
    };
  });
}

/**
 * The order here is the order of the facts in a segment's details.
 */
const SEGMENT_MEMBERS = [
  'carrier_date',
  'departure_time',
  'carrier',
  'flight_number',
  'seating_class',
  'ticket_category',
  'ticket_validity_date',
  'expiration_date',
];

export function readSegments(receipt: ReceiptRecord, texts: DisplayTexts): FlightRow[] {
  return asRecords(detailOf(receipt)['flight_detail']).map((segment) => {
    // The members are turned to text first, because rowsOf drops what isn't text and a number
    // would otherwise vanish from the details.
    const members = Object.fromEntries(SEGMENT_MEMBERS.map((name) => [name, asText(segment[name])]));
    // rowsOf is used for its titles and for skipping empty members. Each remaining row becomes
    // "title: value".
    const facts = rowsOf('FlightDetail', members).map(({ title, value }) => `${title}: ${value}`);
    return { number: asText(segment['segment_number']), route: routeOf(segment, texts), details: facts.join(', ') };
  });
}

export interface Trips {
  count: number;
  period: string;
}

export function readTrips(receipt: ReceiptRecord): Trips {
  const trips = asRecords(receipt.trips);
  // Picks one time out of all trips: the earliest start with Math.min, or the latest end with
  // Math.max.
  function outermost(name: string, pick: (...times: number[]) => number): string {
    // Zeros must go before the pick: of the starts 0, 200 and 100, Math.min would take 0 rather
    // than 100. The length is checked afterwards because Math.min of nothing is Infinity.
    const times = asNumbers(trips.map((trip) => trip[name])).filter(Boolean);
    return times.length > 0 ? formatFiscalDatetime(pick(...times)) : '';
  }
  const start = outermost('start_datetime', Math.min);
  // Trips without times still count. Without a start, the period is the end alone, with no dashes
  // before it.
  return { count: trips.length, period: (start && `${start} -- `) + outermost('end_datetime', Math.max) };
}
