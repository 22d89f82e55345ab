import type { ColumnDefinition } from '@contract/columns';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { isDisplayColum } from '@/common/columns/types';
import { asList, asNumber, isYes } from '@/common/json';
import { getFndUser } from '@/common/users';
import { t } from '@/i18n';
import type { CodedValue } from '@/services/document/lookups';
import type { AppState } from '@/store';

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
  return isFilled && isDisplayColum(column.column_type) ? [{ column, value }] : [];
}

/** The department's path from the top, such as "Sales/East". */
function getDepartmentPath(store: AppState, departmentId: unknown): string {
  const { hash } = store.baseDataReducer.departments;
  const path = new Set<(typeof hash)[number]>();
  let department = hash[asNumber(departmentId) ?? 0];
  while (department && !path.has(department)) {
    path.add(department);
    department = hash[department.supervisor_id ?? 0];
  }
  return [...path]
    .map(({ department_name }) => department_name)
    .toReversed()
    .join('/');
}

interface DisplayMode {
  /** An amount that can be edited shows its bare number. */
  readOnly: boolean;
  /** The submitting department is shown with those above it. */
  fullPath: boolean;
}

/** The text of a value of a header or line. */
export function getValueDisplay(
  store: AppState,
  column: ColumnDefinition,
  value: unknown,
  { readOnly, fullPath }: DisplayMode,
): string {
  const display = getBaseColumnValueDisplay(value, column, store.claimHeaderReducer.global_display_info, readOnly);
  if (fullPath && column.application_column_name === 'submit_department')
    return getDepartmentPath(store, value) || display;
  const user = column.column_type === 'user' ? getFndUser(store.baseDataReducer.fnd_user_list, value) : undefined;
  return user && !isYes(user.enabled) ? `${display} (${t('ColumnType.User.Resign')})` : display;
}
