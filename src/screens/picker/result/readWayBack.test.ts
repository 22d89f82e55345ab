/*
 * Runs `readWayBack` over a table of openers and choices and compares the way it returns. Each
 * case names a picker, the opener's parameters, the choice and the expected way. The constants are
 * combined by spreading, so a case shows only what sets it apart. `toEqual` ignores keys that are
 * undefined, so optional fields without a value needn't be listed.
 */
import { expect, it } from 'vitest';
import { readWayBack, type Choice, type OpenerParams, type PickerKind } from './readWayBack';

const Root = 'WorkflowApprover';
const bar = 'MyDocuments';
const one: Choice = { values: [7], pressed: 7, display: 'Seven' };
/**
 * A second press on the held row: `values` is empty but `pressed` still names it. A batch edit
 * therefore gets 7 from a document list, which reads `pressed`, and null from a user picker, which
 * reads `values`.
 */
const givenUp: Choice = { values: [], pressed: 7, display: 'Seven' };
const two: Choice = { values: [7, 8], display: 'Seven,Eight' };
const none: Choice = { values: [] };
/**
 * The record counts only where a list is written; a single value is still the id 7.
 */
const city: Choice = { values: [7], records: [{ city_id: 7 }] };

const modify = { Root: 'ClaimMain', EditType: 'document_modify', InitParams: { source: 'claim' } } as const;
/**
 * An engine edit needs both a path and a claim; without either one the choice takes another way.
 */
const edit = { path: 'owner', claim: {} };
/**
 * This flag alone makes a choice count as confirmed on the bar.
 */
const several = { MultiFlag: true };

const to = (target: string | undefined, result?: object) => ({ kind: 'handBack', target, result });
const modified = (new_value: unknown) =>
  to('ClaimMain', { ModifyFlag: true, ModifyParams: { source: 'claim', new_value } });
const filtered = (selected: number[], force_display: string) =>
  to(bar, { refreshConditionFlag: true, selected, force_display });
/**
 * `busy` is false just for a single press in a picker other than user or city, as in the quiet
 * department edit.
 */
const edited = (value: unknown, busy: boolean, path = 'owner') => ({ kind: 'engineEdit', path, value, busy });
const stay = { kind: 'stay' };

// The order of the checks matters in several cases. A line edit by a user picker with `several`
// isn't written to the engine, since only the header types are tried at done, so it ends as a
// plain selection.
it.each<[string, PickerKind, OpenerParams, Choice, object]>([
  ['one value', 'valueList', modify, one, modified(7)],
  ['a value given up', 'user', modify, givenUp, modified(null)],
  ['a forced list', 'department', { ...modify, ForceArrayFlag: true }, givenUp, modified([])],
  ['a city by id', 'city', modify, city, modified(7)],
  ['cities as records', 'city', { ...modify, ...several }, city, modified([{ city_id: 7 }])],
  ['nothing without a receiver', 'user', { ...modify, Root: undefined }, one, to(undefined)],
  ['no edit type but its own', 'valueList', { Root: bar, edit_type: 'filter' }, one, to(bar)],
  ['the plain answer too', 'documentList', modify, one, modified(7)],
  ['a cleared filter', 'department', { Root: bar, edit_type: 'filter' }, givenUp, filtered([], '')],
  ['a filter of several', 'user', { Root: bar, edit_type: 'filter', ...several }, two, filtered([7, 8], 'Seven,Eight')],
  [
    'the pressed row',
    'documentList',
    { edit_type: 'line_batch' },
    givenUp,
    to('LineBatchEdit', { LongWebConfigPicker: 7 }),
  ],
  [
    'a cleared batch value',
    'user',
    { edit_type: 'line_batch' },
    givenUp,
    to('LineBatchEdit', { LongWebConfigPicker: null }),
  ],
  ['a held user to forward to', 'user', { edit_type: 'transfer' }, givenUp, to('WorkflowApprover', { selected: [7] })],
  ['no workplace', 'city', { edit_type: 'me_workplace' }, none, to('MeInfo', { RefreshFlag: true, selected: null })],
  ['a quiet edit', 'department', { ...edit, edit_type: 'line' }, givenUp, edited(null, false)],
  ['an edit of several', 'documentList', { ...edit, edit_type: 'new_header', ...several }, two, edited([7, 8], true)],
  [
    'the whole path of a line',
    'city',
    { ...edit, edit_type: 'line', line_index: 2 },
    city,
    edited(7, true, 'claim_line/2/owner'),
  ],
  [
    'no edit of a line at done',
    'user',
    { ...edit, Root, edit_type: 'line', ...several },
    two,
    to(Root, { selected: [7, 8] }),
  ],
  [
    'a note for no approver',
    'user',
    { Root: 'WorkflowEdit', edit_type: 'submit_approver', ...several },
    none,
    { kind: 'approvalNote', Root: 'WorkflowEdit', selected: [] },
  ],
  [
    'no note for no position',
    'documentList',
    { Root: 'WorkflowEdit', edit_type: 'submit_approver', ...several },
    none,
    stay,
  ],
  ['no plain selection without a receiver', 'department', several, two, stay],
  ['no plain selection at all', 'city', { Root, ...several }, city, stay],
])('hands back %s (%s)', (_what, picker, params, choice, way) => {
  expect(readWayBack(picker, params, choice)).toEqual(way);
});
