/*
 * Checks which titles are listed and found, and how their bank accounts appear both on screen and
 * in the copied text. One complete title is the base, and each case changes only the fields that
 * it is about.
 */
import { expect, test } from 'vitest';
import { translations } from '@/i18n';
import { isListed, readCopyText, readTitleRows, searchTitles } from './readTitles';

// The labels are translated, so the language must be set before the English texts below can match.
translations.setLanguage('en_US');

const title = {
  department_id: 1,
  department_code: 'sh',
  department_name: 'Head Office',
  type: 'B',
  enabled_flag: 'Y' as const,
  tax_number: '91',
  tax_address: 'Quay',
  phone: '555',
  bank_name: 'Own Bank',
  account_number: '1',
};

// Each of the three others breaks one condition. The search ignores case and outer spaces, and a
// blank text finds everything.
test('only enabled branches with a tax number are listed, and not found by their phone', () => {
  const others = [{ type: 'D' }, { enabled_flag: 'N' as const }, { tax_number: '' }];
  expect([title, ...others.map((other) => ({ ...title, ...other }))].filter(isListed)).toEqual([title]);
  expect([' SH ', '555', ' '].map((text) => searchTitles([title], text).length)).toEqual([1, 0, 1]);
});

test.each([
  [
    'its own bank',
    false,
    [{ bank_branch: 'Unused' }],
    [['Deposit Bank', 'Own Bank 1']],
    ['Deposit Bank: Own Bank', 'Deposit Account: 1'],
  ],
  ['no payment accounts', true, undefined, [['Deposit Bank', '']], []],
  [
    'payment accounts, one of them empty',
    true,
    [{ bank_branch: ' ' }, { bank_branch: 'Pay', account_number: '2' }, { account_number: '3' }],
    [
      ['Deposit Bank', 'Pay 2'],
      ['', '3'],
    ],
    [
      'Deposit Bank:  ',
      'Deposit Account: ',
      'Deposit Bank: Pay',
      'Deposit Account: 2',
      'Deposit Bank: ',
      'Deposit Account: 3',
    ],
  ],
])('a title with %s', (_case, usePaymentBanks, accounts, rows, lines) => {
  // The first four rows, two for the buyer and two for the contact, are the same in each case,
  // which leaves the bank rows. The screen drops the blank account, while the copied text keeps
  // it.
  const shown = readTitleRows({ ...title, accounts }, usePaymentBanks).slice(4);
  expect(shown.map(({ label, value }) => [label, value])).toEqual(rows);
  expect(readCopyText({ ...title, accounts }, usePaymentBanks)).toBe(
    ['Company Name: Head Office', 'Tax Number: 91', ...lines, 'Tax Address: Quay', 'Phone: 555'].join('\n'),
  );
});
