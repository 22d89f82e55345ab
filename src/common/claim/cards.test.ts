/*
 * Pins down the texts and counts shown on document cards and claim lines. The cases share one
 * instant and one set of columns, in which `off` is disabled and `empty` never gets a value, so
 * that dropped parts can be told from shown ones. Amounts are checked through three functions at
 * once, because the figure and its currency prefix must agree on which column they describe.
 */
import { expect, test } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import { column, columnHash } from '../testSupport';
import { getClaimHeaderDateInfo, getCrdAmountInfo, getShowCrdAmount, getShowCrdAmountPrefix } from './documentCard';
import { getLineCountInfo } from './lineBadges';
import { getClaimLineExtraInfo, getLineCrdDescriptionInfo } from './lineCard';

/**
 * Midnight of 1 March at UTC+8 but still 29 February in UTC, so the expected 2024-03-01 fails if
 * dates are formatted in UTC.
 */
const DAY = Date.parse('2024-02-29T16:00:00Z');
const columns = columnHash(
  column('receipt_date', 'date'),
  column('comments'),
  column('empty'),
  column('sum', 'amount'),
  column('off', 'text', { enabled_flag: 'N' }),
);

// A reference without a value takes its separator with it, and one to a disabled column also takes
// the text behind it, here "km". Text before the first reference is dropped, while a template
// without references is returned as it is.
test.each([
  ['&default_date - &comments', 'RECEIPT_DATE: 2024-03-01 - Taxi'],
  ['&comments - &empty', 'Taxi'],
  ['&empty - &comments', 'Taxi'],
  ['&comments - &empty / &sum km', 'Taxi / 1,200.00 km'],
  ['&sum_with_label', 'SUM: 1,200.00'],
  ['&off_with_label km', ''],
  ['&comments, &sum', '1,200.00'],
  ['Paid for &comments', 'Taxi'],
  ['No references', 'No references'],
])('the line template %j gives %j', (template, text) => {
  expect(
    getLineCrdDescriptionInfo({ receipt_date: DAY, comments: 'Taxi', sum: 1200, off: 'x' }, template, columns),
  ).toBe(text);
});

const expanded = (amount_column: string): ClaimHeader => ({
  formula_description: { amount_obj: { amount_column, value: '9.5' } },
});

// The expanded value 9.5 is ignored without a template, and also for `advance_amount`, which the
// card formats from the claim itself: missing there, it becomes 0. The amount paid is the one case
// prefixed with the claim's own USD instead of the branch's CNY. Leave shows days, so the total of
// 1200 plays no part.
test.each<[string, ClaimHeader, string, (string | undefined)[]]>([
  ['no template', expanded('column1'), '', ['USD 1,200', '1,200.00', 'CNY']],
  ['a missing advance', expanded('advance_amount'), '&a', ['USD 0', '0.00', 'CNY']],
  ['the amount paid', expanded('total_pay_currency_amount'), '&a', ['9.5', '9.5', 'USD']],
  ['a column that is no money', expanded('column1'), '&a', ['9.5', '9.5', undefined]],
  ['leave', { internal_type: 'leave_request' }, '', ['0', '0', undefined]],
])("a document card's amount with %s", (_, fields, template, texts) => {
  const claim = { currency_code: 'USD', total_amount: 1200, ...fields };
  expect([
    getCrdAmountInfo(claim, template),
    getShowCrdAmount(claim, template),
    getShowCrdAmountPrefix(claim, template, 'CNY'),
  ]).toEqual(texts);
});

test('a period shows only the ends whose columns are in use', () => {
  const period = { start_datetime: DAY, end_datetime: DAY };
  expect(getClaimHeaderDateInfo(period, columns['receipt_date'], columns['receipt_date'])).toBe(
    '2024-03-01 - 2024-03-01',
  );
  // The disabled start column yields an empty text, which is left out together with the dash.
  expect(getClaimHeaderDateInfo(period, columns['off'], columns['receipt_date'])).toBe('2024-03-01');
});

test('a line names its pay method and accumulation type only when they change what it counts', () => {
  const methods = [
    { method_id: 1, pay_method: 'Cash', factor: 1 },
    { method_id: 2, pay_method: 'Company', factor: 0 },
  ];
  const types = [{ type_id: 1, accumulation_type: 'Deduction', factor: -1 }];
  expect(getClaimLineExtraInfo(2, columns['sum'], methods, 1, columns['sum'], types)).toBe('Company / Deduction');
  // Cash has factor 1 and so goes unnamed; the deduction still has factor -1, but its column is
  // now disabled.
  expect(getClaimLineExtraInfo(1, columns['sum'], methods, 1, columns['off'], types)).toBeUndefined();
});

test("badges count the line's own results and attachments", () => {
  // Only the first two belong to the line: the third has another source, the fourth another line's
  // id.
  const results = [
    { source: 'EXPL', source_id: 1, exception_level: 99 },
    { source: 'EXPL', source_id: 1, exception_level: 0, val_type: 'manual' as const },
    { source: 'NEXPTL', source_id: 1, exception_level: 99 },
    { source: 'EXPL', source_id: 2, exception_level: 5 },
  ];
  // The suffix check ignores case, so `a.HEIC` is an image; the entry without an address counts as
  // a file, which makes two with the PDF.
  const line = { line_id: 1, files: [{ attachment_url: 'a.HEIC' }, { attachment_url: 'b.pdf' }, {}] };
  const counts = (approve: boolean) =>
    Object.fromEntries(
      getLineCountInfo(results, line, [column('files', 'attachments')], 0, 'claim_line', approve).map((badge) => [
        badge.type,
        badge.count,
      ]),
    );
  // Comparing the whole object also proves that no warning badge appears unless `approve` is set.
  expect(counts(false)).toEqual({ EXPL_exception: 1, attachments_image: 1, attachments_file: 2 });
  expect(counts(true)['EXPL_warning']).toBe(1);
});
