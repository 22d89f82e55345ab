import { loadsInPage } from '@/components/UIComponent/web/browsing';
import type { WebViewProps } from '@/components/UIComponent/web/webViewTypes';

/** The chat page scrolls its own content, and is told of the keyboard by the room that it gets. */
export const chatPageProps = {
  originWhitelist: ['*'],
  onShouldStartLoadWithRequest: loadsInPage,
  sharedCookiesEnabled: true,
  mediaCapturePermissionGrantType: 'prompt',
  scrollEnabled: false,
  bounces: false,
  automaticallyAdjustContentInsets: false,
  contentInsetAdjustmentBehavior: 'never',
} satisfies Partial<WebViewProps>;
