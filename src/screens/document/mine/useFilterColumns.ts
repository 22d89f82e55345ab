/*
 * Loads the two columns of the filter bar, document type and submit date, after refreshing the
 * preferences they depend on, and completes them with their value lists. Screens that hand back a
 * refresh flag start the work again in whole or in part.
 */
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import {
  ConditionTypeEnum,
  filterColumn,
  type FilterColumn,
} from '@/components/UIComponent/filter/columns/filterColumn';
import { useValueLists } from '@/components/UIComponent/filter/useValueLists';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack } from '@/services/navigation';
import { areFilterChipsOff, refreshPreferences } from '@/services/preferences';

/**
 * One array for all renders, so that useValueLists is given the same reference while nothing has
 * loaded.
 */
const NONE: FilterColumn[] = [];

async function loadColumns(): Promise<FilterColumn[]> {
  // Comes first because areFilterChipsOff is to be asked after the refresh.
  await refreshPreferences().catch(_NetworkError_);
  const definitions = [
    filterColumn('header_type_id', 'Filter.DocumentType', 'header_type', ConditionTypeEnum.In),
    filterColumn('submit_date', 'Filter.SubmitDate', 'date', ConditionTypeEnum.Scope),
  ];
  return generateFilterColums(definitions, true, [], areFilterChipsOff());
}

/** The columns of the filter bar, as the user's preferences have them; none while they load. */
export function useFilterColumns(): FilterColumn[] | undefined {
  const { data, reload } = useLoad({ load: loadColumns });
  useHandBack<'MyDocuments'>(({ PreferenceRefreshFlag, ProfileRefreshFlag }) => {
    // Reloading builds the columns anew and refreshes the preferences on the way. The profile flag
    // alone refreshes the preferences and keeps the columns.
    if (PreferenceRefreshFlag) showFailureOf(reload());
    else if (ProfileRefreshFlag) refreshPreferences().catch(_NetworkError_);
  });
  // A hook has to run on each render, so it is called before there is data and its result held
  // back below.
  const columns = useValueLists(data ?? NONE);
  return data && columns;
}
