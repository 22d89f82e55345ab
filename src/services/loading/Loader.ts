import { Listeners } from '@/common/Listeners';

export type LoadState<Data> = { status: 'loading' | 'failed'; data?: undefined } | { status: 'ready'; data: Data };

export interface LoaderSource<Query, Data> {
  load(query: Query): Promise<Data>;
  /** Told of every answer that counts, once it stands. */
  onLoaded?(data: Data, query: Query): void;
  /** Told of every failure that counts, that of a refresh too. */
  onFailure(failure: unknown): void;
}

const LOADING = { status: 'loading' } as const;

const FAILED = { status: 'failed' } as const;

/** Queries are plain data, and the same when they read the same. */
export const keyOfQuery = (query: unknown) => JSON.stringify([query]);

/**
 * One thing that is loaded whole. Only the latest load counts. A refresh leaves the data standing, also when it fails;
 * another query drops them at once.
 */
export class Loader<Query, Data> {
  private state: LoadState<Data> = LOADING;
  private question: { query: Query } | undefined;
  private lastAsked: string | undefined;
  private latest = 0;
  private readonly listeners = new Listeners();

  constructor(private source: LoaderSource<Query, Data>) {}

  setSource(source: LoaderSource<Query, Data>) {
    this.source = source;
  }

  /** With the key of a query: the state for that query, which is "loading" until it has been asked. */
  getState = (key = this.lastAsked): LoadState<Data> => (key === this.lastAsked ? this.state : LOADING);

  subscribe = this.listeners.subscribe;

  /** Takes the query that `reload` will ask. */
  prepare = (query: Query) => {
    const key = keyOfQuery(query);
    const isAnother = key !== this.lastAsked;
    this.question = { query };
    this.lastAsked = key;
    if (isAnother) this.set(LOADING);
  };

  ask = (query: Query) => {
    this.prepare(query);
    return this.reload();
  };

  /** Nobody waits for an answer any more. */
  stop = () => {
    this.question = undefined;
    this.latest += 1;
  };

  /** Never rejects. */
  reload = async (): Promise<void> => {
    if (!this.question) return;
    const { query } = this.question;
    const turn = ++this.latest;
    if (this.state.status === 'failed') this.set(LOADING);
    try {
      const data = await this.source.load(query);
      if (turn !== this.latest) return;
      this.set({ status: 'ready', data });
      this.source.onLoaded?.(data, query);
    } catch (failure) {
      if (turn !== this.latest) return;
      if (this.state.status !== 'ready') this.set(FAILED);
      this.source.onFailure(failure);
    }
  };

  private set(state: LoadState<Data>) {
    this.state = state;
    this.listeners.notify();
  }
}
