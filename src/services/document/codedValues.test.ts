/*
 * Branches are split into one lookup per element under the singular type, whereas users stay one
 * lookup with the whole list as its value.
 */
import { expect, it } from 'vitest';
import { codedValuesOf } from '@/services/document/codedValues';

it('looks up a list as a whole, unless it shows the text of each element', () => {
  expect(codedValuesOf({ column_type: 'branches' }, [1, 2])).toEqual([
    { column: { column_type: 'branch' }, value: 1 },
    { column: { column_type: 'branch' }, value: 2 },
  ]);
  expect(codedValuesOf({ column_type: 'users' }, [1])).toEqual([{ column: { column_type: 'users' }, value: [1] }]);
});
