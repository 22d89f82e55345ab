/*
 * Supplies what the stack's header shows for each home tab: title, left button and right button.
 * The three getters are plain functions of the tab's name, so they can be called from navigator
 * options; whatever needs a hook lives in useAuthCompanyFlag or in a component of its own. The
 * buttons all lead to openInHost, which opens a page of the host.
 */
import type { NativePickerKind } from '@contract/host';
import { asRecord, isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { t } from '@/i18n';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { readLaunchValues } from '@/services/launch';
import { useLoad } from '@/services/loading/useLoad';
import { useAppSelector } from '@/store';

export function getHomeHeaderTitle(tab: string): string {
  if (tab === 'HeaderTypePicker') return t('NAVI:PickDocumentType');
  // Any unknown name gets the home title, whereas the buttons below are left out for it.
  return tab === 'AboutMe' ? t('Home.AboutMe') : t('Home.Home');
}

export function getHomeHeaderLeft(tab: string, AuthCompanyFlag: boolean) {
  if (tab !== 'HomeMain' || !AuthCompanyFlag) return null;
  return (
    <HeaderButton icon="AuthCompanyIcon" title={t('Header.switchCompany')} onPress={() => openInHost('auth_company')} />
  );
}

export function getHomeHeaderRight(tab: string) {
  if (tab === 'HomeMain') return <VoiceAssistantButton />;
  if (tab !== 'AboutMe') return null;
  return (
    <HeaderButton
      icon="SettingIcon"
      title={t('Header.settings')}
      testID="ABOUT_ME.Setting"
      onPress={() => openInHost('setting')}
    />
  );
}

function openInHost(kind: NativePickerKind) {
  _ShowNativePicker_(null, kind, kind, {});
}

/** Whoever acts for somebody else stays in that person's company. Read once: the home page rewrites the keys. */
export function useAuthCompanyFlag(): boolean {
  // Until the load delivers, stored is undefined and so are both flags; a failed load is ignored.
  const { data: stored } = useLoad({
    load: () => readLaunchValues('agent_flag', 'auth_company_flag'),
    onFailure: ignoreFailure,
  });
  return isYes(stored?.auth_company_flag) && !isYes(stored?.agent_flag);
}

/**
 * A component rather than a branch of getHomeHeaderRight, because it reads the store with a hook.
 * It follows the company's order_flag and draws nothing unless the assistant entry there is a yes.
 */
function VoiceAssistantButton() {
  const orderFlag = useAppSelector((state) => state.baseDataReducer.user_data.company?.order_flag);
  if (!isYes(asRecord(orderFlag)['assistant'])) return null;
  return (
    <HeaderButton icon="AsrIcon" title={t('Header.voiceAssistant')} onPress={() => openInHost('voice_assistant')} />
  );
}
