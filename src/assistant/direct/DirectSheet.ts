import { Platform } from 'react-native';
import type { UnknownRecord } from '@contract/base';
import { asRecord } from '@/common/json';
import { isSameSite, onlyAtSite, scriptLiteral } from '@/common/pageScripts';
import { uuid } from '@/common/uuid';
import type { WebViewErrorEvent, WebViewHandle, WebViewMessageEvent } from '@/components/UIComponent/web/webViewTypes';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import type { AiHelperMessage } from '@/services/assistantRelay';
import type { AssistantNavigation } from '../navigation';
import { ChatSheet } from '../sheet/ChatSheet';

type Page = Pick<WebViewHandle, 'injectJavaScript'>;

const DOUBLE_TAP_MS = 1000;

/** The chat's first words. */
export const HELLO = 'shareChatReady';

/**
 * The direct sheet apart from its drawing. A link may lead its page anywhere; it talks to the chat's own site alone.
 * Where the page is, only the page knows: phones differ in what they report of a link, a download or a failed load.
 */
export class DirectSheet extends ChatSheet {
  readonly navigation;
  /** Reaches the claim screen that has the focus. */
  readonly postToClaim;

  private readonly page;
  /** Marks what the client's own scripts send. No other site gets to know it. */
  private readonly key = uuid();
  /** The view has shown a page of the chat's site, after any sign-in elsewhere. */
  private hasArrived = false;
  private lastLeft = { wanted: '', at: 0 };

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

  /**
   * Hides the sheet for what the chat opens. False once the user has closed it, and for a second tap, which comes when
   * the first has hidden it.
   */
  leaveFor(wanted: string): boolean {
    const { visible, lastLeft } = this;
    if (this.hasLeft()) return false;
    this.lastLeft = { wanted, at: Date.now() };
    this.setVisible(false);
    return visible || wanted !== lastLeft.wanted || this.lastLeft.at - lastLeft.at > DOUBLE_TAP_MS;
  }

  /**
   * The message to act on, if any. Its sender may be a frame, even one in a page of another site. So the page is asked
   * to send it on, which it does only at the chat's site.
   */
  hear({ url, data }: WebViewMessageEvent['nativeEvent']): UnknownRecord {
    const said = asRecord(data);
    if (!isSameSite(url, this.url)) return {};
    if (said['key'] !== this.key) {
      // The hello may come before the page marks its words. Its answer reaches the page alone, whoever said it.
      const isSafe = said['type'] === HELLO ? 'true' : 'tellsFrames || window.length === 0';
      this.ask(`message: ${scriptLiteral(said)}`, isSafe);
      return {};
    }
    if ('isChat' in said) this.follow(said['isChat'] === true);
    return asRecord(said['message']);
  }

  /** Whatever speaks as the chat, at its site, is the chat, wherever it has moved. */
  greet(): void {
    this.follow(true);
    this.ask('isChat: document.isChat = true');
  }

  /** A load has ended at the address, or the phone says so: after a download, say, the page is where it was. */
  followPage(url: string): void {
    if (this.failed) return;
    const isHome = isSameSite(url, this.url);
    this.hasArrived ||= isHome;
    this.follow(isHome && this.greeted, this.hasArrived && !isHome);
    this.ask('isChat: document.isChat === true');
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
    this.run(`window.dispatchEvent(new MessageEvent('message', { data: ${data} }));`);
  }

  protected override startAfresh(): void {
    this.hasArrived = false;
    super.startAfresh();
  }

  /**
   * The answer, a member of a record as script text, comes back as a message. Older web views of Android name the page
   * as the sender of whatever its frames say, so there the page is made to mark its own words with the key.
   */
  private ask(answer: string, condition = 'true'): void {
    const send = (member: string) =>
      `channel.postMessage(JSON.stringify({ key: ${scriptLiteral(this.key)}, ${member} }));`;
    this.run(`
      var channel = document.channel || window.ReactNativeWebView;
      var tellsFrames = ${Platform.OS !== 'android'} || 'onmessage' in channel;
      if (!tellsFrames && !document.channel) {
        document.channel = channel;
        window.ReactNativeWebView = { postMessage: function (text) { ${send('message: text')} } };
      }
      if (${condition}) ${send(answer)}
    `);
  }

  private run(script: string): void {
    this.page()?.injectJavaScript(onlyAtSite(this.url, script));
  }
}
