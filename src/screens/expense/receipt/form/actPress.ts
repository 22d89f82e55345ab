/** What a press on a column, on the picture or on the scan button opens. */
import type { Id } from '@contract/base';
import type { CityValue } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { getFormattedColumnType, isLongWebConfigColumn, isMultiColumnType } from '@/common/columns/types';
import { asList, asNumbers, asRecords, asText, isPresent, isRecord, isYes } from '@/common/json';
import { calendarOptionsOf } from '@/components/UIComponent/calendar/columnOptions';
import { endEditing } from '@/components/UIComponent/cells/endEditing';
import { getReceiptConsumeSceneArray } from '@/components/UIComponent/expense/receipts';
import { formatInvoiceDate, generateBlockChainInvoiceRegions } from '@/components/UIComponent/expense/vatInvoice';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { showImages } from '@/services/host/attachments';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import type { ReceiptEditor } from '../editor/editor';
import { ATTACHMENTS, HOST_PICKED_TYPES, ITEMS, nameOf, SCENE } from './readColumns';
import { valueOf, withValue } from './values';

export const INVOICE_TO_PERSON = 'invoice_to_person_flag';

interface Press {
  editor: ReceiptEditor;
  column: ColumnDefinition;
  /** The column's type without its "multi_". */
  type: string;
  multi: boolean;
  current: unknown;
}

function pickerParams({ column }: Press) {
  const { scope, column_type, application_column_name, end_user_column_name: title } = column;
  return { scope, column_type, application_column_name, title };
}

function pickCity(press: Press) {
  const { editor, column, multi, current } = press;
  editor.navigator.push('CityPicker', {
    ...pickerParams(press),
    selected: (multi ? asRecords<CityValue>(current).map(({ city_id }) => city_id) : [current]).filter(isPresent),
    edit_type: 'receipt_edit',
    path: nameOf(column),
    MultiFlag: multi,
    requiredFlag: column.required_flag,
  });
}

const pickOne = (picker: 'UserPicker' | 'DepartmentPicker') => (press: Press) =>
  press.editor.navigator.push(picker, { ...pickerParams(press), selected: press.current, edit_type: 'receipt_edit' });

function pickUsers(press: Press) {
  const { editor, current } = press;
  const ids = typeof current === 'string' ? current.split(',') : asList(current);
  editor.navigator.push('UserPicker', {
    ...pickerParams(press),
    type: 'user',
    selected: asNumbers(ids),
    MultiFlag: true,
    Root: 'ReceiptDetail',
  });
}

function pickListValue(press: Press) {
  const { editor, type, multi, current } = press;
  editor.navigator.push('LongWebConfigPicker', {
    ...pickerParams(press),
    type,
    selected: multi ? asList(current) : [current].filter(isPresent),
    MultiFlag: multi,
    edit_type: 'receipt_edit',
  });
}

function pickItem({ editor, column, current }: Press, items: { title: string; value: Id }[]) {
  editor.navigator.push('BasicItemPicker', {
    items,
    selected: [asText(current)],
    application_column_name: nameOf(column),
    title: column.end_user_column_name,
    Root: 'ReceiptDetail',
  });
}

function sceneItems() {
  return getReceiptConsumeSceneArray().map((value) => ({ value, title: t(`ReceiptConsumeScene.${value}`) }));
}

function pickTime({ editor, column, type, current }: Press) {
  const isInvoiceDate = type === 'date' && typeof current === 'string';
  const value = isInvoiceDate ? Date.parse(formatInvoiceDate(current)) : current;
  editor.calendar.showCalendarWithOptions(calendarOptionsOf(column, type, value), (answer) =>
    editor.change(withValue(editor, nameOf(column), answer)),
  );
}

/** The answer comes as a `ValueChange` under the column's name. */
function askHost({ column, type, current }: Press) {
  const { end_user_column_name, required_flag, read_only, scope } = column;
  _ShowNativePicker_(isRecord(current) ? JSON.stringify(current) : asText(current), nameOf(column), type, {
    end_user_column_name,
    required_flag,
    ...(type !== 'external_uri' && { interaction_mode: isYes(read_only) ? 'R' : 'W' }),
    ...(scope && { scope: JSON.stringify(scope) }),
  });
}

const EDITORS = new Map<string, (press: Press) => unknown>([
  ...HOST_PICKED_TYPES.map((type) => [type, askHost] as const),
  ['city', pickCity],
  ['cities', pickCity],
  ['user', pickOne('UserPicker')],
  ['users', pickUsers],
  ['department', pickOne('DepartmentPicker')],
  ['date', pickTime],
  ['datetime', pickTime],
  ['month_string', pickTime],
  ['region', (press) => pickItem(press, generateBlockChainInvoiceRegions())],
  [SCENE, (press) => pickItem(press, sceneItems())],
  [ITEMS, ({ editor, current }) => editor.navigator.push('InvoiceDetailItems', { ViewOnlyFlag: true, Items: current })],
]);

export function pressColumn(editor: ReceiptEditor, column: ColumnDefinition): void {
  endEditing();
  const type = getFormattedColumnType(column.column_type);
  const open = EDITORS.get(type) ?? (isLongWebConfigColumn(type) ? pickListValue : undefined);
  const current = valueOf(editor, nameOf(column));
  open?.({ editor, column, type, multi: isMultiColumnType(column.column_type), current });
}

export function pressType(editor: ReceiptEditor): void {
  endEditing();
  editor.navigator.push('ReceiptTypePicker', { selected: editor.draft.invoice_type });
}

export function showHint(column: ColumnDefinition): void {
  const hint =
    nameOf(column) === INVOICE_TO_PERSON ? t('Option.headerColumns.invoice_to_person_flag.hint') : column.hint;
  if (hint) _HandleError_(column.end_user_column_name ?? '', hint);
}

/** Picks a picture, or shows the picked ones, which can be removed there. */
export function pressAttachment({ draft: { invoice_attachments: picked } }: ReceiptEditor): void {
  endEditing();
  const [first] = picked;
  if (first) showImages(picked, { url: first.attachment_url, removable: true, key: ATTACHMENTS });
  else _ShowNativePicker_(null, ATTACHMENTS, 'attachments', null);
}

export function pressScan({ params }: ReceiptEditor): void {
  endEditing();
  _ShowNativePicker_(null, 'scan_qr_code', 'import_expense', {
    purchase_invoice: params.PurchaseInvoiceFlag ? 'Y' : 'N',
  });
}
