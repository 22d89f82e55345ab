/*
 * Checks on plain line objects which columns get an information mark, which class codes a line
 * allows and how a price standard is worded. The `flight` line keeps its seats in a JSON text, so
 * the cases that use it also cover the parsing.
 */
import { expect, it } from 'vitest';
import { column } from '@/common/testSupport';
import { hasExtraInfo, readAllowedClasses, readPriceStandard } from './readStandards';

const flight = { internal_type: 'flight', standard_id: 1, standard_obj: { detail: '[{"seat":["C","Y"]}]' } };

it('marks long hints, and the columns that a standard speaks of', () => {
  const hinted = (length: number) => hasExtraInfo({}, column('comments', 'text', { hint: 'x'.repeat(length) }));
  // The limit itself is still short enough: 36 characters give no mark, 37 do.
  expect([hinted(36), hinted(37)]).toEqual([false, true]);
  expect(['price', 'flight_class', 'comments'].map((name) => hasExtraInfo(flight, column(name)))).toEqual([
    true,
    true,
    false,
  ]);
});

it("prefers the line's own classes to those of the standard", () => {
  expect(readAllowedClasses({ ...flight, standard_flight_class: ['F'] }, 'flight_class')).toEqual(['F']);
  // An empty list of the line's own counts as none, so the standard's seats apply.
  expect(readAllowedClasses({ ...flight, standard_flight_class: [] }, 'flight_class')).toEqual(['C', 'Y']);
  expect(readAllowedClasses(flight, 'train_class')).toEqual([]);
});

it('names one amount of a price standard, then its descriptions', () => {
  const standard_obj = { standard: 900, currency_code: 'USD', description: ['Per night'], log_info: 'Beijing' };
  const [heading, ...lines] = readPriceStandard({
    standard_id: 1,
    standard_obj,
    standard_price: 1500,
    standard_currency: 'CNY',
  });
  expect([heading, lines]).toEqual([expect.stringMatching(/ \(Beijing\): $/), ['1,500.00 CNY', 'Per night']]);
  // Without a price on the line, the standard's own 900 USD is named.
  expect(readPriceStandard({ standard_id: 1, standard_obj })[1]).toBe('900.00 USD');
});
