import { useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebView as PlatformWebView } from 'react-native-webview';
import { surface } from '../foundation';
import { Failed } from '../Loaded';
import type { WebViewProps } from './webViewTypes';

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
  return (
    <PlatformWebView<object>
      key={life}
      ref={view}
      renderError={renderError}
      onContentProcessDidTerminate={startAfresh}
      onRenderProcessGone={startAfresh}
      {...props}
    />
  );
}

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, backgroundColor: surface.card } });
