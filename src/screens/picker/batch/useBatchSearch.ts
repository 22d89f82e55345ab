/*
 * Runs the batch picker's search. The typed text and a round counter form the query together with
 * the conditions, so search and startOver only set state and the paged list does the asking.
 */
import { useState } from 'react';
import type { UnknownRecord } from '@contract/base';
import { fetchPagingWebconfig } from '@/services/api/lookups';
import { clearWebConfigData } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { describeValues, type DescribedValue } from '@/services/lists/pickerSources';
import { usePagedList } from '@/services/lists/usePagedList';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useNavigator } from '@/services/navigation';
import { leaveEmptyList } from '../leaveEmptyList';
import { PAGE_SIZE, type ValueList } from '../valueList/source';

/** The records that the scope and the text or the conditions let through. An empty list stays open if it `canBeFilled`. */
export function useBatchSearch({ type, scope }: ValueList, conditions: UnknownRecord, canBeFilled: boolean) {
  const navigator = useNavigator();
  // A missing text means that nothing was typed yet. Clearing the field leaves an empty string
  // instead, which does not count as the initial state.
  const [asked, ask] = useState<{ text?: string; round: number }>({ round: 0 });

  const list = usePagedList({
    query: { ...asked, conditions },
    idOf: ({ value }: DescribedValue) => value,
    async fetchPage({ text, conditions: filter }) {
      const isInitial = text === undefined && Object.keys(filter).length === 0;
      // Without this, the first load after startOver could answer from the cache and miss a person
      // created in between.
      if (isInitial && type === 'external_person') clearWebConfigData(type);
      // Asks for the first page only. The scope is spread last, so a filter cannot override a key
      // that the scope sets.
      const load = async () =>
        describeValues(
          type,
          scope,
          await fetchPagingWebconfig(type, text ?? '', PAGE_SIZE, 1, { ...filter, ...scope }),
        );
      // Typing goes on without the busy sign, which covers just the loads made before any text.
      const rows = await (text === undefined ? withBusy(load) : load());
      // Only an unfiltered load proves that there is nothing to pick; an empty search result keeps
      // the screen open.
      if (isInitial && rows.length === 0 && !canBeFilled) showFailureOf(leaveEmptyList(navigator));
      return { rows };
    },
  });

  useReloadWhenUnsure(list.reread);

  return {
    list,
    round: asked.round,
    search: (text: string) => ask(({ round }) => ({ round, text })),
    // Leaves the text out, which makes the next load initial again. The round changes the query
    // even if nothing was typed: 0 becomes 1.
    startOver: () => ask(({ round }) => ({ round: round + 1 })),
  };
}
