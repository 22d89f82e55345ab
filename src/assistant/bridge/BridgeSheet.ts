import type { UnknownRecord } from '@contract/base';
import { asRecord, asText } from '@/common/json';
import { uuid } from '@/common/uuid';
import { _NetworkError_, kindOf } from '@/services/failures';
import type { AssistantNavigation, FocusedRoute } from '../navigation';
import { createPelpelPageNavigationAdapter, type EmbeddedPage } from '../pages/adapter';
import { createEnvironmentEnvelope } from '../pages/environment';
import { NavigationMessageType, type PageList } from '../pages/protocol';
import type { NativePage } from '../pages/target';
import { ChatSheet } from '../sheet/ChatSheet';
import { CLOSE_PAGE, FRAME_FAILED, FRAME_LEFT, FRAME_LOADED, hostCall, PAGE_CHANNEL } from './hostPage';

const NO_PAGES: PageList = { candidates: [], nextOffset: null };

/** The chat can't be told that a list has failed, and would say that there is no such page. So the user is told. */
function withoutPages(failure: unknown): PageList {
  if (kindOf(failure) !== 'other') _NetworkError_(failure);
  return NO_PAGES;
}

const isSameRoute = (one: FocusedRoute, other?: FocusedRoute) =>
  one.key ? one.key === other?.key : one.name === other?.name;

/** The bridge sheet apart from its drawing: it serves the host page, and opens what the chat asks for. */
export class BridgeSheet extends ChatSheet {
  embeddedPage: EmbeddedPage | undefined;
  /** Set while a screen that the chat opened is showing: back on this route, the sheet comes back. */
  returnRoute: FocusedRoute | undefined;

  /** Known to the host page alone: on Android, any frame within the chat can post to the client too. */
  private readonly key = uuid();
  private booted = false;
  private lastReport = '';
  private readonly navigation;
  private readonly run;
  private readonly adapter = createPelpelPageNavigationAdapter({
    mayOpen: () => !this.closed,
    onNativeOpen: (page) => this.openNative(page),
    onWebOpen: (page) => this.setEmbeddedPage(page),
  });

  /** `run` runs a script in the host page. */
  constructor(navigation: AssistantNavigation, run: (script: string) => void) {
    super();
    this.navigation = navigation;
    this.run = run;
  }

  override get isInSight(): boolean {
    return this.visible || this.embeddedPage !== undefined;
  }

  override get isInFront(): boolean {
    return this.visible && !this.embeddedPage;
  }

  /** Starts following the focused screen. What it returns ends the sheet's life. */
  start(): () => void {
    const unsubscribe = this.navigation.subscribe(() => {
      this.watchReturn();
      this.reportEnvironment();
    });
    return () => {
      unsubscribe();
      this.adapter.dispose();
    };
  }

  /** Another user, company or language: the next opening loads a fresh host page. */
  override setUrl(url: string): void {
    if (url === this.url) return;
    this.mounted = this.visible = false;
    this.startAfresh();
    this.embeddedPage = this.returnRoute = undefined;
    super.setUrl(url);
  }

  override close(): void {
    this.setEmbeddedPage(undefined);
    super.close();
  }

  boot(): void {
    // A phone tells the end of a load that has failed, too.
    if (this.booted || this.failed || !this.url) return;
    this.booted = true;
    this.run(hostCall('boot', this.url, this.key));
    setTimeout(() => this.reportEnvironment(true));
  }

  async hear(text: string): Promise<void> {
    const { key, channel, type, requestId, payload } = asRecord(text);
    if (key !== this.key) return undefined;
    if (channel !== PAGE_CHANNEL) return type === CLOSE_PAGE ? this.closeItself() : undefined;
    if (type === FRAME_FAILED) return this.fail();
    if (type === FRAME_LOADED || type === FRAME_LEFT) return this.follow(payload === true, type === FRAME_LEFT);
    if (type === NavigationMessageType.BridgeHello) return this.greet();
    const answer = await this.serve(type, payload);
    if (answer) this.run(hostCall('resolve', requestId, answer));
  }

  setEmbeddedPage(page: EmbeddedPage | undefined): void {
    this.embeddedPage = page;
    this.announce();
    this.reportEnvironment();
  }

  changeEmbeddedPage(changes: Partial<Pick<EmbeddedPage, 'loaded' | 'route'>>): void {
    if (this.embeddedPage) this.setEmbeddedPage({ ...this.embeddedPage, ...changes });
  }

  protected override startAfresh(): void {
    this.booted = false;
    this.adapter.cancel();
    super.startAfresh();
  }

  private serve(type: unknown, payload: unknown): Promise<object> | undefined {
    if (type === NavigationMessageType.PageOpen) return this.adapter.openProductPage(payload);
    if (type !== NavigationMessageType.PageList) return undefined;
    const { query, offset }: UnknownRecord = asRecord(payload);
    return this.adapter
      .fetchProductPages(query, offset)
      .catch((failure) => (this.closed ? NO_PAGES : withoutPages(failure)));
  }

  /** The report that followed the boot found no page to hear it yet. */
  private greet(): void {
    this.follow(true);
    this.reportEnvironment(true);
  }

  private openNative({ open }: NativePage): void {
    const before = this.navigation.focused();
    open(this.navigation.navigator);
    // A second page, opened while the first is showing, leads back to the same place.
    this.returnRoute ??= before;
    this.setEmbeddedPage(undefined);
    this.setVisible(false);
    this.watchReturn();
  }

  private watchReturn(): void {
    const route = this.returnRoute;
    if (!route) return;
    const isBack = isSameRoute(route, this.navigation.focused());
    // Once the way back is gone, the ball is the way to the chat again.
    if (!isBack && this.navigation.shown().some((shown) => isSameRoute(route, shown))) return;
    this.returnRoute = undefined;
    // The phone may have ended the hidden chat meanwhile, which is then loaded anew.
    if (isBack) this.open();
    else this.announce();
  }

  private reportEnvironment(evenUnchanged = false): void {
    if (!this.booted) return;
    const name = asText(this.navigation.focused()?.name);
    const page = this.embeddedPage;
    const { payload } = createEnvironmentEnvelope({
      title: name,
      route: name,
      embeddedView: page
        ? { state: 'open', kind: 'web', title: page.title, route: page.route || addressOf(page), loaded: page.loaded }
        : { state: 'closed' },
    });
    const script = hostCall('reportEnvironment', payload);
    if (evenUnchanged || script !== this.lastReport) this.run(script);
    this.lastReport = script;
  }
}

const addressOf = (page: EmbeddedPage) => (page.kind === 'web' ? page.source.uri : '');
