import { useState } from 'react';
import type { FndUser } from '@contract/people';
import { asList, asNumber } from '@/common/json';
import { t, type TextKey } from '@/i18n';
import { sendReturnTransSerial, sendTransferrTransSerial } from '@/services/api/transactions';
import { getWebConfigByIds } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import { _ShowNativePicker_, readPickerAnswer } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useHandBack, useNavigator } from '@/services/navigation';
import { send } from '@/services/sending/send';
import { store, useAppSelector, useTheme } from '@/store';
import { updateFndUserListDataAction } from '@/store/actions';
import type { ListedSerial } from './readSerials';

const RETURN = 'return_to_cashier';
const TRANSFER = 'delivery_user';

/** Gives the selected serials back to the cashier, or on to colleagues, with a comment that the host asks for. */
export function useHandOver(serials: readonly ListedSerial[], onDone: () => unknown) {
  const navigator = useNavigator();
  const button_color = useTheme().action.positive.primary;
  const { hash: known } = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  const [receiverIds, setReceiverIds] = useState<readonly number[]>([]);
  const users = receiverIds.flatMap((id) => known[id] ?? []);

  async function takeReceivers(picked: readonly unknown[]) {
    const ids = picked.flatMap((id) => asNumber(id) ?? []);
    setReceiverIds(ids);
    const missing = ids.filter((id) => !known[id]);
    if (missing.length > 0)
      store.dispatch(updateFndUserListDataAction(await getWebConfigByIds<FndUser>('user', missing)));
  }

  async function handOver(request: () => Promise<unknown>): Promise<boolean> {
    if (serials.length === 0) return false;
    const { done } = await send(navigator, { busy: t('HUD.Loading'), failureTitle: t('HUD.SendFailed'), request });
    if (done) showFailureOf(onDone());
    return done;
  }

  const entries = <Operation>(operation: Operation) =>
    serials.map(({ serial_id, trans_serial_num }) => ({ ...operation, serial_id, trans_serial_num }));

  const returnToCashier = (comments: string) =>
    handOver(() => sendReturnTransSerial(entries({ type: 'pending', operation_type: 'return', comments })));

  async function transfer(comments: string) {
    // Nobody whom the panel could not show gets a serial.
    const user_list = users.map(({ user_id }) => user_id);
    const transfers = entries({ type: 'delivering', operation_type: 'transfer', comments, user_list });
    if (await handOver(() => sendTransferrTransSerial(transfers))) setReceiverIds([]);
  }

  useHandBack<'TransSerialMain'>(({ ModifyParams }) => ModifyParams && takeReceivers(asList(ModifyParams.new_value)));

  useHostEvent('ValueChange', (event) => {
    const { key, value = '' } = readPickerAnswer(event) ?? {};
    if (key === TRANSFER) showFailureOf(event.pop_text_input ? transfer(value) : takeReceivers(value.split(',')));
    else if (key === RETURN && event.pop_text_input) showFailureOf(returnToCashier(value));
  });

  function askForComment(key: string, title: TextKey) {
    const prompt = { title: t(title), required_flag: 'N', button_title: t('button.submit'), button_color };
    _ShowNativePicker_(null, key, 'pop_text_input', prompt);
  }

  return {
    users,
    onPressReturnToCashier: () => askForComment(RETURN, 'TransSerial.returnToCashier'),
    onPressSubmitDelivery: () => askForComment(TRANSFER, 'TransSerial.TransferComments'),
    onPressRemoveDeliveryUser: (id: number) => setReceiverIds((ids) => ids.filter((other) => other !== id)),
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
