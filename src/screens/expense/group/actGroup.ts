/*
 * Carries out what the receipt list offers: opening a receipt, taking one out, splitting the group
 * and leaving. The screen's flags choose the way: during claim editing, removing one of several
 * receipts and leaving go through the claim side, and otherwise through the pool's request and the
 * shared leaving step. The pool's removal touches the local list only once its request is done.
 */
import type { ReceiptRecord } from '@contract/expense';
import { isVatInvoice } from '@/components/UIComponent/expense/showReceipts';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { splitExpense, splitPurchaseInvoice } from '@/services/api/expenses';
import { removeReceipt } from '@/services/api/receipts';
import { send } from '@/services/sending';
import { deleteRecord, leaveRecord } from '../leaving';
import { leaveClaimSide, removeFromClaim } from './actClaimSide';
import { without, type GroupScreen } from './group';

export function openReceipt({ navigator, params, state }: GroupScreen, receipt: ReceiptRecord): void {
  const { PurchaseInvoiceFlag, ClaimHiddenFlag, pendingInvoiceFlag } = params;
  const shown = { expenses: state.expenses, receipt, ViewOnlyFlag: true, PurchaseInvoiceFlag, ClaimHiddenFlag };
  if (isVatInvoice(receipt)) navigator.push('VatReceiptDetail', shown);
  else navigator.push('ReceiptDetail', { ...shown, pendingInvoiceFlag });
}

async function removeFromPool(screen: GroupScreen, receiptId: number): Promise<void> {
  const { done } = await send(screen.navigator, {
    ask: { title: t('button.remove') },
    busy: t('HUD.Removing'),
    request: () => removeReceipt([receiptId]),
  });
  // The changed mark is what leaveGroup later passes on when the screen closes.
  if (done) screen.setState({ receipts: without(screen.state.receipts, receiptId), changed: true });
}

/** What "Remove" does on a card, if the card has it. The last receipt takes its record with it. */
export function getRemoval(screen: GroupScreen, { receipt_id }: ReceiptRecord): (() => Promise<void>) | undefined {
  const { params, state } = screen;
  const { ViewOnlyFlag, ClaimEditingFlag } = params;
  // Tested before the receipt's id, because deleting the record needs only the record's own id.
  // Here ViewOnlyFlag forbids the removal even during claim editing.
  if (state.receipts.length === 1) {
    const question = ClaimEditingFlag ? 'HUD.ConfirmToRemove' : 'HUD.ConfirmToDelete';
    return ViewOnlyFlag ? undefined : () => deleteRecord(screen, state.expenses.expense_id, question);
  }
  // With several receipts, claim editing permits a removal even on a view-only screen. A receipt
  // without an id can't be named in the request.
  if (!receipt_id || (ViewOnlyFlag && !ClaimEditingFlag)) return undefined;
  return () => (ClaimEditingFlag ? removeFromClaim : removeFromPool)(screen, receipt_id);
}

export async function ungroup(screen: GroupScreen): Promise<void> {
  const { expense_id } = screen.state.expenses;
  if (!expense_id) return _HandleError_(t('MSG.NoAvailableData'));
  const { done } = await send(screen.navigator, {
    ask: { title: t('button.ungroup') },
    busy: t('HUD.Sending'),
    request: () => (screen.params.PurchaseInvoiceFlag ? splitPurchaseInvoice : splitExpense)([expense_id]),
  });
  // Passed as changed without a look at the state, since the split itself has changed the record.
  if (done) leaveRecord(screen, true);
}

export async function leaveGroup(screen: GroupScreen): Promise<void> {
  if (screen.params.ClaimEditingFlag) await leaveClaimSide(screen);
  else leaveRecord(screen, Boolean(screen.state.changed));
}
