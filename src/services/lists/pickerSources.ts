/** What the picker screens and their inline twins under a filter bar both read. */
import type { Id, UnknownRecord } from '@contract/base';
import type { FndUser } from '@contract/people';
import { getPrimaryKey } from '@/common/columns/keys';
import { joinTexts } from '@/common/format';
import { asText, isPresent } from '@/common/json';
import { pageOf } from '../api/answers';
import { fetchPagingUsersByCond } from '../api/lookups';
import { stringifyColumns } from '../engine';
import type { Page } from './Pager';

/** A record of a value list, ready to be shown. */
export interface DescribedValue {
  value: Id;
  display: string;
  description: string;
  data: UnknownRecord;
}

/** Ids read from the leading digits of each value; what has none is dropped. */
export function parseIds(values: readonly unknown[]): number[] {
  return values.map((value) => Number.parseInt(String(value), 10)).filter(Number.isSafeInteger);
}

/** Of ledger periods only those without children can be picked. */
export function pickableRecords(type: string, records: readonly UnknownRecord[]): readonly UnknownRecord[] {
  if (type !== 'gl_period') return records;
  const parents = new Set(records.map(({ parent_id }) => asText(parent_id)));
  return records.filter(({ period_id }) => isPresent(period_id) && !parents.has(asText(period_id)));
}

/** Records without a key are left out. With `asLists` the engine is asked about each key as a list of one. */
export async function describeValues(
  type: string,
  scope: UnknownRecord,
  records: readonly UnknownRecord[],
  asLists = false,
): Promise<DescribedValue[]> {
  const keyed = records.flatMap((data) => {
    const value = getPrimaryKey(type, data);
    return isPresent(value) ? [{ value, description: asText(data['description']).trim(), data }] : [];
  });
  const column = { scope, column_type: type };
  const texts = await stringifyColumns(keyed.map(({ value }) => ({ column, value: asLists ? [value] : value })));
  return keyed.map((entry, index) => ({ ...entry, display: texts[index] || String(entry.value) }));
}

export async function fetchUserPage(query: UnknownRecord, page_num: number, page_size: number): Promise<Page<FndUser>> {
  const { rows, total } = pageOf(await fetchPagingUsersByCond({ ...query, page_size, page_num }), page_num);
  return { rows, total: total || undefined };
}

export function describeUser(user: FndUser): string {
  return joinTexts([asText(user.department_name), asText(user.email_address)], ' | ');
}

export function cityName(city: UnknownRecord): string {
  return asText(city['show_name'] || city['city_name']);
}
