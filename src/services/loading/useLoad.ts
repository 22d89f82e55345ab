import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { _NetworkError_, showFailureOf } from '../failures';
import { withBusy } from '../host/hud';
import { keyOfQuery, Loader, type LoaderSource, type LoadState } from './Loader';

export interface LoadOptions<Query, Data> extends Omit<LoaderSource<Query, Data>, 'onFailure'> {
  /** Plain data: an id, a type. The load starts over whenever it differs. Leave out for one that takes nothing. */
  query?: Query;
  /** False holds the load back; until it has run, the status is "loading". */
  enabled?: boolean;
  /** Loads only when `reload` is called, as for a count that follows its list. */
  onDemand?: boolean;
  /** Shows the host's busy display while it loads; a text replaces "Loading". */
  busy?: boolean | string;
  /** `_NetworkError_` unless given; `ignoreFailure` for a load in the background. */
  onFailure?: LoaderSource<Query, Data>['onFailure'];
}

export type Load<Data> = LoadState<Data> & { reload: () => Promise<void> };

function sourceOf<Query, Data>({
  load,
  busy,
  onLoaded,
  onFailure,
}: LoadOptions<Query, Data>): LoaderSource<Query, Data> {
  return {
    load: (query) => (busy ? withBusy(() => load(query), busy === true ? undefined : busy) : load(query)),
    onLoaded,
    onFailure: onFailure ?? ((failure) => _NetworkError_(failure)),
  };
}

/** What a screen loads whole, to be drawn by `Loaded`. Only the answer to the latest query counts. */
export function useLoad<Data, Query = undefined>(options: LoadOptions<Query, Data>): Load<Data> {
  const [loader] = useState(() => new Loader(sourceOf(options)));
  useLayoutEffect(() => loader.setSource(sourceOf(options)));

  const key = keyOfQuery(options.query);
  const enabled = options.enabled !== false;
  const ask = useEffectEvent((_key: string) =>
    showFailureOf(loader[options.onDemand ? 'prepare' : 'ask'](options.query as Query)),
  );
  useEffect(() => {
    if (enabled) ask(key);
    return loader.stop;
  }, [loader, key, enabled]);

  const state = useSyncExternalStore(loader.subscribe, () => loader.getState(key));
  return useMemo(() => ({ ...state, reload: loader.reload }), [loader, state]);
}
