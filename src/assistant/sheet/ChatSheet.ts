import { Listeners } from '@/common/Listeners';
import { countTouches } from '@/services/touches';

export interface ChatSheetHandle {
  /** Answers false while there is no address yet; the sheet then opens as soon as there is one. */
  open(): boolean;
  close(): void;
}

const LEAVING_MS = 1000;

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

  /** A link has led to another site. */
  protected isAway = false;
  private openPending = false;
  private closedBy: 'user' | { touches: number; at: number } | undefined;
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

  /**
   * Whether the user has gone on to something else, which nothing that the chat asked for at that time may cover. A chat
   * may also close itself for a page: it asks for that the moment before or after, and the next touch tells. Its own
   * close button says the same, but while it is still at work.
   */
  hasLeft(asked = Date.now()): boolean {
    const { closedBy } = this;
    if (!closedBy || closedBy === 'user') return closedBy === 'user';
    return closedBy.touches < countTouches() || Math.abs(asked - closedBy.at) > LEAVING_MS;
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
    this.closedBy = undefined;
    this.setVisible(true);
    return true;
  };

  /** For the user. */
  close(): void {
    this.openPending = false;
    this.closedBy = 'user';
    this.setVisible(false);
  }

  /** For the chat, which may say so again when it has long been closed. */
  closeItself(): void {
    if (this.closedBy) return;
    this.openPending = false;
    this.closedBy = { touches: countTouches(), at: Date.now() };
    // A page that lies above the chat stays: the chat has made room for it.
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
