/** What a press on a column opens. */
import type { Id } from '@contract/base';
import type { CityValue } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { getAdvanceConfigValue } from '@/common/columns/definition';
import { getFormattedColumnType, isLongWebConfigColumn, isMultiColumnType } from '@/common/columns/types';
import { getAdvanceSearchEnabled } from '@/common/columns/userSearch';
import { asList, asNumbers, asRecords, asText, isPresent, isRecord } from '@/common/json';
import { calendarOptionsOf } from '@/components/UIComponent/calendar/columnOptions';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { store } from '@/store';
import { openCredential } from './credentials';
import { openExternalLink } from './externalLink';
import { isDocumentForm, type ColumnForm, type DocumentForm } from './form';

/**
 * What an editor gets to work with, gathered once at the press. `current` is the value at that
 * moment and isn't refreshed while a picker is open.
 */
interface Press<Form = ColumnForm> {
  form: Form;
  column: ColumnDefinition;
  /** The column's type without its "multi_". */
  type: string;
  multi: boolean;
  current: unknown;
}

/**
 * Generic so that a `DocumentForm` keeps its own type, which the entries of `DOCUMENT_EDITORS`
 * need for `claim` and `placeOf`.
 */
function pressOn<Form extends ColumnForm>(form: Form, column: ColumnDefinition): Press<Form> {
  const type = getFormattedColumnType(column.column_type);
  return { form, column, type, multi: isMultiColumnType(column.column_type), current: form.valueOf(column) };
}

/** The picker hands `InitParams` back in `ModifyParams`, with the choice as `new_value`. */
function pickerParams({ form, column }: Pick<Press, 'form' | 'column'>) {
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
  const { form, column, multi, current } = press;
  const { requiredFlag } = form.pickerParams?.(column) ?? {};
  // A column of several cities holds records, a single one the bare id. Records with `city_id` 3
  // and 8 select 3 and 8 and go along whole; a single 5 selects just 5 and leaves `records`
  // undefined.
  const records = multi ? asRecords<CityValue>(current) : undefined;
  const selected = asNumbers(records?.map(({ city_id }) => city_id) ?? [current]);
  form.navigator.push('CityPicker', { ...pickerParams(press), selected, records, MultiFlag: multi, requiredFlag });
}

function pickUser(press: Press) {
  const { form, type, multi, current } = press;
  // Read from the store at the press, so the picker follows the settings as they are now. They are
  // consulted only if the form sets `filtersUsers`; otherwise `FilterEnabled` stays falsy.
  const settings = store.getState().globalConfigReducer.global_column_advance_config;
  form.navigator.push('UserPicker', {
    ...pickerParams(press),
    selected: asNumbers(multi ? asList(current) : [current]),
    MultiFlag: multi,
    FilterEnabled: form.filtersUsers && getAdvanceSearchEnabled(settings, type, 'edit_claim'),
  });
}

function pickDepartment(press: Press) {
  // The value goes to the picker as it is held, without being wrapped in a list as the city and
  // user pickers do.
  const { form, column, current } = press;
  const { line_index } = form.pickerParams?.(column) ?? {};
  form.navigator.push('DepartmentPicker', { ...pickerParams(press), line_index, selected: current });
}

function pickListValue(press: Press) {
  const { form, column, type, multi, current } = press;
  const { line_index, FullDataFlag } = form.pickerParams?.(column) ?? {};
  // A form that names no `listPicker` gets the abstract one. A single value is wrapped in a list,
  // and `isPresent` keeps an absent one from counting as a selection.
  form.navigator.push(form.listPicker ?? 'AbstractLongWebConfigPicker', {
    ...pickerParams(press),
    line_index,
    FullDataFlag,
    type,
    selected: multi ? asList(current) : [current].filter(isPresent),
    MultiFlag: multi,
  });
}

/**
 * The calendar answers through a callback and not through `Root`, so the answer is written here.
 * Nobody awaits that write, so its failure has to be caught on the spot to reach the user.
 */
function pickTime({ form, column, type, current }: Press) {
  form.calendar.showCalendarWithOptions(
    calendarOptionsOf(column, type, current),
    (answer) => void form.write(column, () => answer).catch((failure: unknown) => _NetworkError_(failure)),
  );
}

/**
 * This opens for a column that can't be edited too, with `EditDisableFlag` set. What `placeOf`
 * gives is spread before the named fields, so it can replace `Root` but none of those after it.
 */
