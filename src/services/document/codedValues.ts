import { isDisplayColum } from '@/common/columns/types';
import { asList } from '@/common/json';
import type { CodedValue } from './lookups';

/** These lists show the text of each element. */
const ELEMENT_TYPES = new Map([
  ['branches', 'branch'],
  ['departments', 'department'],
  ['cost_centers', 'cost_center'],
]);

/** What has to be looked up before the column's value can be shown. */
export function codedValuesOf(column: CodedValue['column'], value: unknown): CodedValue[] {
  const column_type = ELEMENT_TYPES.get(column.column_type);
  if (column_type) return asList(value).flatMap((id) => codedValuesOf({ column_type }, id));
  const isFilled = Array.isArray(value) ? value.length > 0 : Boolean(value);
  return isFilled && isDisplayColum(column.column_type) ? [{ column, value }] : [];
}
