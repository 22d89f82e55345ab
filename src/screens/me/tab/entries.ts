/*
 * Gives each menu entry its icon and the action behind its row. Most actions just push a screen.
 * The bulletins also take their content from the store at the moment of the press, and leaving a
 * delegation asks first and then hands over to the host app.
 */
import type { MeListItem } from '@contract/api/me';
import type { IconName } from '@/common/icons';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { ReactActionHandler } from '@/services/host/nativeModules';
import type { Navigator } from '@/services/navigation';
import { store } from '@/store';
import type { MeItemKey } from './readMeList';

interface Entry {
  icon: IconName;
  /** `me_list` is the server's list, without the client's own entries. */
  open(navigator: Navigator, me_list: readonly MeListItem[]): unknown;
}

/**
 * `?? undefined` turns a null from the store into undefined, so the screen has a single form of
 * "none" to deal with.
 */
function showBulletins(navigator: Navigator) {
  navigator.push('CompanyBulletin', {
    company_bulletin: store.getState().baseDataReducer.home_list.company_bulletin ?? undefined,
  });
}

async function exitDelegation() {
  // Declining the question ends it here, and the host isn't called.
  if (await confirm({ title: t('Delegation.Exit') })) ReactActionHandler.exitDelegation();
}

/**
 * The `Record` type demands an entry for each key, so a lookup by `MeItemKey` finds one, and a new
 * key fails type checking until it is added. `me_third` passes the server's list on because its
 * screen decides by it whether to show the payment row.
 */
export const ENTRIES: Record<MeItemKey, Entry> = {
  me_account: { icon: 'MeAccount', open: (navigator) => navigator.push('MeAccount') },
  me_credit: { icon: 'MeCredit', open: (navigator) => navigator.push('MeCredit') },
  me_point: { icon: 'MePoint', open: (navigator) => navigator.push('MePoint') },
  me_third: { icon: 'MeService', open: (navigator, me_list) => navigator.push('MeWechat', { me_list }) },
  bulletin: { icon: 'MeBulletin', open: showBulletins },
  feedback: { icon: 'MeFeedback', open: (navigator) => navigator.push('Feedback') },
  agent_setting: { icon: 'MeDelegation', open: (navigator) => navigator.push('MeDelegation') },
  act_as_delegate: { icon: 'MeActAsDelegate', open: (navigator) => navigator.push('MeActAsDelegate') },
  exit_delegation: { icon: 'MeExitDelegation', open: exitDelegation },
};
