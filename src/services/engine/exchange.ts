/** Edits that come from outside name values and dates as people write them; the engine needs what the columns store. */
import type { Id } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import type { WebConfigItem } from '@contract/config';
import type { ClaimModification, DocumentConfig } from '@contract/engine';
import { findColumn } from '@/common/columns/findColumn';
import { lookupOf, type Lookup } from '@/common/columns/searched';
import { isEmptyColumnValue } from '@/common/format';
import { asNumber, asText, isPresent, isRecord, memberOf, sameId } from '@/common/json';
import { matchesSearch } from '@/common/search';
import { t } from '@/i18n';
import { getWebConfigByIds, searchWebConfig } from './data';
import { stringifyColumns } from './documents';

/** The column can't hold what was given: no record is called so, and no day is written so. */
export class UnknownValueError extends Error {
  constructor({ end_user_column_name, application_column_name }: ColumnDefinition, value: unknown) {
    const label = end_user_column_name || application_column_name;
    super(`${label} ${t('claim.validation.invalid_value')}: ${[value].flat().map(asText).join(', ')}`);
  }
}

/** Enough for an exact match to be among the partial ones. */
const MOST_MATCHES = 100;

/** Short lists, whose records nothing else asks for by id: the data engine may not know them that way. */
const LISTED_TYPES = ['header_type', 'line_type', 'lease_asset_type', 'function_currency'];
const WHOLE_LIST = 1000;

/** A shorter number is a day without its hyphens, and would pass for one in 1970. */
const MOMENT = /^-?\d{9,}$/;
const DATE = /^(\d{4})[-/](\d\d?)[-/](\d\d?)(?:[T ](\d\d:\d\d(?::\d\d(?:\.\d+)?)?)(Z|[+-]\d\d:?\d\d)?)?$/;

function toMoment(value: unknown, columnType: 'date' | 'datetime'): number | null | undefined {
  if (isEmptyColumnValue(value)) return null;
  const text = asText(value).trim();
  if (MOMENT.test(text)) return Number(text);
  const [, year, month = '', date = '', time, zone = ''] = DATE.exec(text) ?? [];
  const day = `${year}-${month.padStart(2, '0')}-${date.padStart(2, '0')}`;
  // The 30th of February would pass for a day in March.
  if (!new Date(day).toJSON()?.startsWith(day)) return undefined;
  // Without a zone the time would be the phone's, and could fall on another day of the document.
  const isDay = !time || (columnType === 'date' && !zone);
  const moment = Date.parse(isDay ? day : `${day}T${time}${zone.replace(/(\d\d)(\d\d)/, '$1:$2')}`);
  return Number.isNaN(moment) ? undefined : moment;
}

const isSameText = (one: unknown, other: string) =>
  typeof one === 'string' && one.trim().toLowerCase() === other.toLowerCase();

const NAMING = /(^|_)(name|meaning|code|number|type|method)$/;

/** A person's record also names the department, and "Sales" is nobody's name. */
function isOwn(member: string, { type, keyField }: Lookup): boolean {
  if (/^parent_|_flag$/.test(member)) return false;
  const owner = member.replace(/_(name|code|number)$/, '');
  const other = type.startsWith(owner) ? undefined : lookupOf({ column_type: owner });
  return !other || other.keyField === keyField;
}

const isCalled = (record: object, wanted: string, lookup: Lookup) =>
  Object.entries(record).some(
    ([member, text]) => isSameText(text, wanted) && NAMING.test(member) && isOwn(member, lookup),
  );

/** Where no member holds the text, the search knew better: it may read Chinese names by their sound. */
function mayBeCalled(record: object, wanted: string, lookup: Lookup, naming = NAMING): boolean {
  const holders = Object.entries(record).filter(([, text]) => matchesSearch(wanted, [text]));
  return holders.length === 0 || holders.some(([member]) => naming.test(member) && isOwn(member, lookup));
}

