import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type WebViewSource =
  { uri: string; headers?: Record<string, string> } | { html: string; baseUrl?: string; postsTo?: string };

export interface WebViewNavigation {
  url: string;
  title: string;
  loading: boolean;
  canGoBack: boolean;
}

export interface WebViewMessageEvent {
  nativeEvent: { data: string; url: string };
}

export interface WebViewLoadEvent {
  nativeEvent: { url: string };
}

export interface WebViewErrorEvent {
  /** Keeps the failure from being drawn over the page. */
  preventDefault(): void;
}

export interface WebViewHandle {
  injectJavaScript(script: string): void;
  goBack(): void;
  reload(): void;
}

/** The part of the platform's web view that works the same on a phone and in the browser. */
export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  source: WebViewSource;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  accessibilityLabel?: string;
  /** Runs after each page load. */
  injectedJavaScript?: string;
  injectedJavaScriptBeforeContentLoaded?: string;
  /** Gets what the page hands to `window.ReactNativeWebView.postMessage`. */
  onMessage?: (event: WebViewMessageEvent) => void;
  onLoadStart?: () => void;
  /** On iOS also after each of the page's own changes to its history. */
  onLoad?: (event: WebViewLoadEvent) => void;
  /** Also after a failure. */
  onLoadEnd?: (event: WebViewLoadEvent) => void;
  /** The page could not be loaded at all or, without an event, the phone has ended it. */
  onError?: (event?: WebViewErrorEvent) => void;
  /** The server answered the page itself with an error status. */
  onHttpError?: () => void;
  onNavigationStateChange?: (navigation: WebViewNavigation) => void;
  onShouldStartLoadWithRequest?: (request: { url: string }) => boolean;
  geolocationEnabled?: boolean;
  /** Shows `renderLoading` until the first page has loaded. */
  startInLoadingState?: boolean;
  renderLoading?: () => ReactElement;

  // Settings of a phone's web view that a frame has no counterpart for.
  incognito?: boolean;
  originWhitelist?: string[];
  allowFileAccess?: boolean;
  allowsInlineMediaPlayback?: boolean;
  allowsLinkPreview?: boolean;
  bounces?: boolean;
  mediaCapturePermissionGrantType?: 'prompt';
  onLoadProgress?: (event: { nativeEvent: { canGoBack: boolean } }) => void;
  javaScriptEnabled?: boolean;
  domStorageEnabled?: boolean;
  mixedContentMode?: 'always';
  scrollEnabled?: boolean;
  sharedCookiesEnabled?: boolean;
  scalesPageToFit?: boolean;
  hideKeyboardAccessoryView?: boolean;
  automaticallyAdjustContentInsets?: boolean;
  contentInsetAdjustmentBehavior?: 'never';
}
