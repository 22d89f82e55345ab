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
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { send } from '@/services/sending';
import { takesPurchases } from '@/services/setup/headerTypes';
import { store } from '@/store';
import { EVERYWHERE, offerReload, syncClaim, tellOutdated } from '../claimSync';
import { fetchRecord, isGone } from '../fetchRecord';
import { findHolders } from '../holders';
import { lookAgain } from '../lookAgain';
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

async function showRecord(screen: GroupScreen, expenseId: number): Promise<void> {
  const expenses = await fetchRecord(expenseId);
  screen.setState({ expenses, receipts: formatReceipts(expenses.receipts) });
}

/** Another phone may have taken the rest apart too: then only the server knows what backs the lines of a stored claim. */
async function findNewId(screen: GroupScreen, { rest }: Replacement): Promise<number | undefined> {
  const { document_id, header_type_id } = claimOf(screen);
  const pool = { PurchaseInvoiceFlag: takesPurchases(header_type_id) };
  const holders = await withBusy(findHolders(rest, pool), t('HUD.Removing')).catch(_NetworkError_);
  if (holders?.length === 1) return holders[0]?.expense_id;
  if (holders && document_id) offerReload(screen.navigator);
  return undefined;
}

export async function followReplacement(screen: GroupScreen, replacement: Replacement): Promise<void> {
  const { oldId, rest, newId = await findNewId(screen, replacement) } = replacement;
  if (!newId) return screen.setState({ stranded: replacement });
  screen.setState({ expenses: { ...screen.state.expenses, expense_id: newId }, receipts: rest });
  // The lines follow also when the record can't be shown: the old one is gone either way.
  await withBusy(showRecord(screen, newId), t('HUD.Removing')).catch(_NetworkError_);
  const isBound = await rebind(screen, oldId, newId);
  screen.setState({ stranded: isBound ? undefined : { ...replacement, newId } });
  if (isBound && (await synchronise(screen))) returnWith(screen, newId);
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
  const isReplaced = async () => oldId && lookAgain(() => isGone(oldId), t('ReceiptList.mayBeRemoved'));
  if (!done && !(failure && (await isReplaced()))) return;
  screen.setState({ changed: true });
  const newId = asList(answer?.data?.data)[0] || undefined;
  await followReplacement(screen, { oldId, newId, rest: without(state.receipts, receiptId) });
}

/** Lines that could not follow let go of the old record, which takes no request. */
export async function leaveClaimSide(screen: GroupScreen): Promise<void> {
  const { navigator, params, state } = screen;
  if (!state.stranded) return returnWith(screen, state.changed ? state.expenses.expense_id : undefined);
  const agreed = await confirm({ title: t('ReceiptList.stranded'), message: t('ReceiptList.leaveStranded') });
  if (!agreed || !(await rebind(screen, state.stranded.oldId, null))) return;
  if (params.ItemizeUpdateFlag) navigator.returnTo(navigator.topClaim());
  else navigator.goBack();
}
