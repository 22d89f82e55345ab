import type { ColumnDefinition } from '@contract/columns';
import type { DocumentDataSource, EngineOption, StringifyItem } from '@contract/engine';
import { dayText, minuteText } from '../days';
import { CENT_PLACES, multiply, round } from '../decimal';
import { isAmountColumn, qualifiedType } from '../model/columns';
import { isBlank, isRecord, readNumber, textOf } from '../values';
import { isLookedUp, titleOf } from './recordTitles';

const KEY_SEPARATOR = '-|-';

/** Column types that hold several values, or the values of a list with another name. */
const VALUE_TYPES: Record<string, string | undefined> = {
  users: 'user',
  cities: 'city',
  destination_cities: 'city',
  branches: 'branch',
  departments: 'department',
  cost_centers: 'cost_center',
  positions: 'position',
  function_currency: 'currency',
  flight_class: 'lov:Flight Class',
  train_class: 'lov:Train Class',
  ship_class: 'lov:Ship Class',
};

export function amountText(amount: number, { scope }: Pick<ColumnDefinition, 'scope'>): string {
  const places = scope?.precision ?? CENT_PLACES;
  return round(amount, places)
    .toFixed(places)
    .replace(/^-?\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, ','));
}

function plainText(column: StringifyItem['column'], value: unknown): string {
  if (column.column_type === 'pair_date') {
    const days = textOf(value).split(',');
    return days.map((day) => plainText({ column_type: 'date' }, day)).join('/');
  }
  const number = readNumber(value);
  if (number === undefined) return typeof value === 'object' ? '' : textOf(value);
  if (isAmountColumn(column)) return amountText(number, column);
  if (column.column_type === 'percentage') return `${multiply(number, 100)}%`;
  if (column.column_type === 'date') return dayText(number);
  return column.column_type === 'datetime' ? minuteText(number) : textOf(value);
}

async function titlesOf(source: DocumentDataSource, type: string, values: unknown[]): Promise<string> {
  const titles = values.map(async (value) => {
    if (isRecord(value)) return titleOf(type, value);
    const [record] = await source.getWebConfigByIds(type, [textOf(value).trim()]);
    return record ? titleOf(type, record) : '';
  });
  return (await Promise.all(titles)).filter(Boolean).join(', ');
}

function textOfItem(
  { column, value: given, key }: StringifyItem,
  source: DocumentDataSource,
): string | Promise<string> {
  const value = given ?? key?.split(KEY_SEPARATOR)[1];
  if (isBlank(value)) return '';
  const ownType = qualifiedType({ ...column, lov_name: column.lov_name ?? column.scope?.lov_name });
  const type = VALUE_TYPES[ownType] ?? ownType.replace(/^multi_/, '');
  if (!isLookedUp(type)) return plainText(column, value);
  if (Array.isArray(value)) return titlesOf(source, type, value);
  // The code of a single list value may itself hold a comma.
  const isOneCode = ownType.includes(':') && type === ownType;
  return titlesOf(source, type, typeof value === 'string' && !isOneCode ? value.split(',') : [value]);
}

/**
 * One display text for each item, in order; empty for a value that the company doesn't know. All
 * values are asked for in the same turn, so the data engine sends one request for each type.
 */
export function stringifyColumns(items: readonly StringifyItem[], { dataEngine }: EngineOption): Promise<string[]> {
  return Promise.all(items.map(async (item) => textOfItem(item, dataEngine)));
}
