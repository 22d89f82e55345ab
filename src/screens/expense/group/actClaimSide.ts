/** Taking a receipt out of a record that the open claim uses. The rest becomes a new record, which its lines follow. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import { asList } from '@/common/json';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { removeReceiptWithClaim } from '@/services/api/receipts';
import { forgetTypedExpenses } from '@/services/document/expenses';
import { importIntoDocument } from '@/services/document/importing';
import { returnToAllocation } from '@/services/document/opening';
import { readSlot } from '@/services/document/slots';
import { _NetworkError_, isChangedMeanwhile } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { send } from '@/services/sending';
import { store } from '@/store';
import { EVERYWHERE, offerReload, syncClaim, tellOutdated } from '../claimSync';
import { fetchRecord, isGone } from '../fetchRecord';
import { without, type GroupScreen, type Replacement } from './group';
import { getReplacementEdits } from './readEdits';

const placeOf = ({ params }: GroupScreen) => (params.ItemizeUpdateFlag ? 'working' : 'line');
const claimOf = (screen: GroupScreen) => readSlot(placeOf(screen)).claim ?? {};

function rebind(screen: GroupScreen, oldId: number | undefined, newId: number | null): Promise<boolean> {
  // While an expense is allocated, the edited line is one that was opened earlier, and may have another expense.
  const edited = screen.params.ItemizeUpdateFlag ? {} : store.getState().claimHeaderReducer.currentClaimLineIndexData;
  const place = placeOf(screen);
  const edits = (claim: ClaimHeader) => getReplacementEdits({ ...readSlot(place), claim }, oldId, newId, edited);
  forgetTypedExpenses(claimOf(screen));
  return importIntoDocument({ place, edits, into: EVERYWHERE });
}

async function synchronise(screen: GroupScreen): Promise<boolean> {
  const claim = claimOf(screen);
  if (!claim.document_id) return true;
  const { answer: edits } = await syncClaim(screen.navigator, claim);
  return edits !== undefined && importIntoDocument({ place: placeOf(screen), edits, into: EVERYWHERE });
}

function returnWith({ navigator, params }: GroupScreen, expenseId: Maybe<number>): void {
  if (!params.ItemizeUpdateFlag || !expenseId) navigator.goBack();
  else if (navigator.isFocused()) returnToAllocation(navigator, expenseId);
}

export async function followReplacement(screen: GroupScreen, replacement: Replacement): Promise<void> {
  const isBound = await rebind(screen, replacement.oldId, replacement.newId);
  screen.setState({ stranded: isBound ? undefined : replacement });
  if (isBound && (await synchronise(screen))) returnWith(screen, replacement.newId);
}

async function showRecord(screen: GroupScreen, expenseId: number): Promise<void> {
  const expenses = await fetchRecord(expenseId);
  screen.setState({ expenses, receipts: formatReceipts(expenses.receipts) });
}

export async function removeFromClaim(screen: GroupScreen, receiptId: number): Promise<void> {
  const { navigator, state } = screen;
  const oldId = state.expenses.expense_id;
  const { done, answer, failure } = await send(navigator, {
    ask: { title: t('button.remove') },
    busy: t('HUD.Removing'),
    request: () => removeReceiptWithClaim([receiptId], claimOf(screen).header_id),
    tell: tellOutdated(navigator),
  });
  // It may have been carried out without an answer, now or at an earlier try.
  if (!done && (!failure || isChangedMeanwhile(failure) || !(await withBusy(isGone(oldId))))) return;
  const [newId] = asList(answer?.data?.data);
  if (!newId) {
    screen.setState({ stranded: { oldId, newId: null }, changed: true });
    // If it has the claim, the server knows what backs the lines now.
    if (claimOf(screen).document_id) offerReload(navigator);
    return;
  }

  const receipts = without(state.receipts, receiptId);
  screen.setState({ expenses: { ...state.expenses, expense_id: newId }, receipts, changed: true });
  // The lines follow also when the record can't be shown: the old one is gone either way.
  await withBusy(showRecord(screen, newId), t('HUD.Removing')).catch(_NetworkError_);
  await followReplacement(screen, { oldId, newId });
}

/** Lines that could not follow let go of the old record, which takes no request. */
export async function leaveClaimSide(screen: GroupScreen): Promise<void> {
  const { navigator, params, state } = screen;
  if (!state.stranded) return returnWith(screen, state.changed ? state.expenses.expense_id : undefined);
  const agreed = await confirm({ title: t('ReceiptList.stranded'), message: t('ReceiptList.leaveStranded') });
  if (!agreed || !(await rebind(screen, state.stranded.oldId, null))) return;
  if (params.ItemizeUpdateFlag) navigator.navigate(navigator.topClaim());
  else navigator.goBack();
}
