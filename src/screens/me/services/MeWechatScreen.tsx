/*
 * Lists two outside services: a payment row that can be authorised or released, and a row whose
 * button copies a binding code. The payment row takes its state from a load of the connected pay
 * user, and that state decides whether its button releases the connection or opens the host's
 * authorisation. A reload brings the row up to date after a release or when the host sends a
 * 'refresh' notification.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import type { IconName } from '@/common/icons';
import { asList } from '@/common/json';
import { Button, flexible, Icon, ink, space, surface, Text, wrapsWhenLarge } from '@/components/UIComponent/foundation';
import { CellStyles } from '@/components/UIComponent/kit/styles';
import { RetryButton } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { fetchThirdpartyPayUser, relieveThirdpartyPay } from '@/services/api/me';
import { copyText } from '@/services/clipboard';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { send } from '@/services/sending';
import { store } from '@/store';
import { MeItemKey } from '../tab/readMeList';
import { bindingCode } from './bindingCode';

/**
 * Serves as the key into the loaded answer, as the argument of the release request and as part of
 * the button's test id, so these change together.
 */
const PAY_PLATFORM = 'wechat';

function copyBindingCode() {
  // Read at the moment of the press, so the code carries the current server and user without the
  // screen subscribing to the store.
  const { api_server, user_data } = store.getState().baseDataReducer;
  copyText(bindingCode(api_server, user_data), t('MeService.SLWToastInfo'), 'long');
}

/** The outside services that can be connected to the account. */
export function MeWechatScreen({ params: { me_list } }: ScreenProps<'MeWechat'>) {
  const navigator = useNavigator();
  // A retry is offered when the load has failed and there is no answer. If an earlier answer is
  // still held, a failed reload leaves the normal button standing.
  const { data: answer, status, reload } = useLoad({ load: fetchThirdpartyPayUser, busy: true });
  // Connected means that at least one record stands under the platform's key.
  const isAuthorised = asList(answer?.data?.[PAY_PLATFORM]).length > 0;
  useHostEvent('NativeNotification', ({ type }) => type === 'refresh' && reload());

  async function release() {
    const sent = await send(navigator, { busy: t('HUD.Loading'), request: () => relieveThirdpartyPay(PAY_PLATFORM) });
    if (!sent.done) return;
    // The notice is tied to status 200, but the reload below runs for other statuses too, so the
    // row shows what the server holds and doesn't assume success. A request that wasn't done has
    // already returned above, with neither notice nor reload.
    if (sent.answer.status === 200)
      await notice({ title: t('MeService.RelieveCompleted'), buttonText: t('button.cancel') });
    await reload();
  }

  // The payment row depends on the server's menu, which arrives as the route parameter `me_list`:
  // without that parameter, or without the matching name in it, just the binding code row is
  // drawn.
  return (
    <ScreenFrame>
      <ScrollView>
        {me_list?.some(({ name }) => name === MeItemKey.MeWechat) && (
          <ServiceRow
            platform={PAY_PLATFORM}
            icon="MeWechatPay"
            name="WechatPay"
            isAuthorised={isAuthorised}
            onRetry={!answer && status === 'failed' ? reload : undefined}
            onPress={isAuthorised ? release : () => _ShowNativePicker_(null, 'wechat_auth', 'wechat_auth')}
          />
        )}
        <ServiceRow platform="slw" icon="MeThirdSLW" name="SLW" onPress={copyBindingCode} />
      </ScrollView>
    </ScreenFrame>
  );
}

interface ServiceRowProps {
  platform: string;
  icon: IconName;
  /**
   * Part of the translation keys: 'SLW' reads `MeService.SLW` and `MeService.SLWDescription`, so a
   * new name needs both texts.
   */
  name: 'WechatPay' | 'SLW';
  isAuthorised?: boolean;
  /** Given while it isn't known whether the service is connected. */
  onRetry?: () => unknown;
  /**
   * Out of reach while `onRetry` is given, since the retry button then takes this button's place.
   */
  onPress: () => unknown;
}

function ServiceRow({ platform, icon, name, isAuthorised, onRetry, onPress }: ServiceRowProps) {
  // Left out for the binding code row, where undefined counts as not connected: its button reads
  // as authorise, in the success colour.
  const color = isAuthorised ? ink.normal : ink.success;
  return (
    <View style={[styles.row, wrapsWhenLarge()]}>
      <Icon name={icon} size={32} />
      <View style={styles.texts}>
        <Text size="title" weight="bold">
          {t(`MeService.${name}`)}
        </Text>
        <Text size="caption" color={ink.soft}>
          {t(`MeService.${name}Description`)}
        </Text>
      </View>
      {onRetry ? (
        <RetryButton compact onPress={onRetry} />
      ) : (
        <Button
          compact
          look="secondary"
          testID={`MeService_${platform}`}
          title={t(isAuthorised ? 'MeService.Relieve' : 'MeService.Authorize')}
          onPress={onPress}
          faceStyle={{ borderColor: color }}
          textStyle={{ color }}
        />
      )}
      <View style={CellStyles.SeperateBottom} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, padding: space.lg, backgroundColor: surface.card },
  texts: { ...flexible, gap: space.xs },
});