/** A code or the country may follow the name: "Apollo (P1)", "New York, USA". */
const isShownAs = (text = '', name: string) =>
  isSameText(text.slice(0, name.length), name) && /^\s*([,(，（]|$)/.test(text.slice(name.length));

/** Of a town and another one in the province of that name, the town is meant; of two namesakes, nobody can tell which. */
async function pickByDisplay(records: WebConfigItem[], wanted: string, { type, keyField }: Lookup) {
  const column = { column_type: type };
  const texts = await stringifyColumns(records.map((record) => ({ column, value: record[keyField] })));
  const shown = records.filter((_, index) => isShownAs(texts[index], wanted));
  return shown.length === 1 ? shown[0] : undefined;
}

async function findByKey(key: Id, { scope }: ColumnDefinition, { type, keyField }: Lookup) {
  if (!LISTED_TYPES.includes(type)) return (await getWebConfigByIds<WebConfigItem>(type, [key]))[0];
  const list = await searchWebConfig(type, '', WHOLE_LIST, 1, scope);
  // Records that don't carry the key can't tell, and then the value stays as it was given.
  return list.find((record) => sameId(record[keyField] ?? key, key));
}

/** A search also finds what only contains the text: "Apollo 2" for "Apollo", and "Room 12" for the id 12. */
async function findRecord(given: unknown, column: ColumnDefinition, lookup: Lookup): Promise<unknown> {
  const { type, keyField } = lookup;
  if (isRecord(given)) return isPresent(given[keyField]) ? given : undefined;
  const text = asText(given).trim();
  // A search for nothing would find the first record of the list.
  if (isEmptyColumnValue(text)) return undefined;
  const found = await searchWebConfig(type, text, MOST_MATCHES, 1, column.scope);
  const called = typeof given === 'string' ? found.filter((record) => isCalled(record, text, lookup)) : [];
  if (new Set(called.map((record) => record[keyField])).size > 1) return pickByDisplay(called, text, lookup);
  if (called[0]) return called[0];
  const key = keyField.endsWith('id') ? asNumber(text) : text;
  const known = key === undefined ? undefined : await findByKey(key, column, lookup);
  // Whatever contains the digits of an id is another record.
  if (known || typeof given === 'number') return known;
  const named = found.find((record) => mayBeCalled(record, text, lookup));
  // An address or an alias may name it too.
  return named ?? found.find((record) => mayBeCalled(record, text, lookup, /./));
}

/** Every name of a list must be known: nobody would miss the one traveller who was left out. */
async function toCodes(value: unknown, column: ColumnDefinition, lookup: Lookup): Promise<unknown> {
  if (isEmptyColumnValue(value)) return null;
  const { type, keyField, multiple } = lookup;
  const codeOf = async (given: unknown) => {
    const record = await findRecord(given, column, lookup);
    return multiple && type === 'city' ? record : record && (memberOf(record, keyField) ?? given);
  };
  if (!multiple) return codeOf(value);
  const names = [value].flat().filter((name) => !isEmptyColumnValue(name));
  const codes = await Promise.all(names.map(codeOf));
  return codes.every(isPresent) ? codes : undefined;
}

/** Nothing for a value that the column can't hold. */
function toStored(value: unknown, column: ColumnDefinition): unknown {
  const { column_type: type } = column;
  if (type === 'date' || type === 'datetime') return toMoment(value, type);
  const lookup = lookupOf(column);
  return lookup ? toCodes(value, column, lookup) : (value ?? null);
}

async function exchange(modification: ClaimModification, config: DocumentConfig): Promise<ClaimModification> {
  const { path, value } = modification;
  const column = findColumn(config, path);
  if (!column) return modification;
  const stored = await toStored(value, column);
  if (stored === undefined) throw new UnknownValueError(column, value);
  return { path, value: stored };
}

/** One for each modification. It rejects when a lookup fails, and with an `UnknownValueError`. */
export function getPendingExchangeList(
  modifications: readonly ClaimModification[],
  config: DocumentConfig = {},
): Promise<ClaimModification>[] {
  return modifications.map((modification) => exchange(modification, config));
}
