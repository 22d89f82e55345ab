/*
 * Holds the state of one open line editor and tells its views when to draw again. The line, claim
 * and columns are not stored here but read from the app state through the lease, and cached until
 * that state changes. Store changes and `setState` both end in one counter and one notification.
 * `open` has to be called for store changes to arrive, and the function it returns has to be
 * called at the end.
 */
import { Listeners } from '@/common/Listeners';
import { uuid } from '@/common/uuid';
import { SlotLease } from '@/services/document/SlotLease';
import { store, type AppState } from '@/store';
import { readLineSource } from './source';
import type { LineScreen, LineSource, LineState } from './types';

type Surroundings = Pick<LineScreen, 'name' | 'params' | 'navigator' | 'calendar' | 'modal'>;

/** The screen object of one open line editor. */
export class OpenLine implements LineScreen {
  readonly name;
  readonly params;
  readonly navigator;
  readonly calendar;
  readonly modal;
  readonly lease = SlotLease.front;
  isOpen = false;
  state: LineState;

  private readonly listeners = new Listeners();
  private lastRead?: { from: AppState; source: LineSource };
  private changes = 0;
  private leaving = false;

  constructor({ name, params, navigator, calendar, modal }: Surroundings) {
    this.name = name;
    this.params = params;
    this.navigator = navigator;
    this.calendar = calendar;
    this.modal = modal;
    const { ApproveFlag = false, ApproveHistoryFlag = false, PathId: pathId = 0 } = params;
    this.state = {
      ApproveFlag,
      ApproveHistoryFlag,
      pathId,
      SessionUUID: uuid(),
      loadingAttachments: [],
      attachment_session_uuid: '',
      invalidColumnNames: [],
      ShowRuleDetailFlag: false,
      link_ledger_hash: {},
    };
  }

  get store() {
    return this.lease.read();
  }

  get path() {
    return this.source.path;
  }

  get index() {
    return this.source.index;
  }

  get line() {
    return this.source.line;
  }

  get columns() {
    return this.source.columns;
  }

  get claim() {
    return this.source.claim;
  }

  get config() {
    return this.source.config;
  }

  get misc() {
    return this.source.misc;
  }

  private get source(): LineSource {
    const from = this.store;
    // The cache holds as long as the lease returns the same state object. All getters therefore
    // agree with each other within one state, and a new state is read once, at the first access.
    if (this.lastRead?.from !== from) this.lastRead = { from, source: readLineSource(from, this.params) };
    return this.lastRead.source;
  }

  /**
   * Starts following the store. What it returns ends the screen's life. "Continue adding" piles editors up, so a
   * covered one sleeps: it is drawn afresh when it comes to the front.
   */
  open(): () => void {
    this.isOpen = true;
    // Every store change is announced, whether or not it touches this line.
    const unsubscribe = store.subscribe(() => this.announce());
    return () => {
      this.isOpen = false;
      unsubscribe();
    };
  }

  /**
   * The state object is replaced, not changed in place, so an object read earlier keeps its old
   * values.
   */
  setState(changes: Partial<LineState>): void {
    this.state = { ...this.state, ...changes };
    this.announce();
  }

  async exclusively(work: () => Promise<unknown>): Promise<void> {
    // Returns without an error and without running the work, so a caller cannot tell from the
    // promise whether it ran.
    if (this.leaving || !this.navigator.isFocused()) return;
    this.leaving = true;
    try {
      await work();
    } finally {
      // Released after a failure too, or no way out of the editor would work again.
      this.leaving = false;
    }
  }

  subscribe = this.listeners.subscribe;

  /**
   * Grows with each announcement, so a view can compare two numbers to see that something has
   * changed.
   */
  version = () => this.changes;

  private announce(): void {
    // Counted even while the editor is covered. Its listeners hear nothing then, but the changed
    // version shows that it is out of date.
    this.changes += 1;
    if (this.navigator.isFocused()) this.listeners.notify();
  }
}
