import { lookupOf } from '@/common/columns/searched';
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
  if (!isFilled || !isDisplayColum(column.column_type)) return [];
  const { type, multiple } = lookupOf(column) ?? {};
  if (!type || !multiple || !Array.isArray(value)) return [{ column, value }];
  // The text of a whole list leaves out those that the company no longer knows.
  return [{ column, value }, ...value.flatMap((id) => codedValuesOf({ ...column, column_type: type }, id))];
}
