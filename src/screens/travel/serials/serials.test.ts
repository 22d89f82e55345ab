/*
 * Checks how the serial screens turn raw records and filters into queries, summaries, detail rows
 * and history lines. The cases call the readers directly and compare what they return, with no
 * screen rendered. Most are tables, where a row holds the inputs and the expected answer.
 */
import { expect, it } from 'vitest';
import type { FndUser } from '@contract/people';
import { translations } from '@/i18n';
import { readDetailRows, readHistoryEntry, type SerialDetail } from './detail/readDetail';
import { areOfOneAccount, readConditions, readSelectionSummary } from './list/readSerials';

// The expected texts below, such as "Selected: 3" and "Deliverer:", are the English ones, so the
// language has to be set before the cases run.
translations.setLanguage('en_US');

// A single branch number in the scope is asked for as a list, 12 becoming [12], while a scope of
// only the list [12] adds nothing. A branch from the filter wins over the scope's: [3, 4], not 12.
it.each([
  [{ branch_id: 12, ledger: 1 }, {}, { branch_id: [12], ledger: 1 }],
  [{ branch_id: [12] }, {}, {}],
  [{ branch_id: 12 }, { branch_id: [3, 4] }, { branch_id: [3, 4] }],
])('the scope %j with the filter %j asks for %j', (scope, fields, asked) => {
  expect(readConditions(scope, fields)).toEqual(asked);
});

it('sums a selection by currency, to the cent', () => {
  // The record without a currency counts as CNY. In floating point 1000.1 + 0.2 is not exactly
  // 1000.3, so a plain sum would show stray digits.
  const serials = [
    { receipt_amount: 1000.1, receipt_currency: 'CNY' },
    { receipt_amount: 20, receipt_currency: 'USD' },
    { receipt_amount: 0.2 },
  ];
  expect(readSelectionSummary(serials)).toEqual({ countInfo: 'Selected: 3', amountInfo: 'CNY 1000.3, USD 20' });
  // Nothing selected gives empty texts, not "Selected: 0".
  expect(readSelectionSummary([])).toEqual({ countInfo: '', amountInfo: '' });
});

// An id that only one side has does not part two records, but an account name that only one side
// has does. An empty account number equals null.
it.each([
  [{ branch_id: 1, delivery_branch_account_id: 5 }, {}, true],
  [{ branch_id: 1 }, { branch_id: 2 }, false],
  [{ delivery_branch_account_id: 5 }, { delivery_branch_account_id: 6 }, false],
  [{ branch_account_name: 'Head Office' }, {}, false],
  [{ branch_account_number: '1' }, { branch_account_number: '2' }, false],
  [{ branch_account_number: '' }, { branch_account_number: null }, true],
])('%j and %j are of one account: %s', (one, other, answer) => {
  expect(areOfOneAccount([one, other])).toBe(answer);
});

// The transaction type decides which rows follow the common ones, so both the count and the last
// name change with it.
it.each<[SerialDetail, number, string]>([
  [{ serial: {} }, 23, 'remarks'],
  [{ serial: {}, transType: { value_code: '01' } }, 24, 'payer'],
  [{ serial: { attachments: [] }, transType: { value_code: '04' } }, 36, 'due_days'],
  [{ serial: { status: 'delivered' }, transType: { value_code: '02' } }, 25, 'link_docs'],
])('%j has %i rows, down to %s', (detail, count, last) => {
  const rows = readDetailRows(detail);
  expect([rows.length, rows.at(-1)?.name]).toEqual([count, last]);
});

it('writes days in UTC+8, and nothing for an amount of 0', () => {
  // Months count from 0 in Date.UTC, so this is 1 June 17:00 UTC, which is 01:00 on 2 June in
  // UTC+8. The balance of 0 has to come out empty: as the text "0" it would pass the filter below
  // and break the match.
  const serial = { receipt_date: Date.UTC(2025, 5, 1, 17), receipt_amount: 1234.5, balance_amount: 0 };
  const rows = readDetailRows({ serial, branch: { department_name: 'North', department_code: 'B1' } });
  expect(rows.map(({ value }) => value).filter(Boolean)).toEqual(['2025-06-02', '1,234.5', 'North (B1)']);
});

it('names the people of an operation as far as they are known', () => {
  const users: FndUser[] = [
    { user_id: 1, full_name: 'Ana', employee_number: 'E1' },
    { user_id: 2, full_name: 'Ben', department_name: 'Sales' },
  ];
  // Users 9 and 8 are not in the list, so the operator gets no line and the deliverers shrink to
  // two. Ana shows with her number, Ben with his department.
  const entry = {
    operation_user: 9,
    delivery_user: [{ user_id: 1 }, { user_id: 8 }, { user_id: 2 }],
    comment: 'Yours',
  };
  expect(readHistoryEntry(entry, users).lines).toEqual(['Deliverer: Ana (E1)  Sales/Ben', 'Yours']);
});
