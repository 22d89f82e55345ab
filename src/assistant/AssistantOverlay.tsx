/*
 * Puts the assistant over the app in layers: the screens, the ball, the veil, then the chat sheet.
 * AssistantOverlay needs a navigation container, UnlessGated waits for the privacy page to lose
 * the focus, and Assistant needs an entry from getAiHelperEntry; where one of these is missing,
 * the veil is still drawn. The ball opens the sheet through a ref, and the sheet reports back by
 * callbacks that hide the ball and mark the screens as covered.
 */
import { NavigationContainerRefContext, type NavigationState } from '@react-navigation/native';
import { useContext, useMemo, useRef, useState, useSyncExternalStore, type ReactNode } from 'react';
import { Dimensions } from 'react-native';
import { asRecord, asText, isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { Beneath } from '@/components/UIComponent/foundation';
import { readLaunchValue } from '@/services/launch';
import { useLoad } from '@/services/loading/useLoad';
import { useAppSelector } from '@/store';
import { AssistantBall } from './ball/AssistantBall';
import { VtPelpelWebView } from './bridge/VtPelpelWebView';
import { AiHelpWebView } from './direct/AiHelpWebView';
import { getAiHelperEntry } from './entry';
import { createAssistantNavigation } from './navigation';
import type { ChatSheetHandle } from './sheet/ChatSheet';
import type { ChatSheetProps } from './sheet/useChatSheet';

/**
 * Measured once, when the module loads. A window of 390 by 844 puts the ball at 300, 644;
 * AssistantBall itself adapts to later changes of size.
 */
const screen = Dimensions.get('window');
const ballStart = { x: screen.width - 90, y: screen.height - 200 };

function useAssistantNavigation() {
  const container = useContext(NavigationContainerRefContext);
  // The object must stay the same between renders: useSyncExternalStore subscribes again whenever
  // it is given another subscribe function.
  return useMemo(
    () =>
      container &&
      createAssistantNavigation({
        // The ball appears only after the home screen's loads, so the navigator is ready when a page is opened.
        stackState: () => container.getRootState() as NavigationState,
        dispatch: container.dispatch,
        subscribe: (onChange) => container.addListener('state', onChange),
      }),
    [container],
  );
}

interface LayerProps extends Pick<ChatSheetProps, 'navigation' | 'onCover'> {
  /** Lies above the ball and beneath the sheet. */
  children: ReactNode;
}

interface Props {
  /** Lies above the ball and beneath the sheet. */
  veil: ReactNode;
  /** All screens. */
  children: ReactNode;
}

/** Draws the assistant above all screens: its ball, and one of the two sheets. */
export function AssistantOverlay({ veil, children }: Props) {
  const navigation = useAssistantNavigation();
  // Set by the sheet through onCover and read by Beneath, which wraps the screens. It lives up
  // here because the two are siblings.
  const [covered, setCovered] = useState(false);
  return (
    <>
      <Beneath covered={covered}>{children}</Beneath>
      {navigation ? (
        <UnlessGated navigation={navigation} onCover={setCovered}>
          {veil}
        </UnlessGated>
      ) : (
        veil
      )}
    </>
  );
}

/** The assistant opens any page, so it would be a way round the privacy consent. */
function UnlessGated(props: LayerProps) {
  const { navigation, children } = props;
  // The snapshot is a boolean, so navigation draws this again only when the gate opens or closes.
  // While gated, Assistant is unmounted and its state is lost.
  const isGated = useSyncExternalStore(navigation.subscribe, () => navigation.focused()?.name === 'PrivacyPolicy');
  return isGated ? children : <Assistant {...props} />;
}

function Assistant({ navigation, onCover, children }: LayerProps) {
  const base = useAppSelector((state) => state.baseDataReducer);
  const sheet = useRef<ChatSheetHandle>(null);
  // Only a stored 'N' turns the bridge off; while the flag loads, or if loading fails, it counts
  // as on.
  const bridgeFlag = useLoad({ load: () => readLaunchValue('pelpel_bridge_flag'), onFailure: ignoreFailure });
  const [showFloatingIcon, setShowFloatingIcon] = useState(true);
  // Reported by the bridge's web view alone; the direct one never changes it.
  const [hosting, setHosting] = useState(false);

  const { user_id, company } = base.user_data;
  const entry = getAiHelperEntry({
    config: base.ai_helper_config,
    configLoaded: base.ai_helper_config_loaded,
    bridgeEnabled: bridgeFlag.data !== 'N',
    baseUrl: base.base_url,
    apiServer: base.api_server,
    token: base.token,
    userId: user_id,
    companyId: company?.company_id,
    locale: base.locale,
  });
  // Without an entry there is no page to open, so neither ball nor sheet is drawn.
  if (!entry) return children;

  // Both web views take the same props and the same ref, so the ball's open() reaches whichever of
  // them is mounted.
  const sheetProps = {
    ref: sheet,
    url: entry.url,
    navigation,
    onCover,
    onOpened: () => setShowFloatingIcon(false),
    onClosed: () => setShowFloatingIcon(true),
  };
  // The order of these siblings is the stacking order: later ones lie on top, so the sheet covers
  // the veil and the veil covers the ball.
  return (
    <>
      {showFloatingIcon && !hosting && !isYes(company?.company_flag?.disable_one_login) && (
        <AssistantBall
          initialPosition={ballStart}
          ballSize={72}
          logo={asText(asRecord(base.ai_helper_config)['custom_icon_attachment_url'])}
          onBallPress={() => sheet.current?.open()}
        />
      )}
      {children}
      {entry.usePelpel ? (
        <VtPelpelWebView {...sheetProps} baseUrl={base.base_url} onHostStateChange={setHosting} />
      ) : (
        <AiHelpWebView {...sheetProps} />
      )}
    </>
  );
}
