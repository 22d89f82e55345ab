/** Edits that come from outside name their values by display text; the engine needs the keys. */
import type { Maybe } from '@contract/base';
import type { ColumnScope } from '@contract/columns';
import type { ClaimModification, DocumentConfig } from '@contract/engine';
import { isEmptyColumnValue } from '../format';
import { asRecord, asText, isPresent, memberOf, valueOnPath } from '../json';
import { getPrimaryKeyField } from './keys';
import { ELEMENT_TYPES, SINGLE_VALUE_TYPES } from './searched';
import { getFormattedColumnType, getRawColumnType } from './types';

/** One page of the configured values that match a text: the engine facade's `searchWebConfig`. */
export type SearchValues = (
  type: string,
  text: string,
  pageSize: number,
  page: number,
  scope?: ColumnScope,
) => Promise<readonly unknown[]>;

const SINGLE_VALUE_PAGE_SIZE = 10;
const LIST_PAGE_SIZE = 100;

const SEARCHED_TYPES = new Set([...SINGLE_VALUE_TYPES, 'dic', 'flight_class', 'train_class']);

/** The key fields of the types that no value-list picker serves. */
const FURTHER_KEY_FIELDS = new Map([
  ['header_type', 'type_id'],
  ['line_type', 'type_id'],
  ['lease_asset_type', 'id'],
  ['city', 'city_id'],
  ['user', 'user_id'],
  ['function_currency', 'currency_code'],
  ['lov', 'value_code'],
  ['external_lov', 'value_code'],
  ['dic', 'value_code'],
]);

/** The member of a record found in a search for the type that a column stores. */
export const searchedKeyField = (type: string) => getPrimaryKeyField(type) ?? FURTHER_KEY_FIELDS.get(type);

function keyOf(type: string, record: unknown): unknown {
  const field = searchedKeyField(type);
  return field && memberOf(record, field);
}

function toEpochMs(value: unknown): unknown {
  if (!isPresent(value) || value === '') return null;
  if (typeof value !== 'string') return value;
  const time = /^\d+$/.test(value) ? Number(value) : Date.parse(value);
  return Number.isNaN(time) ? value : time;
}

async function exchangeValue(
  value: unknown,
  type: string,
  scope: ColumnScope | undefined,
  search: SearchValues,
): Promise<unknown> {
  // A search for nothing finds everything, and its first hit would become a value that nobody chose.
  const findFirst = async (searchType: string, text: unknown, pageSize: number) =>
    isEmptyColumnValue(text) ? undefined : (await search(searchType, String(text), pageSize, 1, scope))[0];

  if (type === 'date' || type === 'datetime') return toEpochMs(value);

  if (SEARCHED_TYPES.has(getRawColumnType(type))) {
    const searchType = getFormattedColumnType(type);
    return keyOf(searchType, await findFirst(searchType, value, SINGLE_VALUE_PAGE_SIZE)) ?? value;
  }

  const elementType = ELEMENT_TYPES.get(type);
  if (!elementType || !Array.isArray(value)) return value;
  const found: unknown[] = [];
  for (const element of value) {
    const record = await findFirst(elementType, element, LIST_PAGE_SIZE);
    found.push(type === 'cities' ? record : keyOf(elementType, record));
  }
  return found.filter(isPresent);
}

/** One promise for each edit, in order. A failed search rejects that edit's promise alone. */
export function getPendingExchangeList(
  modifications: readonly ClaimModification[],
  config: Maybe<DocumentConfig>,
  search: SearchValues,
): Promise<ClaimModification>[] {
  return modifications.map(async ({ path, value }) => {
    const parts = path.split('/');
    const columnPath = [...parts.slice(0, -1), 'columns', 'hash', parts.at(-1)].join('/');
    const column = asRecord(valueOnPath(config, columnPath, true));
    const scope = column['scope'] ? asRecord(column['scope']) : undefined;
    return { path, value: await exchangeValue(value, asText(column['column_type']), scope, search) };
  });
}
