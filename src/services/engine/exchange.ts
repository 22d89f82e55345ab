/** Edits that come from outside name values and dates as people write them; the engine needs what the columns store. */
import type { ColumnDefinition } from '@contract/columns';
import type { WebConfigItem } from '@contract/config';
import type { ClaimModification, DocumentConfig } from '@contract/engine';
import { findColumn } from '@/common/columns/findColumn';
import { lookupOf, type Lookup } from '@/common/columns/searched';
import { isEmptyColumnValue } from '@/common/format';
import { asNumber, asText, isPresent } from '@/common/json';
import { searchWebConfig } from './data';

/** Only the record's own names and codes: a city also names its province, and a person the department. */
function isCalled(record: WebConfigItem, text: string, { type, keyField }: Lookup): boolean {
  // A record with a mere `id` goes by its type: an absence type has an `absence_name`.
  const subject = (keyField === 'id' ? type : keyField).replaceAll('_', '|');
  const naming = new RegExp(`^(type|((${subject}|full|employee)_)*(name|code|number|meaning))$`);
  const wanted = text.toLowerCase();
  return Object.entries(record).some(
    ([member, name]) => (member === type || naming.test(member)) && asText(name).toLowerCase() === wanted,
  );
}

/** As a record with a code is shown: "CNY (Chinese Yuan)". */
const WITH_CODE = /^(.+) \((.+)\)$/;

/**
 * The record of that name or code, or else the first one found. Digits are a part of no name. Where several have the name,
 * `code` tells them apart.
 */
async function findRecord(
  text: string,
  column: ColumnDefinition,
  lookup: Lookup,
  code = text,
): Promise<WebConfigItem | undefined> {
  const found = await searchWebConfig(lookup.type, text, lookup.multiple ? 100 : 10, 1, column.scope);
  const [, name, itsCode] = WITH_CODE.exec(text) ?? [];
  if (found.length === 0 && name) return findRecord(name, column, lookup, itsCode);
  const called = found.filter((record) => isCalled(record, text, lookup));
  return (
    called.find((record) => isCalled(record, code, lookup)) ??
    called[0] ??
    (asNumber(text) === undefined ? found[0] : undefined)
  );
}

async function toCode(value: unknown, column: ColumnDefinition, lookup: Lookup): Promise<unknown> {
  if (typeof value !== 'string') return value;
  const record = await findRecord(value.trim(), column, lookup);
  return lookup.multiple && lookup.type === 'city' ? record : record?.[lookup.keyField];
}

/** In a list, who isn't found is left out. */
async function toCodes(value: unknown, column: ColumnDefinition, lookup: Lookup): Promise<unknown> {
  // A search for nothing would find the first record of all.
  if (isEmptyColumnValue(value)) return null;
  if (!lookup.multiple) return (await toCode(value, column, lookup)) ?? value;
  if (!Array.isArray(value)) return value;
  const named = value.filter((name) => !isEmptyColumnValue(name));
  return (await Promise.all(named.map((name) => toCode(name, column, lookup)))).filter(isPresent);
}

const DATE = /^\d{4}-\d\d-\d\d(T|$)/;
/** It doesn't say whose time it is, and a day is the same everywhere. */
const LOCAL_TIME = /T[\d:.]+$/;

function toMoment(value: unknown, columnType: string): unknown {
  if (isEmptyColumnValue(value)) return null;
  const text = asText(value).replace(' ', 'T');
  if (/^\d+$/.test(text)) return Number(text);
  const moment = DATE.test(text) ? Date.parse(columnType === 'date' ? text.replace(LOCAL_TIME, '') : text) : NaN;
  return Number.isNaN(moment) ? value : moment;
}

async function exchange(modification: ClaimModification, config: DocumentConfig): Promise<ClaimModification> {
  const { path, value } = modification;
  const column = findColumn(config, path);
  if (column?.column_type === 'date' || column?.column_type === 'datetime')
    return { path, value: toMoment(value, column.column_type) };
  const lookup = column && lookupOf(column);
  return lookup ? { path, value: await toCodes(value, column, lookup) } : modification;
}

/** One for each modification. It rejects when a lookup fails. */
export function getPendingExchangeList(
  modifications: readonly ClaimModification[],
  config: DocumentConfig = {},
): Promise<ClaimModification>[] {
  return modifications.map((modification) => exchange(modification, config));
}

/** Text that names nobody is no id, and none that tells no day is a date. */
export function isStorable({ path, value }: ClaimModification, config: DocumentConfig = {}): boolean {
  const column = findColumn(config, path);
  if (!column || typeof value !== 'string' || isEmptyColumnValue(value)) return true;
  if (/^(date|datetime|pair_date)$/.test(column.column_type)) return /^[\d,]+$/.test(value);
  const { multiple, keyField = '' } = lookupOf(column) ?? {};
  return !multiple && (!keyField.endsWith('id') || asNumber(value) !== undefined);
}
