/** The column types whose value, when it is named by its text, is found by a search. */
import { typeSet } from './types';

export const SINGLE_VALUE_TYPES = typeSet(`
  accumulation_type branch branch_account budget_account city cost_center currency function_currency department
  gl_account gl_period lov external_lov pay_method position project supplier supplier_account tax_code user
  user_account header_type invoice_type material unit pay_period absence_type external_person external_person_account
  asset asset_type asset_location customer customer_account delivery_branch_account cashflow_item product lease_asset
  res_platform line_type lease_asset_type
`);

/** The types that hold a list, with the type of its elements. */
export const ELEMENT_TYPES = new Map([
  ['users', 'user'],
  ['cities', 'city'],
  ['branches', 'branch'],
  ['departments', 'department'],
  ['tmc_product', 'tmc_product'],
]);
