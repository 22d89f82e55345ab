import type { DisplayTexts } from '@contract/columns';
import { getDisplayKey } from '@/common/columns/keys';
import { formatFiscalDatetime } from '@/common/dates';
import { joinTexts } from '@/common/format';
import { asRecords, asText } from '@/common/json';

export const FLIGHT_CLASS = { column_type: 'lov:Flight Class', lov_name: 'Flight Class' };

const UNKNOWN_PLACE = 'xxxx';
const UNKNOWN_TIME = '----/--/--';

export function readFlights(flights: unknown, texts: DisplayTexts): { route: string; details: string }[] {
  const place = (city: unknown, airport: unknown) =>
    texts[getDisplayKey('city', city)] || asText(airport) || UNKNOWN_PLACE;
  return asRecords(flights).map((flight) => {
    const from = place(flight['destination_city'], flight['destination_airport']);
    const to = place(flight['destination_city_to'], flight['destination_airport_to']);
    const details = [
      formatFiscalDatetime(flight['start_datetime']) || UNKNOWN_TIME,
      asText(flight['flight_number']),
      texts[getDisplayKey(FLIGHT_CLASS.column_type, flight['flight_class'])],
    ];
    return { route: `${from} - ${to}`, details: joinTexts(details, '  ') };
  });
}
