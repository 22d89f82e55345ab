/*
 * Loads the column definitions of a ledger and turns them into filter columns for both levels at
 * once, so switching between headers and lines needs no further load. loadColumns fetches and
 * sorts them out, arrange shapes them, and the hook passes each level through useValueLists. While
 * the result is undefined, useLedgers holds back its first request.
 */
import type { LedgerConfig, LedgerLevel } from '@contract/api/ledgers';
import type { ColumnDefinition } from '@contract/columns';
import { isYes } from '@/common/json';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import { filterColumnOf } from '@/components/UIComponent/filter/columns/filterTypes';
import { useValueLists } from '@/components/UIComponent/filter/useValueLists';
import { _NetworkError_ } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack } from '@/services/navigation';
import { areFilterChipsOff, refreshProfile } from '@/services/preferences';
import { store } from '@/store';
import { fetchLedgerColumns } from '../setup';

type ColumnsByLevel = Record<LedgerLevel, FilterColumn[]>;

/**
 * One shared constant, so the fallback arrays keep their identity from render to render.
 */
const NONE: ColumnsByLevel = { header: [], line: [] };

/**
 * Reads the store and the chip preference at the moment of the call, so it has to run after the
 * profile has been refreshed.
 */
function arrange(columns: readonly ColumnDefinition[]): FilterColumn[] {
  const { baseDataReducer } = store.getState();
  return generateFilterColums(columns.map(filterColumnOf), false, [], areFilterChipsOff(), baseDataReducer);
}

const isCondition = ({ enabled_condition_flag }: ColumnDefinition) => isYes(enabled_condition_flag);

async function loadColumns(config: LedgerConfig | undefined): Promise<ColumnsByLevel> {
  if (!config) return NONE;
  // Both are awaited before anything is arranged. A failed profile refresh goes to its own
  // handler, while a failure of the columns rejects the whole load.
  const [columns] = await Promise.all([fetchLedgerColumns(config), refreshProfile().catch(_NetworkError_)]);
  // A header column with this flag can filter lines even if its enabled_condition_flag is off; it
  // then appears at line level only, ahead of the line's own columns.
  const onLines = columns.header.filter(({ condition_on_line_flag }) => isYes(condition_on_line_flag));
  return {
    header: arrange(columns.header.filter(isCondition)),
    line: arrange([...onLines, ...columns.line.filter(isCondition)]),
  };
}

/** Nothing while they load. When they can't be loaded there are none, and the list loads unfiltered. */
export function useFilterColumns(config: LedgerConfig | undefined): ColumnsByLevel | undefined {
  const { status, data, reload } = useLoad({ load: () => loadColumns(config) });
  useHandBack<'LedgerList'>(({ PreferenceRefreshFlag }) => PreferenceRefreshFlag && reload());
  // Both levels are resolved at each render, whichever is shown, because hooks must run in the
  // same order every time.
  const header = useValueLists((data ?? NONE).header);
  const line = useValueLists((data ?? NONE).line);
  return status === 'loading' ? undefined : { header, line };
}
