/** Changes to the user's tags, and to the tags of expenses. */
import type { ExpenseGroup } from '@contract/api/expenses';
import { t } from '@/i18n';
import {
  addExpenseGroup,
  fetchExpenseGroup,
  updateExpenseGroup,
  uploadExpenseGroupInfo,
} from '@/services/api/expenses';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import { send, type Sending } from '@/services/sending';
import { store } from '@/store';
import { updateExpenseGroupAction } from '@/store/actions';

const LONGEST_NAME = 125;

/** Answers whether the server has made the change, also when the list could not be loaded again. */
async function changeTags(navigator: Navigator, sending: Sending<unknown, never>): Promise<boolean> {
  const { done } = await send(navigator, sending);
  const tags = done && (await withBusy(fetchExpenseGroup(), t('HUD.Updating')).catch(_NetworkError_));
  if (tags) store.dispatch(updateExpenseGroupAction(tags));
  return done;
}

/** Without an id, it is a new tag. */
export async function nameTag(navigator: Navigator, text: string, group_id?: number): Promise<boolean> {
  if (!text) return false;
  const group_name = text.slice(0, LONGEST_NAME);
  const request = () =>
    group_id === undefined ? addExpenseGroup(group_name) : updateExpenseGroup({ group_id, group_name });
  return changeTags(navigator, { busy: t('HUD.Sending'), request });
}

export function deleteTag(navigator: Navigator, { id }: ExpenseGroup): Promise<boolean> {
  return changeTags(navigator, {
    ask: { title: t('HUD.ConfirmToDelete'), confirmText: t('button.delete'), destructive: true },
    busy: t('HUD.Deleting'),
    request: () => updateExpenseGroup({ group_id: id, enabled_flag: 'N' }),
  });
}

/** Replaces the tags of every one of the expenses. */
export async function tagExpenses(
  navigator: Navigator,
  expenseIds: readonly number[],
  group_id: readonly number[],
): Promise<void> {
  if (expenseIds.length === 0) return;
  const request = () => uploadExpenseGroupInfo(expenseIds.map((expense_id) => ({ expense_id, group_id })));
  const { done } = await send(navigator, { busy: t('HUD.Loading'), request });
  if (done) navigator.handBack('TallyCraftDesk', { ExpenseRefreshFlag: true });
}
