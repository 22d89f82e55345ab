import type { ReceiptRecord } from '@contract/expense';
import { joinTexts } from '@/common/format';
import { sameId } from '@/common/json';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { endEditing } from '@/services/endEditing';
import { t } from '@/i18n';
import { _HandleError_, agreesToLoseChanges } from '@/services/alerts';
import { addVatReceipt, updateReceipt, updateVatReceipt } from '@/services/api/receipts';
import { fetchDisplayTexts } from '@/services/document/lookups';
import { mayHaveArrived, refusal } from '@/services/failures';
import { secondTryQuestion, send } from '@/services/sending';
import { rereadReceipt } from '../../holders';
import { deleteRecord, leaveRecord } from '../../leaving';
import type { ReceiptEditor, ReceiptView } from '../editor/editor';
import { isStandard } from '../editor/readType';
import { readCodedValues } from '../form/readCodedValues';
import { CURRENCY } from '../form/readColumns';
import { joinEntries } from './joinEntries';
import { readProblem } from './readProblem';
import { generateReceiptUpdateParams, generateVatUpdateParams } from './readRequest';

/** Others may have grouped the receipt since it was opened, and the amounts of a group are added up. */
function requireGroupCurrency({ draft, params: { receipt = {}, expenses } }: ReceiptView): void {
  const currency = draft.receipt_obj[CURRENCY];
  const others = formatReceipts(expenses?.receipts).filter((other) => !sameId(other.receipt_id, receipt.receipt_id));
  if (currency !== receipt.currency && others.some((other) => other.currency && other.currency !== currency))
    throw refusal(t('Receipt.groupCurrency'));
}

/** Stops once for each thing that others have saved and this would undo. */
async function joinWithServer(editor: ReceiptEditor, receipt: ReceiptRecord): Promise<ReceiptView> {
  const now = await rereadReceipt(receipt, editor.params);
  const join = () => joinEntries(editor, now, editor.unanswered);
  const { there, undone: conflicts } = join();
  // What others have picked may have no text on this phone yet.
  if (conflicts.length > 0) await fetchDisplayTexts(readCodedValues(there));
  const { joined, undone } = join();
  requireGroupCurrency(joined);
  if (undone.some((entry) => !editor.told.includes(entry))) {
    editor.told.push(...undone);
    throw refusal(joinTexts([t('Receipt.changedElsewhere'), ...undone], '\n'));
  }
  return joined;
}

async function upload(editor: ReceiptEditor) {
  const { receipt } = editor.params;
  const view = receipt?.receipt_id ? await joinWithServer(editor, receipt) : editor;
  if (!isStandard(view)) return updateReceipt(generateReceiptUpdateParams(view));
  const invoice = generateVatUpdateParams(view);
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
  // The server can't tell a new receipt that comes again from another one.
  const isNew = !editor.params.receipt?.receipt_id;
  const { draft } = editor;
  const { done, failure } = await send(editor.navigator, {
    ask: isNew && editor.unanswered.length > 0 ? secondTryQuestion() : undefined,
    busy: t('HUD.Saving'),
    request: () => upload(editor),
  });
  if (mayHaveArrived(failure)) editor.unanswered.push(draft);
  // What keeps a known receipt from being saved may be a change that was made elsewhere.
  editor.poolIsOutdated ||= !isNew || mayHaveArrived(failure);
  if (done) leaveRecord(editor, true);
}

/** Deletes the whole expense, with any other receipts that it holds. */
export async function deleteReceipt(editor: ReceiptEditor): Promise<void> {
  const { expenses, receipt } = editor.params;
  const mayBeGone = await deleteRecord(editor, expenses?.expense_id ?? receipt?.expense_id);
  editor.poolIsOutdated ||= mayBeGone;
}

export async function leaveReceipt(editor: ReceiptEditor): Promise<void> {
  endEditing();
  if (!editor.draft.edited || (await agreesToLoseChanges())) leaveRecord(editor, editor.poolIsOutdated);
}
