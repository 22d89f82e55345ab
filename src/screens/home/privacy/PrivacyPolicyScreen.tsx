/*
 * Shows the privacy policy and the third-party list in a web view, and holds the user there until
 * consent is sent. The chosen policy and language together give the address, and a new address
 * mounts a new web view. The header's button goes back within the web pages, not out of the
 * screen. Once the server has taken the consent, the screen hands back to the home page along with
 * the language it was read in.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { Icon, ink, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { SegmentedControl } from '@/components/UIComponent/kit/SegmentedControl';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { browsingProps } from '@/components/UIComponent/web/browsing';
import { WebView } from '@/components/UIComponent/web/WebView';
import type { WebViewHandle, WebViewNavigation } from '@/components/UIComponent/web/webViewTypes';
import { backupTranslations } from '@/i18n';
import { updateLicenceAgreeDate } from '@/services/api/me';
import { useBackKey } from '@/services/host/useBackKey';
import { useBackGuard, useNavigator } from '@/services/navigation';
import { isChinese, privacyAddress, publicSiteRoot } from '@/services/publicSite';
import { send } from '@/services/sending';
import { store, useTheme } from '@/store';
import { ConsentBlock } from './ConsentBlock';

type Policy = 'PrivacyPolicy' | 'ThirdInfo';

/**
 * Reads from the backup table, not the client's own, so switching the language here leaves the
 * other screens as they are.
 */
const text = backupTranslations.get;
/**
 * Does nothing on purpose: both the back key and the back guard get it as their answer.
 */
const stay = () => {};

/** The only way out is to agree. It has a language of its own, which leaves the client's alone. */
export function PrivacyPolicyScreen() {
  const navigator = useNavigator();
  const navigation = useNavigation();
  const page = useRef<WebViewHandle>(null);
  const [policy, setPolicy] = useState<Policy>('PrivacyPolicy');
  const [language, setLanguage] = useState(backupTranslations.getLanguage);
  const [canGoBack, setCanGoBack] = useState(false);
  const uri = privacyAddress(policy, language);

  useBackKey(stay);
  useBackGuard(stay);
  // The swipe and the header's own back button would be ways out too. A layout effect turns them
  // off before the first paint.
  useLayoutEffect(() => navigation.setOptions({ gestureEnabled: false, headerBackVisible: false }), [navigation]);

  function choose(chosen: Policy) {
    // Another policy gets a fresh web view without history. A press on the policy already shown
    // leaves the page in place, so its way back has to stay.
    if (chosen !== policy) setCanGoBack(false);
    setPolicy(chosen);
  }

  function switchLanguage() {
    const other = isChinese(language) ? 'en_US' : 'zh_CN';
    // The table has to change as well as the state: text() reads the table, while the state brings
    // the new render and the new address.
    backupTranslations.setLanguage(other);
    setLanguage(other);
    setCanGoBack(false);
  }

  function followHistory(step: WebViewNavigation) {
    // Outside Android, a step to a page of the public site leaves the flag as it was. Steps
    // elsewhere, and all steps on Android, take over what the web view reports.
    if (Platform.OS === 'android' || !step.url.startsWith(publicSiteRoot())) setCanGoBack(step.canGoBack);
  }

  async function agree() {
    // Read at the press, not while rendering, so it is the user of that moment.
    const user_name = store.getState().baseDataReducer.user_data.user_name ?? '';
    const { done } = await send(navigator, {
      busy: text('HUD.Submitting'),
      request: () => updateLicenceAgreeDate({ agree_flag: 'Y', user_name }),
    });
    // If sending did not succeed, the screen stays and the user can press again. On the home page
    // the language handed back may lead to an offer to switch the whole client.
    if (done) navigator.handBack('HomeMain', { fromPrivacy: true, privacy_language: language });
  }

  return (
    <ScreenFrame
      style={styles.page}
      headerLeft={<View />}
      headerRight={
        <HeaderButton title={text('button.goback')} disabled={!canGoBack} onPress={() => page.current?.goBack()} />
      }
    >
      <SegmentedControl
        selectedIndex={policy === 'PrivacyPolicy' ? 0 : 1}
        firstTitle={text('Home.PrivacyPolicy')}
        secondTitle={text('Home.ThirdPartyInfoSharingList')}
        onFirstClick={() => choose('PrivacyPolicy')}
        onSecondClick={() => choose('ThirdInfo')}
      />
      <LanguageSwitch inChinese={isChinese(language)} onPress={switchLanguage} />
      <WebView
        key={uri}
        {...browsingProps(setCanGoBack)}
        startInLoadingState
        onNavigationStateChange={followHistory}
        ref={page}
        source={{ uri }}
        incognito
      />
      <ConsentBlock text={text} onAgree={agree} />
    </ScreenFrame>
  );
}

function LanguageSwitch({ inChinese, onPress }: { inChinese: boolean; onPress: () => void }) {
  const { primary } = useTheme().theme;
  return (
    <Touchable testID="PrivacyPolicy.language" onPress={onPress} style={styles.languages}>
      <Icon name="SwitchLanguage" size={16} />
      <Text color={inChinese ? primary : ink.muted}>中文</Text>
      <Text color={ink.muted}>|</Text>
      <Text color={inChinese ? ink.muted : primary}>EN</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  languages: {
    minHeight: touchTarget,
    alignSelf: 'flex-end',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.lg,
  },
});
