/** How a typed-in column takes its input. */
import { DEFAULT_PRECISION } from '../money';

export type ColumnKeyboard = 'default' | 'number-pad' | 'phone-pad' | 'numeric' | 'email-address';

const KEYBOARDS = new Map<string, ColumnKeyboard>([
  ['integer', 'number-pad'],
  ['serial_num', 'number-pad'],
  ['mobile', 'phone-pad'],
  ['phone', 'phone-pad'],
  ['decimal', 'numeric'],
  ['exchange_rate', 'numeric'],
  ['percentage', 'numeric'],
  ['email', 'email-address'],
]);

export function getKeyboardType(type: string, precision = DEFAULT_PRECISION): ColumnKeyboard {
  // Tested by substring and before the map, so 'total_amount' comes here too: precision 0 gives
  // 'number-pad', any other precision 'numeric'.
  if (type.includes('amount')) return precision === 0 ? 'number-pad' : 'numeric';
  return KEYBOARDS.get(type) ?? 'default';
}

export const MAX_NUMBER_LENGTH = 16;

const UNSIGNED_IN_HEADER = ['exchange_rate', 'quantity', 'price', 'tax_amount', 'original_amount', 'leave_day'];
const UNSIGNED_IN_LINES = [...UNSIGNED_IN_HEADER, 'pay_exchange_rate', 'day_number', 'hour_number'];

function isSignedType(type: string): boolean {
  return type === 'decimal' || type === 'integer';
}

/** Whether a column of a line or a receipt accepts negative values. */
export function getNegativeFlag(type: string, name: string): boolean {
  // Has to stand before the next check: 'adjustment_amount' contains 'amount' and would be refused
  // there. The type plays no part for these two names.
  if (name === 'adjust_point' || name === 'adjustment_amount') return true;
  if (UNSIGNED_IN_LINES.includes(name) || name.includes('amount') || name.includes('column')) return false;
  return isSignedType(type);
}

/** Whether a field of the document's header accepts negative values. */
export function getHeaderNegativeFlag(type: string, name: string): boolean {
  // Names that merely contain 'amount' or 'column' are not ruled out here, so a decimal
  // 'claim_amount' may be negative in a header but not in a line.
  return name === 'adjust_point' || (!UNSIGNED_IN_HEADER.includes(name) && isSignedType(type));
}
