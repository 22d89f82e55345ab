import { useImperativeHandle, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { WebView as PlatformWebView, type WebViewProps as PlatformProps } from 'react-native-webview';
import { scriptLiteral } from '@/common/pageScripts';
import { isSystemLink } from '@/services/addresses';
import { pdfPageOf, viewedAddress } from '@/services/host/pdfViewer';
import { surface } from '../foundation';
import { Failed } from '../Loaded';
import type { WebViewProps, WebViewSource } from './webViewTypes';

/** Only the host's PDF page has any business with the phone's files. */
function pdfProps(source: WebViewSource): Partial<PlatformProps> {
  const uri = 'uri' in source ? pdfPageOf(source.uri) : undefined;
  if (!uri) return {};
  return {
    source: { uri },
    allowFileAccess: true,
    allowFileAccessFromFileURLs: true,
    allowUniversalAccessFromFileURLs: true,
  };
}

export function PageView({ ref, ...props }: WebViewProps) {
  const view = useRef<PlatformWebView<object>>(null);
  const [life, setLife] = useState(0);
  useImperativeHandle(ref, () => ({
    injectJavaScript: (script) => view.current?.injectJavaScript(script),
    goBack: () => view.current?.goBack(),
    reload: () => view.current?.reload(),
  }));
  // By itself a web view would show the system's error, in English, and no way on.
  const renderError = () => (
    <View style={styles.cover}>
      <Failed onRetry={() => view.current?.reload()} />
    </View>
  );
  // A phone that runs short of memory ends a page behind the client's back, and would leave its view blank.
  function startAfresh() {
    props.onError?.();
    setLife(life + 1);
  }
  // Android would load a link that asks for a window of its own into a view that nobody sees.
  const followHere: PlatformProps['onOpenWindow'] = ({ nativeEvent: { targetUrl } }) => {
    if (isSystemLink(targetUrl)) view.current?.injectJavaScript(`location.href = ${scriptLiteral(targetUrl)}; true;`);
  };
  return (
    <PlatformWebView<object>
      key={life}
      ref={view}
      renderError={renderError}
      onContentProcessDidTerminate={startAfresh}
      onRenderProcessGone={startAfresh}
      onOpenWindow={Platform.OS === 'android' ? followHere : undefined}
      {...props}
      {...pdfProps(props.source)}
      onNavigationStateChange={(page) => props.onNavigationStateChange?.({ ...page, url: viewedAddress(page.url) })}
    />
  );
}

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, backgroundColor: surface.card } });
