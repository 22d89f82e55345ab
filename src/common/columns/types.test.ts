/*
 * Covers the helpers that sort column types into classes and derive keys, keyboards, signs, scopes
 * and search settings from them. Most tests map a few types or names through a function and
 * compare the whole list, so a result belongs to the input at the same position. The chosen inputs
 * sit on the borders between rules, where a change to a set or to the order of checks shows first.
 */
import { expect, test } from 'vitest';
import { column } from '../testSupport';
import { generateColumnDefaultScope } from './definition';
import { getHeaderNegativeFlag, getKeyboardType, getNegativeFlag } from './input';
import { generateDisplayKey, getDisplayKey, getPrimaryKey, getStringifyColumnsItem } from './keys';
import { isAvailableColumnType, isBatchEditColumnType, isDisplayColum } from './types';
import { getAdvanceSearchEnabled, getColumnLimitations } from './userSearch';

test('a type is classed by what its single values are', () => {
  // 'multi_user' is reduced to 'user' and 'ship_class' becomes 'lov:Ship Class', which passes as a
  // named list without being in the set. 'serial_num' can be typed in but is not in the set.
  expect(['multi_user', 'ship_class', 'branches', 'dic:x', 'serial_num'].map(isAvailableColumnType)).toEqual([
    true,
    true,
    true,
    true,
    false,
  ]);
  expect(['flight_class', 'users', 'cities'].map(isDisplayColum)).toEqual([true, true, false]);
  // 'date' passes through its type name. 'quantity' is refused by name although integers are typed
  // in, and 'amount' is refused by type.
  expect([
    isBatchEditColumnType('date', 'receipt_date'),
    isBatchEditColumnType('integer', 'quantity'),
    isBatchEditColumnType('amount', 'x'),
  ]).toEqual([true, false, false]);
});

test.each([
  ['dic:trans_type', 2, 'dic_trans_type-|-2'],
  ['lov:Region', 'N', 'lov_Region-|-N'],
  ['external_lov:Shop', 'a', 'external_lov:Shop-|-a'],
  ['train_class', '2', 'lov_Train Class-|-2'],
  ['users', [1, 2], 'users-|-1,2'],
])('the text of %s %j is kept under %s', (type, value, key) => {
  expect(getDisplayKey(type, value)).toBe(key);
});

test("a host picker's answer, the engine's and the cell's lookup agree on the key", () => {
  const item = getStringifyColumnsItem(column('seat', 'flight_class'), 'Y');
  expect(item.column).toMatchObject({ column_type: 'lov:Flight Class', lov_name: 'Flight Class' });
  // Both sides must give 'lov_Flight Class-|-Y'; otherwise a text stored under one key would not
  // be found under the other.
  expect(generateDisplayKey('lov', 'Y', 'Flight Class')).toBe(item.key);
});

test('the id of a record depends on its type', () => {
  const record = { value_code: 'c', value: 'Y', department_id: 7 };
  // 'yesno' has fixed values and is identified by 'value', 'branch' shares 'department_id' with
  // departments, and 'address' has no key field.
  expect(['external_lov:x', 'yesno', 'branch', 'address'].map((type) => getPrimaryKey(type, record))).toEqual([
    'c',
    'Y',
    7,
    undefined,
  ]);
});

test('lines and headers have their own rules for negative values', () => {
  const names = ['adjustment_amount', 'claim_amount', 'column3', 'quantity', 'offset'];
  expect(names.map((name) => getNegativeFlag('decimal', name))).toEqual([true, false, false, false, true]);
  expect(names.map((name) => getHeaderNegativeFlag('decimal', name))).toEqual([true, true, true, false, true]);
  expect([getKeyboardType('total_amount', 0), getKeyboardType('total_amount')]).toEqual(['number-pad', 'numeric']);
});

test('external persons are searched by type and owner; a broken configuration counts as none', () => {
  const scopeWith = (advanced_config: string) =>
    generateColumnDefaultScope('external_person', { advanced_config }, { charge_user: 5 });
  expect(scopeWith('[{"property":"external_person_type","value":3}]')).toEqual({
    enabled_flag: 'Y',
    type_id: 3,
    charge_user: 5,
  });
  // Text that does not parse as JSON costs only the type_id; the owner is still passed on.
  expect(scopeWith('[{')).toEqual({ enabled_flag: 'Y', charge_user: 5 });
});

test('advanced search and its limits apply to user columns, by context', () => {
  const setting = { enable_advanced_search: 'Y' as const, limitation: ['branch'] };
  const config = { hash: { user: { edit_claim: setting, add_approval: setting } } };
  expect(['users', 'department'].map((type) => getAdvanceSearchEnabled(config, type, 'edit_claim'))).toEqual([
    true,
    false,
  ]);
  expect(getAdvanceSearchEnabled({}, 'department', 'add_approval')).toBe(true);
  // Both contexts hold the very same setting, so the empty second answer comes from the arguments,
  // not from the configuration.
  expect([
    getColumnLimitations(config, 'users', 'add_approval'),
    getColumnLimitations(config, 'user', 'edit_claim'),
  ]).toEqual([['branch'], []]);
});
