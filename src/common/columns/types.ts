/** The column types, and the classes into which the client sorts them. */
import type { ColumnDefinition, ColumnSource } from '@contract/columns';
import { asList } from '../json';

export function typeSet(names: string): ReadonlySet<string> {
  return new Set(names.trim().split(/\s+/));
}

const AVAILABLE_TYPES = typeSet(`
  absence_type accumulation_type address advance_amount asset_location asset_type asset amount attachments branch
  business_license budget_account budget_types button cashflow_item checkbox cities city commodity_tax_code
  cost_element cost_center customer customer_account customized_account currency date datetime decimal
  delivery_branch_account department departments destination_cities email exchange_rate external_uri
  external_person external_person_account flight_class flight_type function_currency gl_account gl_period id_card
  integer invoice_type invoicing_status lease_asset lov material mobile month_string pair_date pay_method
  pay_object pay_period percentage phone position positions product project receipt route status supplier
  supplier_account tax_code text textarea res_platform tmc_product total_amount train_class trip_type unit user
  users user_account yesno
`);

const INPUT_TYPES = typeSet(`
  advance_amount amount decimal email exchange_rate integer mobile percentage phone text textarea total_amount
  serial_num
`);

const DISPLAY_TYPES = typeSet(`
  absence_type accumulation_type asset_location asset_type asset branch branch_account budget_account budget_types
  cashflow_item city commodity_tax_code cost_element cost_center customer customer_account customized_account
  delivery_branch_account department dic external_lov external_person external_person_account flight_class
  flight_type gl_account gl_period invoice_type lease_asset lov material month_string pay_object pay_method
  pay_period position product project project_status status supplier supplier_account tax_code train_class
  trip_type res_platform tmc_product unit user user_account users
`);

const LONG_LIST_TYPES = typeSet(`
  absence_type accumulation_type asset_location asset_type asset branch branch_account budget_account
  cashflow_item commodity_tax_code cost_center customer customer_account currency delivery_branch_account
  external_person external_person_account gl_account gl_period invoice_type lease_asset material pay_method
  pay_object pay_period position product project project_status supplier supplier_account tax_code trip_type
  res_platform tmc_product unit user_account yesno
`);

const MULTI_VALUE_TYPES = typeSet('branches tmc_product cities users');
const ACTION_TYPES = typeSet('business_license id_card customized_account Items');
const BATCH_CREATABLE_TYPES = typeSet('external_person asset asset_type asset_location user');

const FIXED_VALUES = new Map([
  ['trip_type', ['1', '2']],
  ['exp_account_type', ['exp_public_account', 'exp_private_account']],
  ['project_status', ['incomplete', 'complete']],
  ['yesno', ['Y', 'N']],
]);

/** The travel classes are value lists under another name. */
const CLASS_LIST_NAMES = new Map([
  ['flight_class', 'Flight Class'],
  ['train_class', 'Train Class'],
  ['ship_class', 'Ship Class'],
]);

const MULTI_PREFIX = 'multi_';

export function getClassListName(type: string): string | undefined {
  return CLASS_LIST_NAMES.get(type);
}

/** Whether the type names a value list, an external value list or a dictionary. */
export function isNamedListType(type: string): boolean {
  return type.includes('lov:') || type.includes('dic:');
}

/** The type under which a single value of the column is looked up. */
export function getFormattedColumnType(type: string): string {
  const listName = getClassListName(type);
  if (listName) return `lov:${listName}`;
  if (type === 'branches') return 'branch';
  return type.startsWith(MULTI_PREFIX) ? type.slice(MULTI_PREFIX.length) : type;
}

/** The type without the name of its list: "lov", "external_lov" or "dic". */
export function getRawColumnType(type: string): string {
  return /^(lov|external_lov|dic):/.exec(type)?.[1] ?? type;
}

function isListOrOneOf(types: ReadonlySet<string>, type: string): boolean {
  const formatted = getFormattedColumnType(type);
  return isNamedListType(formatted) || types.has(formatted);
}

/** The client can draw it. */
export function isAvailableColumnType(type: string): boolean {
  return isListOrOneOf(AVAILABLE_TYPES, type);
}

/** Its value is a code, shown by a looked-up text. */
export function isDisplayColum(type: string): boolean {
  return isListOrOneOf(DISPLAY_TYPES, type);
}

/** Its value is picked from a long list. */
export function isLongWebConfigColumn(type: string): boolean {
  return isListOrOneOf(LONG_LIST_TYPES, type);
}

/** Its value is typed in. */
export function isInputColumn(type: string): boolean {
  return INPUT_TYPES.has(type);
}

export function isMultiColumnType(type: string): boolean {
  return MULTI_VALUE_TYPES.has(type) || type.startsWith(MULTI_PREFIX);
}

export function isActionColumnType(type: string): boolean {
  return ACTION_TYPES.has(type);
}

export function isBatchCreatable(type: string): boolean {
  return BATCH_CREATABLE_TYPES.has(type);
}

/** Its few values are known to the client. */
export function isHardCodeColumnType(type: string): boolean {
  return FIXED_VALUES.has(type);
}

export function getHardCodeColumnValues(type: string): string[] {
  return [...(FIXED_VALUES.get(type) ?? [])];
}

/** Whom a column may name as the one who is paid. */
export function getPayObjects(scope: ColumnDefinition['scope']): string[] {
  return asList<string>(scope?.['pay_object_type'] ?? ['U', 'S']);
}

/** Whether the column may be set for many lines at once; what makes up a line's amount may not. */
export function isBatchEditColumnType(type: string, name: string): boolean {
  if (name === 'price' || name === 'quantity' || type === 'amount' || type === 'decimal') return false;
  return isInputColumn(type) || isDisplayColum(type) || type === 'currency' || type.includes('date');
}

export function isValidColumnObjectSource(source: unknown): source is ColumnSource {
  return source === 'project_json' || source === 'goods_transport_detail';
}
