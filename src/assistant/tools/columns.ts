/** Which column a path means, and where its values are looked up. */
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import type { DocumentConfig } from '@contract/engine';
import { ELEMENT_TYPES, SINGLE_VALUE_TYPES } from '@/common/columns/searched';
import { getRawColumnType, typeSet } from '@/common/columns/types';
import { asList, memberOf, valueOnPath } from '@/common/json';

/** Budget breakdown lines are not read. */
export const LINE_ARRAYS = [
  'claim_line',
  'custom_line',
  'budget_line',
  'budget_adjustment_line',
  'time_line',
  'budget_transfer_line',
] as const;

const MAPPED_TYPES = new Map([
  ['flight_class', 'lov:Flight Class'],
  ['train_class', 'lov:Train Class'],
]);

const TYPES_BY_KEY_FIELD = {
  user_id: 'user users',
  type_id: 'accumulation_type header_type line_type',
  department_id: 'branch branches cost_center department departments',
  account_id: 'branch_account delivery_branch_account gl_account supplier_account customer_account user_account',
  budget_id: 'budget_account',
  city_id: 'city cities',
  currency_code: 'currency function_currency',
  period_id: 'gl_period pay_period',
  cashflow_item_id: 'cashflow_item',
  value_code: 'lov external_lov dic flight_class train_class',
  method_id: 'pay_method',
  position_id: 'position',
  project_id: 'project',
  supplier_id: 'supplier',
  customer_id: 'customer',
  tax_code_id: 'tax_code',
  material_id: 'material',
  unit_id: 'unit',
  id: `product asset asset_location asset_type external_person external_person_account lease_asset lease_asset_type
    absence_type`,
  invoice_type: 'invoice_type',
  source: 'res_platform',
  source_type: 'tmc_product',
};

const KEY_FIELDS = new Map(
  Object.entries(TYPES_BY_KEY_FIELD).flatMap(([field, types]) => [...typeSet(types)].map((type) => [type, field])),
);

export interface Lookup {
  /** The type that is searched. */
  type: string;
  /** The member of a found record that the column stores. */
  keyField: string | undefined;
  multiple: boolean;
}

/** Nothing for a column whose values are written as they are. */
export function lookupOf({ column_type: own }: ColumnDefinition): Lookup | undefined {
  const raw = getRawColumnType(own);
  const type = SINGLE_VALUE_TYPES.has(own) || raw !== own ? own : (ELEMENT_TYPES.get(own) ?? MAPPED_TYPES.get(own));
  return type ? { type, keyField: KEY_FIELDS.get(raw), multiple: ELEMENT_TYPES.has(own) } : undefined;
}

export function columnIn(columns: ColumnSet | undefined, name: string): ColumnDefinition | undefined {
  return columns && Object.hasOwn(columns.hash, name) ? columns.hash[name] : undefined;
}

export function findColumn(config: DocumentConfig, path: string): ColumnDefinition | undefined {
  const place = path.split('/');
  const name = place.pop() ?? '';
  const owner = place.includes('__LAST__')
    ? asList(memberOf(config, place[0] ?? '')).at(-1)
    : valueOnPath(config, place.join('/'));
  return columnIn(memberOf(owner, 'columns') as ColumnSet | undefined, name);
}
