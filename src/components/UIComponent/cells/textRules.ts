/** What may be typed into a column, and what its text stands for. */
import type { Maybe } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import { MAX_NUMBER_LENGTH } from '@/common/columns/input';
import { asNumber } from '@/common/json';
import { DEFAULT_PRECISION, divideMoney, toDecimal } from '@/common/money';
import { validateDecimalNumber, type DecimalMark, type TypedNumber } from '@/common/typedNumber';

const RATE_DECIMALS = 6;
const TEXT_LENGTH = 255;
const LONG_TEXT_LENGTH = 4095;
const LONG_TEXT_COLUMNS = ['long_description', 'long_comments'];
const GOODS_TRANSPORT_LENGTHS = new Map([
  ['trans_no', 40],
  ['start_addr', 80],
  ['end_addr', 80],
  ['goods_nm', 80],
]);

/** Undefined for a column that holds no number. Decimals in a whole number are left for the engine to judge. */
function decimalsOf({ column_type: type, scope }: ColumnDefinition): number | undefined {
  if (type === 'integer') return Infinity;
  if (type === 'percentage' || type === 'amount') return DEFAULT_PRECISION;
  if (type === 'decimal' || type === 'exchange_rate') return RATE_DECIMALS;
  return type.includes('amount') ? (scope?.precision ?? DEFAULT_PRECISION) : undefined;
}

/** What the column accepts of a text. */
export function cleanInput(column: ColumnDefinition, input: Maybe<string>, mark?: DecimalMark): TypedNumber {
  const text = input ?? '';
  const decimals = decimalsOf(column);
  if (decimals !== undefined) return validateDecimalNumber(text, decimals, mark);
  return { value: column.column_type === 'serial_num' ? text.replace(/\D/g, '') : text, blurFlag: false };
}

export const holdsNumber = (column: ColumnDefinition) => Number.isFinite(decimalsOf(column));

export function maxInputLength(column: ColumnDefinition): number {
  const fixed =
    column.source === 'goods_transport_detail' && GOODS_TRANSPORT_LENGTHS.get(column.application_column_name);
  return fixed || (holdsNumber(column) ? MAX_NUMBER_LENGTH : TEXT_LENGTH);
}

export function maxTextAreaLength(column: ColumnDefinition): number {
  return LONG_TEXT_COLUMNS.includes(column.application_column_name) ? LONG_TEXT_LENGTH : TEXT_LENGTH;
}

/** A serial number is easier to compare with the paper in groups. */
export function groupedInput(column: ColumnDefinition, text: string, groupLength = 0): string {
  if (column.column_type !== 'serial_num' || groupLength <= 0) return text;
  return text.match(new RegExp(`.{1,${groupLength}}`, 'g'))?.join('  ') ?? '';
}

/**
 * A text, except for percentages: those are stored as fractions, and as null when there is none. A lone minus sign in
 * a number column is no value.
 */
export type TypedValue = string | number | null;

export function typedValue(column: ColumnDefinition, text: string): TypedValue {
  const isNumber = asNumber(text) !== undefined;
  if (column.column_type === 'percentage') return isNumber ? divideMoney(text, 100) : null;
  if (decimalsOf(column) === undefined) return text.trim();
  return isNumber ? text.replace(/\.$/, '') : '';
}

export function toggleSign(text: string): string {
  if (text.startsWith('-')) return text.slice(1);
  if (asNumber(text) === undefined) return text;
  const number = toDecimal(text);
  return number.eq(0) ? '0' : number.neg().toFixed();
}
