/*
 * Holds the receivers of a transfer and sends the picked serials away. Receivers arrive from the
 * user picker or a host event and are kept as ids, with their records read from the store. Both
 * actions first ask for a comment; the answer starts the request, and after a success onDone lets
 * the screen clear and reload. The returned users and handlers are spread into the bottom bar.
 */
import { useState } from 'react';
import type { FndUser } from '@contract/people';
import { asList, asNumber } from '@/common/json';
import { t, type TextKey } from '@/i18n';
import { sendReturnTransSerial, sendTransferrTransSerial } from '@/services/api/transactions';
import { getWebConfigByIds } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import { readPickerAnswer } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useTextPrompt } from '@/services/host/useTextPrompt';
import { useHandBack, useNavigator } from '@/services/navigation';
import { send } from '@/services/sending';
import { store, useAppSelector, useTheme } from '@/store';
import { updateFndUserListDataAction } from '@/store/actions';
import type { ListedSerial } from './readSerials';

/** Gives the selected serials back to the cashier, or on to colleagues, with a comment that the host asks for. */
export function useHandOver(serials: readonly ListedSerial[], onDone: () => unknown) {
  const navigator = useNavigator();
  const button_color = useTheme().action.positive.primary;
  const { hash: known } = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  const [receiverIds, setReceiverIds] = useState<readonly number[]>([]);
  // An id whose record is not in the store yet is skipped, and its user appears once the store has
  // it.
  const users = receiverIds.flatMap((id) => known[id] ?? []);

  async function takeReceivers(picked: readonly unknown[]) {
    const ids = picked.flatMap((id) => asNumber(id) ?? []);
    // Replaces the former receivers. The ids are set before the fetch, so users already known show
    // at once and only the missing ones are waited for.
    setReceiverIds(ids);
    const missing = ids.filter((id) => !known[id]);
    if (missing.length > 0)
      store.dispatch(updateFndUserListDataAction(await getWebConfigByIds<FndUser>('user', missing)));
  }

  async function handOver(request: () => Promise<unknown>): Promise<boolean> {
    if (serials.length === 0) return false;
    const { done } = await send(navigator, { busy: t('HUD.Loading'), failureTitle: t('HUD.SendFailed'), request });
    // Not awaited: the send already counts as done, so a failing reload is reported by itself and
    // doesn't turn the answer into false.
    if (done) showFailureOf(onDone());
    return done;
  }

  // One entry for each serial, all with the same operation. Two serials for three receivers make
  // two entries, each with the three ids in user_list.
  const entries = <Operation>(operation: Operation) =>
    serials.map(({ serial_id, trans_serial_num }) => ({ ...operation, serial_id, trans_serial_num }));

  const askToReturn = useTextPrompt('return_to_cashier', (comments) =>
    handOver(() => sendReturnTransSerial(entries({ type: 'pending', operation_type: 'return', comments }))),
  );

  const askToTransfer = useTextPrompt('delivery_user', async (comments) => {
    // Nobody whom the panel could not show gets a serial.
    const user_list = users.map(({ user_id }) => user_id);
    const transfers = entries({ type: 'delivering', operation_type: 'transfer', comments, user_list });
    const done = await handOver(() => sendTransferrTransSerial(transfers));
    // After a failed send the receivers stay, so the user can submit again without picking them
    // anew.
    if (done) setReceiverIds([]);
    return done;
  });

  // The picker screen's answer. Coming back without ModifyParams leaves the receivers as they are.
  useHandBack<'TransSerialMain'>(({ ModifyParams }) => ModifyParams && takeReceivers(asList(ModifyParams.new_value)));

  useHostEvent('ValueChange', async (event) => {
    const answer = readPickerAnswer(event);
    // The host's answer is one text of ids parted by commas. The transfer's comment prompt uses
    // the same key, so events with pop_text_input are passed over.
    if (answer?.key === 'delivery_user' && !event.pop_text_input) await takeReceivers(answer.value.split(','));
  });

  const prompt = (title: TextKey) => ({
    title: t(title),
    required_flag: 'N',
    button_title: t('button.submit'),
    button_color,
  });

  return {
    users,
    onPressReturnToCashier: () => askToReturn(prompt('TransSerial.returnToCashier')),
    onPressSubmitDelivery: () => askToTransfer(prompt('TransSerial.TransferComments')),
    // Works on the latest ids, so two quick removals both count.
    onPressRemoveDeliveryUser: (id: number) => setReceiverIds((ids) => ids.filter((other) => other !== id)),
    // The current receivers go along as selected, since the answer replaces them, and the user's
    // own id is excluded.
    onPressEditDeliveryUser: () =>
      navigator.push('UserPicker', {
        Root: 'TransSerialMain',
        EditType: 'document_modify',
        InitParams: { application_column_name: 'approver_list' },
        type: 'users',
        title: t('TransSerial.PickReceiver'),
        scope: { enabled: 'Y' },
        selected: receiverIds,
        MultiFlag: true,
        ExcludeUsers: [store.getState().baseDataReducer.user_data.user_id],
      }),
  };
}
