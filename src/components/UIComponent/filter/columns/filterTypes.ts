import type { ColumnDefinition } from '@contract/columns';
import { getFormattedColumnType, isInputColumn, isLongWebConfigColumn } from '@/common/columns/types';
import { ConditionTypeEnum, type FilterColumn } from './filterColumn';

/** Beside the long lists, these types too are picked from a list that is loaded or searched. */
const PICKED_TYPES = new Set([
  'header_type',
  'header_group',
  'user',
  'users',
  'status',
  'city',
  'cities',
  'destination_cities',
  'invoice_type',
  'department',
  'source_types',
  'order_statuses',
  'order_sources',
  'invoice_status',
  'pay_method',
  'currency',
  'repayment_status',
]);

const OTHER_FILTERABLE_TYPES = new Set([
  'date',
  'datetime',
  'departments',
  'expense_group',
  'bool',
  'line_type',
  'approval_exception_level',
  'mark_status',
  'source',
  'business_type',
  'lease_asset',
  'answer_status',
  'step_source',
]);

/** True for the types whose chip opens a picker instead of the panel's own option list. */
export function isLongWebConfigFilterColumn(columnType: string): boolean {
  return isLongWebConfigColumn(columnType) || PICKED_TYPES.has(getFormattedColumnType(columnType));
}

export function isAvailableFilterColumns(columnType: string, code?: string, excludedCodes?: readonly string[]) {
  if (code !== undefined && excludedCodes?.includes(code)) return false;
  const type = getFormattedColumnType(columnType);
  return isLongWebConfigFilterColumn(type) || isInputColumn(type) || OTHER_FILTERABLE_TYPES.has(type);
}

/** How a document column is filtered when its definition doesn't say. */
export function getConditionType(columnType: string | undefined): ConditionTypeEnum | undefined {
  if (!columnType) return undefined;
  if (isLongWebConfigColumn(columnType)) return ConditionTypeEnum.In;
  if (columnType.includes('amount') || columnType.includes('date')) return ConditionTypeEnum.Scope;
  return isInputColumn(columnType) ? ConditionTypeEnum.Like : undefined;
}

export const knownConditionType = (given: unknown) => Object.values(ConditionTypeEnum).find((known) => known === given);

type Definition = Pick<ColumnDefinition, 'application_column_name' | 'end_user_column_name' | 'column_type'> & {
  condition_type?: unknown;
};

/** A column of the company's, as a condition. */
export function filterColumnOf(column: Definition): FilterColumn {
  const { application_column_name: code, end_user_column_name, column_type: type } = column;
  const condition_type = knownConditionType(column.condition_type) ?? getConditionType(type);
  return { code, name: end_user_column_name ?? '', type, condition_type, enabled_flag: 'Y' };
}
