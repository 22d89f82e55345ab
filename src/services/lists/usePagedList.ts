import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { _NetworkError_, showFailureOf } from '../failures';
import { withBusy } from '../host/hud';
import { Pager, type LoadKind, type PagerSource, type PagerState } from './Pager';

export interface PagedListOptions<Query, Row> extends Omit<PagerSource<Query, Row>, 'onFailure'> {
  /** Plain data: segment, filter, search text. The list starts over whenever it differs. */
  query: Query;
  /** False holds the first load back, as until the filter is known. */
  enabled?: boolean;
  /** The loads that show the host's busy display. */
  busyFor?: readonly LoadKind[];
  /** Empties the list as soon as the query changes, where old rows would be drawn wrongly. */
  clearOnChange?: boolean;
  /** `_NetworkError_` unless given. */
  onFailure?: PagerSource<Query, Row>['onFailure'];
}

export type PagedRows<Row> = PagerState<Row> &
  Pick<Pager<unknown, Row>, 'reload' | 'pull' | 'loadMore' | 'reread' | 'update' | 'takeWhole'> & {
    /** Changes with the query. */
    question: string;
    /** The host's busy display shows the wait. */
    isBusy: boolean;
  };

function sourceOf<Query, Row>(options: PagedListOptions<Query, Row>): PagerSource<Query, Row> {
  return { ...options, onFailure: options.onFailure ?? ((failure) => _NetworkError_(failure)) };
}

/** Only as long as somebody waits: an outdated request may go on for a while. */
function useBusyDisplay(isBusy: boolean): void {
  useEffect(() => {
    if (!isBusy) return undefined;
    let end = () => {};
    showFailureOf(withBusy(new Promise<void>((resolve) => (end = resolve))));
    return end;
  }, [isBusy]);
}

/** The loading of a screen's list or search, to be drawn by `PagedList`. Only the answer to the latest query counts. */
export function usePagedList<Query, Row>(options: PagedListOptions<Query, Row>): PagedRows<Row> {
  const [pager] = useState(() => new Pager(sourceOf(options)));
  useLayoutEffect(() => pager.setSource(sourceOf(options)));

  const { enabled = true } = options;
  const question = JSON.stringify([options.query]);
  const ask = useEffectEvent(() => showFailureOf(pager.ask(options.query, options.clearOnChange)));
  useEffect(() => {
    if (enabled) ask();
    return pager.stop;
  }, [pager, enabled, question]);

  const state = useSyncExternalStore(pager.subscribe, pager.getState);
  const isBusy = state.loading !== undefined && Boolean(options.busyFor?.includes(state.loading));
  useBusyDisplay(isBusy);
  return useMemo(() => {
    const { reload, pull, loadMore, reread, update, takeWhole } = pager;
    return { ...state, question, isBusy, reload, pull, loadMore, reread, update, takeWhole };
  }, [pager, state, question, isBusy]);
}
