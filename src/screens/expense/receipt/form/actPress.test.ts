/*
 * Presses columns of a real editor and checks where each press leads: to a picker screen, to the
 * host or nowhere. The navigator and the host's picker are fakes, so the tests look at the request
 * that was made. The last test goes the other way and feeds a picker's answer back through
 * takeHandBack.
 */
import { expect, test, vi } from 'vitest';
import type { UnknownRecord } from '@contract/base';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { testNavigator } from '@/services/navigation/testNavigator';
import { takeHandBack } from '../editor/actResults';
import { createReceiptEditor } from '../editor/editor';
import { pressColumn } from './actPress';

// The mock has just this one function. takeHostAnswer needs the module's readers, so it can't be
// tested here without adding them.
vi.mock('@/services/host/pickers', () => ({ _ShowNativePicker_: vi.fn() }));
vi.mock('@/services/endEditing', () => ({ endEditing: vi.fn() }));

/**
 * Presses a single column named 'field' that holds the given value, and returns the editor for its
 * navigator and draft. The host mock is shared by all tests, so its earlier calls are cleared
 * first.
 */
function press(column_type: string, held: unknown, read_only?: 'Y') {
  vi.mocked(_ShowNativePicker_).mockClear();
  const calendar = { showCalendarWithOptions: vi.fn() };
  const editor = createReceiptEditor({ params: {}, navigator: testNavigator(), calendar }, vi.fn());
  editor.change({ receipt_obj: { field: held } });
  pressColumn(editor, { application_column_name: 'field', column_type, read_only, required_flag: 'Y' });
  return editor;
}

// The held values take different shapes, but the picker gets a list each time: '3,5' becomes the
// numbers 3 and 5, and a city record is reduced to its id 4.
test.each<[string, unknown, string, UnknownRecord]>([
  ['users', '3,5', 'UserPicker', { selected: [3, 5], MultiFlag: true, FilterEnabled: undefined }],
  ['cities', [{ city_id: 4 }], 'CityPicker', { selected: [4], requiredFlag: 'Y' }],
  ['flight_class', 'Y', 'LongWebConfigPicker', { type: 'lov:Flight Class', selected: ['Y'] }],
  ['consume_scene', 'other', 'BasicItemPicker', { selected: ['other'] }],
])('a %s column opens its picker on what it holds, and asks for the plain answer', (type, held, picker, params) => {
  const way = { Root: 'ReceiptDetail', EditType: 'document_modify', InitParams: { application_column_name: 'field' } };
  expect(press(type, held).navigator.push).toHaveBeenCalledWith(picker, expect.objectContaining({ ...way, ...params }));
});

test('the host is asked for an address, or only to show it, and nobody for what only a document can hold', () => {
  for (const [read_only, interaction_mode] of [
    [undefined, 'W'],
    ['Y', 'R'],
  ] as const) {
    // The host gets the held record as JSON text, and read_only 'Y' turns the mode from 'W' into
    // 'R'.
    press('address', { name: 'Bund' }, read_only);
    const request = { required_flag: 'Y', interaction_mode };
    expect(_ShowNativePicker_).toHaveBeenCalledWith('{"name":"Bund"}', 'field', 'address', request);
  }
  expect(press('id_card', null).navigator.push).not.toHaveBeenCalled();
  // Holds because press cleared the calls that the address made above.
  expect(_ShowNativePicker_).not.toHaveBeenCalled();
});

// Null means that no value came back, so 7 stays. An empty list is an answer and empties the
// column.
test.each([
  [null, 7],
  [8, 8],
  [[], []],
])('after the answer %j the column holds %j', async (new_value, expected) => {
  const editor = press('user', 7);
  await takeHandBack(editor, { ModifyFlag: true, ModifyParams: { application_column_name: 'field', new_value } });
  expect(editor.draft.receipt_obj).toEqual({ field: expected });
});
