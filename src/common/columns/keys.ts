/** Which member identifies a looked-up record, and under which key its display text is kept. */
import type { Id } from '@contract/base';
import type { ColumnDefinition, DisplayKey } from '@contract/columns';
import { memberOf } from '../json';
import { getClassListName, isHardCodeColumnType, isNamedListType } from './types';

const SEPARATOR = '-|-';

const TYPES_BY_KEY_FIELD = {
  user_id: ['user'],
  city_id: ['city'],
  project_id: ['project'],
  supplier_id: ['supplier'],
  department_id: ['cost_center', 'branch', 'department'],
  tax_code_id: ['tax_code'],
  account_id: [
    'branch_account',
    'customer_account',
    'delivery_branch_account',
    'gl_account',
    'supplier_account',
    'user_account',
  ],
  period_id: ['gl_period', 'pay_period'],
  budget_id: ['budget_account'],
  customer_id: ['customer'],
  material_id: ['material'],
  unit_id: ['unit'],
  cashflow_item_id: ['cashflow_item'],
  status_code: ['status'],
  method_id: ['pay_method'],
  type_id: ['accumulation_type', 'header_type', 'line_type'],
  position_id: ['position'],
  value: ['pay_object'],
  id: [
    'absence_type',
    'product',
    'external_person',
    'external_person_account',
    'asset_location',
    'asset_type',
    'asset',
    'lease_asset',
    'lease_asset_type',
  ],
  currency_code: ['currency', 'function_currency'],
  value_code: ['lov', 'external_lov', 'dic'],
  code: ['commodity_tax_code'],
  invoice_type: ['invoice_type'],
  source: ['res_platform'],
  source_type: ['tmc_product'],
};

const KEY_FIELDS = new Map(
  Object.entries(TYPES_BY_KEY_FIELD).flatMap(([field, types]) => types.map((type) => [type, field])),
);

/** The name of the member that identifies a record of the type. */
export function getPrimaryKeyField(type: string): string | undefined {
  if (isNamedListType(type)) return 'value_code';
  return isHardCodeColumnType(type) ? 'value' : KEY_FIELDS.get(type);
}

/** The id of a looked-up record: what a column of the type stores when the record is picked. */
export function getPrimaryKey(type: string, record: unknown): Id | undefined {
  const field = getPrimaryKeyField(type);
  const key = field && memberOf(record, field);
  return typeof key === 'string' || typeof key === 'number' ? key : undefined;
}

function keyTypeOf(type: string): string {
  if (type.includes('external_lov:')) return type;
  const listName = getClassListName(type);
  return listName ? `lov_${listName}` : type.replace(/^(dic|lov):/, '$1_');
}

export function getDisplayKey(type: string, value: unknown): DisplayKey {
  return `${keyTypeOf(type)}${SEPARATOR}${String(value)}`;
}

/** The display key of a value whose list is named apart from its type, as the host's pickers do. */
export function generateDisplayKey(type: string, value: unknown, listName?: string | null): DisplayKey {
  return `${type === 'lov' ? `lov_${listName ?? ''}` : type}${SEPARATOR}${String(value)}`;
}

/** The column to ask the engine with for a value's display text, and the key to keep the answer under. */
export function getStringifyColumnsItem<Column extends Pick<ColumnDefinition, 'column_type'>>(
  column: Column,
  value: unknown,
): { column: Column; key: DisplayKey } {
  const listName = getClassListName(column.column_type);
  return {
    column: { ...column, ...(listName && { column_type: `lov:${listName}`, lov_name: listName }) },
    key: getDisplayKey(column.column_type, value),
  };
}

/** Ids of one column type, in the form in which their display texts are asked for. Empty ids are left out. */
export function codedIds(column_type: string, ids: readonly unknown[]) {
  return ids.filter(Boolean).map((value) => ({ column: { column_type }, value }));
}
