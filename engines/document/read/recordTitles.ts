/*
 * Decides how a record is named on screen, from a table that maps each value type to the members
 * holding its name and code. The table also answers whether a type refers to records at all, so
 * adding an entry changes both: values of that type are then treated as keys to look up instead of
 * plain text. Types with a list prefix all share the `lov` entry.
 */
import type { UnknownRecord } from '@contract/base';
import { textOf } from '../values';

/** For each value type: the member that names a record, and the one shown in brackets behind the name. */
const TITLE_MEMBERS: Record<string, [name: string, code?: string] | undefined> = {
  absence_type: ['absence_name'],
  accumulation_type: ['accumulation_type'],
  asset: ['asset_name', 'asset_code'],
  asset_location: ['location_name'],
  asset_type: ['type_name'],
  attachment_type: ['type_name'],
  branch: ['department_name'],
  branch_account: ['account_name', 'account_number'],
  budget_account: ['budget_name'],
  cashflow_item: ['cashflow_item_name'],
  city: ['city_name'],
  commodity_tax_code: ['name', 'code'],
  cost_center: ['department_name'],
  cost_element: ['cost_element_name'],
  currency: ['currency_code', 'currency_name'],
  customer: ['customer_name', 'customer_code'],
  customer_account: ['account_name', 'account_number'],
  customized_account: ['account_name', 'account_number'],
  delivery_branch_account: ['account_name', 'account_number'],
  department: ['department_name'],
  external_person: ['full_name'],
  external_person_account: ['account_name', 'account_number'],
  gl_account: ['account_name', 'account_code'],
  gl_period: ['period_name'],
  header_type: ['type'],
  invoice_type: ['type_meaning'],
  lease_asset: ['asset_name', 'asset_code'],
  line_type: ['type'],
  lov: ['value_meaning'],
  material: ['material_name', 'material_code'],
  pay_method: ['pay_method'],
  pay_period: ['period_name'],
  position: ['position_name'],
  product: ['product_name'],
  project: ['project_name', 'project_code'],
  res_platform: ['source_meaning'],
  status: ['status_meaning'],
  supplier: ['supplier_name', 'supplier_code'],
  supplier_account: ['account_name', 'account_number'],
  tax_code: ['tax_name'],
  tmc_product: ['source_type_meaning'],
  unit: ['unit_name'],
  user: ['full_name'],
  user_account: ['account_name', 'account_number'],
};

/**
 * The part behind the colon plays no role here: "lov:Train Class" and "dic:" types read the same
 * member. A type that isn't in the table gives undefined.
 */
const membersOf = (type: string) => TITLE_MEMBERS[/^(lov|external_lov|dic):/.test(type) ? 'lov' : type];

/** Values of this type are keys of the company's records. */
export const isLookedUp = (type: string): boolean => membersOf(type) !== undefined;

/**
 * Works for types outside the table too, which are named by their `name` member.
 */
export function titleOf(type: string, record: UnknownRecord): string {
  const [nameMember = 'name', codeMember] = membersOf(type) ?? [];
  // Falls back to `name` only when the member is null or missing; an empty text is kept as it is.
  const name = textOf(record[nameMember] ?? record['name']);
  const code = codeMember && textOf(record[codeMember]);
  // A supplier called Mill with the code S9 reads "Mill (S9)". An empty code leaves the brackets
  // out.
  return code ? `${name} (${code})` : name;
}
