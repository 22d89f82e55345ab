import type { ColumnDefinition } from '@contract/columns';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { getDisplayKey } from '@/common/columns/keys';
import { joinTexts } from '@/common/format';
import { asNumber, asText, isYes } from '@/common/json';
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

/**
 * The text of a value of a header or line. Nobody takes one for empty whose text hasn't come, and what the company no
 * longer knows shows its key: it is held, and goes up with the rest.
 */
export function getValueDisplay(
  store: AppState,
  column: ColumnDefinition,
  value: unknown,
  { readOnly, fullPath }: DisplayMode,
): string {
  const texts = store.claimHeaderReducer.global_display_info;
  const textOf = (coded: CodedValue) => texts[getDisplayKey(coded.column.column_type, coded.value)];
  const codes = codedValuesOf(column, value);
  const known = getBaseColumnValueDisplay(value, column, texts, readOnly);
  const unknown = known && !Array.isArray(value) ? [] : codes.filter((coded) => textOf(coded) === '');
  const display =
    joinTexts([known, ...unknown.map((coded) => asText(coded.value))], ', ') ||
    (codes.some((coded) => textOf(coded) === undefined) ? '…' : '');
  if (fullPath && column.application_column_name === 'submit_department')
    return getDepartmentPath(store, value) || display;
  const user = column.column_type === 'user' ? getFndUser(store.baseDataReducer.fnd_user_list, value) : undefined;
  return user && !isYes(user.enabled) ? `${display} (${t('ColumnType.User.Resign')})` : display;
}
