/*
 * Checks the texts that expense cards, order cards, the import menu and the binding summaries
 * produce from small records. The helpers are called directly, with a hand-made master data object
 * and no screen around them. Expected values are literal English texts, so they depend on the
 * language set before the first test and on the wording of the translations. The cases concentrate
 * on fallbacks, signs, time zones and sums.
 */
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import type { ExpenseRecord } from '@contract/expense';
import { SystemTheme } from '@/common/theme';
import { translations } from '@/i18n';
import { generateOrderListSummary, generateTransactionFlowSummary } from './bindings';
import { getExpenseItemDisplayProps } from './expenseCard';
import { getExpenseTypeItems } from './importKinds';
import type { CardMasterData } from './masterData';
import { getOrderItemDisplayPropsNew, getOrderStatusProps } from './orderCard';

// The expectations below are English, so the language must be set before a test runs.
beforeAll(() => translations.setLanguage('en_US'));

/**
 * Type 2 subtracts, which the amount cases rely on. displayInfo is empty, so no city has a name
 * here.
 */
const master: CardMasterData = {
  lineTypes: [{ type_id: 1, type: 'Taxi', attachment_url: 'ico_taxi' }],
  accumulationTypes: [{ type_id: 2, enabled: 'Y', factor: -1 }],
  expenseSources: { didi: { source_meaning: 'Rides' } },
  displayInfo: {},
};

// Each row names just the fields it is about, because toMatchObject ignores the others. In the
// last row city 8 has no display text, so the shop name stands alone under the date placeholder.
test.each<[ExpenseRecord, object]>([
  [{ source: 'didi' }, { title: 'Rides', icon_url: 'didi', description: '----/--/--' }],
  [{ source: 'didi', invoice_status: 'R' }, { title: 'In recognizing' }],
  [
    { source: 'manual', type_id: 1 },
    { title: 'Taxi', icon_url: 'ico_taxi' },
  ],
  [{ receipt_currency: 'CNY', receipt_amount: 1200.5, accumulation_type_id: 2 }, { value_info: 'CNY -1,200.5' }],
  [{ receipt_currency: 'CNY', receipt_amount: -5, accumulation_type_id: 2 }, { value_info: 'CNY 5' }],
  [{ destination_city: 8, shop_name: 'Inn' }, { description: '----/--/--\nInn' }],
])('the card of %j', (expense, expected) => {
  expect(getExpenseItemDisplayProps(expense, master)).toMatchObject(expected);
});

test("a capture kind's own title goes into its description", () => {
  const [item] = getExpenseTypeItems([{ code: 'International', title: 'foreign receipts' }]);
  expect(item?.description).toBe('Identify foreign receipts for image types');
});

// Trains share the status texts of flights. Hotel status 3 has a colour but no text, 'bus' is not
// a known kind, and 8 lies one past the last colour.
test('orders of known kinds have a status', () => {
  expect(getOrderStatusProps('train', 1)?.statusValue).toBe('Pending ticket');
  expect(getOrderStatusProps('hotel', 3)).toEqual({ statusColor: SystemTheme.status_identifier.completed });
  expect([getOrderStatusProps('bus', 1), getOrderStatusProps('meal', 8)]).toEqual([undefined, undefined]);
});

test('a taxi order reads differently among repayments', () => {
  // Both city ids are 1 and only the destination has a record, so its name has to serve for the
  // start as well.
  const ride = {
    source: 'cabs',
    source_type: 'taxi',
    destination_city: 1,
    destination_city_to: 1,
    destination_city_to_vo: { city_code: 'Xiamen' },
    taxi_location_to: 'Airport',
    location_to: 'Gate 2',
    mileage: 12,
    repayment_status: 2,
  };
  // The ride has no start date, hence the empty first line, and no pickup place, hence '--/--'.
  expect(getOrderItemDisplayPropsNew(ride, { cabs: { taxi: { name: 'City Cabs' } } })).toMatchObject({
    title: 'City Cabs',
    mainInfoArray: [{ main: 'Xiamen - Xiamen' }],
    descArray: ['', '--/-- to Airport', 'Distance: 12km'],
  });
  // With an empty logo table the title falls back to source and source type.
  expect(getOrderItemDisplayPropsNew(ride, {}, 'repayment')).toMatchObject({
    title: 'cabs - taxi',
    mainInfoArray: [{ sub: 'Gate 2' }],
    descArray: ['Repayment status: repaid'],
  });
});

test('on a phone far west, an order keeps the day and the hour of its booking', () => {
  vi.stubEnv('TZ', 'America/Los_Angeles');
  // Registered before the assertions, so the time zone is restored even when one of them fails.
  onTestFinished(() => void vi.unstubAllEnvs());
  // In Los Angeles these moments are 28 December 17:00 and 30 December 08:00, so formatting by the
  // phone's own clock would show each of them a day early.
  const [start_date, end_date] = [Date.parse('2026-12-29T09:00+08:00'), Date.parse('2026-12-31T00:00+08:00')];
  const order = { order_date: start_date, start_date, end_date };
  expect(getOrderItemDisplayPropsNew({ ...order, source_type: 'hotel' }, {})).toMatchObject({
    orderDate: '2026-12-29',
    descArray: [expect.stringContaining('2026-12-29 to 2026-12-31')],
  });
  const ride = getOrderItemDisplayPropsNew({ ...order, source_type: 'taxi' }, {});
  expect(ride.descArray?.[0]).toBe('2026-12-29 09:00 departure');
});

test('summaries add up each currency exactly', () => {
  // Plain floating-point addition leaves about 5.6e-17 here instead of 0.
  const flows = [0.1, 0.2, -0.3].map((amount) => ({ transaction_currency: 'USD', transaction_amount: amount }));
  expect(generateTransactionFlowSummary(flows)).toBe('Count: 3, transaction summary: USD 0.00');
  const orders = [
    { currency: 'USD', amount: 10 },
    { currency: 'EUR', amount: -5 },
    { currency: 'CNY', amount: 1000 },
  ];
  expect(generateOrderListSummary(orders)).toBe('Count: 3, order summary: CNY 1,000.00, USD 10.00, EUR -5.00');
  // Only the CNY 0 entry is left, and it is filtered out, so the placeholder appears.
  expect(generateOrderListSummary([])).toBe('Count: 0, order summary: ----');
});
