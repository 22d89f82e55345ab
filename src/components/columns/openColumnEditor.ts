/** What a press on a column opens. */
import type { CityValue } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { getAdvanceConfigValue } from '@/common/columns/definition';
import { getFormattedColumnType, isLongWebConfigColumn, isMultiColumnType } from '@/common/columns/types';
import { getAdvanceSearchEnabled } from '@/common/columns/userSearch';
import { asList, asNumbers, asRecords, isPresent } from '@/common/json';
import { calendarOptionsOf } from '@/components/UIComponent/calendar/columnOptions';
import { _NetworkError_ } from '@/services/failures';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { store } from '@/store';
import { openCredential } from './credentials';
import { openExternalLink } from './externalLink';
import type { ColumnForm } from './form';

interface Press {
  form: ColumnForm;
  column: ColumnDefinition;
  /** The column's type without its "multi_". */
  type: string;
  multi: boolean;
  current: unknown;
}

/** The picker hands `InitParams` back in `ModifyParams`, with the choice as `new_value`. */
function pickerParams({ form, column }: Press) {
  const { scope, source, application_column_name, end_user_column_name: title } = column;
  return {
    scope,
    title,
    Root: form.Root,
    EditType: 'document_modify',
    InitParams: { source, application_column_name },
  } as const;
}

function pickCity(press: Press) {
  const { form, multi, current } = press;
  const selected = asNumbers(multi ? asRecords<CityValue>(current).map(({ city_id }) => city_id) : [current]);
  form.navigator.push('CityPicker', { ...pickerParams(press), selected, MultiFlag: multi });
}

function pickUser(press: Press) {
  const { form, type, multi, current } = press;
  const settings = store.getState().globalConfigReducer.global_column_advance_config;
  form.navigator.push('UserPicker', {
    ...pickerParams(press),
    selected: asNumbers(multi ? asList(current) : [current]),
    MultiFlag: multi,
    FilterEnabled: !form.isApprover && getAdvanceSearchEnabled(settings, type, 'edit_claim'),
  });
}

function pickDepartment(press: Press) {
  const { form, column, current } = press;
  const { line_index } = form.pickerParams?.(column) ?? {};
  form.navigator.push('DepartmentPicker', { ...pickerParams(press), line_index, selected: current });
}

function pickListValue(press: Press) {
  const { form, column, type, multi, current } = press;
  form.navigator.push('AbstractLongWebConfigPicker', {
    ...pickerParams(press),
    ...form.pickerParams?.(column),
    type,
    selected: multi ? asList(current) : [current].filter(isPresent),
    MultiFlag: multi,
  });
}

function pickTime({ form, column, type, current }: Press) {
  form.calendar.showCalendarWithOptions(
    calendarOptionsOf(column, type, current),
    (answer) => void form.write(column, () => answer).catch((failure: unknown) => _NetworkError_(failure)),
  );
}

function openBankAccount({ form, column, current }: Press) {
  form.navigator.push('BankAccountDetail', {
    Root: form.Root,
    ...form.placeOf(column),
    claim: form.claim(),
    scope: column.scope,
    source: column.source,
    application_column_name: column.application_column_name,
    account_id: current,
    EditDisableFlag: !form.isEditable(column),
    customized_account_columns: getAdvanceConfigValue('customized_account_columns', column),
    customized_account_auto_recognition: getAdvanceConfigValue('customized_account_auto_recognition', column),
  });
}

/** The answer comes as a `ValueChange` under the column's name. */
function askHost({ form, column, type, current }: Press) {
  const { branch_id, charge_department, charge_user } = form.claim();
  const { application_column_name: name, end_user_column_name, required_flag, scope } = column;
  _ShowNativePicker_(current ? String(current) : '', name, type, {
    branch_id,
    charge_department,
    charge_user,
    end_user_column_name,
    required_flag,
    ...(scope && { scope: JSON.stringify(scope) }),
    ...form.hostParams?.(column),
  });
}

const EDITORS = new Map<string, (press: Press) => unknown>([
  ['city', pickCity],
  ['cities', pickCity],
  ['user', pickUser],
  ['users', pickUser],
  ['department', pickDepartment],
  ['date', pickTime],
  ['datetime', pickTime],
  ['pair_date', pickTime],
  ['month_string', pickTime],
  ['business_license', ({ form, column }) => openCredential(form, column)],
  ['id_card', ({ form, column }) => openCredential(form, column)],
  ['customized_account', openBankAccount],
  ['external_uri', ({ form, current }) => openExternalLink(form.navigator, current)],
]);

export function openColumnEditor(form: ColumnForm, column: ColumnDefinition): void {
  const type = getFormattedColumnType(column.column_type);
  const open = EDITORS.get(type) ?? (isLongWebConfigColumn(type) ? pickListValue : askHost);
  open({ form, column, type, multi: isMultiColumnType(column.column_type), current: form.valueOf(column) });
}
