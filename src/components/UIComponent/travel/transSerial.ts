/** A bank transaction serial as it is shown. */
import type { TransSerialRecord } from '@contract/travel';
import { formatFiscalDate } from '@/common/dates';
import { getNumberFormat, joinTexts } from '@/common/format';
import { t } from '@/i18n';

/**
 * Both the longest serial shown whole and the number of characters kept from a longer one.
 */
const SHOWN_SERIAL_CHARACTERS = 7;
const SHOWN_ACCOUNT_DIGITS = 4;

/** The columns that describe a bill. */
export const TransSerialDetailReceiptRelatedColumnTypes: readonly string[] = [
  'receipt_num',
  'draft_date',
  'end_date',
  'drawer',
  'acceptor',
  'remote_holder',
  'previous_hand',
  'drawer_city',
  'area',
  'acceptor_city',
  'payment_destination',
  'tenor',
  'due_days',
];

/** All columns of a serial, in the order of its detail page. */
export const TransSerialDetailColumnTypes: readonly string[] = [
  'trans_serial_num',
  'trans_method_id',
  'business_type',
  'rec_pay_id',
  'receipt_date',
  'receipt_amount',
  'balance_amount',
  'receipt_currency',
  'branch_id',
  'company_bank_name',
  'branch_account_name',
  'branch_account_number',
  'customer_id',
  'supplier_id',
  'customer_bank_name',
  'customer_account_name',
  'customer_account_number',
  'act_account_name',
  'act_account_num',
  'act_bank_name',
  'central_bank_location',
  'comments',
  'remarks',
  'payer',
  'delivery_date',
  'link_docs',
  ...TransSerialDetailReceiptRelatedColumnTypes,
  'attachments',
];

/**
 * Tells how a column's value is to be treated. `draft_date` gives `Date` and `balance_amount`
 * gives `Amount`, while a name with no shared kind, such as `payer`, comes back unchanged and
 * serves as its own type.
 */
export function getColumnType(name: string): string {
  if (['delivery_date', 'receipt_date', 'draft_date', 'end_date'].includes(name)) return 'Date';
  return name === 'receipt_amount' || name === 'balance_amount' ? 'Amount' : name;
}

/**
 * Only the title is certain to be there, if need be as an empty string; the other fields are
 * undefined when the record has nothing to show.
 */
export interface TransSerialDisplay {
  title: string;
  trans_serial_num?: string;
  card_info?: string;
  account_info?: string;
  comments?: string;
  receipt_currency?: string;
  receipt_amount?: string;
}

/**
 * The dots come on top of the limit: `12345678` becomes `1234567...`, while `1234567` stays whole.
 */
function shortened(serial: string): string {
  return serial.length > SHOWN_SERIAL_CHARACTERS ? `${serial.slice(0, SHOWN_SERIAL_CHARACTERS)}...` : serial;
}

/**
 * Keeps the end of the account: `6222000011112345` becomes `****2345`. The number of stars is
 * fixed, so it doesn't tell the length, and an account of four characters or fewer is shown
 * unmasked.
 */
function masked(account: string): string {
  return account.length > SHOWN_ACCOUNT_DIGITS ? `****${account.slice(-SHOWN_ACCOUNT_DIGITS)}` : account;
}

export function getTransSerialDisplayProps(serial: TransSerialRecord): TransSerialDisplay {
  const { trans_serial_num: number, customer_account_number: account, delivery_date, receipt_amount } = serial;
  // A missing or empty account passes through `&&` as it is, so the label never stands without a
  // number.
  const card = account && `${t('TransSerial.CardInfo')} ${masked(account)}`;
  // The type test, unlike a test for truth, accepts a timestamp of 0. Without a date this is
  // `false`, which `joinTexts` leaves out.
  const day = typeof delivery_date === 'number' && formatFiscalDate(delivery_date);
  // An amount of 0 is still formatted, again thanks to a type test. `|| undefined` turns an empty
  // join into an absent card line, and `?? undefined` does the same for null fields.
  return {
    title: serial.customer_account_name ?? '',
    trans_serial_num: typeof number === 'string' ? shortened(number) : undefined,
    card_info: joinTexts([card, day], ' ') || undefined,
    account_info: serial.branch_account_name ?? undefined,
    comments: serial.comments ?? undefined,
    receipt_currency: serial.receipt_currency ?? undefined,
    receipt_amount: typeof receipt_amount === 'number' ? getNumberFormat(receipt_amount) : undefined,
  };
}
