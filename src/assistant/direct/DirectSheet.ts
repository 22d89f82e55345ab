import { Platform } from 'react-native';
import { isSameSite, onlyAtSite, scriptLiteral } from '@/common/pageScripts';
import type { WebViewErrorEvent, WebViewHandle } from '@/components/UIComponent/web/webViewTypes';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import type { AssistantNavigation } from '../navigation';
import { ChatSheet } from '../sheet/ChatSheet';

type Page = Pick<WebViewHandle, 'injectJavaScript'>;

const DOUBLE_TAP_MS = 1000;

/** The direct sheet apart from its drawing. A link may lead its page anywhere; it talks to the chat's own site alone. */
export class DirectSheet extends ChatSheet {
  readonly navigation;

  private readonly page;
  /** Since the latest load began. */
  private hasSaidHello = false;
  private lastLeft = { wanted: '', at: 0 };

  constructor(navigation: AssistantNavigation, page: () => Page | null) {
    super();
    this.navigation = navigation;
    this.page = page;
  }

  /**
   * Hides the sheet for what the chat opens. False once the user has closed it, and for a second tap, which comes when
   * the first has hidden it.
   */
  leaveFor(wanted: string): boolean {
    const { visible, lastLeft } = this;
    if (this.closed) return false;
    this.lastLeft = { wanted, at: Date.now() };
    this.setVisible(false);
    return visible || wanted !== lastLeft.wanted || this.lastLeft.at - lastLeft.at > DOUBLE_TAP_MS;
  }

  /** Whether to act on a message of the page at `url`. */
  admits(url: string): boolean {
    return isSameSite(url, this.url);
  }

  startLoad(): void {
    this.hasSaidHello = false;
  }

  /** Wherever it has moved, a page that speaks as the chat is the chat. */
  greet(): void {
    this.hasSaidHello = true;
    this.follow(true);
  }

  /** A load that the server has answered with an error ends, too. */
  endLoad(url: string): void {
    if (!this.failed) this.follow(this.hasSaidHello, !this.admits(url));
  }

  /** On iOS a link that can't be loaded leaves the page where it is, with the conversation. */
  failLoad(event?: WebViewErrorEvent): void {
    if (!event || !this.loaded || Platform.OS === 'android') return this.fail();
    event.preventDefault();
    _HandleError_(t('List.failed'));
  }

  /** The page gets the record itself on Android, and its JSON text on iOS. */
  deliver(message: object): void {
    const text = scriptLiteral(JSON.stringify(message));
    const data = Platform.OS === 'android' ? `JSON.parse(${text})` : text;
    const script = `window.dispatchEvent(new MessageEvent('message', { data: ${data} }));`;
    this.page()?.injectJavaScript(onlyAtSite(this.url, script));
  }
}
