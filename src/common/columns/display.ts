/** A column's stored value as the text that cells, cards and summaries show. */
import type { Maybe, UnknownRecord } from '@contract/base';
import type { CityValue } from '@contract/claim';
import type { ColumnDefinition, DisplayTexts } from '@contract/columns';
import { findText, t } from '@/i18n';
import { formatDatetimeLocal, formatFiscalDate } from '../dates';
import { getAmountFormat, getNumberFormat, joinTexts } from '../format';
import {
  asList,
  asNumber,
  asRecord,
  asRecords,
  asText,
  isNonEmptyText,
  isPresent,
  isRecord,
  isYes,
  parseJson,
  valueOnPath,
} from '../json';
import { multiplyMoney, toDecimal } from '../money';
import { getDisplayKey } from './keys';
import { getHardCodeColumnValues, isActionColumnType, isDisplayColum, isHardCodeColumnType } from './types';

/**
 * Partial, because texts may still be missing for some codes; each lookup needs a fallback.
 */
type Texts = Maybe<Partial<DisplayTexts>>;
type Formatter = (value: unknown, texts: Texts) => string;

/**
 * These types get amount formatting only when the caller asks for it; otherwise they show as plain
 * numbers.
 */
const AMOUNT_TYPES = ['amount', 'total_amount', 'advance_amount'];
const INVOICING_STATUSES = ['0', '1', '2', '3', '4', '5', '6', '7', '8'];
const RED_INVOICE_REASONS = ['01', '02', '03', '04'];

function lookedUpText(type: string, value: unknown, texts: Texts): string {
  return texts?.[getDisplayKey(type, value)] ?? '';
}

/**
 * Builds a formatter for a column holding several ids, each looked up under the type of a single
 * element. Ids without a text are skipped in the joined result.
 */
function listOf(elementType: string): Formatter {
  return (value, texts) =>
    joinTexts(
      asList(value).map((id) => lookedUpText(elementType, id, texts)),
      ', ',
    );
}

function codeText(keyPrefix: string, codes: readonly string[], value: unknown): string {
  const code = asText(value);
  // The code must be on the list before a translation is sought, so an unknown one such as status
  // 9 shows as empty and never as a raw key.
  return (codes.includes(code) && findText(`${keyPrefix}.${code}`)) || '';
}

export function payObjectText(value: unknown, texts: Texts): string {
  // Null and undefined get this text only when the function is called directly;
  // getBaseColumnValueDisplay returns the empty text for them earlier.
  if (!isNonEmptyText(value)) return t('claim.PayObject.U');
  // A text supplied for the code takes precedence over the built-in translation.
  return texts?.[`payObject_${value}`] || (findText(`claim.PayObject.${value}`) ?? '');
}

/** A period of which only one end has been picked shows that end, so that nobody takes it for empty. */
function datePairText(value: unknown): string {
  const days = asText(value).split(',').map(formatFiscalDate);
  // "<start>," splits into two parts and shows as "2024-03-01/", whereas a lone comma has no day
  // at all and a value without a comma has only one part; both show as empty.
  return days.length === 2 && days.some(Boolean) ? days.join('/') : '';
}

function routeText(value: unknown): string {
  const route = parseJson(value);
  // Text that is no JSON object shows as empty, not as a dash between two missing titles.
  if (!isRecord(route)) return '';
  const title = (point: string) => asText(valueOnPath(route, `${point}/titleText`));
  return `${title('startPointData')} - ${title('endPointData')}`;
}

/**
 * A column type found here is settled by its formatter, ahead of the general rules in
 * getBaseColumnValueDisplay. As a Map it answers only to its own keys, not to inherited names such
 * as "constructor".
 */
