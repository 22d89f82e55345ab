/** The amount, or the column in its place, that a card shows. */
import type { Maybe, UnknownRecord } from '@contract/base';
import type { ColumnDefinition, ColumnHash, ColumnSet } from '@contract/columns';
import type { CardTemplate } from '@contract/config';
import { getClaimLineExtraInfo } from '@/common/claim/lineCard';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { isAvailableColumnType, typeSet } from '@/common/columns/types';
import { getNumberFormat, isEmptyColumnValue } from '@/common/format';
import { asNumber, asText, isPresent } from '@/common/json';
import { signedAmount } from '../expense/expenseCard';
import type { CardMasterData } from '../expense/masterData';
import { ClaimLineAmountTypeEnum, NO_AMOUNT, type CardAmountInfo } from './cardProps';
import { getCardAmountColumn } from './templates';

/** A template that refers to one of these shows an amount with its currency. */
export const AMOUNT_COLUMNS = typeSet(`accumulation_claim_amount accumulation_type_id claim_amount claim_currency
  receipt_amount receipt_currency original_amount pay_amount pay_claim_amount pay_method_id`);

/**
 * Types without a value that could stand in the place of an amount. `isShowable` turns them down
 * even when a template names such a column.
 */
const NEVER_SHOWN_TYPES = typeSet('attachments button checkbox external_uri receipt');

/** Finance can correct these; the corrected value stands beside the entered one, under the prefix "fin_". */
const FINANCE_ADJUSTED_COLUMNS = typeSet(`receipt_amount claim_amount pay_amount pay_claim_amount exchange_rate
  tax_amount trans_tax_amount net_amount tax_code_id adjust_point pay_currency_amount`);

/** The engine has already given these their sign. */
const SIGNED_COLUMNS = ['accumulation_claim_amount', 'pay_amount'];

/**
 * Maps any path to the field that holds its amount, since a template may name a companion column:
 * "receipt_currency" leads to `receipt_amount`, and "claim_currency" to `claim_amount`.
 */
function amountFieldOf(path: string): string {
  if (path.startsWith('receipt_')) return 'receipt_amount';
  return path === 'pay_amount' || path === 'pay_claim_amount' ? path : 'claim_amount';
}

/** The amount behind a column: finance's correction once the document can't be changed any more. */
function getLineAmount(record: UnknownRecord, changeable: boolean, path: string): number {
  // This path is read directly, without looking for a corrected value.
  if (path === 'accumulation_claim_amount') return asNumber(record[path]) ?? 0;
  const field = amountFieldOf(path);
  return asNumber((!changeable && record[`fin_${field}`]) || record[field]) ?? 0;
}

/** The same as the document's total counts it: a credit note is taken off, whether or not the line shows its type. */
export function getCountedAmount(
  record: UnknownRecord,
  changeable: boolean,
  path: string,
  master: CardMasterData,
): number {
  const amount = getLineAmount(record, changeable, path);
  // The factor of the accumulation type must be applied once only. With a factor of -1, a claim
  // amount of 100 counts as -100, while a `pay_amount` of 15 stays 15.
  return SIGNED_COLUMNS.includes(path) ? amount : signedAmount(amount, record['accumulation_type_id'], master);
}

/**
 * The amount leaves here as formatted text, so any arithmetic has to happen before. `extraInfo` is
 * set only when there is a note.
 */
function money(currency: unknown, amount: number, note?: string): CardAmountInfo {
  return {
    amountType: ClaimLineAmountTypeEnum.AmountCurrency,
    amountCurrency: { currency: asText(currency), amount: getNumberFormat(amount), ...(note && { extraInfo: note }) },
  };
}

export function getAmountCurrency(
  record: UnknownRecord,
  changeable: boolean,
  path: string,
  columns: ColumnHash,
  master: CardMasterData,
): CardAmountInfo {
  // A record without `receipt_amount` can still be a single receipt, which carries `amount` and
  // `currency` instead. For other paths the card shows 0 without a currency, even if a claim
  // amount is there.
  if (!isPresent(record['receipt_amount'])) {
    return path === 'amount' ? money(record['currency'], asNumber(record['amount']) ?? 0) : money('', 0);
  }
  // The paid and the original amount are given in the currency of the receipt, the remaining ones
  // in that of the claim.
  const inReceiptCurrency = path.startsWith('receipt_') || path === 'pay_amount' || path === 'original_amount';
  return money(
    inReceiptCurrency ? record['receipt_currency'] : record['claim_currency'],
    getCountedAmount(record, changeable, path, master),
    getClaimLineExtraInfo(
      record['pay_method_id'],
      columns['pay_method_id'],
      master.payMethods,
      record['accumulation_type_id'],
      columns['accumulation_type_id'],
      master.accumulationTypes,
    ),
  );
}

function columnValue(value: string, label?: string): CardAmountInfo {
  return {
    amountType: ClaimLineAmountTypeEnum.LineColumn,
    baseDisplay: isEmptyColumnValue(label) ? { value } : { label, value },
  };
}

/**
 * A type guard, so the caller can use the column without a further check. A missing column fails
 * it as well.
 */
function isShowable(column: ColumnDefinition | undefined): column is ColumnDefinition {
  const type = column?.column_type;
  return typeof type === 'string' && !NEVER_SHOWN_TYPES.has(type) && isAvailableColumnType(type);
}

export function getLineCardAmount(
  line: UnknownRecord,
  changeable: boolean,
  template: Maybe<CardTemplate>,
  columns: ColumnSet,
  master: CardMasterData,
): CardAmountInfo {
  // Has to come before the lookup: "NULL" names no column and would otherwise be printed as fixed
  // text.
  if (template?.toLowerCase() === 'null') return NO_AMOUNT;
  const reference = getCardAmountColumn(template);
  // A template that refers to no column is shown literally, as with "Flat rate".
  if (!reference) return columnValue(template ?? '');

  const { path, withLabel } = reference;
  const column = columns.hash[path];
  // The column must be in the list of this line as well as in the hash. Finance's columns can't be
  // named directly; their values come in only as corrections.
  if (path.startsWith('fin_') || !columns.list.includes(path) || !isShowable(column)) return NO_AMOUNT;
  if (AMOUNT_COLUMNS.has(path)) return getAmountCurrency(line, changeable, path, columns.hash, master);

  // The correction replaces the entered value only where one exists. The display text is then
  // looked up for whichever value won: project 4 becomes "Harbour", with the column's label beside
  // it if the template ends in "_with_label".
  const corrected = !changeable && FINANCE_ADJUSTED_COLUMNS.has(path) ? line[`fin_${path}`] : undefined;
  const text = getBaseColumnValueDisplay(corrected ?? line[path], column, master.displayInfo, !changeable);
  return isEmptyColumnValue(text) ? NO_AMOUNT : columnValue(text, withLabel ? column.end_user_column_name : undefined);
}
