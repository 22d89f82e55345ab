/*
 * Shows one embedded web page in a full-height panel with a close bar and a load bar. The panel
 * keeps only whether the web view can go back; whether the page has loaded and where it stands are
 * reported upwards and return through the `page` prop. The close bar, the back key and a
 * `quit_refresh` message from the page all end in `onRequestClose`, and the owner then removes the
 * panel.
 */
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { asRecord } from '@/common/json';
import { surface } from '@/components/UIComponent/foundation';
import { browsingProps } from '@/components/UIComponent/web/browsing';
import { WebView } from '@/components/UIComponent/web/WebView';
import type { WebViewHandle } from '@/components/UIComponent/web/webViewTypes';
import { t } from '@/i18n';
import { useBackKey } from '@/services/host/useBackKey';
import type { EmbeddedPage } from '../pages/adapter';
import { CloseBar } from '../sheet/CloseBar';
import { LoadBar } from '../sheet/LoadBar';
import { PageArea } from '../sheet/PageArea';

interface Props {
  page: EmbeddedPage;
  onRequestClose: () => void;
  onLoaded: () => void;
  onRouteChange: (url: string) => void;
}

/** A web page that the chat has opened, above the chat. */
export function EmbeddedPagePanel({ page, onRequestClose, onLoaded, onRouteChange }: Props) {
  const view = useRef<WebViewHandle>(null);
  const [canGoBack, setCanGoBack] = useState(false);
  // Android's keyboard may shorten the layer, and `PageArea` would then make room for it a second time.
  const { height } = useWindowDimensions();
  const browsing = browsingProps(setCanGoBack);
  // A page without a title shows the loading text until it has loaded, and an empty title from
  // then on.
  const title = page.title || (page.loaded ? '' : t('HUD.Loading'));
  // The back key first walks back through the page's own history, and closes the panel only when
  // none is left.
  useBackKey(() => (canGoBack ? view.current?.goBack() : onRequestClose()));

  return (
    <SafeAreaView role="dialog" aria-modal aria-label={page.title} edges={['top']} style={[styles.panel, { height }]}>
      <CloseBar label={t('Assistant.closePage')} title={title} height={52} onClose={onRequestClose}>
        <LoadBar step={page.loaded ? 'ended' : 'underWay'} />
      </CloseBar>
      <PageArea>
        <WebView
          {...browsing}
          ref={view}
          source={page.source}
          sharedCookiesEnabled
          onLoadEnd={onLoaded}
          onMessage={({ nativeEvent }) => asRecord(nativeEvent.data)['type'] === 'quit_refresh' && onRequestClose()}
          onNavigationStateChange={(navigation) => {
            // This prop stands after the spread and replaces the handler in `browsing`, so that
            // one has to be called by hand or `canGoBack` would no longer follow the page.
            browsing.onNavigationStateChange(navigation);
            onRouteChange(navigation.url);
          }}
        />
      </PageArea>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({ panel: { ...StyleSheet.absoluteFill, backgroundColor: surface.card } });
