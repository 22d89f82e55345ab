import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { UserInterface } from '@contract/api/profile';
import { isYes } from '@/common/json';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { surface } from '@/components/UIComponent/foundation';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { refreshPreferences, savePreferences, usePreferences } from '@/services/preferences';
import { send } from '@/services/sending';
import { store } from '@/store';

const SWITCHES = [
  'edit_save',
  'mobile_line_type_default_collapse_all',
  'reset_line_on_type_change',
  'enable_individual_expense_quick_look',
  'disable_auto_link_expense',
] as const;

/** Somebody without any preferences has them all off; otherwise a switch that was never set stays without a value. */
async function loadSwitches(): Promise<UserInterface> {
  await refreshPreferences();
  const stored = store.getState().baseDataReducer.profile.user_interface;
  return Object.fromEntries(SWITCHES.map((key) => [key, stored ? stored[key] : 'N']));
}

/** The user's switches for the claim editor. */
export function ClaimSetting({ params }: ScreenProps<'ClaimSetting'>) {
  const navigator = useNavigator();
  const { data: loaded } = useLoad({ load: loadSwitches, busy: true });
  const [pressed, setPressed] = useState<UserInterface>({});
  // After a failed load this holds the pressed switches alone, so the others stay as the server has them.
  const values = { ...loaded, ...pressed };
  // Until then, and after a failure, the switches show what the claim editor goes by.
  const shown = { ...usePreferences(), ...values };

  async function save() {
    const { done } = await send(navigator, { busy: t('HUD.Submitting'), request: () => savePreferences(values) });
    if (done) navigator.handBack(params.Root, { ProfileRefreshFlag: true });
  }

  return (
    <ScreenFrame style={styles.page}>
      <ScrollView>
        {SWITCHES.map((key) => (
          <PickerRow
            key={key}
            title={t(`UserInterface.${key}`)}
            mark="box"
            selected={isYes(shown[key])}
            onPress={() => setPressed({ ...pressed, [key]: isYes(shown[key]) ? 'N' : 'Y' })}
          />
        ))}
      </ScrollView>
      <ClaimActionButton actions={[{ title: t('button.done'), onPress: save }]} />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card } });
