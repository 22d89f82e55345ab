import { Platform } from 'react-native';
import { isSameSite, onlyAtSite, scriptLiteral } from '@/common/pageScripts';
import type { WebViewHandle, WebViewNavigation } from '@/components/UIComponent/web/webViewTypes';
import type { AiHelperMessage } from '@/services/assistantRelay';
import type { AssistantNavigation } from '../navigation';
import { ChatSheet } from '../sheet/ChatSheet';

type Page = Pick<WebViewHandle, 'injectJavaScript' | 'postMessage'>;

/** The direct sheet apart from its drawing. A link may lead its page anywhere; it talks to the chat's own site alone. */
export class DirectSheet extends ChatSheet {
  readonly navigation;
  /** Reaches the claim screen that has the focus. */
  readonly postToClaim;

  private readonly page;
  private isAtHome = false;

  constructor(
    navigation: AssistantNavigation,
    page: () => Page | null,
    postToClaim: (message: AiHelperMessage) => void,
  ) {
    super();
    this.navigation = navigation;
    this.page = page;
    this.postToClaim = postToClaim;
  }

  /** Whether to act on a message of the page at `url`. */
  admits(url: string): boolean {
    const isOwn = isSameSite(url, this.url);
    this.isAtHome ||= isOwn;
    return isOwn;
  }

  /** While the way home is still loading, it is the other site that would get a message. */
  followPage({ url, loading }: Pick<WebViewNavigation, 'url' | 'loading'>): void {
    this.isAtHome = isSameSite(url, this.url) && (this.isAtHome || !loading);
  }

  /** The page gets the record itself on Android, and its JSON text on iOS. */
  deliver(message: object): void {
    if (!this.isAtHome) return;
    if (Platform.OS !== 'android') return this.page()?.postMessage(JSON.stringify(message));
    const data = `JSON.parse(${scriptLiteral(JSON.stringify(message))})`;
    const script = `window.dispatchEvent(new MessageEvent('message', { data: ${data} }));`;
    this.page()?.injectJavaScript(onlyAtSite(this.url, script));
  }
}
