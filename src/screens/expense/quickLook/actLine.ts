/*
 * Carries out the taps on a quick look card against the document in the "main" slot. Each function
 * is given a position in the claim's lines and reads the claim at the moment of the tap, not from
 * the rendered card. Showing a line or its allocation passes that position on, while deleting
 * first turns it into the line's id, because positions can shift while the user is being asked.
 */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';
import { asRecord, asRecords, isYes } from '@/common/json';
import { showReceipts } from '@/components/UIComponent/expense/showReceipts';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { editDocument } from '@/services/document/editing';
import { openAllocation, openLine } from '@/services/document/opening';
import { readSlot } from '@/services/document/slots';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';

const lineAt = (index: number): ClaimLine | undefined => readSlot('main').claim?.claim_line?.[index];

export function showLine(navigator: Navigator, index: number): Promise<void> {
  return openLine(navigator, { from: 'main', index });
}

export async function deleteLine(index: number): Promise<void> {
  const id = lineAt(index)?.['_DE:id'];
  const question = { title: t('HUD.ConfirmToDelete'), confirmText: t('button.delete'), destructive: true };
  if (!(await confirm(question))) return;
  // Other lines may have gone meanwhile; after a double tap, this one has.
  const edits = ({ claim_line = [] }: ClaimHeader) =>
    claim_line.flatMap((line, at) => (id && line['_DE:id'] === id ? [{ path: `claim_line/${at}`, value: null }] : []));
  await withBusy(() => editDocument({ place: 'main', edits }), t('HUD.Deleting')).catch(_NetworkError_);
}

/** Opens the allocation of the line's record, or its receipts where the document type allocates nothing. */
export function showExpense(navigator: Navigator, index: number): void {
  // The line may have been deleted since the card was drawn.
  const line = lineAt(index);
  if (!line) return;
  const document = readSlot('main');
  const headerTypeId = document.claim?.header_type_id ?? undefined;
  // A claim without a header type is looked up under 0; when no type is found, the receipts are
  // shown.
  if (!isYes(store.getState().globalConfigReducer.global_header_types.hash[headerTypeId ?? 0]?.split_flag)) {
    const expenses: ExpenseRecord = asRecord(line.expenses);
    // The record's own receipts come first, and the line's are used only where it has none.
    showReceipts(navigator, expenses, asRecords<ReceiptRecord>(expenses.receipts || line.receipts));
    return;
  }
  // A claim without a header_id is passed on as a new one.
  openAllocation(navigator, { from: 'main', index }, { headerTypeId, CreateNew: !document.claim?.header_id });
}
