import type { ColumnDefinition } from '@contract/columns';
import { isYes } from '@/common/json';
import type { ColumnForm } from '@/components/columns/form';
import { formatInvoiceDate } from '@/components/UIComponent/expense/vatInvoice';
import type { ReceiptEditor } from '../editor/editor';
import { nameOf } from './readColumns';
import { valueOf, withValue } from './values';

/** A receipt may hold its day as eight digits, and its users as one text. */
function pickerValue({ column_type }: ColumnDefinition, value: unknown): unknown {
  if (typeof value !== 'string') return value;
  if (column_type === 'date') return Date.parse(formatInvoiceDate(value));
  return column_type === 'users' ? value.split(',') : value;
}

/** The receipt as a form, for the column editing that it shares with documents. */
export function receiptForm(editor: ReceiptEditor): ColumnForm {
  const held = (column: ColumnDefinition) => pickerValue(column, valueOf(editor, nameOf(column)));
  return {
    navigator: editor.navigator,
    calendar: editor.calendar,
    Root: 'ReceiptDetail',
    valueOf: held,
    write: async (column, change) => editor.enter(withValue(editor, nameOf(column), change(held(column)))),
    listPicker: 'LongWebConfigPicker',
    pickerParams: ({ required_flag }) => ({ requiredFlag: required_flag }),
    isEditable: ({ read_only }) => !isYes(read_only),
  };
}
