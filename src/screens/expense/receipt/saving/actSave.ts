import { endEditing } from '@/components/UIComponent/cells/endEditing';
import { t } from '@/i18n';
import { _HandleError_, confirm } from '@/services/alerts';
import { deleteExpense } from '@/services/api/expenses';
import { addVatReceipt, updateReceipt, updateVatReceipt } from '@/services/api/receipts';
import { _NetworkError_, ensureAccepted } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { leave, type ReceiptEditor } from '../editor/editor';
import { isStandard } from '../editor/readType';
import { readProblem } from './readProblem';
import { generateReceiptUpdateParams, generateVatUpdateParams } from './readRequest';

const OK = 200;

/** One request at a time: a second tap on Save would enter the receipt twice. After a failure the editor stays. */
async function send<Answer>(editor: ReceiptEditor, busyText: string, request: () => Promise<Answer>) {
  if (editor.sending || !editor.navigator.isFocused()) return undefined;
  editor.sending = true;
  try {
    return ensureAccepted(await withBusy(request, busyText));
  } catch (failure) {
    _NetworkError_(failure);
    return undefined;
  } finally {
    editor.sending = false;
  }
}

function upload(editor: ReceiptEditor) {
  if (!isStandard(editor)) return updateReceipt(generateReceiptUpdateParams(editor));
  const invoice = generateVatUpdateParams(editor);
  return invoice.receipt_id ? updateVatReceipt(invoice) : addVatReceipt(invoice);
}

export async function saveReceipt(editor: ReceiptEditor): Promise<void> {
  endEditing();
  const problem = readProblem(editor);
  if (problem) {
    const mark = () => editor.change({ invalidColumnNames: problem.names });
    return _HandleError_(problem.title, problem.message, undefined, mark);
  }
  editor.change({ invalidColumnNames: [] });
  if (await send(editor, t('HUD.Saving'), () => upload(editor))) leave(editor, true);
}

/** Deletes the whole expense, with any other receipts that it holds. */
export async function deleteReceipt(editor: ReceiptEditor): Promise<void> {
  const { expenses, receipt } = editor.params;
  const expenseId = expenses?.expense_id ?? receipt?.expense_id;
  const question = { title: t('HUD.ConfirmToDelete'), confirmText: t('button.delete'), destructive: true };
  if (!expenseId || !(await confirm(question))) return;
  const answer = await send(editor, t('HUD.Deleting'), () => deleteExpense(expenseId));
  if (answer?.status === OK) leave(editor, true);
}
