import { expect, it } from 'vitest';
import { getReplacementEdits } from './readEdits';

const claim = { claim_line: [{ expense_id: 7 }, { expense_id: 7, internal_type: 'advance' }, { expense_id: 7 }, {}] };

it.each([
  [7, ['claim_line/0/expense_id', 'claim_line/2/expense_id', '__VIRTUAL__/__EVENLY_APPORTION_EXPENSE__']],
  [8, ['claim_line/3/expense_id']],
  [undefined, ['claim_line/3/expense_id']],
])('replacing the record %s from the last line edits %j', (oldId, paths) => {
  expect(getReplacementEdits(claim, oldId, 9, 3).map(({ path }) => path)).toEqual(paths);
});
