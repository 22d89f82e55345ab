import { expect, it } from 'vitest';
import { column } from '@/common/testSupport';
import { codedValuesOf } from '@/services/document/codedValues';
import { valueEdits } from '@/common/columns/values';

it('writes two values of one sub-record together, and keeps its other fields', () => {
  const ofProject = (name: string) => column(name, 'text', { source: 'project_json' });
  const edits = valueEdits({ project_json: { owner: 7 } }, [
    [ofProject('code'), 'P1'],
    [column('note'), null],
    [ofProject('name'), 'Harbour'],
  ]);
  expect(edits).toEqual([
    { path: 'project_json', value: { owner: 7, code: 'P1', name: 'Harbour' } },
    { path: 'note', value: null },
  ]);
});

it('looks up each element of a list that shows their texts', () => {
  expect(codedValuesOf({ column_type: 'branches' }, [1, 2])).toEqual([
    { column: { column_type: 'branch' }, value: 1 },
    { column: { column_type: 'branch' }, value: 2 },
  ]);
});
