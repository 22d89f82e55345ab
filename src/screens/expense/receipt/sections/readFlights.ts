/*
 * Turns the flights of a receipt, of whatever shape they arrive in, into rows of ready text.
 * Cities and classes are stored as codes, so their labels are looked up in the display texts under
 * a key made of column type and code.
 */
import type { DisplayTexts } from '@contract/columns';
import { getDisplayKey } from '@/common/columns/keys';
import { formatFiscalDatetime } from '@/common/dates';
import { joinTexts } from '@/common/format';
import { asRecords, asText } from '@/common/json';

export const FLIGHT_CLASS = { column_type: 'lov:Flight Class', lov_name: 'Flight Class' };

const UNKNOWN_PLACE = 'xxxx';
const UNKNOWN_TIME = '----/--/--';

export interface FlightRow {
  number: string;
  route: string;
  details: string;
}

/**
 * Each end takes the city's label, else the airport as text, else the placeholder: a flight that
 * has nothing but an airport PEK to start from reads "PEK - xxxx".
 */
export function routeOf(flight: Record<string, unknown>, texts: DisplayTexts): string {
  const place = (city: string, airport: string) =>
    texts[getDisplayKey('city', flight[city])] || asText(flight[airport]) || UNKNOWN_PLACE;
  return `${place('destination_city', 'destination_airport')} - ${place('destination_city_to', 'destination_airport_to')}`;
}

export function readFlights(flights: unknown, texts: DisplayTexts): FlightRow[] {
  return asRecords(flights).map((flight, index) => {
    const details = [
      formatFiscalDatetime(flight['start_datetime']) || UNKNOWN_TIME,
      asText(flight['flight_number']),
      texts[getDisplayKey(FLIGHT_CLASS.column_type, flight['flight_class'])],
    ];
    // The number is the position counted from 1; the flight's own number stands among the details.
    return { number: String(index + 1), route: routeOf(flight, texts), details: joinTexts(details, '  ') };
  });
}
