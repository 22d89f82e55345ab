/** What the inbox can be filtered by. */
import type { ApprovalSummary, InboxKind, ListCondition } from '@contract/api/approval';
import type { UnknownRecord } from '@contract/base';
import type { UserDefaultKey } from '@contract/host';
import { asList, asNumber, asRecord, asRecords } from '@/common/json';
import { unique } from '@/common/lists';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import { ConditionSource, filterColumn, type FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import {
  getSelectionRouteParam,
  type PickerItem,
  type SelectionRouteParam,
} from '@/components/UIComponent/filter/selectionRoute';
import { fetchApprovalConditions, fetchApprovalHistoryConditions } from '@/services/api/approval';
import { _NetworkError_ } from '@/services/failures';
import { _SetUserDefault_, readUserDefault } from '@/services/host/userDefaults';
import { areFilterChipsOff, preferencesSettled } from '@/services/preferences';

const MAX_RECENT_TYPES = 5;

type Summary = ApprovalSummary[InboxKind];

export interface InboxColumns {
  columns: FilterColumn[];
  /** What the phone remembers of this filter. */
  stored: UnknownRecord;
  /** The company's columns couldn't be loaded. */
  isPartial?: boolean;
}

/** A filter of the company's columns between our own, which replace those of the same code. */
async function loadColumns(
  request: Promise<ListCondition[]>,
  storedAs: UserDefaultKey,
  withSort: boolean,
  first: FilterColumn[] = [],
): Promise<InboxColumns> {
  const last = filterColumn('document_num', 'claim.DocumentNum', 'text', 'like');
  const ownCodes = [...first, last].map(({ code }) => code);
  // Without them the inbox can still be searched.
  const answer = await request.catch(_NetworkError_);
  // A company column with one of our codes is dropped, so 'document_num' can't appear twice. After
  // a failed request nothing is configured, and the falsy answer marks the result as partial.
  const configured = asRecords<FilterColumn>(answer).filter(({ code }) => !ownCodes.includes(code));
  const stored = asRecord(await readUserDefault(storedAs));
  // Whether filter chips are off is a preference, so it is read after the preferences have
  // settled; asked earlier, it could give an answer that doesn't hold yet.
  await preferencesSettled();
  return {
    columns: generateFilterColums([...first, ...configured, last], withSort, ['branch_id'], areFilterChipsOff()),
    stored,
    isPartial: !answer,
  };
}

/**
 * Reads the same stored key that rememberHeaderTypes writes, which is how the types picked last
 * time come back in `stored`. Unlike the history, this filter can sort and has no columns of ours
 * in front.
 */
export function loadWaitingColumns(): Promise<InboxColumns> {
  return loadColumns(fetchApprovalConditions(), 'approval_filter_history', true);
}

export function loadHistoryColumns(): Promise<InboxColumns> {
  // These three come before the company's columns and replace any with the same code.
  // `sequence_num` is spread last, so all three carry 0 whatever filterColumn set.
  const fixed = [
    { ...filterColumn('header_type_id', 'Filter.DocumentType', 'header_type', 'in'), list: [], hash: {} },
    { ...filterColumn('submit_user', 'Filter.SubmitUser', 'user', 'in'), list: [], hash: {} },
    filterColumn('submit_date', 'Filter.SubmitDate', 'date', 'scope'),
  ].map((column) => ({ ...column, sequence_num: 0 }));
  return loadColumns(fetchApprovalHistoryConditions(), 'approval_history_filter_history', false, fixed);
}

/** Puts the picked document types before those that were picked earlier, to be offered first next time. */
export function rememberHeaderTypes(picked: readonly unknown[], stored: UnknownRecord): void {
  // The new picks go first, and what can't be read as a number becomes 0, which the next step
  // removes. Stored ids may be texts, so '4' and 4 have to become the same number before
  // duplicates are dropped.
  const ids = [...picked, ...asList(stored['header_type_id'])].map((id) => Math.trunc(asNumber(id) ?? 0));
  // Duplicates go before the cut, so a type that is picked again moves to the front without using
  // up two of the five places: picks [3, 9] before a stored [9, 4] give [3, 9, 4].
  const header_type_id = unique(ids.filter(Boolean)).slice(0, MAX_RECENT_TYPES);
  // The whole record is written back with just the types replaced, so `stored` has to be the
  // current content of this key.
  _SetUserDefault_([{ key: 'approval_filter_history', value: JSON.stringify({ ...stored, header_type_id }) }]);
}

/**
 * Values are known for document types and creators alone; another condition gives an empty list,
 * which sends pickerOf to the general picker.
 */
function occurringValues(condition: SelectionItem, summary: Summary): PickerItem[] {
  if (condition.column_info?.column_type === 'header_type') {
    return asRecords(summary?.header_type).map(({ type_id, type }) => ({ value: type_id, title: type }));
  }
  const creators = condition.application_column_name === 'created_by' ? asRecords(summary?.created_by) : [];
  return creators.map(({ id, full_name }) => ({ value: id, title: full_name }));
}

/** Document types and creators are picked among those that occur in the inbox. */
export function pickerOf(condition: SelectionItem, summary: Summary): SelectionRouteParam | undefined {
  const items = occurringValues(condition, summary);
  // This also covers a summary without types or creators: the user gets the general picker instead
  // of an empty one.
  if (items.length === 0) {
    return getSelectionRouteParam(condition, 'ApprovalList', { source: ConditionSource.ApproveList });
  }
  const { application_column_name, selected, title, column_info } = condition;
  return {
    target: 'BasicItemPicker',
    edit_type: 'filter',
    type: column_info?.column_type,
    items,
    application_column_name,
    selected,
    title,
    MultiFlag: true,
    ModalFlag: true,
    Root: 'ApprovalList',
  };
}
