/*
 * Shows the user's bank accounts as cards that can be opened, switched on or off, or made the
 * default. UserList hands cardOf each account with a save function, and the card's actions give
 * `save` a function that turns the list into the changed one. The company's lock takes away these
 * actions and the adding of accounts.
 */
import type { BankAccountRecord } from '@contract/api/accounts';
import { isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { fetchCustomColumnConfig } from '@/services/api/accounts';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator } from '@/services/navigation';
import type { BankAccountParams } from '@/services/navigation/params/accounts';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { useAppSelector, useTheme } from '@/store';
import { updateCustomColumnConfigAction } from '@/store/actions';
import { setDefaultAction } from '../form/cards';
import { UserList, type SaveList } from '../form/UserList';
import { isEnabled, ownAccountCard, withDefault, withSwitched } from './accounts';

/**
 * Resolves to an action that carries the settings; nothing is dispatched here.
 */
const loadColumnSettings = () => fetchCustomColumnConfig(['user_account']).then(updateCustomColumnConfigAction);

export function MeBankAccount() {
  const navigator = useNavigator();
  const { action } = useTheme();
  const company = useAppSelector((state) => state.baseDataReducer.profile.company_interface);
  const settings = useAppSelector((state) => state.globalConfigReducer.custom_column_config.hash);
  const isLocked = isYes(company?.disable_user_account_edit);
  // The profile and the column settings load separately, so a failure of one does not hold back
  // the other. The screen then goes on with what the store already has.
  useLoad({ load: () => loadMissing(commonNeeds('profile')), onFailure: ignoreFailure });
  useLoad({ load: () => loadMissing([[settings, loadColumnSettings]]), onFailure: ignoreFailure });

  // edit_type and the columns stand after the spread, so params cannot override them.
  const open = (params?: BankAccountParams) =>
    navigator.push('BankAccountDetail', {
      ...params,
      edit_type: 'me_account',
      customized_account_columns: Object.values(settings),
    });

  function cardOf(account: BankAccountRecord, save: SaveList<BankAccountRecord>) {
    const { account_id } = account;
    const testID = `MeBankAccount_${account_id}`;
    const switchAction = isEnabled(account)
      ? { name: t('button.setDisable'), theme: action.negative, testID: `${testID}_DISABLE` }
      : { name: t('button.setEnable'), testID: `${testID}_ENABLE` };
    // `save` gets a function and not a finished list, so the change is applied to the list as it
    // then is, which may have been read again since the card was drawn.
    const actions = [
      ...setDefaultAction(account, testID, () => save((list) => withDefault(list, account))),
      { ...switchAction, onPress: () => save((list) => withSwitched(list, account)) },
    ];
    return {
      ...ownAccountCard(account),
      testID,
      actions: isLocked ? [] : actions,
      // A locked account can still be opened, with EditDisableFlag telling the detail screen of
      // the lock.
      onPress: () => open({ account_id, EditDisableFlag: isLocked }),
    };
  }

  const add = { title: t('MeBankAccountScreen.Add'), testID: 'BankAccount_add', onPress: () => open() };
  return (
    <UserList
      name="bank_accounts"
      cardOf={cardOf}
      emptyText={t('MeBankAccountScreen.NoData')}
      add={isLocked ? undefined : add}
    />
  );
}
