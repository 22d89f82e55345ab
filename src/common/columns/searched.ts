/** The column types whose value, when it is named by its text, is found by a search. */
import type { ColumnDefinition } from '@contract/columns';
import { getPrimaryKeyField } from './keys';
import { getRawColumnType, typeSet } from './types';

const SINGLE_VALUE_TYPES = typeSet(`
  accumulation_type branch branch_account budget_account city cost_center currency function_currency department
  gl_account gl_period lov external_lov pay_method position project supplier supplier_account tax_code user
  user_account header_type invoice_type material unit pay_period absence_type external_person external_person_account
  asset asset_type asset_location customer customer_account delivery_branch_account cashflow_item product lease_asset
  res_platform line_type lease_asset_type
`);

/** The types that hold a list, with the type of its elements. */
const ELEMENT_TYPES = new Map([
  ['users', 'user'],
  ['cities', 'city'],
  ['branches', 'branch'],
  ['departments', 'department'],
  ['tmc_product', 'tmc_product'],
]);

const MAPPED_TYPES = new Map([
  ['flight_class', 'lov:Flight Class'],
  ['train_class', 'lov:Train Class'],
]);

/** The key fields of the types that no value-list picker serves, other than `id`. */
const FURTHER_KEY_FIELDS = new Map([
  ['header_type', 'type_id'],
  ['line_type', 'type_id'],
  ['city', 'city_id'],
  ['user', 'user_id'],
  ['function_currency', 'currency_code'],
  ['lov', 'value_code'],
  ['external_lov', 'value_code'],
  ['dic', 'value_code'],
]);

export interface Lookup {
  /** The type that is searched. */
  type: string;
  /** The member of a found record that the column stores. */
  keyField: string;
  multiple: boolean;
}

/** Nothing for a column whose values are written as they are. */
export function lookupOf({ column_type: own }: Pick<ColumnDefinition, 'column_type'>): Lookup | undefined {
  const isSingle = SINGLE_VALUE_TYPES.has(own) || getRawColumnType(own) !== own;
  const type = isSingle ? own : (ELEMENT_TYPES.get(own) ?? MAPPED_TYPES.get(own));
  if (!type) return undefined;
  const keyField = getPrimaryKeyField(type) ?? FURTHER_KEY_FIELDS.get(type) ?? 'id';
  return { type, keyField, multiple: ELEMENT_TYPES.has(own) };
}
