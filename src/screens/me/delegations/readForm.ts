/** The form of a delegation: its rows, what is missing in it, and what is sent. */
import type { AgentLogRecord } from '@contract/api/delegations';
import type { ColumnDefinition } from '@contract/columns';
import { joinTexts } from '@/common/format';
import { asList, asRecords, isPresent, isYes } from '@/common/json';
import { getValueDisplay } from '@/components/columns/display';
import { t, type TextKey } from '@/i18n';
import { codedValuesOf } from '@/services/document/codedValues';
import type { DelegationPermissionType } from '@/services/navigation/params/accounts';
import type { AppState } from '@/store';
import { fixedColumn } from '@/components/columns/fixedColumn';
import { PERMISSIONS } from './delegations';
import { endsTooEarly, type PeriodRules } from './period';

/**
 * One row stands for both start_datetime and end_datetime, so this key names no field of the
 * record. The form screen recognises the row by it.
 */
export const PERIOD = '_start_end_date_time';

export interface FormRules extends PeriodRules {
  /** The delegation can be narrowed to some documents. */
  hasScope: boolean;
  /**
   * Has an effect only together with hasScope, because the row for document types is missing
   * otherwise.
   */
  typesRequired: boolean;
  /**
   * Chooses the kind of picker for charge_department_id: cost centres or departments.
   */
  byCostCentre: boolean;
}

/**
 * Gathers the settings scattered over the store into one object, so that the rows and the check
 * before saving follow the same rules. Scope is offered for 'Approve' alone, and an undefined type
 * never has it.
 */
export function readRules(state: AppState, type: DelegationPermissionType | undefined): FormRules {
  const { profile, user_data } = state.baseDataReducer;
  const company = profile.company_interface;
  // The type with the id 0 holds what all types share.
  const shared = asRecords<ColumnDefinition>(state.globalConfigReducer.global_header_types.hash[0]?.columns);
  return {
    wholeDays: isYes(company?.delegate_time_use_date),
    endRequired: isYes(company?.delegate_time_end_required),
    hasScope: type === 'Approve' && isYes(user_data.company?.company_flag?.new_agent_setting),
    typesRequired: isYes(company?.approve_agent_document_type_required),
    byCostCentre: shared.some(
      (column) => column.application_column_name === 'charge_department' && column.column_type === 'cost_center',
    ),
  };
}

/**
 * The delegate and the period are always asked for; the remaining rows follow only when there is a
 * scope.
 */
export function readColumns({ hasScope, typesRequired, byCostCentre }: FormRules): ColumnDefinition[] {
  const always = [
    fixedColumn('agent_id', 'user', 'Delegation.PickUser', { required_flag: 'Y' }),
    fixedColumn(PERIOD, PERIOD, 'Delegation.DelegateDatetime', { required_flag: 'Y' }),
  ];
  if (!hasScope) return always;
  // Goes to the optional rows, whose hint tells what leaving them empty means. Required document
  // types get the required flag in its place.
  const allIfEmpty = { hint: t('Delegation.hint.selectEmptyHint') };
  return [
    ...always,
    fixedColumn(
      'header_type_id',
      'headerType',
      'Filter.DocumentType',
      typesRequired ? { required_flag: 'Y' } : allIfEmpty,
    ),
    fixedColumn('branch_id', 'branch', 'Project.DefaultColumn.branches', allIfEmpty),
    byCostCentre
      ? fixedColumn('charge_department_id', 'cost_center', 'Filter.Costcenter', allIfEmpty)
      : fixedColumn('charge_department_id', 'department', 'Filter.Department', allIfEmpty),
    fixedColumn('seft_todo', 'checkbox', 'Delegation.SelfTodo'),
    fixedColumn('seft_message', 'checkbox', 'Delegation.SelfMessage'),
  ];
}

/**
 * The form's columns use singular types, which openPicker tests for, while texts are looked up
 * under the plural ones. Other types pass through asShown unchanged.
 */
const LIST_TYPES = new Map([
  ['branch', 'branches'],
  ['department', 'departments'],
  ['cost_center', 'cost_centers'],
]);

const asShown = (column: ColumnDefinition) => ({
  ...column,
  column_type: LIST_TYPES.get(column.column_type) ?? column.column_type,
});

/**
 * Uses the same converted column as displayOf, so the codes requested for texts are of the type
 * under which they are later shown.
 */
export const codesOf = (column: ColumnDefinition, value: unknown) => codedValuesOf(asShown(column), value);

export function displayOf(state: AppState, column: ColumnDefinition, value: unknown): string {
  // Names of header types are in the store's hash already and need no coded lookup. The ids 3 and
  // 5, named Travel and Meal there, give 'Travel, Meal'.
  if (column.column_type !== 'headerType')
    return getValueDisplay(state, asShown(column), value, { readOnly: true, fullPath: false });
  const { hash } = state.globalConfigReducer.global_header_types;
  return joinTexts(
    asList<number>(value).map((id) => hash[id]?.type),
    ', ',
  );
}

/**
 * Returns the first fault in the order of the rows, or undefined when the delegation can be sent.
 * A missing end passes unless the rules require one, and an end equal to the start is a fault.
 */
export function faultOf(delegation: AgentLogRecord, rules: FormRules): TextKey | undefined {
  if (!delegation.agent_id) return 'MSG.UserUnSelected';
  if (!delegation.start_datetime) return 'MSG.StartDatetimeUnSelected';
  if (!delegation.end_datetime && rules.endRequired) return 'MSG.EndDatetimeUnSelected';
  if (endsTooEarly(delegation)) return 'MSG.EndDatetimeInvalid';
  // An empty list would mean all types.
  const lacksTypes = rules.hasScope && rules.typesRequired && !delegation.header_type_id?.length;
  // Without a scope the user never sees the types row, so a missing type must not block saving
  // then.
  return lacksTypes ? 'MSG.HeaderTypeUnSelected' : undefined;
}

/**
 * Just these fields are copied from the record. The permission flags are left out because bodyOf
 * sets them from the type.
 */
const SENT_FIELDS = [
  'end_datetime',
  'agent_id',
  'start_datetime',
  'branch_id',
  'header_type_id',
  'charge_department_id',
  'seft_todo',
  'seft_message',
] as const;

/**
 * Builds the body for a new delegation. Fields without a present value are omitted, and the one
 * flag that matches the type is set to 'Y': for 'Approve' that is approve_flag, and an undefined
 * type sets none. Ending a delegation doesn't pass through here; it sends the full record, with
 * its log_id.
 */
export function bodyOf(delegation: AgentLogRecord, type: DelegationPermissionType | undefined): AgentLogRecord {
  return Object.fromEntries([
    ...SENT_FIELDS.map((name) => [name, delegation[name]]).filter(([, value]) => isPresent(value)),
    ...PERMISSIONS.filter((permission) => permission.type === type).map(({ flag }) => [flag, 'Y']),
  ]);
}
