import { expect, test } from 'vitest';
import { answerOfConfirm, answerOfPress, readRows } from './choice';

const items = [{ value: 0, title: 'None' }, { value: 1, title: 'Taxi' }, { value: 2, title: 'Train' }, { value: 3 }];
const plain = { items, selected: [2], application_column_name: 'kind' };
const filter = { ...plain, edit_type: 'filter' };

test.each([
  ['', [2, 0, 1, 3]],
  ['T', [2, 1]],
  ['t', []],
])('searching "%s" lists the chosen items first', (search, values) => {
  expect(readRows(plain, search).map(({ value }) => value)).toEqual(values);
});

test.each([
  [plain, 2, { BasicItemPicker: 2, application_column_name: 'kind' }],
  [filter, 1, { refreshConditionFlag: true, selected: [1], force_display: 'Taxi' }],
  [filter, 2, { refreshConditionFlag: true, selected: [], force_display: null }],
  [filter, 0, { refreshConditionFlag: true, selected: [], force_display: null }],
])('a single press, case %#', (params, value, answer) => {
  expect(answerOfPress(params, value)).toEqual(answer);
});

test('unknown and untitled values stay in a confirmed choice, but not in its text', () => {
  const selected = [2, 9, 3, 1];
  expect(answerOfConfirm(filter, selected)).toEqual({
    refreshConditionFlag: true,
    selected,
    force_display: 'Train, Taxi',
  });
  expect(answerOfConfirm({ ...plain, type: 'x' }, selected)).toEqual({
    type: 'x',
    selected,
    application_column_name: 'kind',
  });
});
