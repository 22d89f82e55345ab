import { Platform } from 'react-native';
import { isSameSite, onlyAtSite, scriptLiteral } from '@/common/pageScripts';
import type { WebViewHandle, WebViewNavigation } from '@/components/UIComponent/web/webViewTypes';
import type { AiHelperMessage } from '@/services/assistantRelay';
import type { AssistantNavigation } from '../navigation';
import { ChatSheet } from '../sheet/ChatSheet';

type Page = Pick<WebViewHandle, 'injectJavaScript'>;

/** The direct sheet apart from its drawing. A link may lead its page anywhere; it talks to the chat's own site alone. */
export class DirectSheet extends ChatSheet {
  readonly navigation;
  /** Reaches the claim screen that has the focus. */
  readonly postToClaim;

  private readonly page;
  private isAway = false;
  /** The folder of the address at which the chat came to rest, after any sign-in elsewhere: it may move within. */
  private chatFolder = '';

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

  /** Whether to act on a message. Its sender, at `url`, may be a frame, even one in a page of another site. */
  admits(url: string): boolean {
    return !this.isAway && isSameSite(url, this.url);
  }

  /** The chat speaks before it has loaded. Another site counts once it is there: a download, say, never gets there. */
  followPage({ url, loading }: Pick<WebViewNavigation, 'url' | 'loading'>): void {
    const isAtHome = isSameSite(url, this.url);
    if (isAtHome || !loading) this.isAway = !isAtHome;
    if (loading) return;
    if (isAtHome) this.chatFolder ||= url.replace(/[^/]*([?#].*)?$/, '');
    this.hasLeftChat = !url.startsWith(this.chatFolder);
  }

  protected override startAfresh(): void {
    this.isAway = false;
    this.chatFolder = '';
    super.startAfresh();
  }

  /** The page gets the record itself on Android, and its JSON text on iOS. It is the page that knows where it is. */
  deliver(message: object): void {
    const text = scriptLiteral(JSON.stringify(message));
    const data = Platform.OS === 'android' ? `JSON.parse(${text})` : text;
    const script = `window.dispatchEvent(new MessageEvent('message', { data: ${data} }));`;
    this.page()?.injectJavaScript(onlyAtSite(this.url, script));
  }
}
