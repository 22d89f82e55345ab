/*
 * Turns raw column records into the ordered, flagged columns of a filter bar. Records are first
 * cleaned, completed, sorted and made unique; then one text column may take the search field, some
 * of the others become chips, and the rest get neither flag, which is what makes them advanced.
 * The buttons come last because the need for a "filter" button depends on those flags.
 */
import { t } from '@/i18n';
import { ConditionTypeEnum, FILTER_CODE, SORT_CODE, isAdvancedColumn, type FilterColumn } from './filterColumn';
import { isAvailableFilterColumns } from './filterTypes';

export interface ArrangeContext {
  user_data?: { user_id?: number | string } | null;
}

const DOCUMENT_NUMBER_CODE = 'document_num';
const SEARCH_TEXT_CODE = 'search_text';

/**
 * Decides where each filterable column goes (search field, chip or advanced panel) and adds the "filter" and "sort"
 * buttons. An empty result means no filter bar. The given records are left as they are.
 */
export function generateFilterColums(
  records: readonly FilterColumn[] | undefined,
  withSort = false,
  excludedCodes: readonly string[] = [],
  noBase = false,
  context: ArrangeContext = {},
): FilterColumn[] {
  // The order of steps matters. Types are completed before the availability check sees them, and
  // duplicates go after sorting, so the record with the lowest rank survives. `filter` and `map`
  // have made a new array by then, so `sort` doesn't reorder the caller's.
  const columns = (records ?? [])
    .filter((record) => record?.type && record.code && record.enabled_flag === 'Y')
    .map((record) => completed(record, context))
    .filter(({ type, code }) => isAvailableFilterColumns(type, code, excludedCodes))
    .sort(byDisplayOrder)
    .filter(isFirstOfItsCode);

  const texts = columns.filter((column) => column.condition_type === ConditionTypeEnum.Like);
  const others = columns.filter((column) => !texts.includes(column));
  // `search_text` takes the search field wherever it stands; otherwise the first text column in
  // display order does. Further text columns are never chips and go to the advanced panel.
  const search = columns.find((column) => column.code === SEARCH_TEXT_CODE) ?? texts[0];
  if (!search && others.length < 2) return [];

  const chips = noBase ? [] : others.slice(0, countChips(others.length, withSort, search !== undefined));
  const placed = columns.map((column) => ({
    ...column,
    search_flag: column === search,
    base_flag: chips.includes(column),
  }));

  // With fewer than two other columns beside a text there are no chips, so the buttons join the
  // search row: `t1 a` with sorting gives `t1 filter sort` there.
  const inSearchRow = noBase || (texts.length > 0 && others.length < 2);
  const buttons = [
    ...(placed.some(isAdvancedColumn) ? [button(FILTER_CODE, t('Filter.Filter'), inSearchRow)] : []),
    ...(withSort ? [button(SORT_CODE, t('Filter.Sort'), inSearchRow)] : []),
  ];
  // The buttons stand last, so a real column with the code of a button keeps its place and the
  // button is dropped.
  return [...placed, ...buttons].filter(isFirstOfItsCode);
}

function completed(record: FilterColumn, { user_data }: ArrangeContext): FilterColumn {
  if (record.type === 'lov' && record.lov_name) return { ...record, type: `lov:${record.lov_name}` };
  // Lists are filtered by whole days.
  if (record.type === 'datetime') return { ...record, type: 'date' };
  if (record.type === 'lease_asset' && user_data) {
    return { ...record, scope: { type_id: 0, charge_user: user_data.user_id } };
  }
  return record;
}

function byDisplayOrder(a: FilterColumn, b: FilterColumn): number {
  // The document number goes first whatever its own number is, and unnumbered columns go last.
  // Equal ranks keep their incoming order because the sort is stable.
  const rank = ({ code, sequence_num }: FilterColumn) =>
    code === DOCUMENT_NUMBER_CODE ? Number.MIN_SAFE_INTEGER : (sequence_num ?? Number.MAX_SAFE_INTEGER);
  return rank(a) - rank(b);
}

function isFirstOfItsCode(column: FilterColumn, index: number, columns: FilterColumn[]): boolean {
  return columns.findIndex(({ code }) => code === column.code) === index;
}

/**
 * Counts only the columns that aren't texts. Five without a search field give three chips and two
 * advanced columns; with sorting, four give two and two.
 */
function countChips(candidates: number, withSort: boolean, hasSearchField: boolean): number {
  if (candidates < 2) return 0;
  if (withSort) return 2;
  // Three chips would leave a single condition behind the button, so all four go there.
  return candidates === 4 && !hasSearchField ? 0 : 3;
}

/**
 * Exactly one of the two flags is set, so a button never counts as an advanced column itself.
 */
function button(code: string, name: string, inSearchRow: boolean): FilterColumn {
  return {
    code,
    name,
    type: code,
    condition_type: ConditionTypeEnum.Extra,
    search_flag: inSearchRow,
    base_flag: !inSearchRow,
  };
}
