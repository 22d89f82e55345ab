/** Edits that come from outside name values and dates as people write them; the engine needs what the columns store. */
import type { ColumnDefinition } from '@contract/columns';
import type { ClaimModification, DocumentConfig } from '@contract/engine';
import { findColumn } from '@/common/columns/findColumn';
import { lookupOf, type Lookup } from '@/common/columns/searched';
import { isEmptyColumnValue } from '@/common/format';
import { asNumber, asText, isPresent, isRecord, memberOf } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { getWebConfigByIds, searchWebConfig } from './data';

/** Enough for an exact match to be among the partial ones. */
const MOST_MATCHES = 100;

const DATE = /^(\d{4})[-/](\d\d?)[-/](\d\d?)(?:[T ](\d\d:\d\d(?::\d\d(?:\.\d+)?)?)(Z|[+-]\d\d:?\d\d)?)?$/;

function toMoment(value: unknown, columnType: 'date' | 'datetime'): unknown {
  if (isEmptyColumnValue(value)) return null;
  if (typeof value !== 'string') return value;
  if (/^\d+$/.test(value)) return Number(value);
  const [, year, month = '', date = '', time, zone = ''] = DATE.exec(value.trim()) ?? [];
  const day = `${year}-${month.padStart(2, '0')}-${date.padStart(2, '0')}`;
  // The 30th of February would pass for a day in March.
  if (!new Date(day).toJSON()?.startsWith(day)) return value;
  // Without a zone the time would be the phone's, and could fall on another day of the document.
  const isDay = !time || (columnType === 'date' && !zone);
  const moment = Date.parse(isDay ? day : `${day}T${time}${zone.replace(/(\d\d)(\d\d)/, '$1:$2')}`);
  return Number.isNaN(moment) ? value : moment;
}

/** By its name or its code. */
function isCalled(record: object, wanted: unknown): boolean {
  if (typeof wanted !== 'string') return false;
  const plain = (text: string) => text.trim().toLowerCase();
  return Object.entries(record).some(
    ([member, text]) => !member.endsWith('_flag') && typeof text === 'string' && plain(text) === plain(wanted),
  );
}

/** A search also finds what only contains the text: "Apollo 2" for "Apollo", and "Room 12" for the id 12. */
async function findRecord(given: unknown, { scope }: ColumnDefinition, { type, keyField }: Lookup): Promise<unknown> {
  if (isRecord(given)) return given;
  const text = asText(given);
  // A search for nothing would find the first record of the list.
  const found = isEmptyColumnValue(text) ? [] : await searchWebConfig(type, text, MOST_MATCHES, 1, scope);
  const [first] = found;
  const called = found.find((record) => isCalled(record, given));
  if (called || !first) return called;
  const key = typeof first[keyField] === 'number' ? asNumber(text) : text;
  const [known] = key === undefined ? [] : await getWebConfigByIds(type, [key]);
  return known ?? first;
}

async function toCodes(value: unknown, column: ColumnDefinition, lookup: Lookup): Promise<unknown> {
  const { type, keyField, multiple } = lookup;
  if (isEmptyColumnValue(value)) return null;
  if (!multiple) return memberOf(await findRecord(value, column, lookup), keyField) ?? value;
  if (!Array.isArray(value)) return value;
  const records = await Promise.all(value.map((name) => findRecord(name, column, lookup)));
  return records
    .map((record, index) => (type === 'city' ? record : record && (memberOf(record, keyField) ?? value[index])))
    .filter(isPresent);
}

async function exchange(modification: ClaimModification, config: DocumentConfig): Promise<ClaimModification> {
  const { path, value } = modification;
  const column = findColumn(config, path);
  const type = column?.column_type;
  if (type === 'date' || type === 'datetime') return { path, value: toMoment(value, type) };
  const lookup = column && lookupOf(column);
  return lookup ? { path, value: await toCodes(value, column, lookup) } : modification;
}

/** A modification whose lookup fails is left out. */
export async function getPendingExchangeList(
  modifications: readonly ClaimModification[],
  config: DocumentConfig = {},
): Promise<ClaimModification[]> {
  const exchanged = modifications.map((modification) => exchange(modification, config).catch(ignoreFailure));
  return (await Promise.all(exchanged)).filter(isPresent);
}
