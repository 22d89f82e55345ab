/** What assets are filtered and described by, and the query that a filter stands for. */
import type { AssetColumn } from '@contract/api/assets';
import type { UnknownRecord } from '@contract/base';
import type { DisplayTexts } from '@contract/columns';
import { getDisplayKey } from '@/common/columns/keys';
import { isLongWebConfigColumn } from '@/common/columns/types';
import { formatFiscalDate, formatDatetimeLocal } from '@/common/dates';
import { getAmountFormat, joinTexts } from '@/common/format';
import { asText } from '@/common/json';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import { ConditionTypeEnum, type FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import { getConditionType } from '@/components/UIComponent/filter/columns/filterTypes';
import { isSet } from '@/components/UIComponent/filter/conditions/bounds';
import type { FilterConditionValue, FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { t } from '@/i18n';
import type { CodedValue } from '@/services/document/lookups';

export type DisplayColumn = Pick<FilterColumn, 'code' | 'name' | 'type'>;

/**
 * The first list drives the filter and the query, the second the description. They differ on
 * purpose: fixed text columns can be searched but are not described, and the status has another
 * code in each.
 */
export interface AssetColumns {
  columns: FilterColumn[];
  displayColumns: DisplayColumn[];
}

/**
 * Pairs the code of a field with its column type. The code also completes the translation key of
 * the column's name, so a new row needs a text under CustomLineBatchAdd.filterColumnName.
 */
const FIXED = [
  ['code', 'text'],
  ['name', 'text'],
  ['asset_number', 'text'],
  ['type_id', 'asset_type'],
  ['status_code', 'lov:Asset Status'],
  ['owner_branch_id', 'branch'],
  ['location_id', 'asset_location'],
] as const;

const isAttribute = (code: string | undefined) => code?.startsWith('attribute');

function asFilterColumn(column: DisplayColumn): FilterColumn {
  const condition_type = getConditionType(column.type);
  // Columns that offer a choice get a list and a hash, made anew for each column so that no two
  // share them. For the others this is false, and spreading false adds nothing.
  const choices = condition_type === ConditionTypeEnum.In && { list: [], hash: {} };
  return { ...column, condition_type, enabled_flag: 'Y', ...choices };
}

export function readAssetColumns(configured: readonly AssetColumn[]): AssetColumns {
  const fixed = FIXED.map(([code, type]) => ({ code, type, name: t(`CustomLineBatchAdd.filterColumnName.${code}`) }));
  // A lov column carries the name of its list in its type, so a lov_name of Use gives lov:Use. The
  // condition type is tested after that, on the finished type.
  const attributes = configured
    .map(({ application_column_name: code, column_type, lov_name, end_user_column_name: name }) => ({
      code,
      name,
      type: column_type === 'lov' ? `lov:${lov_name}` : column_type,
    }))
    .filter(({ code, type }) => isAttribute(code) && getConditionType(type));
  // An asset holds its status under another name than it is asked for by.
  const described = fixed
    .filter(({ type }) => type !== 'text')
    .map((column) => (column.code === 'status_code' ? { ...column, code: 'asset_status' } : column));
  return {
    columns: generateFilterColums([...fixed, ...attributes].map(asFilterColumn)),
    displayColumns: [...described, ...attributes],
  };
}

/**
 * Gives one column's share of the query, or an empty record when its value asks for nothing.
 */
function conditionOf({ code, type, condition_type }: FilterColumn, value: FilterConditionValue): UnknownRecord {
  const { search_text, selected, min, max, start, end } = value;
  // An attribute is asked for with an array even for a single text: x on attribute1 gives [x],
  // while A-1 on code stays plain text.
  if (condition_type === ConditionTypeEnum.Like && search_text)
    return { [code]: isAttribute(code) ? [search_text] : search_text };
  // Fixed fields take a plural name for a selection, so [1, 2] on type_id goes out as type_ids.
  // Attributes keep their own code.
  if (condition_type === ConditionTypeEnum.In && selected?.length)
    return { [isAttribute(code) ? code : `${code}s`]: selected };
  // Other types get no bounds here, and so an empty record from the next line.
  const bounds = type === 'amount' ? [min, max] : type === 'date' ? [start, end] : [];
  // One bound is enough. A max of 0 with no min gives [null, 0], because isSet lets 0 through
  // where a plain truth test would lose it.
  return bounds.some(isSet) ? { [code]: bounds.map((bound) => (isSet(bound) ? bound : null)) } : {};
}

export function generateFetchData(columns: readonly FilterColumn[], result: FilterResult): UnknownRecord {
  // A column without an entry in the result is read as an empty value and adds nothing. The parts
  // are merged by key, so columns need codes of their own.
  return Object.assign({}, ...columns.map((column) => conditionOf(column, result[column.code] ?? {})));
}

/** The values of a description whose texts have to be looked up. */
export function readCodedValues(columns: readonly DisplayColumn[], record: UnknownRecord): CodedValue[] {
  // Picks values by the same two tests as getItemDescription. If they drift apart, a text that the
  // description waits for is never looked up, and its ellipsis stays.
  return columns
    .filter(({ code, type }) => isLongWebConfigColumn(type) && isSet(record[code]))
    .map(({ code, type }) => ({ column: { column_type: type }, value: record[code] }));
}

/**
 * Types missing from this table are printed with asText.
 */
const FORMATS = new Map<string, (value: unknown) => string>([
  ['date', formatFiscalDate],
  ['datetime', formatDatetimeLocal],
  ['amount', getAmountFormat],
]);

/**
 * Lists the fields that are set, in column order, after the record's own description. It can be
 * called before the lookups are done and again when more texts are there.
 */
export function getItemDescription(columns: readonly DisplayColumn[], record: UnknownRecord, texts: DisplayTexts) {
  // A looked-up value shows an ellipsis until its text is in texts. The rest are formatted on the
  // spot, so an amount of 1200 reads 1,200.00.
  const textOf = (type: string, value: unknown) =>
    isLongWebConfigColumn(type) ? (texts[getDisplayKey(type, value)] ?? '…') : (FORMATS.get(type) ?? asText)(value);
  const items = columns
    .filter(({ code }) => isSet(record[code]))
    .map(({ code, name = '', type }) => `${name}: ${textOf(type, record[code])}`);
  // Trimmed before the test, so a description of mere spaces does not print a label with nothing
  // behind it.
  const own = asText(record['description']).trim();
  return joinTexts([own && t('claim.Description') + own, ...items], ',');
}
