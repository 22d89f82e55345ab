/*
 * Lists the user's delegations under two tabs, current and history, and leads to adding, viewing
 * and ending them. Both tabs are cut from one loaded list by delegationsIn, so switching tabs
 * needs no request. Adding and viewing share the MeAddDelegation screen and differ in the
 * parameters pushed. After a change the whole list is loaded again instead of being patched here.
 */
import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import type { AgentLogRecord } from '@contract/api/delegations';
import { ignoreFailure } from '@/common/promises';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { space, surface } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { SegmentedControl } from '@/components/UIComponent/kit/SegmentedControl';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { fetchFndAgent, updateFndAgentNew } from '@/services/api/me';
import { fetchUsers } from '@/services/document/lookups';
import { showFailureOf } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useNavigator } from '@/services/navigation';
import { send } from '@/services/sending';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { useAppSelector, useTheme } from '@/store';
import { useRefreshFlag } from '../form/useRefreshFlag';
import { DelegationCard } from './DelegationCard';
import {
  delegationsIn,
  ended,
  offeredPermissions,
  permissionOf,
  permissionText,
  type DelegationStatus,
} from './delegations';

/** The delegations that the user has given. */
export function MeDelegation() {
  const navigator = useNavigator();
  const { showActionSheet } = useModal();
  const { primary } = useTheme().theme;
  // Decides which permissions add offers, since the company can bar each of them by a flag.
  const company = useAppSelector((state) => state.baseDataReducer.profile.company_interface);
  const [status, setStatus] = useState<DelegationStatus>('current');
  const isCurrent = status === 'current';

  // The profile may not be in the store yet, and add needs its company_interface. A failure is
  // ignored, so the list can still be used.
  useLoad({ load: () => loadMissing(commonNeeds('profile')), onFailure: ignoreFailure });
  const load = useLoad({
    load: fetchFndAgent,
    busy: true,
    // The cards find the delegates' names in the store by agent_id, so the users are fetched as
    // soon as their ids are known. This isn't part of the list's own load: its failure is shown
    // separately and the delegations stay on screen.
    onLoaded: (all) => showFailureOf(fetchUsers(all.map(({ agent_id }) => agent_id))),
  });
  // The form hands back refreshFlag after a save, and this hook is given the reload to run for it.
  useRefreshFlag(load.reload);
  useReloadWhenUnsure(load.reload);

  // The permission is chosen before the form opens, because the form's rows and the flag that is
  // sent both depend on it.
  function add() {
    const options = offeredPermissions(company).map((type) => ({
      name: permissionText(type),
      onPress: () => navigator.push('MeAddDelegation', { type }),
    }));
    // A sheet with a single choice would be a needless step, so that choice is taken at once.
    if (options.length === 1) options[0]?.onPress();
    else showActionSheet({ title: t('Delegation.PickPermission'), options });
  }

  // The type is worked out from the record's flags, as the form needs it for its title and rows.
  // When no flag is set it is undefined and the title falls away.
  const show = (delegation: AgentLogRecord) =>
    navigator.push('MeAddDelegation', {
      ViewOnlyFlag: true,
      log_id: delegation.log_id,
      type: permissionOf(delegation),
    });

  // Sends the whole record with a new end, five seconds past the current whole second. Ended at
  // 12:00:00.400 it gets the end 12:00:05, which is already within the five seconds that count as
  // over, so after the reload it is listed under history. If sending isn't done, the list is left
  // alone.
  async function terminate(delegation: AgentLogRecord) {
    const request = () => updateFndAgentNew(ended(delegation));
    if ((await send(navigator, { busy: t('HUD.Processing'), request })).done) await load.reload();
  }

  return (
    <ScreenFrame>
      <SegmentedControl
        borderStyleFlag
        activateTextColor={primary}
        selectedIndex={isCurrent ? 0 : 1}
        firstTitle={t('Delegation.Current')}
        secondTitle={t('Delegation.History')}
        onFirstClick={() => setStatus('current')}
        onSecondClick={() => setStatus('history')}
      />
      <FlatList
        data={delegationsIn(status, load.data ?? [])}
        keyExtractor={({ log_id }) => String(log_id)}
        contentContainerStyle={styles.list}
        renderItem={({ item }) => (
          <DelegationCard
            delegation={item}
            onPress={() => show(item)}
            onTerminate={isCurrent ? () => terminate(item) : undefined}
          />
        )}
        ListEmptyComponent={
          <Loaded load={load} placeholder={null}>
            <NoDataBackgroundView description={t('Delegation.NoDelegation')} backgroundColor={surface.page} />
          </Loaded>
        }
      />
      {isCurrent && (
        <ClaimActionButton actions={[{ title: t('Delegation.Add'), testID: 'AGENT_addAgent', onPress: add }]} />
      )}
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ list: { flexGrow: 1, paddingVertical: space.sm } });
