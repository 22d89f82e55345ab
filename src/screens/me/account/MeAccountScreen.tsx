/*
 * Lists the password page, the privacy pages and the withdrawal of consent, with the ownership
 * notice and the filing number beneath. The privacy rows and the filing link all end in showPage,
 * which pushes the WebView screen with an address and a title. The withdrawal goes through `send`
 * instead and ends in a forced logout.
 */
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Operator } from '@/common/enums';
import { isYes } from '@/common/json';
import { ink, space, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { fillTemplate, t, translations, type TextKey } from '@/i18n';
import { updateLicenceAgreeDate } from '@/services/api/me';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { useNavigator } from '@/services/navigation';
import { privacyAddress, publicSiteRoot } from '@/services/publicSite';
import { send } from '@/services/sending';
import { useAppSelector } from '@/store';
import { MenuRow } from '../parts/MenuRow';

/**
 * Worked out at each call, so the year follows the clock and not the moment the module was loaded.
 */
const ownershipNotice = () => fillTemplate(Operator.ownershipNotice, { year: new Date().getFullYear() });

export function MeAccountScreen() {
  const navigator = useNavigator();
  // The inset becomes the footer's bottom padding, which keeps the filing link clear of the
  // device's lower edge.
  const { bottom } = useSafeAreaInsets();
  const { user_name, company } = useAppSelector((state) => state.baseDataReducer.user_data);
  // Read at each render, so the privacy addresses are built for the language in use at that time.
  const language = translations.getLanguage();

  // Takes the title as finished text and not as a text key, because the filing link passes
  // registerName.
  const showPage = (title: string, uri: string) => navigator.push('WebView', { source: { uri }, title });
  // `type` goes into the testID alone: 'third_info' gives key_third_info. The title is a text key,
  // translated once for the row and once for the page it opens.
  const pageRow = (type: string, title: TextKey, uri: string) => (
    <MenuRow testID={`key_${type}`} title={t(title)} onPress={() => showPage(t(title), uri)} />
  );

  async function withdrawConsent() {
    const { done } = await send(navigator, {
      ask: {
        title: t('claim.Warning'),
        message: t('MeAccount.DeauthorizeWarning'),
        cancelText: t('button.thinkAgain'),
        confirmText: t('button.confirmExit'),
        destructive: true,
      },
      busy: t('HUD.Submitting'),
      request: () => updateLicenceAgreeDate({ agree_flag: 'N', user_name: user_name ?? '' }),
    });
    // The logout waits for `done`: a cancelled question or a failed request leaves the user signed
    // in.
    if (done) ReactActionHandler.forceLogout();
  }

  // The withdrawal row appears only where the company's privacy_check is yes. The filing link uses
  // registerAddress if there is one, and otherwise a page under the public site's root.
  return (
    <ScreenFrame>
      <ScrollView contentContainerStyle={styles.sections}>
        <MenuRow
          testID="key_password"
          title={t('MeAccount.Password')}
          onPress={() => navigator.push('MePassword', {})}
        />
        <View>
          {pageRow('privacy_policy', 'Home.PrivacyPolicy', privacyAddress('PrivacyPolicy', language))}
          {pageRow('third_info', 'Home.ThirdPartyInfoSharingList', privacyAddress('ThirdInfo', language))}
          {pageRow(
            'authorization',
            'MeAccount.SystemAuthorization',
            privacyAddress(Platform.OS === 'ios' ? 'ios' : 'android'),
          )}
          {isYes(company?.company_flag?.privacy_check) && (
            <MenuRow testID="key_deauthorize" title={t('MeAccount.Deauthorize')} onPress={withdrawConsent} />
          )}
        </View>
      </ScrollView>
      <View style={{ paddingHorizontal: space.lg, paddingBottom: bottom }}>
        <Text size="caption" color={ink.soft} align="center">
          {ownershipNotice()}
        </Text>
        <Touchable
          role="link"
          onPress={() =>
            showPage(Operator.registerName, Operator.registerAddress || `${publicSiteRoot()}embedded/filing.html`)
          }
          style={styles.filing}
        >
          <Text size="caption" color={ink.soft} align="center">
            {Operator.filingNumber}
          </Text>
        </Touchable>
      </View>
    </ScreenFrame>
  );
}

/**
 * The link's text is caption-sized, so the minimum height is what gives it a full touch target.
 */
const styles = StyleSheet.create({
  sections: { paddingTop: space.lg, gap: space.lg },
  filing: { minHeight: touchTarget, paddingTop: space.xs },
});
