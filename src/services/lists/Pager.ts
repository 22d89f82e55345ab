import { Listeners } from '@/common/Listeners';
import { uniqueBy } from '@/common/lists';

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
  /** Not told of a reread: nobody waits for it, and `PagedList` says that the rows are old. */
  onFailure(failure: unknown): void;
}

const nothing = { rows: [], total: 0, hasMore: false, loaded: false, failed: undefined };

/**
 * A list that is loaded page by page. What starts over is sent at once: on a bad line the answer under way may be long in
 * coming, and no longer counts. Other loads wait for it, and the latest of them runs next. No id appears twice, and a
 * list that shrinks between two pages skips no row.
 */
export class Pager<Query, Row> {
  private state: PagerState<Row> = { ...nothing, loading: undefined };
  private question: { query: Query } | undefined;
  private lastAsked: string | undefined;
  private pagesFetched = 0;
  /** The server's count at the last fetch. */
  private lastTotal: number | undefined;
  private running: Promise<void> | undefined;
  private runs = 0;
  private next: LoadKind | undefined;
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
    return this.want('reload');
  };

  /** Nobody waits for an answer any more. */
  stop = () => {
    this.question = undefined;
    this.next = undefined;
  };

  reload = () => this.want('reload');

  pull = () => this.want('pull');

  loadMore = () => {
    const { hasMore, loading } = this.state;
    return hasMore && (!loading || loading === 'reread') ? this.want('more') : Promise.resolve();
  };

  /** For rows that were changed just now: a load that is under way may have read them before. */
  reread = () => this.want('reread');

  /** Changes the loaded rows in place of a reload, as after a deletion. */
  update = (change: (rows: readonly Row[]) => readonly Row[]) => {
    const rows = change(this.state.rows);
    this.set({ rows, total: this.state.total + rows.length - this.state.rows.length });
  };

  /**
   * Takes the rows of the present question, fetched at once, in place of its pages and of any load under way. Should
   * the server have sent fewer than it counts, the rest comes page by page.
   */
  takeWhole = ({ rows: whole, total = whole.length }: Page<Row>) => {
    const { idOf, admits = () => true, pageSize = Infinity } = this.source;
    this.question &&= { ...this.question };
    this.next = undefined;
    const rows = uniqueBy(whole.filter(admits), idOf);
    const hasMore = whole.length < total;
    const pages = whole.length / pageSize;
    // A page that has come in part is fetched again.
    this.pagesFetched = hasMore ? Math.floor(pages) : Math.ceil(pages);
    this.lastTotal = total;
    this.set({ rows, total, hasMore, loaded: true, failed: undefined });
  };

  private set(change: Partial<PagerState<Row>>) {
    this.state = { ...this.state, ...change };
    this.listeners.notify();
  }

  private want(kind: LoadKind): Promise<void> {
    if (!this.question) return Promise.resolve();
    if (kind === 'reload' || kind === 'pull') {
      this.question = { ...this.question };
      this.running = undefined;
    }
    this.next = kind;
    this.set({ loading: kind });
    return (this.running ??= this.run());
  }

  private async run() {
    const run = ++this.runs;
    for (let kind = this.next; kind && this.question; kind = this.next) {
      this.next = undefined;
      await this.load(this.question, kind);
      if (run !== this.runs) return;
    }
    this.running = undefined;
    this.set({ loading: undefined });
  }

  private async load(question: { query: Query }, kind: LoadKind) {
    const isOutdated = () => this.question !== question || (this.next !== undefined && this.next !== 'more');
    try {
      const { number, page, rows } = await this.fetchRows(question.query, kind, isOutdated);
      if (isOutdated()) return;
      const all = uniqueBy(kind === 'more' ? [...this.state.rows, ...rows] : rows, this.source.idOf);
      this.pagesFetched = number;
      this.lastTotal = page.total;
      const hasMore = this.hasMoreAfter(number, page);
      this.set({ rows: all, total: page.total ?? all.length, hasMore, loaded: true, failed: undefined });
      this.source.onLoaded?.(this.state, kind, question.query);
    } catch (failure) {
      if (isOutdated()) return;
      // Rows of an earlier question must not pass for the answer to this one.
      this.set({ ...(this.state.loaded ? {} : nothing), failed: kind });
      if (kind !== 'reread') this.source.onFailure(failure);
    }
  }

  /** The rows of one page or several, with the last of these and its number. */
  private async fetchRows(query: Query, kind: LoadKind, isOutdated: () => boolean) {
    // As they stand when the answer comes, like the question.
    const admits = (row: Row) => this.source.admits?.(row) ?? true;
    const first = kind === 'more' ? this.pagesFetched + 1 : 1;
    // After a step back too: the pages before the one asked for may bring no new row.
    const last = kind === 'reread' ? this.pagesFetched : first;
    let number = first;
    let page = await this.source.fetchPage(query, number, kind);
    const back = kind === 'more' ? Math.min(this.pagesLost(page), number - 1) : 0;
    if (back > 0 && !isOutdated()) page = await this.source.fetchPage(query, (number -= back), kind);
    const rows = page.rows.filter(admits);
    // After a page of which nothing is shown, the end of the rows would pass for the end of the list.
    while (this.hasMoreAfter(number, page) && (number < last || rows.length === 0) && !isOutdated()) {
      page = await this.source.fetchPage(query, ++number, kind);
      rows.push(...page.rows.filter(admits));
    }
    return { number, page, rows };
  }

  /** When rows have left the list since the last fetch, unseen ones have moved up onto pages that are fetched already. */
  private pagesLost({ total }: Page<Row>): number {
    if (total === undefined || this.lastTotal === undefined) return 0;
    return Math.ceil((this.lastTotal - total) / (this.source.pageSize ?? Infinity));
  }

  private hasMoreAfter(number: number, { rows, total }: Page<Row>): boolean {
    const { pageSize } = this.source;
    if (!pageSize || rows.length === 0) return false;
    return total === undefined ? rows.length >= pageSize : number * pageSize < total;
  }
}
