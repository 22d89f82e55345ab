/** The column types whose value, when it is named by its text, is found by a search. */
import type { ColumnDefinition } from '@contract/columns';
import { getPrimaryKeyField } from './keys';
import { getFormattedColumnType, getRawColumnType, isMultiColumnType, typeSet } from './types';

const SINGLE_VALUE_TYPES = typeSet(`
  accumulation_type branch branch_account budget_account city cost_center currency function_currency department
  gl_account gl_period lov external_lov pay_method position project supplier supplier_account tax_code user
  user_account header_type invoice_type material unit pay_period absence_type external_person external_person_account
  asset asset_type asset_location customer customer_account delivery_branch_account cashflow_item product lease_asset
  res_platform line_type lease_asset_type commodity_tax_code
`);

/** The types that hold a list, with the type of its elements. */
const ELEMENT_TYPES = new Map([
  ['users', 'user'],
  ['cities', 'city'],
  ['branches', 'branch'],
  ['departments', 'department'],
  ['tmc_product', 'tmc_product'],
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
  // "multi_external_person" holds a list, and "flight_class" a code of "lov:Flight Class".
  const type = ELEMENT_TYPES.get(own) ?? getFormattedColumnType(own);
  const isSearched = ELEMENT_TYPES.has(own) || SINGLE_VALUE_TYPES.has(type) || getRawColumnType(type) !== type;
  const keyField = getPrimaryKeyField(type);
  return isSearched && keyField
    ? { type, keyField, multiple: ELEMENT_TYPES.has(own) || isMultiColumnType(own) }
    : undefined;
}
