/** Taking a receipt out of a record that the open claim uses. The rest becomes a new record, which its lines follow. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ExpenseRecord } from '@contract/expense';
import { asList, asNumber } from '@/common/json';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { unreadable } from '@/services/api/answers';
import { removeReceiptWithClaim } from '@/services/api/receipts';
import { forgetTypedExpenses } from '@/services/document/expenses';
import { importIntoDocument } from '@/services/document/importing';
import { returnToAllocation } from '@/services/document/opening';
import { readSlot } from '@/services/document/slots';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { send } from '@/services/sending';
import { store } from '@/store';
import { EVERYWHERE, syncClaim, tellOutdated } from '../claimSync';
import { fetchRecord } from '../fetchRecord';
import type { GroupScreen, Replacement } from './group';
import { getReplacementEdits } from './readEdits';

/**
 * The slot that holds the claim: 'working' during an allocation, otherwise 'line'. Reading and
 * importing must use the same one, or the edits would be made to another claim than the one read.
 */
const placeOf = ({ params }: GroupScreen) => (params.ItemizeUpdateFlag ? 'working' : 'line');
/**
 * Reads the slot at each call, so a step that follows an import doesn't go by a claim from before
 * it.
 */
const claimOf = (screen: GroupScreen) => readSlot(placeOf(screen)).claim ?? {};

/**
 * Moves the claim's lines from the old record to the given one, or to none for null, and tells
 * whether the import succeeded. The edits are passed as a function, to be worked out from the
 * claim that the import hands in.
 */
function rebind(screen: GroupScreen, oldId: number | undefined, expense: ExpenseRecord | null): Promise<boolean> {
  // While an expense is allocated, the edited line is one that was opened earlier, and may have another expense.
  const edited = screen.params.ItemizeUpdateFlag ? {} : store.getState().claimHeaderReducer.currentClaimLineIndexData;
  const edits = (claim: ClaimHeader) => getReplacementEdits(claim, oldId, expense, edited);
  forgetTypedExpenses(claimOf(screen));
  return importIntoDocument({ place: placeOf(screen), edits, into: EVERYWHERE });
}

async function synchronise(screen: GroupScreen): Promise<boolean> {
  const claim = claimOf(screen);
  // A claim without a document id skips the synchronisation, which counts as success.
  if (!claim.document_id) return true;
  const { answer: edits } = await syncClaim(screen.navigator, claim);
  // No answer means failure. An empty list of edits is an answer, and is still imported.
  return edits !== undefined && importIntoDocument({ place: placeOf(screen), edits, into: EVERYWHERE });
}

function returnWith({ navigator, params }: GroupScreen, expenseId: Maybe<number>): void {
  // Outside an allocation, or without an id, this is a plain step back. Otherwise the allocation
  // opens with the new record, unless another screen has gained the focus during the wait.
  if (!params.ItemizeUpdateFlag || !expenseId) navigator.goBack();
  else if (navigator.isFocused()) returnToAllocation(navigator, expenseId);
}

/** The receipt can't be taken out again, so a step that fails here is tried again by itself. */
export async function followReplacement(screen: GroupScreen, replacement: Replacement): Promise<void> {
  const { oldId, newId } = replacement;
  // A failed read ends as undefined here, and then the lines are left alone.
  const expenses = await withBusy(fetchRecord(newId), t('HUD.Removing')).catch(_NetworkError_);
  const isBound = expenses !== undefined && (await rebind(screen, oldId, expenses));
  // The removal is done whatever happened since, so changed is set in either case. Both ids are
  // kept in stranded for the retry.
  screen.setState({ changed: true, stranded: isBound ? undefined : replacement });
  // This can happen although the lines didn't follow. From then on the old id survives only in
  // stranded.
  if (expenses) screen.setState({ expenses, receipts: formatReceipts(expenses.receipts) });
  // If only the synchronisation fails, the screen stays open on the new record, and leaving it
  // later hands on that record's id.
  if (isBound && (await synchronise(screen))) returnWith(screen, newId);
}

export async function removeFromClaim(screen: GroupScreen, receiptId: number): Promise<void> {
  async function request() {
    const { data } = await removeReceiptWithClaim([receiptId], claimOf(screen).header_id);
    const newId = asNumber(asList(data?.data)[0]);
    // Without the new id no line could be bound, so the answer counts as unreadable.
    if (!newId) throw unreadable();
    return newId;
  }
  const { answer: newId } = await send(screen.navigator, {
    ask: { title: t('button.remove') },
    busy: t('HUD.Removing'),
    request,
    tell: tellOutdated(screen.navigator),
  });
  // The screen object still has the state from before the removal, so this is the id of the
  // replaced record.
  if (newId) await followReplacement(screen, { oldId: screen.state.expenses.expense_id, newId });
}

/** Lines that could not follow let go of the old record, which takes no request. */
export async function leaveClaimSide(screen: GroupScreen): Promise<void> {
  const { navigator, params, state } = screen;
  if (!state.stranded) return returnWith(screen, state.changed ? state.expenses.expense_id : undefined);
  const agreed = await confirm({ title: t('ReceiptList.stranded'), message: t('ReceiptList.leaveStranded') });
  // If the user declines or the import fails, the screen stays and the retry is still on offer.
  if (!agreed || !(await rebind(screen, state.stranded.oldId, null))) return;
  if (params.ItemizeUpdateFlag) navigator.returnTo(navigator.topClaim());
  else navigator.goBack();
}
