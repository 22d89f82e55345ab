/*
 * Checks the order of the picker's rows and the answers it gives to a filter, with plain data and
 * no rendering.
 */
import { expect, test } from 'vitest';
import { filterAnswer, filterAnswerOfPress, heldEntries, readRows } from './choice';

/**
 * Two items are special: 0 is a falsy value, and 3 has no title.
 */
const items = [{ value: 0, title: 'None' }, { value: 1, title: 'Taxi' }, { value: 2, title: 'Train' }, { value: 3 }];
const plain = { items, selected: [2], application_column_name: 'kind' };

// The search respects case: "T" finds Taxi and Train, "t" finds neither. An empty search also
// keeps the untitled item.
test.each([
  ['', [2, 0, 1, 3]],
  ['T', [2, 1]],
  ['t', []],
])('searching "%s" lists the chosen items first', (search, values) => {
  expect(readRows(plain, search).map(({ value }) => value)).toEqual(values);
});

// 1 is new and gets chosen, 2 was chosen already and is cleared, and 0 clears although it wasn't
// chosen.
test.each([
  [1, { refreshConditionFlag: true, selected: [1], force_display: 'Taxi' }],
  [2, { refreshConditionFlag: true, selected: [], force_display: '' }],
  [0, { refreshConditionFlag: true, selected: [], force_display: '' }],
])('a single press in a filter, case %#', (value, answer) => {
  expect(filterAnswerOfPress(plain, value)).toEqual(answer);
});

test('unknown and untitled values stay in a confirmed choice, but not in its text', () => {
  const selected = [2, 9, 3, 1];
  // 9 is no item and so is hidden; 3 is an item, and stays visible without a title.
  expect(heldEntries(plain, selected).map(({ value, hidden }) => hidden || value)).toEqual([2, true, 3, 1]);
  expect(filterAnswer(plain, selected)).toEqual({
    refreshConditionFlag: true,
    selected,
    force_display: 'Train, Taxi',
  });
});
