/*
 * Checks how insertions into a route turn into numbered cells, into the list that is sent and into
 * the ids a picker excludes. The cases share one small route and one set of insertions, built
 * through withEntries just as the screen does it. Helpers squeeze cells and requests into short
 * strings, so an expectation shows order, grouping and numbering at once.
 */
import { expect, it } from 'vitest';
import type { WorkflowPath } from '@contract/workflow';
import { entryOf, type EntryKind } from '../entries';
import {
  generateApproverList,
  generateEditArray,
  getTakenIds,
  NO_INSERTIONS,
  withEntries,
  withoutEntry,
} from './insertions';

/**
 * Nodes 10 and 11 share step 1, so one number covers both and an insertion after that step is
 * anchored to 10, the first match. The answered query 21 gets no cell.
 */
const route: WorkflowPath[] = [
  { path_id: 10, sequence_num: 1, type: 'P' },
  { path_id: 11, sequence_num: 1, type: 'O' },
  { path_id: 20, sequence_num: 2, type: 'A' },
  { path_id: 21, sequence_num: 2, type: 'Q', status: 'answered', parent_id: 20, question: 'Why?' },
];

/**
 * Applies the picks one after another, so their order decides both the order of the steps and the
 * order within a step.
 */
function picked(...picks: [sequence: number, kind: EntryKind, ...ids: number[]][]) {
  return picks.reduce(
    (before, [sequence, kind, ...ids]) =>
      withEntries(
        before,
        sequence,
        ids.map((id) => entryOf(kind, id, '')),
      ),
    NO_INSERTIONS,
  );
}

/**
 * A space separates groups and a plus joins the entries of one group: '3 4 5+6' is two approvers
 * in turn, then two copies together.
 */
const sent = (...given: Parameters<typeof generateApproverList>) =>
  generateApproverList(...given).map(({ sequence_num, path_id, sequence_array }) => [
    sequence_num,
    path_id,
    sequence_array.map((group) => group.map((entry) => entry.user_id).join('+')).join(' '),
  ]);

/**
 * Gives step 2 the approvers 3 and 4, the place before the first step 2 and 1, as later picks go
 * on top there, and the copies 5 and 6.
 */
const many = picked([2, 'user', 3], [0, 'user', 1], [0, 'user', 2], [2, 'user', 4], [2, 'copy', 5, 6]);

it('numbers the steps down the list, with each new entry next to its add cell', () => {
  const cells = generateEditArray(route, many).map((cell) => {
    if (!('content' in cell)) return `${cell.internal_type}${cell.sequence_num}`;
    return `${cell.index ?? '-'}:${cell.internal_type === 'workflow' ? cell.content.data.path_id : cell.content.user_id}`;
  });
  expect(cells.join(' ')).toBe('add0 1:2 2:1 3:10 -:11 add1 4:20 5:3 6:4 add2 7:5 -:6 copy2');
});

it('sends the insertions in the order of first use, and the copies as one group after the last step', () => {
  expect(sent(route, many)).toEqual([
    [2, 20, '3 4 5+6'],
    [0, undefined, '2 1'],
  ]);
  // Step 2 has no approvers here, so the copy gets an item of its own, anchored to node 20.
  expect(sent(route, picked([1, 'user', 3], [2, 'copy', 5]))).toEqual([
    [1, 10, '3'],
    [2, 20, '5'],
  ]);
  // Without any step there is nothing to anchor to, so the copies go first, under 0.
  expect(sent([], picked([0, 'user', 3], [0, 'copy', 5]))).toEqual([
    [0, undefined, '5'],
    [0, undefined, '3'],
  ]);
});

it('sends nothing for a step whose insertions were removed again', () => {
  const entry = entryOf('user', 3, '');
  // The removal leaves step 1 in the map with an empty list, which must not become an item in the
  // request.
  expect(sent(route, withoutEntry(withEntries(NO_INSERTIONS, 1, [entry]), entry))).toEqual([]);
});

it('counts the places before and after the first step as one', () => {
  // The approvers 2 and 1 were added at 0, yet are excluded at step 1 as well. The user's own id,
  // 9, is in each result, and the copies count just for the kind 'copy'.
  expect(getTakenIds(many, 1, 'user', 9)).toEqual([9, 2, 1]);
  expect(getTakenIds(many, 2, 'user', 9)).toEqual([9, 3, 4]);
  expect(getTakenIds(many, 2, 'copy', 9)).toEqual([9, 5, 6]);
});
