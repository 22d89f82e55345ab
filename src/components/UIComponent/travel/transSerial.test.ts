/*
 * Checks how a serial's number, card, date and amount are turned into display texts.
 */
import { expect, it } from 'vitest';
import { translations } from '@/i18n';
import { getTransSerialDisplayProps } from './transSerial';

// The card label is translated, so the expected `Card` depends on this.
translations.setLanguage('en_US');

/**
 * In UTC this is still 29 February, 16:30, so a day taken in UTC would fail the cases below.
 */
const delivery_date = Date.parse('2024-03-01T00:30+08:00');

// Lengths of 7 and 8 sit on either side of the shortening limit.
it.each([
  [{ trans_serial_num: '1234567' }, { trans_serial_num: '1234567', card_info: undefined }],
  [{ trans_serial_num: '12345678' }, { trans_serial_num: '1234567...' }],
  [{ customer_account_number: '1234' }, { card_info: 'Card 1234' }],
  [{ customer_account_number: '6222000011112345', delivery_date }, { card_info: 'Card ****2345 2024-03-01' }],
  [
    { delivery_date, receipt_amount: 1500 },
    { card_info: '2024-03-01', receipt_amount: '1,500' },
  ],
])('shows the serial %j', (serial, shown) => {
  expect(getTransSerialDisplayProps(serial)).toMatchObject(shown);
});
