/*
 * Takes a receipt from its editor to the server and leaves the screen. A save first looks for a
 * problem in the entries, then sends the request that fits the type, and leaves only once that is
 * done. `mayBeStored` stays on the editor between tries, so that a second try knows of the first.
 */
import { endEditing } from '@/services/endEditing';
import { t } from '@/i18n';
import { _HandleError_, agreesToLoseChanges } from '@/services/alerts';
import { addVatReceipt, updateReceipt, updateVatReceipt } from '@/services/api/receipts';
import { mayHaveArrived } from '@/services/failures';
import { secondTryQuestion, send } from '@/services/sending';
import { deleteRecord, leaveRecord } from '../../leaving';
import type { ReceiptEditor } from '../editor/editor';
import { isStandard } from '../editor/readType';
import { readProblem } from './readProblem';
import { generateReceiptUpdateParams, generateVatUpdateParams } from './readRequest';

function upload(editor: ReceiptEditor) {
  if (!isStandard(editor)) return updateReceipt(generateReceiptUpdateParams(editor));
  const invoice = generateVatUpdateParams(editor);
  return invoice.receipt_id ? updateVatReceipt(invoice) : addVatReceipt(invoice);
}

export async function saveReceipt(editor: ReceiptEditor): Promise<void> {
  endEditing();
  const problem = readProblem(editor);
  if (problem) {
    // Handed to the alert as a callback, so the columns are not marked at this point.
    const mark = () => editor.change({ invalidColumnNames: problem.names });
    return _HandleError_(problem.title, problem.message, undefined, mark);
  }
  // Marks of an earlier try would otherwise stay on columns that have been corrected.
  editor.change({ invalidColumnNames: [] });
  // The server can't tell a new receipt that comes again from another one.
  const isNew = !editor.params.receipt?.receipt_id;
  const { done, failure } = await send(editor.navigator, {
    ask: isNew && editor.mayBeStored ? secondTryQuestion() : undefined,
    busy: t('HUD.Saving'),
    request: () => upload(editor),
  });
  // Once true it stays true: a later try that surely failed says nothing about an earlier one.
  editor.mayBeStored ||= mayHaveArrived(failure);
  if (done) leaveRecord(editor, true);
}

/** Deletes the whole expense, with any other receipts that it holds. */
export function deleteReceipt(editor: ReceiptEditor): Promise<void> {
  const { expenses, receipt } = editor.params;
  return deleteRecord(editor, expenses?.expense_id ?? receipt?.expense_id);
}

/**
 * Without edits the question is skipped; if the user declines it, the editor stays open.
 */
export async function leaveReceipt(editor: ReceiptEditor): Promise<void> {
  endEditing();
  if (!editor.draft.edited || (await agreesToLoseChanges())) leaveRecord(editor, false);
}
