/*
 * Follows the date condition of an InvoiceFilter through several presses and checks which request
 * fields come out for the first and for later pages.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { getFormatStartDateTime, dateToString } from '@/common/dates';
import { InvoiceFilter } from './InvoiceFilter';

it('sends a date range as a midnight in UTC, and keeps later pages to the conditions of the first', () => {
  vi.setSystemTime(new Date(2024, 4, 10, 14));
  // Restores the real clock even when an expectation fails, so that other tests don't inherit the
  // fixed date.
  onTestFinished(() => void vi.useRealTimers());
  const filter = new InvoiceFilter();
  const [, , date] = filter.conditions;

  date?.pressOption('0');
  // The clock stands at 10 May, as months count from 0, and option "0" reaches back three days to
  // 7 May.
  const from = { approved_date_from: Date.parse(dateToString(getFormatStartDateTime(new Date(2024, 4, 7)))) };
  expect(filter.fieldsFor(1)).toStrictEqual(from);
  date?.pressOption('3');
  // The press on "3" has already changed the condition, yet page 2 repeats the fields of page 1.
  expect(filter.fieldsFor(2)).toStrictEqual(from);
  expect(Object.keys(filter.fieldsFor(1))).toEqual(['approved_date_to']);
  // A second press on the same option takes it back, which leaves no fields.
  date?.pressOption('3');
  expect(filter.fieldsFor(1)).toStrictEqual({});
});
