/*
 * Pins down how bound records are measured against an expense, and when two sets of them count as
 * different.
 */
import { expect, it } from 'vitest';
import { translations } from '@/i18n';
import { FLOWS, ORDERS } from './kinds';
import { describeExpense, differ, readBalance } from './readBinding';

// The expected texts are English, so the language is fixed first.
translations.setLanguage('en_US');

/**
 * The amount doubles as the id, so `flows(1, 2)` and `flows(2, 1)` hold the same records in
 * another order.
 */
const flows = (...amounts: number[]) =>
  amounts.map((transaction_amount) => ({
    id_val: transaction_amount,
    transaction_amount,
    transaction_currency: 'CNY',
  }));

// 0.1 + 0.2 must equal 0.3 exactly, and 1.005 rounds up to 1.01. 60 + 1050 exceeds 100 by 1010; a
// missing amount counts as zero.
it.each([
  [100, flows(60, 40), ''],
  [0.3, flows(0.1, 0.2), ''],
  [1.01, flows(1.005), ''],
  [100, flows(60), 'Remaining: 40.00'],
  [100, flows(60, 1050), 'Exceed: 1,010.00'],
  [undefined, flows(5), 'Exceed: 5.00'],
  [100, [...flows(60), { transaction_amount: 5, transaction_currency: 'USD' }], 'Transaction currency: CNY'],
])('an expense of %s with %j reads "%s"', (receipt_amount, bound, text) => {
  expect(readBalance(FLOWS, bound, { receipt_amount, receipt_currency: 'CNY' })).toBe(text);
});

it('leaves out orders in another currency without a word', () => {
  const orders = [
    { amount: 30, currency: 'CNY' },
    { amount: 70, currency: 'USD' },
  ];
  expect(readBalance(ORDERS, orders, { receipt_amount: 100, receipt_currency: 'CNY' })).toBe('Remaining: 70.00');
});

it('writes the amount of the expense as a plain number', () => {
  expect(describeExpense({ receipt_amount: 1234.5, receipt_currency: 'CNY' })).toBe('Invoice amount: 1234.5 (CNY)');
});

// Inclusion is tested both ways, since an empty list is contained in any other.
it.each([
  [flows(1, 2), flows(2, 1), false],
  [flows(1, 2), flows(1, 3), true],
  [flows(1), [], true],
  [[], flows(1), true],
])('%j and %j differ: %s', (one, other, answer) => {
  expect(differ(FLOWS, one, other)).toBe(answer);
});
