/*
 * Checks that edits are grouped by the place they write to: the second project value joins the
 * edit begun by the first, which keeps its position before `note`.
 */
import { expect, it } from 'vitest';
import { column } from '../testSupport';
import { valueEdits } from './values';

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
