/*
 * Carries out the bind button: asks for confirmation with the sums, sends the changed kinds and
 * returns to the screen that opened the binding. With no kind on offer it just goes back, and with
 * nothing changed it returns without asking or sending.
 */
import { isPresent } from '@/common/json';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { fetchRemoteExpense } from '@/services/api/expenses';
import { withBusy } from '@/services/host/hud';
import type { Navigator, ScreenParams } from '@/services/navigation';
import { columnAnswer } from '@/services/navigation/results';
import { send } from '@/services/sending';
import { describeExpense } from './readBinding';
import type { Bound } from './useBound';

type Params = ScreenParams<'ExpenseBindingManager'>;

/** The line editor gets the expense as it now stands; the pool loads for itself. */
async function returnToOpener(navigator: Navigator, { Root, ExpenseId }: Params): Promise<void> {
  // Only the two line editors take an expense back, and only one with an id can be fetched; every
  // other opener is told to refresh.
  if ((Root !== 'LineDetail' && Root !== 'LinkLineDetail') || !isPresent(ExpenseId)) {
    return navigator.handBack('TallyCraftDesk', { ExpenseRefreshFlag: true });
  }
  const [expense] = await withBusy(fetchRemoteExpense(ExpenseId));
  // The fetch takes time, and the user may have left meanwhile, so the answer is handed back only
  // while this screen has the focus.
  if (!expense) _HandleError_(t('MSG.NoAvailableData'));
  else if (navigator.isFocused())
    navigator.handBack(Root, columnAnswer({ application_column_name: 'expenses' }, expense));
}

/** Sends the kinds that have changed, one after the other. `available` are those that this expense is offered. */
export async function bind(navigator: Navigator, params: Params, available: readonly Bound[]): Promise<void> {
  const { ExpenseId, AmountInfo } = params;
  if (available.length === 0) return navigator.goBack();
  const changed = available.filter(({ hasChanged }) => hasChanged);
  if (changed.length === 0) return returnToOpener(navigator, params);
  if (!isPresent(ExpenseId)) return;

  // Totals are listed only for kinds whose records have loaded.
  const known = available.filter(({ load }) => load.status === 'ready');
  const totals = AmountInfo && [describeExpense(AmountInfo), ...known.map((kind) => kind.describeTotal(AmountInfo))];
  const { done } = await send(navigator, {
    ask: { title: t('TransactionFlow.ConfirmBinding'), message: totals?.join('\n') },
    busy: t('HUD.Loading'),
    async request() {
      // A failure ends the loop: kinds already sent stay bound, later ones are not sent.
      for (const kind of changed) await kind.bind(ExpenseId);
    },
  });
  if (done) await returnToOpener(navigator, params);
}
