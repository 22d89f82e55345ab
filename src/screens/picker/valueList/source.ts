/** The rows of the two value-list pickers. */
import type { Id, UnknownRecord } from '@contract/base';
import { payObjectText } from '@/common/columns/display';
import { getDisplayKey } from '@/common/columns/keys';
import { getHardCodeColumnValues, getPayObjects, getRawColumnType } from '@/common/columns/types';
import { asRecords, sameId } from '@/common/json';
import { findText } from '@/i18n';
import { searchLongWebConfig } from '@/services/api/lookups';
import { clearWebConfigData, getWebConfigByIds, searchWebConfig } from '@/services/engine';
import { withBusy } from '@/services/host/hud';
import { describeValues, pickableRecords, type DescribedValue } from '@/services/lists/pickerSources';
import { store } from '@/store';
import { updateGlobalDisplayInfoAction } from '@/store/actions';

export interface ValueList {
  picker: 'valueList' | 'documentList';
  type: string;
  scope: UnknownRecord;
  FullDataFlag?: boolean;
}

/** Only this many are ever loaded; the search text narrows the list. */
export const PAGE_SIZE = 100;
const FULL_SEARCH_TYPES = ['material', 'project', 'lov'];

/** Lists whose favourites or members may have changed since the data engine cached them. */
const ALWAYS_FRESH = {
  valueList: ['external_person', 'project', 'cost_center', 'supplier'],
  documentList: ['external_person'],
};

const DOCUMENT_LIST_TEXTS = new Map([
  ['trip_type', 'claim.TripType'],
  ['exp_account_type', 'claim.exp_account_type'],
]);

const fixedValue = (value: Id, display: string): DescribedValue => ({ value, display, description: '', data: {} });

/** The lists that need no server. */
function fixedList({ picker, type, scope }: ValueList): DescribedValue[] | undefined {
  if (type === 'pay_object') {
    const texts = store.getState().claimHeaderReducer.global_display_info;
    return getPayObjects(scope).map((code) => fixedValue(code, payObjectText(code, texts)));
  }
  const codes = getHardCodeColumnValues(type);
  const textPrefix = picker === 'valueList' ? `column.hardcode.${type}` : DOCUMENT_LIST_TEXTS.get(type);
  if (codes.length === 0 || !textPrefix) return undefined;
  return codes.map((code) => fixedValue(code, findText(`${textPrefix}.${code}`) ?? code));
}

function describe({ picker, type, scope }: ValueList, records: readonly UnknownRecord[]) {
  return describeValues(type, scope, records, picker === 'valueList' && type === 'tmc_product');
}

async function search(list: ValueList, search_text: string): Promise<DescribedValue[]> {
  const { picker, type, scope, FullDataFlag } = list;
  const rawType = getRawColumnType(type);
  const records =
    picker === 'valueList' && FullDataFlag && FULL_SEARCH_TYPES.includes(rawType)
      ? await searchLongWebConfig({
          ...(rawType === 'lov' && { lov_name: type.slice('lov:'.length) }),
          ...scope,
          type: rawType,
          search_text,
          page_num: 1,
          page_size: PAGE_SIZE,
        })
      : await searchWebConfig(type, search_text, PAGE_SIZE, 1, scope);
  return describe(list, pickableRecords(type, asRecords(records)));
}

/** Without a text it is the first load, which is fresh and shows the busy display. */
export async function loadValues(list: ValueList, text?: string): Promise<DescribedValue[]> {
  const fixed = fixedList(list);
  if (fixed) return fixed;
  if (text !== undefined) return search(list, text);
  if (ALWAYS_FRESH[list.picker].includes(list.type)) clearWebConfigData(list.type);
  return withBusy(search(list, ''));
}

/** Names held values, which need not be among the rows. One that has left its list keeps the text it had, or its key. */
export async function lookUpValues(list: ValueList, values: readonly Id[]): Promise<DescribedValue[]> {
  const found = fixedList(list) ?? (await describe(list, asRecords(await getWebConfigByIds(list.type, values))));
  const texts = store.getState().claimHeaderReducer.global_display_info;
  return values.map((value) => {
    const known = found.find((entry) => sameId(entry.value, value));
    return known ?? fixedValue(value, texts[getDisplayKey(list.type, value)] || String(value));
  });
}

/** The opener then shows the texts without a lookup. */
export function storeTexts(type: string, named: readonly Pick<DescribedValue, 'value' | 'display'>[]): void {
  const texts = named.map(({ value, display }) => [getDisplayKey(type, value), display]);
  if (texts.length > 0) store.dispatch(updateGlobalDisplayInfoAction(Object.fromEntries(texts)));
}
