/** Every kind of value that the data engine can ask for. */
import { keyFieldOf } from '@engines/data/keyFields';
import * as accounting from '../company/accounting';
import { accounts } from '../company/accounts';
import { books } from '../company/books';
import { assets } from '../company/assets';
import { documentTypes } from '../company/documentTypes';
import { lineTypes } from '../company/lineTypes';
import { departments, ledgers, positions } from '../company/organisation';
import { cities, currencies, exchangeRates } from '../company/places';
import { expenseSources, receiptTypes } from '../company/receiptTypes';
import { registers } from '../company/registers';
import { PRINTABLE } from '../company/settings';
import { statusMeanings, valueLists } from '../company/valueLists';
import { takesDeliveries } from '../documents/deliveries';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { textOf, valuesOf } from '../http/input';
import { contains } from '../http/search';
import type { Language } from '../language';
import { enteredRecords } from '../me/payees';
import { favouriteKey, preferencesOf } from '../preferences';
import { flag } from '../values';
import { users } from './users';

function describeCatalogue(language: Language): Map<string, readonly object[]> {
  // Branches are listed both as departments and as branches, so 'B' occurs in two of the calls
  // below.
  const units = (...types: string[]) => departments[language].filter(({ type }) => types.includes(type));
  const lists = Object.entries(valueLists[language]).map(([name, values]) => [
    `lov:${name}`,
    Object.entries(values).map(([value_code, value_meaning]) => ({ value_code, value_meaning, enabled_flag: 'Y' })),
  ]);
  // Where a name occurs twice, the later entry wins: the types named here replace any of the same
  // name from the value lists, registers or accounts spread in before them.
  return new Map(
    Object.entries({
      ...Object.fromEntries(lists),
      ...registers[language],
      ...accounts[language],
      asset: assets[language],
      user: users[language],
      department: units('B', 'D'),
      branch: units('B'),
      cost_center: units('C'),
      position: positions[language],
      gl_ledger: ledgers,
      city: cities[language],
      currency: currencies[language],
      exchange_rate: exchangeRates,
      // The list knows how the cards of each line type are worded, but not their columns.
      header_type: documentTypes[language].map(({ exp_type_assign = [], blocks: _blocks, ...type }) => ({
        ...type,
        exp_type_assign: exp_type_assign.map(
          ({ line_type_id, enabled_flag, crd_line_amount, crd_line_description }) => ({
            line_type_id,
            enabled_flag,
            crd_line_amount,
            crd_line_description,
          }),
        ),
      })),
      header_type_full: [{ type_id: 0, globals: [] }, ...documentTypes[language]],
      custom_block_config: documentTypes[language].map(({ type_id, blocks = [] }) => ({
        type_id,
        custom_block_config_id: type_id,
        custom_blocks: blocks.filter(({ name }) => name === 'custom_line'),
      })),
      document_book: books[language],
      line_type: lineTypes[language],
      status: Object.entries(statusMeanings[language]).map(([status_code, status_meaning]) => ({
        status_code,
        status_meaning,
        print_flag: flag(PRINTABLE.includes(status_code)),
        delivery_enabled: flag(takesDeliveries(status_code)),
      })),
      receipt_type: receiptTypes[language],
      invoice_type: receiptTypes[language],
      expense_source: expenseSources[language],
      pay_method: accounting.payMethods[language],
      accumulation_type: accounting.accumulationTypes[language],
      tax_code: accounting.taxCodes[language],
      attachment_type: accounting.attachmentTypes[language],
      project: accounting.projects[language],
      supplier: accounting.suppliers[language],
      customer: accounting.customers[language],
      external_person: accounting.externalPersons[language],
      absence_type: accounting.absenceTypes[language],
    }),
  );
}

/**
 * Built once, when the module loads, and shared by all callers. Whatever depends on the caller or
 * on the current state has to be added in `recordsOfType`.
 */
const catalogue = { en: describeCatalogue('en'), zh: describeCatalogue('zh') };

const FAVOURITE_TYPES = ['city', 'project', 'supplier', 'cost_center', 'external_person'];

export const keyOf = (type: string, record: Fields) => textOf(record[keyFieldOf(type)]);

