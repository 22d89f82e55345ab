import { Listeners } from '@/common/Listeners';
import { uniqueBy } from '@/common/lists';
import { isSignInExpired } from '../failures/refusal';

export interface Page<Row> {
  rows: readonly Row[];
  /** How many rows there are in all. Without it, a full page means that there may be more. */
  total?: number;
}

/** "reload" and "pull" start over, "more" adds a page, "reread" quietly fetches again all that is loaded. */
export type LoadKind = 'reload' | 'pull' | 'more' | 'reread';

export interface PagerState<Row> {
  rows: readonly Row[];
  total: number;
  hasMore: boolean;
  /** The load that is running or waiting to. */
  loading: LoadKind | undefined;
  /** The present question has been answered at least once. */
  loaded: boolean;
  /** The last load, if it failed. */
  failed: LoadKind | undefined;
}

export interface PagerSource<Query, Row> {
  /** Pages count from 1. */
  fetchPage(query: Query, page: number, kind: LoadKind): Promise<Page<Row>>;
  idOf(row: Row): unknown;
  /** Rows that it turns down are left out, though the server counts them as a part of their page. */
  admits?(row: Row): boolean;
  /** Leave out for a list that comes whole. */
  pageSize?: number;
  /** Told of every answer that counts, once its rows stand. */
  onLoaded?(state: PagerState<Row>, kind: LoadKind, query: Query): void;
  /** Of a reread only told that the sign-in has expired: nobody waits for it, and `PagedList` says that the rows are old. */
  onFailure(failure: unknown): void;
}

const nothing = { rows: [], total: 0, hasMore: false, loaded: false, failed: undefined };

/** A list that is loaded page by page. Only the latest load counts, and no id appears twice. */
export class Pager<Query, Row> {
  private state: PagerState<Row> = { ...nothing, loading: undefined };
  private question: { query: Query } | undefined;
  private lastAsked: string | undefined;
  private latest = 0;
  /** As the server counts them: with the rows that aren't shown. Less than whole after rows were taken out. */
  private pagesLoaded = 0;
  private rereading: Promise<void> | undefined;
  private readonly listeners = new Listeners();

  constructor(private source: PagerSource<Query, Row>) {}

  setSource(source: PagerSource<Query, Row>) {
    this.source = source;
  }

  getState = () => this.state;

  subscribe = this.listeners.subscribe;

  /** A new question. The old one's rows stay in sight until the answer comes, unless `clear` is set. */
  ask = (query: Query, clear = false) => {
    this.question = { query };
    // A list that comes back into sight asks the same again, and its rows still answer that, should the load fail.
    const asked = JSON.stringify([query]);
    if (clear) this.set(nothing);
    else if (asked !== this.lastAsked) this.set({ loaded: false, hasMore: false });
    this.lastAsked = asked;
    return this.load('reload');
  };

  /** Nobody waits for an answer any more. */
  stop = () => {
    this.question = undefined;
    this.dropLoad();
  };

  reload = () => this.load('reload');

  pull = () => this.load('pull');

  /** A list reports its end once, so a page that it asks for during a reread follows that. */
  loadMore = async () => {
    if (this.state.loading === 'reread') {
      await this.rereading;
      if (this.state.failed) return;
    }
    if (this.state.hasMore && !this.state.loading) await this.load('more');
  };

  /** For rows that were changed just now: a load that is under way may have read them before. */
  reread = () => (this.rereading = this.load(this.state.loaded ? 'reread' : 'reload'));

  /** Changes the loaded rows in place of a reload, as after a deletion. */
  update = (change: (rows: readonly Row[]) => readonly Row[]) => {
    const rows = change(this.state.rows);
    const added = rows.length - this.state.rows.length;
    this.pagesLoaded += added / this.pageSize();
    this.set({ rows, total: this.state.total + added });
  };

  /**
   * Takes the rows of the present question, fetched at once, in place of its pages and of any load under way. Should
   * the server have sent fewer than it counts, the rest comes page by page.
   */
  takeWhole = ({ rows, total = rows.length }: Page<Row>) => {
    this.dropLoad();
    this.pagesLoaded = rows.length / this.pageSize();
    this.set({ rows: this.shownOf(rows), total, hasMore: rows.length < total, loaded: true, failed: undefined });
  };

  private pageSize = () => this.source.pageSize ?? Infinity;

  private shownOf(rows: readonly Row[]): readonly Row[] {
    const { admits = () => true, idOf } = this.source;
    return uniqueBy(rows.filter(admits), idOf);
  }

  private set(change: Partial<PagerState<Row>>) {
    this.state = { ...this.state, ...change };
    this.listeners.notify();
  }

  private dropLoad() {
    this.latest += 1;
    this.set({ loading: undefined });
  }

  private async load(kind: LoadKind): Promise<void> {
    if (!this.question) return;
    const { query } = this.question;
    const turn = ++this.latest;
    this.set({ loading: kind });
    const before = kind === 'more' ? this.state.rows : [];
    let number = kind === 'more' ? Math.floor(this.pagesLoaded) + 1 : 1;
    const last = kind === 'reread' ? Math.ceil(this.pagesLoaded) : number;
    let rows = before;
    try {
      for (; ; number++) {
        const page = await this.source.fetchPage(query, number, kind);
        if (turn !== this.latest) return;
        rows = this.shownOf([...rows, ...page.rows]);
        const hasMore = this.hasMoreAfter(number, page);
        // After a page that shows nothing new, the end of the rows would pass for the end of the list.
        if (hasMore && (number < last || rows.length === before.length)) continue;
        this.pagesLoaded = number;
        const total = page.total ?? rows.length;
        this.set({ rows, total, hasMore, loaded: true, failed: undefined, loading: undefined });
        return this.source.onLoaded?.(this.state, kind, query);
      }
    } catch (failure) {
      if (turn !== this.latest) return;
      // Rows of an earlier question must not pass for the answer to this one.
      this.set({ ...(this.state.loaded ? {} : nothing), failed: kind, loading: undefined });
      if (kind !== 'reread' || isSignInExpired(failure)) this.source.onFailure(failure);
    }
  }

  private hasMoreAfter(number: number, { rows, total }: Page<Row>): boolean {
    const { pageSize } = this.source;
    if (!pageSize || rows.length === 0) return false;
    return total === undefined ? rows.length >= pageSize : number * pageSize < total;
  }
}
