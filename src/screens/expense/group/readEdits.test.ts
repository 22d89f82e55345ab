/*
 * Checks which paths are edited, and in which order, when lines move to a new record. The claim
 * has lines of records 6 and 7, an advance line that must stay out of the edits, and a line
 * without a record. Index 3 serves as the edited line.
 */
import { expect, it } from 'vitest';
import { getReplacementEdits } from './readEdits';

const claim = {
  claim_line: [{ expense_id: 7 }, { expense_id: 7, internal_type: 'advance' }, { expense_id: 7 }, {}],
  custom_line: [{ expense_id: 6 }, { expense_id: 7 }],
};
const everyLine = [
  'claim_line/0/expense_id',
  'claim_line/2/expense_id',
  '__VIRTUAL__/__EVENLY_APPORTION_EXPENSE__',
  'custom_line/1/expense_id',
];

it.each([
  [7, 'claim_line', everyLine],
  [6, 'custom_line', ['custom_line/0/expense_id']],
  [8, 'claim_line', ['claim_line/3/expense_id']],
  [8, 'custom_line', ['custom_line/3/expense_id']],
  [undefined, 'claim_line', ['claim_line/3/expense_id']],
] as const)('replacing the record %s from the last %s edits %j', (oldId, path, paths) => {
  const edits = getReplacementEdits(claim, oldId, { expense_id: 9 }, { path, index: 3 });
  expect(edits.map((edit) => edit.path)).toEqual(paths);
});
