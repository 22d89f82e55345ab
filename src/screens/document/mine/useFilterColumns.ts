import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import { ConditionTypeEnum, type FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import { getSelectionUpdatedColumns } from '@/components/UIComponent/filter/columns/loadSelections';
import { t } from '@/i18n';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack } from '@/services/navigation';
import { areFilterChipsOff, refreshPreferences } from '@/services/preferences';

async function loadColumns(): Promise<FilterColumn[]> {
  await refreshPreferences().catch(_NetworkError_);
  const definitions: FilterColumn[] = [
    {
      code: 'header_type_id',
      name: t('Filter.DocumentType'),
      type: 'header_type',
      condition_type: ConditionTypeEnum.In,
      enabled_flag: 'Y',
    },
    {
      code: 'submit_date',
      name: t('Filter.SubmitDate'),
      type: 'date',
      condition_type: ConditionTypeEnum.Scope,
      enabled_flag: 'Y',
    },
  ];
  const arranged = generateFilterColums(definitions, true, [], areFilterChipsOff());
  // Without the types to choose from, the bar still filters by date and sorts.
  return getSelectionUpdatedColumns(arranged).catch((failure: unknown) => {
    _NetworkError_(failure);
    return arranged;
  });
}

/** The columns of the filter bar, as the user's preferences have them; none while they load. */
export function useFilterColumns(): FilterColumn[] | undefined {
  const { data: columns, reload } = useLoad({ load: loadColumns });
  useHandBack<'MyDocuments'>(({ PreferenceRefreshFlag, ProfileRefreshFlag }) => {
    if (PreferenceRefreshFlag) showFailureOf(reload());
    else if (ProfileRefreshFlag) refreshPreferences().catch(_NetworkError_);
  });
  return columns;
}