const FORMATTERS = new Map<string, Formatter>(
  Object.entries<Formatter>({
    cost_centers: listOf('cost_center'),
    departments: listOf('department'),
    branches: listOf('branch'),
    pay_object: payObjectText,
    // The conversion to a number lets both 3 and "3" reach the same code.
    invoicing_status: (value) => codeText('claim.InvoicingStatus', INVOICING_STATUSES, asNumber(value)),
    external_uri: (value) => asText(asRecord(value)['text']),
    month_string: (value) => String(value),
    date: formatFiscalDate,
    datetime: formatDatetimeLocal,
    pair_date: datePairText,
    cities: (value) =>
      joinTexts(
        asRecords<CityValue>(value).map((city) => city.show_name || city.city_name),
        ', ',
      ),
    route: routeText,
    // The record's address is preferred, then its name; a value that is plain text is the last
    // resort.
    address: (value) => asText(asRecord(value)['address']) || asText(asRecord(value)['name']) || asText(value),
    // Stored as a fraction: 0.125 shows as 12.5, without a percent sign. Testing for undefined
    // keeps a stored 0 from being taken for missing.
    percentage: (value) => (asNumber(value) === undefined ? '' : getNumberFormat(multiplyMoney(value, 100))),
    // Any non-empty text other than a yes reads as "no"; only an empty or non-text value stays
    // blank.
    valid_flag: (value) => (isNonEmptyText(value) ? t(isYes(value) ? 'ValidFlag.Y' : 'ValidFlag.N') : ''),
    // Not converted to a number, since "01" would lose the zero that its code needs.
    issue_red_invoice_reason: (value) => codeText('RedInvoiceReason', RED_INVOICE_REASONS, value),
  }),
);

/** "0.0000005", which JavaScript writes as "5e-7". */
function plainText(value: unknown): string {
  const text = String(value);
  // Only numbers are rewritten: a text that happens to contain an "e" must stay as it is.
  return typeof value === 'number' && text.includes('e') ? toDecimal(value).toFixed() : text;
}

/** `texts` holds the display texts of coded values; a code whose text is not there yet shows as the empty text. */
export function getBaseColumnValueDisplay(
  value: unknown,
  column: Pick<ColumnDefinition, 'column_type' | 'scope'>,
  texts?: Texts,
  formatAmounts = false,
): string {
  // Zero counts as present and goes on to be shown as "0".
  if (!isPresent(value)) return '';
  const type = column.column_type;
  const format = FORMATTERS.get(type);
  // The order of the checks from here on matters: own formatter, fixed codes, looked-up texts,
  // amounts, and last the plain text.
  if (format) return format(value, texts);
  if (isHardCodeColumnType(type)) return codeText(`column.hardcode.${type}`, getHardCodeColumnValues(type), value);
  if (isDisplayColum(type)) return lookedUpText(type, value, texts);
  if (formatAmounts && AMOUNT_TYPES.includes(type)) {
    const precision = column.scope?.precision;
    // Without a numeric precision in the column's scope, the choice is left to getAmountFormat.
    return getAmountFormat(value, typeof precision === 'number' ? precision : undefined);
  }
  return isActionColumnType(type) ? '' : plainText(value);
}

export interface DisplayInfoEntry {
  column_type: string;
  value: unknown;
}

/**
 * The expense has no column definitions here, so this table says which type each field's code is
 * looked up under. Its order is also the order of the resulting entries.
 */
const EXPENSE_FIELD_TYPES = {
  destination_city: 'city',
  destination_city_to: 'city',
  charge_user: 'user',
  supplier_id: 'supplier',
  tax_code_id: 'tax_code',
};

/** The coded values of a line, and of its expense, whose display texts the line needs. */
export function getLineDisplayInfo(line: UnknownRecord, columns: readonly ColumnDefinition[]): DisplayInfoEntry[] {
  const ofColumns = columns
    .filter((column) => isDisplayColum(column.column_type))
    .map((column) => ({ column_type: column.column_type, value: line[column.application_column_name] }));
  const expense = asRecord(line['expenses']);
  const ofExpense = Object.entries(EXPENSE_FIELD_TYPES)
    .map(([field, type]) => ({ column_type: type, value: expense[field] }))
    .filter(({ value }) => typeof value === 'number');
  // Drops unset codes from both sources: a `tax_code_id` of 0 passes the number test above but
  // ends here. Repeated codes are kept, so two fields naming the same city give two entries.
  return [...ofColumns, ...ofExpense].filter(({ value }) => value);
}
