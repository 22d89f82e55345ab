/*
 * Gathers pairs of column and value for the lookup of texts. The flight fields and the creator
 * come from the receipt as it was opened, while the other columns are read from the draft through
 * `valueOf`, so a code that has just been picked is covered too.
 */
import { getStringifyColumnsItem } from '@/common/columns/keys';
import { asRecords } from '@/common/json';
import { codedValuesOf } from '@/services/document/codedValues';
import type { CodedValue } from '@/services/document/lookups';
import type { ReceiptView } from '../editor/editor';
import { FLIGHT_CLASS } from '../sections/readFlights';
import { generateColumns, FLIGHTS, nameOf } from './readColumns';
import { valueOf } from './values';

/** The codes on the screen that stand for a text. */
export function readCodedValues(view: ReceiptView): CodedValue[] {
  const { receipt = {} } = view.params;
  const ofFlights = asRecords(receipt[FLIGHTS]).flatMap((flight) => [
    { column: { column_type: 'city' }, value: flight['destination_city'] },
    { column: { column_type: 'city' }, value: flight['destination_city_to'] },
    { column: FLIGHT_CLASS, value: flight['flight_class'] },
  ]);
  const ofColumns = generateColumns(view).flatMap((column) => {
    const value = valueOf(view, nameOf(column));
    return codedValuesOf(getStringifyColumnsItem(column, value).column, value);
  });
  const creator = { column: { column_type: 'user' }, value: receipt.created_by };
  // A missing flight field, creator or column value is dropped here, so the builders above needn't
  // check for it.
  return [creator, ...ofFlights, ...ofColumns].filter(({ value }) => value);
}
