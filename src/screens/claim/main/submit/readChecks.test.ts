/*
 * Builds screens from small claims and configurations, runs the submit, approval and engine
 * readers on them, and compares the complete fault: title, marked columns and remedy. The last
 * test carries a fault on into the screen's state and reads the header fields from there. Language
 * and line types are set once for the whole file, before any test, and the expected titles depend
 * on both.
 */
import { expect, it } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { DocumentConfig } from '@contract/engine';
import { column, columnHash } from '@/common/testSupport';
import { translations } from '@/i18n';
import { store } from '@/store';
import { importGlobalLineTypeConfigAction } from '@/store/actions';
import { testScreen } from '../screen/testScreen';
import { readField } from '../sections/header/readField';
import type { Fault } from './faults';
import { readApprovalFault, readEngineFault, readSubmitFault } from './readChecks';

translations.setLanguage('en_US');
// Type 1 is the one line type registered here. A line of type 9 therefore finds no name, and a
// failing line without a name raises no fault.
store.dispatch(importGlobalLineTypeConfigAction([{ type_id: 1, type: 'Taxi' }]));

/**
 * `list` stays empty, so the checks can only find these columns through `hash`.
 */
const set = (...columns: ColumnDefinition[]) => ({ list: [], hash: columnHash(...columns) });
/**
 * Line columns are looked up by position, so `count` has to match the number of lines in the claim
 * under test.
 */
const lines = (count: number, ...columns: ColumnDefinition[]) =>
  Array.from({ length: count }, () => ({ columns: set(...columns) }));
const note = column('note', 'text', { required_flag: 'Y' });
const required = { enabled_flag: 'Y', required_flag: 'Y' } as const;
/**
 * Parts share expense 5 and are therefore added up: two of 60 make 120.00 against the expense's
 * 100.00.
 */
const part = (amount: number) => ({
  expense_id: 5,
  expenses: { receipt_amount: 100 },
  '_DE:itemize_amount_column_name': 'amount',
  amount,
});

it.each<[string, ClaimHeader, DocumentConfig, Fault | undefined]>([
  [
    'the header comes before the lines',
    { claim_line: [{}] },
    { columns: set(note), claim_line: lines(1, note) },
    {
      title: 'Header Columns followed are invalid: \nNOTE (required)',
      invalidColumns: [{ applicationColumnName: 'note', errorMsg: 'NOTE (required)' }],
      remedy: { kind: 'section', section: 'claim_header' },
    },
  ],
  [
    'each line type is named once, each line without one counts',
    { claim_line: [{ type_id: 1, note: 'x' }, { type_id: 1 }, {}, { type_id: 1 }, {}] },
    { claim_line: lines(5, note) },
    {
      title: 'Line(s) followed are invalid:  Taxi, Invalid Line Type, Invalid Line Type',
      remedy: { kind: 'line', path: 'claim_line', index: 1 },
    },
  ],
  ['lines of unknown types stop nothing', { claim_line: [{ type_id: 9 }] }, { claim_line: lines(1, note) }, undefined],
  [
    'a modification checks only what may be modified',
    { status: 'submitted', path_status: 'modifying', claim_line: [{ type_id: 1 }] },
    { columns: set(note), claim_line: lines(1, note) },
    undefined,
  ],
  [
    'budget adjustments are told by position',
    { budget_adjustment_line: [{}, { note: 'x' }, {}] },
    { budget_adjustment_line: lines(3, note) },
    {
      title: 'Budget Adjustment Line(s) followed are invalid:  #1, #3',
      remedy: { kind: 'line', path: 'budget_adjustment_line', index: 0 },
    },
  ],
  [
    'a required block that is read-only offers no remedy',
    {},
    { blocks: [{ name: 'custom_line', custom_type_id: 2, title: 'Guests', read_only: 'Y', ...required }] },
    { title: 'Line(s) followed are required: Guests' },
  ],
  [
    'a required budget line',
    {},
    { blocks: [{ name: 'budget_line', ...required }] },
    { title: 'Line(s) followed are required:  Budget Allocation', remedy: { kind: 'addBudgetLine' } },
  ],
  [
    'a required budget line that nobody can add',
    {},
    { blocks: [{ name: 'budget_line', read_only: 'Y', ...required }] },
    undefined,
  ],
  [
    'more is allocated than the expense has',
    { claim_line: [{}, part(60), part(60)] },
    { claim_line: lines(3, column('amount')) },
    {
      title: 'The total allocated amount (120.00) cannot exceed the invoice amount (100.00)',
      remedy: { kind: 'allocation', index: 1 },
    },
  ],
  ['all of it may be', { claim_line: [part(99.7), part(0.3)] }, { claim_line: lines(2, column('amount')) }, undefined],
])('%s', (_name, claim, config, fault) => expect(readSubmitFault(testScreen({ claim, config }))).toEqual(fault));

// The same block does stop an ordinary submission, as the table above shows. The approver's list
// has no check for required lines, and `true` limits a submission to its header checks.
it('asks neither an approver nor a revision for missing lines', () => {
  const screen = testScreen({ claim: {}, config: { blocks: [{ name: 'budget_line', ...required }] } });
  expect([readApprovalFault(screen), readSubmitFault(screen, true)]).toEqual([undefined, undefined]);
});

// Line `b` wins with 2 + 3 = 5 although the single heaviest result, 4, belongs to `a`. Both
// messages of `b` are joined in the title. A sum of 0 is no fault at all.
it('picks the line whose engine results weigh most together', () => {
  const screen = testScreen({ claim: { claim_line: [{ '_DE:id': 'a' }, { '_DE:id': 'b' }] } });
  const result = (identifier: string, level: number, message: string) => ({
    type: 'claim_line',
    identifier,
    level,
    message,
  });
  const results = [result('a', 4, 'A'), result('b', 2, 'B'), { ...result('b', 3, 'C'), stringifiedValue: '9' }];
  expect(readEngineFault(screen, results)).toEqual({
    title: 'B, C: 9',
    remedy: { kind: 'line', path: 'claim_line', index: 1 },
  });
  expect(readEngineFault(screen, [result('a', 0, 'A')])).toBeUndefined();
});

// Both columns are called `project_name` and differ in their `source`, so a mark set by name alone
// would also hit the optional one.
it('marks a required header field, and no optional one of the same name', () => {
  const name = column('project_name', 'text', { required_flag: 'Y' });
  const screen = testScreen({ config: { columns: set(name) } });
  screen.setState({ invalidHeaderColumns: readSubmitFault(screen)?.invalidColumns });
  const ofProject = column('project_name', 'text', { source: 'project_json' });
  expect([name, ofProject].map((field) => readField(screen, field, false).invalid)).toEqual([true, false]);
});
