/*
 * Turns the filter bar and the opener's scope into one query, and pages through the users that it
 * finds. The bar reports into state, the typed text is debounced, and the resulting fields are
 * merged with the scope. The scope is loaded first, and both the list and the recent users wait
 * for it. "Select all" sends the same query on its own, as one large page.
 */
import { useRef, useState } from 'react';
import type { Flag } from '@contract/base';
import type { FndUser } from '@contract/people';
import { ignoreFailure } from '@/common/promises';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import { ConditionSource } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import type { FilterHandle } from '@/components/UIComponent/filter/panel/FilterPanelState';
import { getFilterRequestFields } from '@/components/UIComponent/filter/requestFields';
import { getSelectionRouteParam } from '@/components/UIComponent/filter/selectionRoute';
import { useConditionPickers } from '@/components/UIComponent/filter/useConditionPickers';
import { useValueLists } from '@/components/UIComponent/filter/useValueLists';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { fetchUserPage } from '@/services/lists/pickerSources';
import { useDebounced } from '@/services/lists/useDebounced';
import { usePagedList } from '@/services/lists/usePagedList';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, type ScreenParams } from '@/services/navigation';
import { fetchRecentUsers } from './recentUsers';
import { DEPARTMENT_CONDITION, readFilterColumns, readUserScope } from './userQuery';

export const PAGE_SIZE = 20;
/**
 * "Select all" asks for a single page of this size, so people beyond the first 1000 found aren't
 * picked.
 */
const SELECT_ALL_SIZE = 1000;
/**
 * One shared list, so that `recent` stays the same object from render to render while nothing is
 * loaded.
 */
const NOBODY: readonly FndUser[] = [];

type Params = ScreenParams<'UserPicker'>;

interface FilterReport {
  result: FilterResult;
  contain_child_department: Flag;
}

/** The filter bar's props, and the query fields that it stands for. */
function useUserFilter(opening: Params) {
  const ref = useRef<FilterHandle>(null);
  // Built once from the params at opening. Later renders keep the same arranged columns.
  const [arranged] = useState(() => generateFilterColums(readFilterColumns(opening)));
  const columns = useValueLists(arranged);

  // The department picker's switch takes effect together with its departments, when the bar next reports.
  const withChildren = useRef(opening.contain_child_department ?? 'Y');
  // An answer without the switch keeps the former value. Writing to the ref causes no render, so
  // the query doesn't change yet.
  useHandBack<'UserPicker'>(
    (answer) => (withChildren.current = answer.contain_child_department ?? withChildren.current),
  );
  const [{ result, contain_child_department }, setReport] = useState<FilterReport>({
    result: {},
    contain_child_department: opening.contain_child_department ?? 'Y',
  });
  // Copies the switch from the ref into state along with the values, so one update changes both
  // parts of the query.
  const onFilter = (values: FilterResult) =>
    setReport({ result: values, contain_child_department: withChildren.current });
  // Passes the switch as it stands now, even if the bar hasn't reported it yet, so the picker
  // opens with the latest setting.
  const openPicker = useConditionPickers(ref, (condition) =>
    getSelectionRouteParam(condition, 'UserPicker', {
      source: ConditionSource.UserPicker,
      contain_child_department: withChildren.current,
    }),
  );

  // Only the text is debounced. Picked conditions reach the query at once.
  const { search_text: typed, ...picked } = getFilterRequestFields(result, columns);
  const search_text = useDebounced(typed);
  const hasDepartments = columns.some(({ code }) => code === DEPARTMENT_CONDITION);
  // The switch is sent only if there is a department condition, and it doesn't count towards
  // `filtered`. That follows the debounced text, so it changes together with the list's query and
  // not with each key.
  return {
    bar: { ref, columns, onFilter, onPressHeader: openPicker, onPressContent: openPicker },
    typed,
    fields: { search_text, ...picked, ...(hasDepartments && { contain_child_department }) },
    filtered: search_text !== undefined || Object.keys(picked).length > 0,
  };
}

/** The users that the filter and the scope let through, page by page, and the recent ones among them. */
export function useUserSearch(params: Params) {
  // Keeps the params of the first render, so params that arrive later change neither the columns
  // nor the scope.
  const [opening] = useState(params);
  const { bar, typed, fields, filtered } = useUserFilter(opening);

  // Undefined until the limitations are evaluated. Searching before that would list users from
  // outside the scope.
  const { data: scope } = useLoad({ load: () => readUserScope(opening) });
  const { data: recent = NOBODY } = useLoad({
    query: scope,
    enabled: scope !== undefined,
    load: (merged) => fetchRecentUsers(opening, merged),
    onFailure: ignoreFailure,
  });

  // The scope is spread last, so a filter field of the same name can't override it.
  const query = { ...fields, ...scope };
  const list = usePagedList({
    query,
    enabled: scope !== undefined,
    idOf: ({ user_id }: FndUser) => user_id,
    pageSize: PAGE_SIZE,
    busyFor: ['reload'],
    fetchPage: (asked, page) => fetchUserPage(asked, page, PAGE_SIZE),
    // With ModalFlag set, a failed page shows no network error from here.
    onFailure: (failure) => !params.ModalFlag && _NetworkError_(failure),
  });

  /** Everybody the present query finds, loaded or not. None after a failure. */
  async function fetchAll() {
    // The list waits for a pause in the typing; this must not.
    const asTyped = { ...fields, search_text: typed, ...scope };
    // Gives undefined while the scope is still loading, and sends no request then.
    return scope && withBusy(fetchUserPage(asTyped, 1, SELECT_ALL_SIZE)).then(({ rows }) => rows, _NetworkError_);
  }

  return { bar, filtered, list, recent, fetchAll };
}
