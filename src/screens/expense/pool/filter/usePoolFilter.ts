import { useEffect, useRef, useState } from 'react';
import type { EpochMs, Maybe } from '@contract/base';
import { asList } from '@/common/json';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import { getSelectionUpdatedColumns } from '@/components/UIComponent/filter/columns/loadSelections';
import type {
  FilterConditionValue,
  FilterItem,
  FilterResult,
} from '@/components/UIComponent/filter/conditions/FilterItem';
import { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import type { FilterHandle } from '@/components/UIComponent/filter/panel/FilterPanelState';
import { useConditionPickers } from '@/components/UIComponent/filter/useConditionPickers';
import { showFailureOf } from '@/services/failures';
import { _SetUserDefault_, readUserDefault } from '@/services/host/userDefaults';
import { useLoad } from '@/services/loading/useLoad';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { store, useAppSelector, type AppState } from '@/store';
import type { ExpenseListStatus, PoolParams } from '../pool';
import { readColumns } from './readColumns';
import { readPickerRoute } from './readPickerRoute';

/** The host keeps the chosen "Type" for the next visit. The purchase pool has no such condition. */
const STORED_SOURCE = 'invoice_type_source';

const CHOICES = ['receipt_type', 'invoice_type', 'expense_source', 'pay_method'] as const;

const hasProfile = (state: AppState) => Object.keys(state.baseDataReducer.profile).length > 0;

async function loadColumns(status: ExpenseListStatus, purchase: boolean): Promise<FilterColumn[]> {
  const [source] = purchase ? [] : asList(await readUserDefault(STORED_SOURCE));
  const { expense_group } = store.getState().expenseReceiptConfigReducer;
  const columns = readColumns(status, purchase, expense_group);
  return getSelectionUpdatedColumns(columns, { scope: { source } });
}

/** The filter bar of one list. There is no result until the bar has reported its starting values. */
export function usePoolFilter(status: ExpenseListStatus, params: PoolParams, configured: Promise<void>) {
  const purchase = Boolean(params.PurchaseInvoiceFlag);
  const bar = useRef<FilterHandle>(null);
  const [filterResult, setFilterResult] = useState<FilterResult>();
  const openPicker = useConditionPickers(bar, (condition) => readPickerRoute(condition, purchase, store.getState()));
  function edit(condition: FilterItem, isStart?: boolean) {
    // Had their load failed, there would be nothing to pick from, and the press would do nothing.
    const choices = condition instanceof SelectionItem ? commonNeeds(...CHOICES) : [];
    showFailureOf(loadMissing(choices).then(() => openPicker(condition, isStart)));
  }

  const query = { status, purchase };
  const load = () => loadColumns(status, purchase);
  // Of the company's setup the first question needs only the order, which is part of the profile.
  const first = useLoad({ query, enabled: useAppSelector(hasProfile), load }).data;
  const complete = useLoad({ query, load: () => configured.then(load) }).data;
  const columns = complete ?? first;

  // New columns report all that the bar shows, so these days wait for the last.
  const [days, setDays] = useState<FilterConditionValue>();
  useEffect(() => {
    if (complete && days) bar.current?.forceUpdateColumn('creation_date', days);
  }, [complete, days]);

  function onFilter(result: FilterResult) {
    if (!purchase) _SetUserDefault_([{ key: STORED_SOURCE, value: JSON.stringify(result['source']?.selected ?? []) }]);
    setFilterResult(result);
  }

  /** Shows the days to which the server has limited the list, without loading again. */
  function showCreationDates(start: Maybe<EpochMs>, end: Maybe<EpochMs>) {
    if (start || end) setDays({ start: start ?? undefined, end: end ?? undefined });
  }

  const barProps = { ref: bar, segment: status, columns, onFilter, onPressHeader: edit, onPressContent: edit };
  return { columns, filterResult, showCreationDates, barProps };
}
