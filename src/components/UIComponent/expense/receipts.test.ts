/*
 * Pins down how receipts are classified, read, described and uploaded, mostly through tables in
 * which each row takes another branch. The VAT rows feed invoice codes and number lengths to the
 * functions that pick a kind and the entry columns. Later tests build small records and type lists
 * by hand, so no store or host is needed. The one thing shared is the language, which must be set
 * before the tests that compare English text.
 */
import { beforeAll, expect, test } from 'vitest';
import { translations } from '@/i18n';
import { isCreditNote, formatReceipts, generateReceiptInfo, getFormatReceiptUploadParams } from './receipts';
import { getAvailableReceiptTypes, getFormatReceiptType, isStandardReceipt } from './receiptTypes';
import { generateInvoiceInput, generateVatColumns, getVatInvoiceType } from './vatInvoice';

beforeAll(() => translations.setLanguage('en_US'));

// A twelve-digit code is matched against the early list first, then by its ending if it starts
// with 0, then by its eighth digit. So 011001920112, whose ending 12 is in no table, becomes 03
// through its eighth digit 2, while 111001900111 starts with 1 and falls to 11. Ten-digit codes
// use the eighth digit alone.
test.each([
  ['011001900111', '10'],
  ['144031539110', '10'],
  ['011001900105', '04'],
  ['011001900113', '08'],
  ['011001900117', '15'],
  ['011001920112', '03'],
  ['111001900111', '11'],
  ['1100190130', '01'],
  ['1100190620', '04'],
  ['1100190720', '02'],
  ['1100190020', ''],
  ['123', ''],
])('the invoice code %s is of kind %j', (code, kind) => expect(getVatInvoiceType(code)).toBe(kind));

// Only eight digits bring in the code and a proof that depends on the kind: 04 asks for VCode, 01
// for Amount. With twenty digits the code no longer matters.
test.each([
  ['011001900105', 8, 'No Date Code VCode'],
  ['1100190130', 8, 'No Date Code Amount'],
  ['', 8, 'No Date Code'],
  ['1100190130', 20, 'No Date Amount'],
  ['1100190130', 9, 'No Date'],
])('the code %j with a number of %i digits asks for %s', (code, digits, names) => {
  expect(
    generateVatColumns(code, '1'.repeat(digits))
      .map((column) => column.application_column_name)
      .join(' '),
  ).toBe(names);
});

test('standard types share one entry; lettered types come before numbered ones', () => {
  const codes = ['01', '10', '98', '22', 'A2', 'A1', 'B1', '30'];
  const types = Object.fromEntries(
    codes.map((code) => [code, { invoice_type: code, vat_flag: ['01', '10', '98'].includes(code) ? 'Y' : 'N' }]),
  );
  // The last code, 30, gets no setting and must be absent from the list expected below.
  const settings = Object.fromEntries(
    codes.slice(0, -1).map((code) => [code, { invoice_type: code, enabled_flag: 'Y' }]),
  );
  const available = getAvailableReceiptTypes(getFormatReceiptType(types, settings), settings);
  expect(available.map((type) => type.invoice_type)).toEqual(['10', 'B1', 'A1', 'A2', '22', '98']);
  expect(available[0]?.type_meaning).toBe('Standard Receipt');

  // 98 carries the VAT flag, yet counts as standard only when the third argument names it; 0104 is
  // no key of the types and still counts.
  expect(['01', '22', '98', '0104'].map((code) => isStandardReceipt(code, types))).toEqual([true, false, false, true]);
  expect(isStandardReceipt('98', types, ['98'])).toBe(true);
});

test('stored texts are read without ever throwing', () => {
  expect(generateInvoiceInput('{"No":"1","Date":"20240131"}')).toEqual({ No: '1', Date: Date.UTC(2024, 0, 31) });
  expect(generateInvoiceInput('{')).toBeUndefined();
  // The broken text yields an empty list, so the expense's own receipts step in.
  expect(formatReceipts('[{', { receipts: '[{"receipt_id":1}]' })).toEqual([{ receipt_id: 1 }]);
});

// Marks decide only when there are several receipts and at least one is marked. In the fourth row
// the type says credit note, but the unmarked receipt still comes out false; in the last row
// nothing is marked, so the type decides for both.
test.each([
  ['a credit note on its own', 2, [undefined], [true]],
  ['an expense on its own', 1, ['N'], [false]],
  ['a credit note among expenses', 1, ['Y', undefined, 'N'], [true, false, false]],
  ['credit notes that outweigh an expense', 2, ['Y', undefined], [true, false]],
  ['credit notes that are not marked', 2, [undefined, undefined], [true, true]],
])('%s', (_case, accumulation_type_id, flags, expected) => {
  const types = [{ type_id: 2, enabled: 'Y', factor: -1 } as const];
  const receipts = flags.map((red_letter_flag) => ({ red_letter_flag }));
  const record = { accumulation_type_id, receipts: JSON.stringify(receipts) };
  expect(receipts.map((receipt) => isCreditNote(receipt, record, types))).toEqual(expected);
});

test("an upload drops the recognised fields that the receipt's type lacks", () => {
  const columns = [{ application_column_name: 'invoice_num', column_type: 'text' }];
  // tax_amount is bound to the type and has no column here, so it goes; comments is not bound and
  // stays without one.
  expect(getFormatReceiptUploadParams({ invoice_num: '1', tax_amount: 2, comments: 'c' }, columns)).toEqual({
    invoice_num: '1',
    comments: 'c',
  });
});

test('the information line lists only what a receipt has', () => {
  expect(generateReceiptInfo({}, {}, {}, {})).toBe('');
  expect(generateReceiptInfo({ created_by: 2, source_file: 'N', status: '1' }, { 'user-|-2': 'Ana' }, {}, {})).toBe(
    'Creator: Ana, Source File: No, Status:locked',
  );
});
