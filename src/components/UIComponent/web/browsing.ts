import { Platform } from 'react-native';
import { isSystemLink } from '@/services/addresses';
import { openInSystem } from '@/services/host/links';
import type { WebViewProps } from './webViewTypes';

const WEB_SCHEMES = ['http://*', 'https://*'];
const ANDROID_SCHEMES = [...WEB_SCHEMES, 'tel:*', 'file:///android_asset*'];

/** No web view can load a telephone number or another app: it would show a failure in the page's place. */
export function loadsInPage({ url }: { url: string }): boolean {
  if (/^(https?|about|blob):/i.test(url) || !isSystemLink(url)) return true;
  openInSystem(url);
  return false;
}

/** The settings of a web view in which people follow links. Android tells of its history while a page loads. */
export function browsingProps(setCanGoBack: (canGoBack: boolean) => void) {
  return {
    originWhitelist: Platform.OS === 'android' ? ANDROID_SCHEMES : WEB_SCHEMES,
    mediaCapturePermissionGrantType: 'prompt',
    bounces: false,
    allowsInlineMediaPlayback: true,
    onShouldStartLoadWithRequest: loadsInPage,
    onNavigationStateChange: ({ canGoBack }) => setCanGoBack(canGoBack),
    onLoadProgress: ({ nativeEvent }) => Platform.OS === 'android' && setCanGoBack(nativeEvent.canGoBack),
  } satisfies Partial<WebViewProps>;
}
