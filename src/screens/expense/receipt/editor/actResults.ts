/** What comes back from pickers and from the host. */
import type { ReceiptAttachment } from '@contract/expense';
import type { NativeNotificationEvent, ValueChangeEvent } from '@contract/host';
import { asRecord, asRecords, isPresent } from '@/common/json';
import { endEditing } from '@/services/endEditing';
import { readPickedList, readPickerAnswer } from '@/services/host/pickers';
import type { HandBack } from '@/services/navigation';
import { ATTACHMENTS, generateColumns, HOST_PICKED_TYPES } from '../form/readColumns';
import { withValue } from '../form/values';
import { changeType } from './actOpen';
import type { ReceiptEditor } from './editor';

export async function takeHandBack(editor: ReceiptEditor, result: HandBack<'ReceiptDetail'>): Promise<void> {
  const { application_column_name: name, new_value: value } = result.ModifyParams ?? {};
  // A picker that gives up its single value hands back null, and the column keeps what it has.
  if (name && isPresent(value)) editor.enter(withValue(editor, name, value));
  if (result.selected_invoice_type) await changeType(editor, result.selected_invoice_type);
}

export function takeHostAnswer(editor: ReceiptEditor, event: ValueChangeEvent): void {
  const answer = readPickerAnswer(event);
  if (!answer) return;
  if (answer.key === ATTACHMENTS) {
    const list = isPresent(answer.value) ? readPickedList(answer.value) : [];
    editor.enter({ invoice_attachments: asRecords<ReceiptAttachment>(list) });
    return;
  }
  const column = generateColumns(editor).find(({ application_column_name }) => application_column_name === answer.key);
  if (column && HOST_PICKED_TYPES.includes(column.column_type))
    editor.enter(withValue(editor, answer.key, answer.value));
}

/** A scan replaces the whole input, so that nothing typed for another invoice is sent with it. */
export function takeScan(editor: ReceiptEditor, event: NativeNotificationEvent): void {
  if (event.type !== 'scan_qr_code') return;
  const invoice_input = asRecord(asRecord(event.key)['invoice_input']);
  if (Object.keys(invoice_input).length === 0) return;
  endEditing();
  editor.enter({ invoice_input });
}
