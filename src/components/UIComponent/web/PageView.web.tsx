import { useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isSameSite } from '@/common/pageScripts';
import { withWebViewHook } from './webViewHook';
import type { WebViewProps, WebViewSource } from './webViewTypes';

function frameSource(source: WebViewSource) {
  return 'html' in source ? { srcDoc: withWebViewHook(source.html) } : { src: source.uri };
}

/** The page in a frame, unless it comes from another origin: such a page is shown, but is out of reach. */
function pageIn(frame: HTMLIFrameElement | null): Window | undefined {
  return frame?.contentDocument?.defaultView ?? undefined;
}

function inject(page: Window | undefined, script: string | undefined): void {
  if (!page || !script) return;
  const element = page.document.createElement('script');
  element.textContent = script;
  page.document.documentElement.append(element);
  element.remove();
}

/** A page given as text is no place to return to: it would only post its form again. */
function canGoBack({ navigation }: Window): boolean {
  const previous = navigation?.entries()[(navigation.currentEntry?.index ?? 0) - 1];
  return previous !== undefined && previous.url !== 'about:srcdoc';
}

function reportNavigation(page: Window, props: WebViewProps): void {
  props.onNavigationStateChange?.({
    url: page.location.href,
    title: page.document.title,
    loading: page.document.readyState !== 'complete',
    canGoBack: canGoBack(page),
  });
}

/** Makes a page that has just begun to load feel as it would in a phone's web view. */
function attach(page: Window, props: () => WebViewProps): void {
  const postMessage = (data: string) =>
    setTimeout(props().onMessage ?? (() => {}), 0, { nativeEvent: { data, url: page.location.href } });
  // In a web view the page is the top page, so it is its own parent.
  Object.assign(page, { parent: page, ReactNativeWebView: { postMessage } });

  // Language and position are the phone's, which the window around the frame plays.
  Object.defineProperty(page.navigator, 'language', { value: navigator.language });
  if (props().geolocationEnabled)
    Object.defineProperty(page.navigator, 'geolocation', { value: navigator.geolocation });

  page.navigation?.addEventListener('navigate', (event) => {
    if (props().onShouldStartLoadWithRequest?.({ url: event.destination.url }) === false) event.preventDefault();
  });
  page.navigation?.addEventListener('currententrychange', () => reportNavigation(page, props()));

  props().onLoadStart?.();
  inject(page, props().injectedJavaScriptBeforeContentLoaded);
}

export function PageView(props: WebViewProps) {
  const { ref, source, style, testID, accessibilityLabel } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const latest = useRef(props);
  const [loaded, setLoaded] = useState(false);

  useLayoutEffect(() => {
    latest.current = props;
    if (frame.current)
      Object.assign(frame.current, { attachWebView: (page: Window) => attach(page, () => latest.current) });
  });

  useImperativeHandle(ref, () => ({
    injectJavaScript: (script) => inject(pageIn(frame.current), script),
    goBack() {
      const page = pageIn(frame.current);
      if (page && canGoBack(page)) page.navigation.back();
    },
    reload: () => pageIn(frame.current)?.location.reload(),
  }));

  /** Another site's page is out of reach too, but the first one is the client's own or a failure. */
  function reportFailure(page: Window | undefined) {
    const isOwn = 'uri' in source && isSameSite(source.uri, location.href);
    if (isOwn && !loaded && !page) props.onError?.();
    const [load] = page?.performance.getEntriesByType('navigation') ?? [];
    if (load && (load as PerformanceNavigationTiming).responseStatus >= 400) props.onHttpError?.();
  }

  function finishLoading() {
    const page = pageIn(frame.current);
    setLoaded(true);
    reportFailure(page);
    inject(page, props.injectedJavaScript);
    if (page) reportNavigation(page, props);
    const event = { nativeEvent: { url: page?.location.href ?? '' } };
    props.onLoad?.(event);
    props.onLoadEnd?.(event);
  }

  return (
    <View style={[styles.view, style]} testID={testID} accessibilityLabel={accessibilityLabel}>
      <iframe ref={frame} title="Web page" style={FRAME_STYLE} onLoad={finishLoading} {...frameSource(source)} />
      {props.startInLoadingState && !loaded && props.renderLoading?.()}
    </View>
  );
}

const FRAME_STYLE = { position: 'absolute', width: '100%', height: '100%', border: 0 } as const;

const styles = StyleSheet.create({ view: { flex: 1, overflow: 'hidden' } });
