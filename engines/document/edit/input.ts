/*
 * Turns whatever an input hands over into the value that the document stores. Fields with decimal
 * places, from their column or from the fallback table, become rounded numbers or null; others
 * pass through, with undefined turned into null.
 */
import type { UnknownRecord } from '@contract/base';
import { CENT_PLACES, round } from '../decimal';
import { DocumentError } from '../DocumentError';
import { MEASURE_PLACES, placesOf } from '../model/columns';
import type { Part } from '../model/Part';
import type { Messages } from '../messages';
import { isBlank, readNumber } from '../values';

/** Fields that the engine calculates with or looks up by, whether or not a column shows them. */
const NUMBER_FIELDS = new Map<string, number>([
  ['exchange_rate', MEASURE_PLACES],
  ...['receipt_amount', 'original_amount', 'tax_amount'].map((name) => [name, CENT_PLACES] as const),
  ...['type_id', 'expense_id', 'serial_id', 'trip_record_id', 'link_header_id', 'link_line_id', 'item_index'].map(
    (name) => [name, 0] as const,
  ),
]);
const TIME_TYPES = ['date', 'datetime'];

/** The value as the document keeps it. Inputs and pickers hand numbers over as texts. */
export function readInput(part: Part, name: string, value: unknown, say: Messages): unknown {
  // Assigning to this name on a plain object would set its prototype instead of adding a field.
  if (name === '__proto__') throw new DocumentError(`"${name}" is no field`);
  const column = part.columns.get(name);
  const places = (column && placesOf(column)) ?? NUMBER_FIELDS.get(name);
  if (places === undefined) {
    // A date that doesn't read as a number is kept as it came.
    return (column && TIME_TYPES.includes(column.column_type) ? readNumber(value) : undefined) ?? value ?? null;
  }
  // Blank becomes null and not 0, so an emptied field stays distinct from a zero.
  if (isBlank(value)) return null;
  const number = readNumber(value);
  if (number === undefined) throw new DocumentError(`${column?.end_user_column_name ?? name} ${say('invalid')}`);
  return round(number, places);
}

/**
 * One unreadable number throws and rejects the whole record.
 */
export function readInputs(part: Part, record: UnknownRecord, say: Messages): UnknownRecord {
  return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, readInput(part, name, value, say)]));
}
