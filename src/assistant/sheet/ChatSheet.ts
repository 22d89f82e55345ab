import { Listeners } from '@/common/Listeners';

export interface ChatSheetHandle {
  /** Answers false while there is no address yet; the sheet then opens as soon as there is one. */
  open(): boolean;
  close(): void;
}

/** What both sheets keep. Once opened, the page lives on hidden, and so does the conversation. */
export class ChatSheet implements ChatSheetHandle {
  /** It carries the token: never log, show or report it. */
  url = '';
  mounted = false;
  visible = false;
  /** The page could not be loaded. Until it is tried again, there is none. */
  failed = false;
  /** A page has come, if only the first of several. */
  loaded = false;
  /** The page that is there has spoken as the chat. */
  greeted = false;
  /** Counts the web views that the chat has had. */
  views = 0;
  /** The user has closed it, and gone on to something else. Until they open it again, the chat opens nothing. */
  closed = false;

  /** A link has led to another site. */
  protected isAway = false;
  private openPending = false;
  private changes = 0;
  private readonly listeners = new Listeners();

  /** Anything of it is shown. */
  get isInSight(): boolean {
    return this.visible;
  }

  /** Shown, and covered by nothing. */
  get isInFront(): boolean {
    return this.visible;
  }

  /** Nothing has spoken as the chat: it may be a silent one, or its scripts got lost. Only the user can tell. */
  get isSilent(): boolean {
    return this.loaded && !this.failed && !this.greeted;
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
    this.closed = false;
    this.setVisible(true);
    return true;
  };

  /** For the user. */
  close(): void {
    this.openPending = false;
    this.closed = true;
    this.setVisible(false);
  }

  /** For the chat, which may do so to make room for a page: one that lies above it stays. */
  closeItself(): void {
    this.openPending = false;
    this.setVisible(false);
  }

  fail(): void {
    this.failed = true;
    this.reload();
  }

  subscribe = this.listeners.subscribe;

  version = () => this.changes;

  reload = (): void => {
    this.startAfresh();
    this.announce();
  };

  protected startAfresh(): void {
    this.loaded = this.greeted = this.isAway = false;
    this.views += 1;
  }

  protected follow(greeted: boolean, isAway = false): void {
    this.loaded = true;
    this.greeted = greeted;
    this.isAway = isAway;
    this.announce();
  }

  /** From another site nothing may lead back, so the next opening loads the chat again. */
  protected setVisible(visible: boolean): void {
    if (visible && !this.visible && this.isAway) this.startAfresh();
    this.visible = visible;
    this.announce();
  }

  protected announce(): void {
    this.changes += 1;
    this.listeners.notify();
  }
}
