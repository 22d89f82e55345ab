/** Edits that come from outside name values and dates as people write them; the engine needs what the columns store. */
import type { ColumnDefinition } from '@contract/columns';
import type { WebConfigItem } from '@contract/config';
import type { ClaimModification, DocumentConfig } from '@contract/engine';
import { findColumn } from '@/common/columns/findColumn';
import { lookupOf, type Lookup } from '@/common/columns/searched';
import { isDisplayColum } from '@/common/columns/types';
import { writtenValueReader } from '@/common/columns/written';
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

/** A member that tells what a record is called, once the words of its type are gone: "city_name", "account_code". */
const NAMING = /^((full_|short_|show_)?name|meaning|(employee_)?(code|number)|email_address|mobile)?$/;

/** Only the record's own: a person's also names the department and the manager, and "Sales" is nobody's name. */
function namesOf(record: object, { type, keyField }: Lookup): string[] {
  const typeWords = `${type}_${keyField}`.replace(/_id$/, '').split('_');
  const withoutType = (member: string) => member.split('_').filter((word) => !typeWords.includes(word));
  const own = Object.entries(record).filter(([member]) => NAMING.test(withoutType(member).join('_')));
  return own.map(([, text]) => asText(text).trim().toLowerCase());
}

function mayBeCalled(record: object, wanted: string, lookup: Lookup): boolean {
  const names = namesOf(record, lookup);
  // "Tokyo, Japan" is not called Japan.
  if (names.some((name) => name.replace(/[,，].*/, '').includes(wanted))) return true;
  // The search also reads a name by its sound, or without its accents.
  return /[^ -~]/.test(names.join('')) && !matchesSearch(wanted, Object.values(record));
}

/** A value's text may add more to the name than a search knows: "Spring Fair (P-1)". The chat reads it so. */
async function findByText(wanted: string, column: ColumnDefinition, lookup: Lookup) {
  const { type, keyField } = lookup;
  const [, name] = /^(.*?\S)\s*[(（,，]/.exec(wanted) ?? [];
  if (!name) return [];
  const found = await searchWebConfig(type, name, MOST_MATCHES, 1, column.scope);
  const ownColumn = { ...column, column_type: type };
  const texts = await stringifyColumns(found.map((record) => ({ value: record[keyField], column: ownColumn })));
  return found.filter((record, index) => [texts[index]?.toLowerCase(), ...namesOf(record, lookup)].includes(wanted));
}

async function findByKey(text: string, { scope }: ColumnDefinition, { type, keyField }: Lookup) {
  const key = keyField.endsWith('id') ? asNumber(text) : text;
  if (key === undefined) return undefined;
  if (!LISTED_TYPES.includes(type)) return (await getWebConfigByIds<WebConfigItem>(type, [key]))[0];
  const list = await searchWebConfig(type, '', WHOLE_LIST, 1, scope);
  // Records that don't carry the key can't tell, and then the value stays as it was given.
  return list.find((record) => sameId(record[keyField] ?? key, key));
}

interface Search extends Lookup {
  /** What is someone's key is nobody's number. */
  keysFirst: boolean;
}

/** By its key, name or code, or else by a part of its name. Of several records, nobody can tell which is meant. */
async function findRecord(given: unknown, column: ColumnDefinition, lookup: Search): Promise<unknown> {
  const { type, keyField, keysFirst } = lookup;
  if (isRecord(given)) return isPresent(given[keyField]) ? given : undefined;
  const text = asText(given).trim();
  // A search for nothing would find the first record of the list.
  if (isEmptyColumnValue(text)) return undefined;
  const [known, found] = await Promise.all([
    findByKey(text, column, lookup),
    typeof given === 'number' ? [] : searchWebConfig(type, text, MOST_MATCHES, 1, column.scope),
  ]);
  if (known && keysFirst) return known;
  const wanted = text.toLowerCase();
  let meant = [known, ...found.filter((record) => namesOf(record, lookup).includes(wanted))].filter(isPresent);
  if (meant.length === 0) meant = await findByText(wanted, column, lookup);
  // What only contains the digits of an id is another record.
  if (meant.length === 0 && asNumber(text) === undefined)
    meant = found.filter((record) => mayBeCalled(record, wanted, lookup));
  return new Set(meant.map((record) => asText(record[keyField]))).size === 1 ? meant[0] : undefined;
}

/** Every name of a list must be known: nobody would miss the one traveller who was left out. */
async function toCodes(value: unknown, column: ColumnDefinition, lookup: Search): Promise<unknown> {
  if (isEmptyColumnValue(value)) return null;
  const { type, keyField, multiple } = lookup;
  const codeOf = async (given: unknown) => {
    const record = await findRecord(given, column, lookup);
    return multiple && type === 'city' ? record : record && (memberOf(record, keyField) ?? given);
  };
  if (!multiple) return codeOf(value);
  const names = [value].flat().filter((name) => !isEmptyColumnValue(name));
  const codes = await Promise.all(names.map(codeOf));
  if (codes.every(isPresent)) return codes;
  // The chat reads a list as one text.
  const listed = typeof value === 'string' ? value.split(value.includes(', ') ? ', ' : /[，、]/) : [];
  return listed.length > 1 ? toCodes(listed, column, lookup) : undefined;
}

/** Nothing for a value that the column can't hold. */
async function toStored(value: unknown, column: ColumnDefinition, keysFirst: boolean): Promise<unknown> {
  const lookup = lookupOf(column);
  if (lookup) return toCodes(value, column, { ...lookup, keysFirst });
  const read = writtenValueReader(column, keysFirst);
  if (read) return read(value);
  // Codes that only the company sets have no search, but a text.
  const isCode = isDisplayColum(column.column_type) && !isEmptyColumnValue(value);
  return isCode && !(await stringifyColumns([{ value, column }]))[0] ? undefined : (value ?? null);
}

async function exchange(modification: ClaimModification, config: DocumentConfig, keysFirst: boolean) {
  const { path, value } = modification;
  const column = findColumn(config, path);
  if (!column) return modification;
  const stored = await toStored(value, column, keysFirst);
  if (stored === undefined) throw new UnknownValueError(column, value);
  return { path, value: stored };
}

/**
 * One for each modification. It rejects when a lookup fails, and with an `UnknownValueError`. With `keysFirst` a key stays
 * that key, even if another record has it for its name or number.
 */
export function getPendingExchangeList(
  modifications: readonly ClaimModification[],
  config: DocumentConfig = {},
  keysFirst = false,
): Promise<ClaimModification>[] {
  return modifications.map((modification) => exchange(modification, config, keysFirst));
}