/** A type that the company does not use has no records. */
export function recordsOfType(caller: Caller, type: string): Fields[] {
  const fixed = catalogue[caller.language].get(type) ?? [];
  // Each record is copied because the steps below write flags and personal details into it;
  // without the copy one caller's favourites would show up for everybody. The copy is shallow, so
  // nested arrays and objects are still the shared ones and must not be changed. Records that were
  // entered by hand come after the fixed ones.
  const records: Fields[] = [...fixed, ...(enteredRecords.get(type)?.(caller) ?? [])].map((record) => ({ ...record }));
  if (type === 'user') {
    // What people have changed in their own profile overrides the fixed details. For somebody
    // without a record of their own, `Object.assign` gets `undefined` and changes nothing.
    for (const record of records)
      Object.assign(record, caller.state.ownRecords.get(Number(record['user_id']))?.personal);
  }
  if (FAVOURITE_TYPES.includes(type)) {
    const { favourites } = preferencesOf(caller);
    for (const record of records) {
      // The key is read before `id` is filled in, and an `id` that the record already has is kept.
      const key = keyOf(type, record);
      // Favourite suppliers and cost centres are saved by `id`.
      record['id'] ??= Number(key);
      record['frequent_use_flag'] = flag(favourites.has(favouriteKey(type, key)));
    }
  }
  if (type === 'header_type' || type === 'header_type_full') {
    // The settings can change while the server runs, so this flag is worked out on every request
    // instead of being part of the catalogue.
    const { sharedTypes } = caller.state.settings;
    for (const record of records) record['share_flag'] = flag(sharedTypes.includes(Number(record['type_id'])));
  }
  return records;
}

/**
 * The result follows the order of the catalogue, not that of `ids`. Unknown ids are left out
 * without an error, and an id given twice yields one record. Keys are compared as text, so numeric
 * ids must arrive as strings.
 */
export const recordsByIds = (caller: Caller, type: string, ids: readonly string[]) =>
  recordsOfType(caller, type).filter((record) => ids.includes(keyOf(type, record)));

/** Scopes also carry settings of the picker; a member that the type's records don't have narrows nothing. */
export function recordsInScope(caller: Caller, type: string, scope: Fields): Fields[] {
  // Approvers read the account on a document by its id; nobody browses those of others.
  const narrowed = type === 'user_account' ? { ...scope, user_id: caller.userId, enabled_flag: 'Y' } : scope;
  // `ids` stands for whatever field is the key of this type. A field with no values is dropped
  // here, so an empty choice means no restriction rather than no results.
  const conditions = Object.entries(narrowed)
    .map(([field, value]) => ({ field: field === 'ids' ? keyFieldOf(type) : field, wanted: valuesOf(value) }))
    .filter(({ wanted }) => wanted.length > 0);
  // A record must meet all conditions, but one of the wanted values is enough for each. Asking for
  // `type_id` 1 or 2 and `enabled_flag` 'Y' finds enabled records of either type, and a condition
  // on a field that a record lacks is passed over for that record.
  return recordsOfType(caller, type).filter((record) =>
    conditions.every(({ field, wanted }) => !Object.hasOwn(record, field) || wanted.includes(textOf(record[field]))),
  );
}

/**
 * Matches whole words at the end of a field's name: `full_name` and `employee_number` are
 * searched, `document_num` is not. `type` and `code` count alone, and any field ending in `_code`
 * does too, except `nationality_code`. The pattern has no `g` flag, which would make `test`
 * remember its position between fields.
 */
const SEARCHED_FIELDS = /((^|_)(name|meaning|number)|^(pay_method|accumulation_type|type|code)|(?<!nationality)_code)$/;

/** Favourites first. */
export function search(caller: Caller, type: string, text: string, scope: Fields): Fields[] {
  const matches = (record: Fields) =>
    Object.entries(record).some(([field, value]) => SEARCHED_FIELDS.test(field) && contains(value, text));
  // Only the types in `FAVOURITE_TYPES` get this flag; for the others every record counts as 0 and
  // the order stays as it was.
  const isFavourite = (record: Fields) => Number(record['frequent_use_flag'] === 'Y');
  // An empty text lists everything in scope. Sorting is stable, so favourites move to the front
  // and both groups keep their order: with B and D as favourites, A B C D becomes B D A C. It
  // sorts the array fresh from `filter`, so nothing shared is reordered.
  return recordsInScope(caller, type, scope)
    .filter((record) => text === '' || matches(record))
    .sort((a, b) => isFavourite(b) - isFavourite(a));
}
