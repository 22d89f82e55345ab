import { expect, it } from 'vitest';
import { codedValuesOf } from '@/services/document/codedValues';

it('looks up each element of a list that shows their texts', () => {
  expect(codedValuesOf({ column_type: 'branches' }, [1, 2])).toEqual([
    { column: { column_type: 'branch' }, value: 1 },
    { column: { column_type: 'branch' }, value: 2 },
  ]);
  expect(codedValuesOf({ column_type: 'users' }, [1])).toEqual([
    { column: { column_type: 'users' }, value: [1] },
    { column: { column_type: 'user' }, value: 1 },
  ]);
});