function openBankAccount({ form, column, current }: Press<DocumentForm>) {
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

/** One of a fixed list that the form's owner brings, or with `MultiFlag` several. */
export function pickItem(
  form: ColumnForm,
  column: ColumnDefinition,
  items: { title: string; value: Id }[],
  manner?: { title?: string; MultiFlag?: boolean; ModalFlag?: boolean },
): void {
  // `scope` is taken out, so this picker doesn't receive it. `manner` is spread after the rest
  // below, so its `title` replaces the column's.
  const { scope: _scope, ...params } = pickerParams({ form, column });
  // Both sides are compared as text, so a held "3" finds an item whose value is 3. The selection
  // takes the items' own values in the items' order: held "3" and "1" among 1, 2, 3 select 1 and
  // 3. A held value that no item has is left out.
  const held = (manner?.MultiFlag ? asList(form.valueOf(column)) : [form.valueOf(column)]).map(asText);
  const selected = items.map(({ value }) => value).filter((value) => held.includes(asText(value)));
  form.navigator.push('BasicItemPicker', { ...params, ...manner, items, selected });
}

/**
 * Read from the document when the host is asked, so the request carries its latest branch,
 * department and user.
 */
function partiesOf(form: DocumentForm) {
  const { branch_id, charge_department, charge_user } = form.claim();
  return { branch_id, charge_department, charge_user };
}

/** The host shows these on a map, also to whoever may only look. */
const MAP_TYPES = ['route', 'address'];

/** The answer comes as a `ValueChange` under the column's name. */
export function askHost(form: ColumnForm, column: ColumnDefinition): void {
  const { type, current } = pressOn(form, column);
  const { application_column_name: name, end_user_column_name, required_flag, scope } = column;
  // `flat` lets one record and a list of records pass the same test. Either goes as JSON; a list
  // of plain values such as 3 and 8 goes as "3,8", and null, 0 or an absent value as an empty
  // text.
  const holdsRecords = [current].flat().some(isRecord);
  // The form's `hostParams` come last and win over everything before them. For a map type the mode
  // is "R" only when `isEditable` answers false; a form without that method gets "W".
  _ShowNativePicker_(holdsRecords ? JSON.stringify(current) : String(current || ''), name, type, {
    ...(isDocumentForm(form) && partiesOf(form)),
    end_user_column_name,
    required_flag,
    ...(scope && { scope: JSON.stringify(scope) }),
    ...(MAP_TYPES.includes(type) && { interaction_mode: form.isEditable?.(column) === false ? 'R' : 'W' }),
    ...form.hostParams?.(column),
  });
}

/**
 * Keyed by the type as `pressOn` gives it, without "multi_", so one entry serves both the single
 * and the multiple column; the functions tell them apart by `multi`.
 */
const PICKERS = new Map<string, (press: Press) => void>([
  ['city', pickCity],
  ['cities', pickCity],
  ['user', pickUser],
  ['users', pickUser],
  ['department', pickDepartment],
  ['date', pickTime],
  ['datetime', pickTime],
  ['pair_date', pickTime],
  ['month_string', pickTime],
]);

/**
 * These need what only a `DocumentForm` has, so `openColumnEditor` checks the form before it calls
 * one. A new entry belongs here if it uses `claim` or `placeOf`, otherwise in `PICKERS`.
 */
const DOCUMENT_EDITORS = new Map<string, (press: Press<DocumentForm>) => unknown>([
  ['business_license', ({ form, column }) => openCredential(form, column)],
  ['id_card', ({ form, column }) => openCredential(form, column)],
  ['customized_account', openBankAccount],
  ['external_uri', ({ form, current }) => showFailureOf(openExternalLink(form.navigator, current))],
]);

/** Opens the client's own picker or calendar for the column's type. Answers whether there is one. */
export function openPicker(form: ColumnForm, column: ColumnDefinition): boolean {
  const press = pressOn(form, column);
  // The map is asked first, so a type listed there never reaches `pickListValue`, even if it also
  // counts as a value list.
  const open = PICKERS.get(press.type) ?? (isLongWebConfigColumn(press.type) ? pickListValue : undefined);
  open?.(press);
  // `openColumnEditor` relies on this answer: false means that nothing was opened and the host is
  // to be asked.
  return open !== undefined;
}

/** What the client has no editor for is left to the host. An owner with editors of its own tries those first. */
export function openColumnEditor(form: ColumnForm, column: ColumnDefinition): void {
  // A type found here on a form that isn't a document's, such as "id_card" in a plain record,
  // still goes through `openPicker` and then to the host.
  const edit = DOCUMENT_EDITORS.get(getFormattedColumnType(column.column_type));
  if (edit && isDocumentForm(form)) edit(pressOn(form, column));
  else if (!openPicker(form, column)) askHost(form, column);
}
