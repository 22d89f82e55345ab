/*
 * Decides which invoicing titles are listed and found, and turns one into rows for the screen or
 * text for the clipboard. Both outputs are put together from the same buyer, contact and bank
 * parts, but differ in order and in how they treat the accounts. The screen joins bank and number
 * in one row at the end; the text gives each its own line, before the address.
 */
import type { InvoicingTitle } from '@contract/api/expenses';
import { asRecords, isNonEmptyText, isYes } from '@/common/json';
import { matchesSearch } from '@/common/search';
import { t, type TextKey } from '@/i18n';

export interface TitleRow {
  /**
   * Already translated; empty on each bank row after the first, so that the accounts read as one
   * block.
   */
  label: string;
  value: string;
}

/**
 * The phone number is left out, so typing one finds nothing.
 */
const SEARCHED = [
  'department_code',
  'company_name',
  'department_name',
  'tax_number',
  'tax_address',
  'bank_name',
  'account_number',
] as const;

/**
 * A string, so that it can be compared with the stored id and used as a list key.
 */
export const idOf = (title: InvoicingTitle) => String(title.department_id);

export const isListed = ({ type, enabled_flag, tax_number }: InvoicingTitle) =>
  type === 'B' && isYes(enabled_flag) && Boolean(tax_number);

export function searchTitles(titles: readonly InvoicingTitle[], text: string): readonly InvoicingTitle[] {
  const textsOf = (title: InvoicingTitle) => SEARCHED.map((name) => title[name]);
  return titles.filter((title) => matchesSearch(text.trim(), textsOf(title)));
}

export const headingOf = ({ department_name = '', department_code }: InvoicingTitle) =>
  department_code ? `${department_name} (${department_code})` : department_name;

const row = (label: TextKey, value?: string | null): TitleRow => ({ label: t(label), value: value ?? '' });

/**
 * An empty company name falls back to the department's, which is why this uses || and not ??.
 */
const buyerRows = (title: InvoicingTitle) => [
  row('InvoiceInfo.CompanyName', title.company_name || title.department_name),
  row('InvoiceInfo.TaxID', title.tax_number),
];

const contactRows = (title: InvoicingTitle) => [
  row('InvoiceInfo.Address', title.tax_address),
  row('InvoiceInfo.PhoneNumber', title.phone),
];

/** The bank and number of each account that goes onto an invoice. */
function banksOf(title: InvoicingTitle, usePaymentBanks: boolean) {
  if (!usePaymentBanks) return [[title.bank_name, title.account_number]];
  return asRecords(title.accounts).map(({ bank_branch, account_number }) => [bank_branch, account_number]);
}

export function readTitleRows(title: InvoicingTitle, usePaymentBanks: boolean): TitleRow[] {
  // Blank parts are dropped before joining, so an account with a number but no bank gives 3 and
  // not a leading space.
  const texts = banksOf(title, usePaymentBanks).map((parts) =>
    parts.filter((part) => isNonEmptyText(part) && part.trim()).join(' '),
  );
  // Blank payment accounts are skipped: an empty text, Pay 2 and 3 become two rows, the first of
  // them labelled. A title without any accounts still gets one labelled row with an empty value.
  const shown = usePaymentBanks && texts.length > 0 ? texts.filter(Boolean) : [texts[0] ?? ''];
  const bankRows = shown.map((value, index) => ({ label: index === 0 ? t('InvoiceInfo.DepositBank') : '', value }));
  return [...buyerRows(title), ...contactRows(title), ...bankRows];
}

/**
 * Nothing is filtered here: each account yields a bank line and a number line, even when one of
 * them is empty.
 */
export function readCopyText(title: InvoicingTitle, usePaymentBanks: boolean): string {
  const bankRows = banksOf(title, usePaymentBanks).flatMap(([bank, number]) => [
    row('InvoiceInfo.Bank', bank),
    row('InvoiceInfo.DepositAccount', number),
  ]);
  return [...buyerRows(title), ...bankRows, ...contactRows(title)]
    .map(({ label, value }) => `${label}: ${value}`)
    .join('\n');
}
