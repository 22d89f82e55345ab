/*
 * Checks how the columns of a receipt follow from its type, its scene and its expense, and how
 * values get in and out of them. Each test builds a view with testView and calls the read
 * functions directly, so nothing is rendered. Where a test names no type, the blank draft's '99'
 * applies. The last test covers the texts of the flight section.
 */
import { expect, test } from 'vitest';
import { testView } from '../editor/testView';
import { readFlights } from '../sections/readFlights';
import { generateColumns, named, nameOf, readLayout } from './readColumns';
import { readInitialValues, withValue } from './values';

test('flights come last but for the credit-note box and the line items, and lists get their names', () => {
  // The type lists flight_detail before seat, so this order shows that the flights were moved. The
  // credit-note box and the line items aren't in its configuration at all.
  const columns = generateColumns(testView({ invoice_type: '66' }));
  expect(columns.map(nameOf)).toEqual(['seat', 'flight_detail', 'red_letter_flag', 'Items']);
  expect(columns[0]?.column_type).toBe('lov:Seats');
});

test('a blockchain invoice is an ordinary receipt until the server is known to verify it', () => {
  // The third argument holds the codes known to be verified. With '98' among them, the configured
  // amount gives way to the fixed columns of an invoice.
  const names = (verified: string[]) => generateColumns(testView({ invoice_type: '98' }, {}, verified)).map(nameOf);
  expect(names([])).toEqual(['amount', 'red_letter_flag']);
  expect(names(['98'])).toEqual(['region', 'Code', 'No', 'seller_tax_code', 'VCode']);
});

test('only the columns of the chosen scene are drawn, under it', () => {
  // The scene 'stay' lists nights and hotel, so guests, which type '99' also has, appears in
  // neither part.
  const { main, nested } = readLayout(testView({ receipt_obj: { consume_scene: 'stay' } }));
  expect(main.map(nameOf).join()).toBe(
    'amount,currency,red_letter_flag,tax_amount,invoice_num,shop_name,consume_scene',
  );
  expect(nested.map(nameOf)).toEqual(['nights', 'hotel']);
});

test('the expense, not the receipt, says whether it is a credit note', () => {
  // Accumulation type 2 has the factor -1, so the flag becomes 'Y' over the receipt's own 'N'. The
  // scene is filled in as 'other' although the receipt names none.
  const params = { receipt: { amount: 5, red_letter_flag: 'N' }, expenses: { accumulation_type_id: 2 } };
  expect(readInitialValues(testView({}, params))).toEqual({ amount: 5, red_letter_flag: 'Y', consume_scene: 'other' });
});

test('a credit note shows its box under every type, ticked or not', () => {
  const shows = (red_letter_flag?: string, accumulation_type_id = 1) => {
    const view = testView(
      { invoice_type: '21', receipt_obj: { red_letter_flag } },
      { expenses: { accumulation_type_id } },
    );
    return generateColumns(view).some(named('red_letter_flag'));
  };
  // The box goes away just for 'N' on an ordinary expense. Under accumulation type 2 it stays when
  // unticked, so that it can be ticked again.
  expect([shows('N'), shows('Y'), shows(undefined, 2), shows('N', 2)]).toEqual([false, true, true, true]);
});

test('the invoice date is the day that was picked, from its first millisecond to its last', () => {
  // In UTC the first of these moments is still 4 March, 16:00, so taking the day in UTC would give
  // 20240304. The date lands in invoice_input because '01' is a standard type.
  for (const time of ['2024-03-05T00:00:00.000+08:00', '2024-03-05T23:59:59.999+08:00']) {
    const change = withValue(testView({ invoice_type: '01' }), 'Date', Date.parse(time));
    expect(change).toEqual({ invoice_input: { Date: '20240305' } });
  }
});

test('a flight falls back from city to airport to a placeholder', () => {
  // City 1 has a text and wins over the airport PEK, while the other end has no city and shows
  // SHA. The empty second flight gets placeholders but keeps its number.
  const known = { destination_city: 1, destination_airport: 'PEK', destination_airport_to: 'SHA', flight_number: 'X1' };
  expect(
    readFlights([{ ...known, start_datetime: Date.parse('2024-03-05T08:30+08:00') }, {}], { 'city-|-1': 'Beijing' }),
  ).toEqual([
    { number: '1', route: 'Beijing - SHA', details: '2024-03-05 08:30  X1' },
    { number: '2', route: 'xxxx - xxxx', details: '----/--/--' },
  ]);
});
