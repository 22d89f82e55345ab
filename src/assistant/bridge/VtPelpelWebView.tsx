/*
 * Draws a `BridgeSheet`: the host page with the chat inside its web view, and above it the panel
 * for a page that the chat has opened. Scripts go down through the web view's ref, and messages
 * come back through `onMessage` into `sheet.hear`. The sheet holds the state, and this component
 * only turns web view events into calls on it. The host page boots when its load ends, since its
 * functions don't exist before that.
 */
import { useEffect, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Failed } from '@/components/UIComponent/Loaded';
import { WebView } from '@/components/UIComponent/web/WebView';
import type { WebViewHandle } from '@/components/UIComponent/web/webViewTypes';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { PLACEHOLDER_ORIGIN } from '../pages/url';
import { ChatLayer } from '../sheet/ChatLayer';
import { chatPageProps } from '../sheet/chatPageProps';
import { CloseBar, useRetryActions } from '../sheet/CloseBar';
import { LoadBar } from '../sheet/LoadBar';
import { useChatSheet, type ChatSheetProps } from '../sheet/useChatSheet';
import { BridgeSheet } from './BridgeSheet';
import { EmbeddedPagePanel } from './EmbeddedPagePanel';
import { PELPEL_HOST_HTML } from './hostPage';

interface Props extends ChatSheetProps {
  baseUrl: string;
  /** Whether a screen that the chat opened is showing. */
  onHostStateChange: (hosting: boolean) => void;
}

/** The chat behind the page-navigation bridge, through which it lists and opens the client's pages. */
export function VtPelpelWebView(props: Props) {
  const { baseUrl, navigation, onOpened, onClosed, onHostStateChange } = props;
  // Empty while no web view is mounted; a script sent then is dropped.
  const hostPage = useRef<WebViewHandle>(null);
  const sheet = useChatSheet(
    props,
    hostPage,
    () => new BridgeSheet(navigation, (script) => hostPage.current?.injectJavaScript(script)),
  );
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const { embeddedPage: page } = sheet;
  const hosting = sheet.returnRoute !== undefined;

  // The function that `start` returns serves as the effect's cleanup, so unmounting also
  // unsubscribes and disposes of the adapter.
  useEffect(() => sheet.start(), [sheet]);
  useEffect(() => {
    onHostStateChange(hosting);
    // Without this, a parent would go on believing that a screen is showing after this component
    // has gone.
    return () => onHostStateChange(false);
  }, [hosting, onHostStateChange]);

  // Must stay below the hooks, which have to run in every render.
  if (!sheet.mounted) return null;
  return (
    <>
      <ChatLayer
        visible={sheet.visible}
        covered={page !== undefined}
        height={height}
        style={{ paddingTop: top }}
        header={!sheet.greeted && <SpareBar sheet={sheet} />}
        onOpened={onOpened}
        onClosed={onClosed}
      >
        {sheet.failed ? (
          <Failed onRetry={sheet.open} />
        ) : (
          <WebView
            key={sheet.views}
            {...chatPageProps}
            ref={hostPage}
            source={{ html: PELPEL_HOST_HTML, baseUrl: (baseUrl || PLACEHOLDER_ORIGIN).replace(/\/?$/, '/') }}
            hideKeyboardAccessoryView
            onLoadEnd={() => sheet.boot()}
            onError={() => sheet.fail()}
            onMessage={({ nativeEvent }) => showFailureOf(sheet.hear(nativeEvent.data))}
          />
        )}
      </ChatLayer>
      {page && (
        <EmbeddedPagePanel
          key={page.requestId}
          page={page}
          onRequestClose={() => sheet.setEmbeddedPage(undefined)}
          onLoaded={() => sheet.changeEmbeddedPage({ loaded: true })}
          onRouteChange={(route) => sheet.changeEmbeddedPage({ route })}
        />
      )}
    </>
  );
}

/** The way out while there is no chat that could close the sheet. */
function SpareBar({ sheet }: { sheet: BridgeSheet }) {
  // A failed load counts as finished, so the bar then shows neither the loading text nor the
  // progress.
  const loading = !sheet.loaded && !sheet.failed;
  return (
    <CloseBar
      label={t('button.close')}
      title={loading ? t('HUD.Loading') : undefined}
      actions={useRetryActions(sheet)}
      onClose={() => sheet.close()}
    >
      {loading && <LoadBar step="underWay" />}
    </CloseBar>
  );
}
