/*
 * Pins down the text shown for each kind of stored value, from plain numbers and codes to JSON and
 * lists, and which codes of a line need texts looked up. The formatting cases share one small set
 * of display texts, so a code absent from it stands for a text that has not arrived.
 */
import { expect, test } from 'vitest';
import { t } from '@/i18n';
import { column } from '../testSupport';
import { getBaseColumnValueDisplay, getLineDisplayInfo } from './display';

const TEXTS = { 'department-|-5': 'Sales', 'lov_Flight Class-|-Y': 'Economy', payObject_S: 'Vendor' };
/**
 * The expected day is the first of March, so dates are read in a zone at least eight hours ahead
 * of UTC, not in UTC itself.
 */
const DAY = Date.parse('2024-02-29T16:00:00Z');

// Department 3 has no text and is skipped without leaving a stray comma, just as the city without
// names is. Broken JSON shows as empty instead of throwing.
test.each<[string, unknown, string]>([
  ['text', null, ''],
  ['integer', 0, '0'],
  ['exchange_rate', 5e-7, '0.0000005'],
  ['departments', [3, 5], 'Sales'],
  ['flight_class', 'Y', 'Economy'],
  ['user', 9, ''],
  ['pay_object', 'S', 'Vendor'],
  ['pay_object', '', t('claim.PayObject.U')],
  ['trip_type', '2', t('column.hardcode.trip_type.2')],
  ['invoicing_status', '3', t('claim.InvoicingStatus.3')],
  ['invoicing_status', 9, ''],
  ['month_string', '2024-03', '2024-03'],
  ['pair_date', `${DAY},${DAY + 86_400_000}`, '2024-03-01/2024-03-02'],
  ['pair_date', `${DAY},`, '2024-03-01/'],
  ['cities', [{ show_name: 'A', city_name: 'a' }, {}, { city_name: 'b' }], 'A, b'],
  ['external_uri', '{"text":"Order"}', 'Order'],
  ['external_uri', '{"text', ''],
  ['route', '{"startPointData":{"titleText":"A"},"endPointData":{"titleText":"B"}}', 'A - B'],
  ['route', 'broken', ''],
  ['percentage', '0.125', '12.5'],
  ['id_card', 12, ''],
])('%s %j shows as %j', (column_type, value, text) => {
  expect(getBaseColumnValueDisplay(value, { column_type }, TEXTS)).toBe(text);
});

test("amounts are formatted only when asked, in the column's precision", () => {
  const yen = { column_type: 'amount', scope: { precision: 0 } };
  expect([getBaseColumnValueDisplay(1234, yen, {}, true), getBaseColumnValueDisplay(1234, yen)]).toEqual([
    '1,234',
    '1234',
  ]);
});

test('a line needs the texts of its set codes and of those of its expense', () => {
  const line = { a: 5, b: 0, c: 'x', expenses: { supplier_id: 8, destination_city: 2, tax_code_id: 0 } };
  // `b` and `tax_code_id` are 0 and fall out, and `c` is of no coded type. The city precedes the
  // supplier because the order follows the module's field table, not the expense.
  expect(getLineDisplayInfo(line, [column('a', 'project'), column('b', 'user'), column('c')])).toEqual([
    { column_type: 'project', value: 5 },
    { column_type: 'city', value: 2 },
    { column_type: 'supplier', value: 8 },
  ]);
});
