import { useImperativeHandle, useRef } from 'react';
import { WebView as PlatformWebView } from 'react-native-webview';
import type { WebViewProps } from './webViewTypes';

export function PageView({ ref, ...props }: WebViewProps) {
  const view = useRef<PlatformWebView<object>>(null);
  useImperativeHandle(ref, () => ({
    injectJavaScript: (script) => view.current?.injectJavaScript(script),
    goBack: () => view.current?.goBack(),
    reload: () => view.current?.reload(),
  }));
  return <PlatformWebView<object> ref={view} {...props} />;
}
