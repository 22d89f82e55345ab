/*
 * Checks the pure rules for a receipt's type against the small company of testView: the type a new
 * receipt starts with, the currency proposed for it, and when the type can't be changed.
 */
import { expect, test } from 'vitest';
import { getDefaultCurrency, getDefaultInvoiceType, readTypeRow } from './readType';
import { testView } from './testView';

// Type '21' exists but its setting is disabled, so the first type on offer replaces it. Type '55'
// doesn't exist at all, so '99' does.
test.each([
  ['the last choice', '66', {}, '66'],
  ['"other" without one', undefined, {}, '99'],
  ['"other" when the last choice is unknown', '55', {}, '99'],
  ['the first on offer when the last choice was switched off', '21', {}, '01'],
  ['a standard type after a scan, whatever was chosen last', '66', { QRCodeFlag: true }, '01'],
])('a new receipt starts with %s', (_case, lastChosen, params, type) => {
  expect(getDefaultInvoiceType(testView({}, params), lastChosen)).toBe(type);
});

test.each([
  ["the user's own company's", '99', undefined, 'HKD'],
  ["a foreign type's", '66', undefined, 'USD'],
  ["the receipt's own", '66', 'JPY', 'JPY'],
  ['none for an unknown type', '55', undefined, undefined],
])('the proposed currency is %s', (_case, invoice_type, currency, proposed) => {
  // Both titles carry CNY and differ in company. The one for company 6 comes first, so a search
  // that ignored the company would propose CNY instead of HKD.
  const title = { department_id: 1, type: 'B', enabled_flag: 'Y', currency_code: 'CNY' } as const;
  const titles = [
    { ...title, branch_company_id: 6 },
    { ...title, branch_company_id: 7, receipt_currency: 'HKD' },
  ];
  expect(getDefaultCurrency(testView({ invoice_type }, { receipt: { currency } }), titles)).toBe(proposed);
});

test('without an answer about the company, only a foreign type has a currency to propose', () => {
  const proposed = (invoice_type: string) => getDefaultCurrency(testView({ invoice_type }), []);
  expect([proposed('66'), proposed('99')]).toEqual(['USD', undefined]);
});

// The lock needs both the pending flag and a standard type: '01' without the flag stays open, and
// so does '99' with it.
test.each([
  ['01', true, true],
  ['01', false, false],
  ['99', true, false],
])('a receipt of type %s, pending: %s, keeps its type: %s', (invoice_type, pendingInvoiceFlag, locked) => {
  expect(readTypeRow(testView({}, { receipt: { invoice_type }, pendingInvoiceFlag })).locked).toBe(locked);
});

test('a receipt that is only viewed keeps its type', () => {
  expect(readTypeRow(testView({}, { ViewOnlyFlag: true })).locked).toBe(true);
});
