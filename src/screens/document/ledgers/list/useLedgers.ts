/*
 * Holds the state behind the ledger list and ties loading to selection. Segment and filter form
 * the query, usePagedList loads its pages, and useSelection works on the loaded rows. In return
 * each load decides through onLoaded which ticks survive. Changes of the segment go through show
 * or choose, which drop the ticks first.
 */
import { useState } from 'react';
import type { LedgerConfig, LedgerLevel } from '@contract/api/ledgers';
import { isPresent } from '@/common/json';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { getFilterRequestFields } from '@/components/UIComponent/filter/requestFields';
import { pageOf } from '@/services/api/answers';
import { fetchLedger } from '@/services/api/ledgers';
import { showFailureOf } from '@/services/failures';
import { usePagedList, type PagedRows } from '@/services/lists/usePagedList';
import { useSelection, type Selection } from '@/services/lists/useSelection';
import { useHandBack } from '@/services/navigation';
import {
  choosesLine,
  PAGE_SIZE,
  readFixedFields,
  readMode,
  readRow,
  type LedgerRow,
  type ListParams,
  type Segment,
} from './readList';
import { useFilterColumns } from './useFilterColumns';

/** The rows of the chosen tab, level, status and filter, and those picked among them. */
export function useLedgers(params: ListParams, config: LedgerConfig | undefined) {
  const mode = readMode(params);
  const [segment, setSegment] = useState<Segment>({
    tab: 'me',
    level: choosesLine(mode) ? 'line' : 'header',
    status: 'incomplete',
  });
  // Kept by level because headers and lines have different columns; going back to a level finds
  // its filter again.
  const [filters, setFilters] = useState<Partial<Record<LedgerLevel, FilterResult>>>({});
  const { level } = segment;
  const columns = useFilterColumns(config)?.[level];

  // Loading waits for the columns, since the filter's request fields are built from them.
  const list: PagedRows<LedgerRow> = usePagedList({
    query: { ...getFilterRequestFields(filters[level] ?? {}, columns ?? []), ...readFixedFields(params, segment) },
    enabled: columns !== undefined,
    pageSize: PAGE_SIZE,
    busyFor: ['reload'],
    clearOnChange: true,
    idOf: ({ id }) => id,
    // Keeps out ledgers without lines at line level, whose id is undefined. The cast to LedgerRow
    // below relies on this.
    admits: ({ id }) => isPresent(id),
    // Rows are read at the level in the query, not at that of the current segment, so an answer is
    // interpreted as it was asked for.
    async fetchPage(query, page_num) {
      if (!config) return { rows: [] };
      const answer = await fetchLedger(config.ledger_type, { ...query, page_size: PAGE_SIZE, page_num });
      const { rows, total } = pageOf(answer, page_num);
      return { rows: rows.map((ledger) => readRow(config, query.type, ledger)) as LedgerRow[], total };
    },
    // With 3 and 5 ticked, a reread that brings 5 and 8 keeps only 5. A further page leaves the
    // ticks alone, and other loads clear them. The selection is declared below, which works
    // because this runs only after a load.
    onLoaded({ rows }, kind) {
      if (kind === 'reread') selection.keepListed(rows);
      else if (kind !== 'more') selection.clear();
    },
  });
  const selection: Selection<LedgerRow> = useSelection(list.rows, 'id');
  // A payment or a change made from here has moved the amounts.
  useHandBack<'LedgerList'>(({ RefreshFlag }) => RefreshFlag && list.reread());

  /** Whatever is chosen starts at the incomplete ones, unless it is the status itself. */
  function show(choice: Partial<Segment>): void {
    selection.clear();
    // The choice is spread last, so an explicit status wins over the reset.
    setSegment({ ...segment, status: 'incomplete', ...choice });
  }

  /** The same, and choosing what is shown already loads it again. */
  function choose(choice: Partial<Segment>): void {
    show(choice);
    // The segment here is still the one from before show, as the new state arrives with the next
    // render. Tapping complete while at complete matches it and reloads. Tapping the current level
    // while at complete doesn't, because the status falls back to incomplete and the changed query
    // loads by itself.
    const { tab = segment.tab, level: chosenLevel = level, status = 'incomplete' } = choice;
    if (tab === segment.tab && chosenLevel === level && status === segment.status) showFailureOf(list.reload());
  }

  // Updates from the latest known value, so the other level's filter is kept.
  const filter = (result: FilterResult) => setFilters((known) => ({ ...known, [level]: result }));
  return { params, config, mode, segment, columns, list, selection, show, choose, filter };
}

export type Ledgers = ReturnType<typeof useLedgers>;
