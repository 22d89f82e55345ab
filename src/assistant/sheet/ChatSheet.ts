import { Listeners } from '@/common/Listeners';

export interface ChatSheetHandle {
  /** Answers false while there is no address yet; the sheet then opens as soon as there is one. */
  open(): boolean;
  close(): void;
}

/** What both sheets keep. Once opened, the page lives on hidden, and so does the conversation. */
export abstract class ChatSheet implements ChatSheetHandle {
  /** It carries the token: never log, show or report it. */
  url = '';
  mounted = false;
  visible = false;
  /** The page could not be loaded. Until it is tried again, there is none. */
  failed = false;
  /** A page has come, if only the first of several. */
  loaded = false;
  /** The chat has spoken. */
  greeted = false;
  /** A link has led out of the chat. Nothing may lead back, so the next opening loads it again. */
  hasLostChat = false;
  /** Counts the web views that the chat has had. */
  views = 0;

  private openPending = false;
  private changes = 0;
  private readonly listeners = new Listeners();

  /** Shown, and covered by nothing. */
  get isInFront(): boolean {
    return this.visible;
  }

  setUrl(url: string): void {
    if (url !== this.url) this.failed = false;
    this.url = url;
    if (this.openPending) this.open();
    this.announce();
  }

  open = (): boolean => {
    this.openPending = this.url === '';
    if (this.openPending) return false;
    this.mounted = true;
    this.failed = false;
    this.setVisible(true);
    return true;
  };

  close(): void {
    this.openPending = false;
    this.setVisible(false);
  }

  fail(): void {
    this.failed = true;
    this.reload();
  }

  subscribe = this.listeners.subscribe;

  version = () => this.changes;

  /** Asks a page that has never spoken whether it is blank; if so, `reload` follows. */
  protected abstract checkLife(): void;

  protected reload(): void {
    this.startAfresh();
    this.announce();
  }

  protected startAfresh(): void {
    this.loaded = this.greeted = this.hasLostChat = false;
    this.views += 1;
  }

  protected setVisible(visible: boolean): void {
    if (visible && this.hasLostChat) this.startAfresh();
    else if (visible && !this.greeted) this.checkLife();
    this.visible = visible;
    this.announce();
  }

  protected announce(): void {
    this.changes += 1;
    this.listeners.notify();
  }
}
