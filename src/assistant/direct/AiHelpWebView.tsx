/*
 * Shows the chat page directly in a web view, in a sheet that leaves part of the screen free. Load
 * events drive two things: the `DirectSheet`, which knows whether the page has loaded or failed,
 * and the local `step`, which only moves the load bar. Messages from the page go to `takeMessage`,
 * while header buttons and captured expenses reach the page through the sheet.
 */
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import type { ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import { radius, space } from '@/components/UIComponent/foundation';
import { Failed } from '@/components/UIComponent/Loaded';
import { WebView } from '@/components/UIComponent/web/WebView';
import type { WebViewHandle } from '@/components/UIComponent/web/webViewTypes';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { useHostEvent } from '@/services/host/useHostEvent';
import { ChatLayer } from '../sheet/ChatLayer';
import { chatPageProps } from '../sheet/chatPageProps';
import { CloseBar, useRetryActions } from '../sheet/CloseBar';
import { LoadBar, type LoadStep } from '../sheet/LoadBar';
import { useChatSheet, type ChatSheetProps } from '../sheet/useChatSheet';
import { showCapturedExpense, takeMessage } from './actMessages';
import { DirectSheet } from './DirectSheet';

/**
 * As a request header, this accepts a stored copy of the page that is up to an hour old.
 */
const headers = { 'Cache-Control': 'max-age=3600' };

interface Props extends ChatSheetProps {
  /** Buttons of the header, each of which sends its `postData` to the page. */
  extraActions?: readonly (Omit<ExtraActionItem, 'onPress'> & { postData?: object })[];
}

/** The chat page by itself, with tools on the open claim. */
export function AiHelpWebView(props: Props) {
  const { url, navigation, onOpened, onClosed } = props;
  const page = useRef<WebViewHandle>(null);
  // The sheet gets a function instead of the view, because the ref is still empty here and changes
  // whenever `sheet.views` gives the web view a new key.
  const sheet = useChatSheet(props, page, () => new DirectSheet(navigation, () => page.current));
  // The sheet takes 80% of the height plus 74, but leaves at least 24 free: a height of 800 gives
  // 714, while 480 gives 456 instead of 458.
  const { height } = useWindowDimensions();
  // Progress moves the bar on from `started` only, so a progress event that comes after the end
  // can't set it going again.
  const [step, setStep] = useState<LoadStep>('started');
  const retryActions = useRetryActions(sheet);

  useHostEvent('NativeNotification', (event) => showCapturedExpense(sheet, event));

  if (!sheet.mounted) return null;
  const actions = (props.extraActions ?? []).map(({ postData, ...look }) => ({
    ...look,
    // A button without `postData` is drawn but does nothing when pressed.
    onPress: () => postData && sheet.deliver(postData),
  }));
  return (
    <ChatLayer
      visible={sheet.visible}
      height={Math.min(height - 24, 0.8 * height + 74)}
      style={styles.sheet}
      pageStyle={styles.page}
      header={
        <CloseBar
          label={t('button.close')}
          title={sheet.loaded || sheet.failed ? undefined : t('HUD.Loading')}
          actions={[...actions, ...retryActions]}
          onClose={() => sheet.close()}
        >
          <LoadBar step={step} />
        </CloseBar>
      }
      onOpened={onOpened}
      onClosed={onClosed}
    >
      {sheet.failed ? (
        <Failed onRetry={sheet.open} />
      ) : (
        <WebView
          key={sheet.views}
          {...chatPageProps}
          ref={page}
          source={{ uri: url, headers }}
          scalesPageToFit={false}
          allowFileAccess
          onLoadStart={() => {
            // Every load within the view sets the bar back, including those that a link in the
            // page starts.
            setStep('started');
            sheet.startLoad();
          }}
          onLoadProgress={() => setStep((last) => (last === 'started' ? 'underWay' : last))}
          onLoad={({ nativeEvent }) => sheet.endLoad(nativeEvent.url)}
          onLoadEnd={() => setStep('ended')}
          onError={(event) => sheet.failLoad(event)}
          onHttpError={() => sheet.fail()}
          onMessage={({ nativeEvent }) => showFailureOf(takeMessage(sheet, nativeEvent))}
        />
      )}
    </ChatLayer>
  );
}

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: radius.lg, borderTopRightRadius: radius.lg },
  page: { marginTop: space.md, marginHorizontal: space.md },
});
