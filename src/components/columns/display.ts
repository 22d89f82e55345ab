import type { ColumnDefinition } from '@contract/columns';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { getDisplayKey } from '@/common/columns/keys';
import { asNumber, isYes } from '@/common/json';
import { getFndUser } from '@/common/users';
import { t } from '@/i18n';
import { codedValuesOf } from '@/services/document/codedValues';
import type { CodedValue } from '@/services/document/lookups';
import type { AppState } from '@/store';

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

/** The text of a value of a header or line. While it hasn't come, nobody takes the value for empty. */
export function getValueDisplay(
  store: AppState,
  column: ColumnDefinition,
  value: unknown,
  { readOnly, fullPath }: DisplayMode,
): string {
  const texts = store.claimHeaderReducer.global_display_info;
  const isAwaited = (coded: CodedValue) => texts[getDisplayKey(coded.column.column_type, coded.value)] === undefined;
  const display =
    getBaseColumnValueDisplay(value, column, texts, readOnly) ||
    (codedValuesOf(column, value).some(isAwaited) ? '…' : '');
  if (fullPath && column.application_column_name === 'submit_department')
    return getDepartmentPath(store, value) || display;
  const user = column.column_type === 'user' ? getFndUser(store.baseDataReducer.fnd_user_list, value) : undefined;
  return user && !isYes(user.enabled) ? `${display} (${t('ColumnType.User.Resign')})` : display;
}
