/** Turns the names and dates in the chat's modifications into what the columns store. */
import type { ColumnDefinition } from '@contract/columns';
import type { ClaimModification, DocumentConfig } from '@contract/engine';
import { asNumber, asText, isPresent, isRecord, memberOf } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { searchWebConfig } from '@/services/engine';
import { findColumn, lookupOf, type Lookup } from './columns';

const ISO_DATE = /^(\d{4}-\d\d-\d\d)(?:T\d\d:\d\d(?::\d\d(?:\.\d+)?)?(Z|[+-]\d\d:\d\d)?)?$/;

const isBlank = (value: unknown) => !isPresent(value) || (typeof value === 'string' && value.trim() === '');

function toMoment(value: unknown, columnType: 'date' | 'datetime'): unknown {
  if (isBlank(value)) return null;
  if (typeof value !== 'string') return value;
  if (/^\d+$/.test(value)) return Number(value);
  const text = value.replace(/([+-]\d\d)(\d\d)$/, '$1:$2');
  const [, day, zone] = ISO_DATE.exec(text) ?? [];
  // The 30th of February would pass for a day in March.
  const exists = day !== undefined && new Date(day).toJSON()?.startsWith(day);
  // Without a zone the time would be the phone's, and could fall on another day of the document.
  const moment = exists ? Date.parse(columnType === 'date' && !zone ? day : text) : NaN;
  return Number.isNaN(moment) ? value : moment;
}

async function toCodes(value: unknown, column: ColumnDefinition, { type, keyField = '', multiple }: Lookup) {
  async function find(name: unknown, pageSize: number): Promise<unknown> {
    // The chat may hand back what a search has found.
    if (isRecord(name)) return name;
    // A search for nothing would find the first record of the list.
    return isBlank(asText(name))
      ? undefined
      : (await searchWebConfig(type, asText(name), pageSize, 1, column.scope))[0];
  }

  if (isBlank(value)) return null;
  if (type === 'line_type' && asNumber(value) !== undefined) return value;
  if (!multiple) return memberOf(await find(value, 10), keyField) ?? value;
  if (!Array.isArray(value)) return value;
  const records = await Promise.all(value.map((name) => find(name, 100)));
  return records
    .map((record, index) => (type === 'city' ? record : record && (memberOf(record, keyField) ?? value[index])))
    .filter(isPresent);
}

async function convert(config: DocumentConfig, modification: ClaimModification): Promise<ClaimModification> {
  const { path, value } = modification;
  const column = findColumn(config, path);
  const type = column?.column_type;
  if (type === 'date' || type === 'datetime') return { path, value: toMoment(value, type) };
  const lookup = column && lookupOf(column);
  return lookup ? { path, value: await toCodes(value, column, lookup) } : modification;
}

/** A modification whose lookup fails is left out. */
export async function convertBatch(config: DocumentConfig, batch: readonly ClaimModification[]) {
  const converted = await Promise.all(batch.map((modification) => convert(config, modification).catch(ignoreFailure)));
  return converted.filter(isPresent);
}
